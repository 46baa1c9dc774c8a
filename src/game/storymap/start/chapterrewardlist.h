#pragma once
#include "engine/display/scrollcontainer.h"
#include "game/guide/chapterinfo.h"
#include "game/storymap/start/rewardinfopanel.h"
#include "game/ui/menuuipanel.h"

// The cards and then the items that a chapter can give, in a strip that scrolls sideways. A tap on one names it in a bubble, which the
// next touch anywhere closes.
class ChapterRewardList : public Container {
public:
    static constexpr double LIST_WIDTH = 618;
    explicit ChapterRewardList(const ChapterInfoModel&);

private:
    void addCard(Ref<const CharInfoData>);
    void addItem(Ref<const ItemData>);
    Ref<MenuUIPanel> addEntry(Rect box, std::function<void()> describe);
    void layOut();

    std::vector<Ref<MenuUIPanel>> entries_;
    double nextX_ = 0;
    Ref<engine::ScrollContainer> strip_;
    Ref<RewardInfoPanel> bubble_;
};
