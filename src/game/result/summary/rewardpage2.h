#pragma once
#include "game/base/display.h"
#include "game/player/chardata.h"
#include "game/result/rewardentry.h"

// Sums up a cleared chapter: on the left who played it, on the right the time, the experience and the rewards. Below are the ways on:
// the same again, the next, or the map. When there is news to be told at home, OK stands alone and leads there.
class RewardPage2 : public Container {
public:
    // `gameInfo` is that of the chapter's end, `questResponse` what the server has said of the rate rewards, if anything.
    RewardPage2(Ref<const ChapterInfoModel>, const Json& gameInfo, const std::vector<RewardEntry>& received, const Json& questResponse);

private:
    void addBackdrop();
    void addCard(const CharData& before, const CharData& after, int gainedExp);
    void addRewards(const std::vector<RewardEntry>& received);
    void addRateNotices(const Json::array_t& names);
    void addButtons(bool okAlone);
    Ref<const ChapterInfoModel> nextChapter() const; // none if it is not to be offered
    void replay();
    void goToNextChapter();

    const Ref<const ChapterInfoModel> chapter_;
};
