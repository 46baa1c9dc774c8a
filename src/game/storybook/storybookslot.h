#pragma once
#include "game/progress/storybookmission.h"
#include "game/ui/scrollitem.h"

class BaseButton;

// One mission: what it asks, how far the player is, and its reward; or a tick once that is claimed.
class StoryBookSlot : public ScrollItem {
public:
    explicit StoryBookSlot(Ref<StoryBookMissionData> mission) : mission_(std::move(mission)) { }

private:
    void build() override;
    void showProgress();
    void showReward();
    void makeComplete();

    const Ref<StoryBookMissionData> mission_;
    Ref<BaseButton> button_;
};
