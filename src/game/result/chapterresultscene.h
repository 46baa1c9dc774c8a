#pragma once
#include "game/base/scenes.h"

class RewardPage1;
struct ChapterInfoModel;

// What follows a cleared chapter or a finished recall: the boxes, and then the result page. It starts with the `response` of the
// chapter's end, which is in the records already. The back key does nothing here.
class ChapterResultScene : public IScene {
public:
    void init() override;
    void start(const SceneChangeParams&) override;
    int currentSceneId() const override { return SceneInfo::SCENE_CHAPTER_RESULT; }
    void remove() override;

private:
    void askForRateRewards();

    Json response_;
    Ref<const ChapterInfoModel> chapter_;
    Ref<RewardPage1> boxes_;
};
