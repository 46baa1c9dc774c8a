#pragma once
#include "game/pvp/lobby/scramblecharslotlist.h"
#include "game/pvp/lobby/scramblemyinfopanel.h"
#include "game/pvp/pvppage.h"

// The lobby of the ladder: the player's own standing, the three who may be challenged, and how often and how soon.
class ScrambleRankingPage : public PvpPage {
public:
    void update(double milliseconds) override;

private:
    void setUI() override;
    void loadData();
    void completeData(bool loaded);
    void takePlays(); // and the wait before the next
    void refreshDesc01();
    void showLimitTime(bool cooling);
    void offerReset();

    Ref<ScrambleMyInfoPanel> panel_;
    std::array<Ref<ScrambleCharSlotList>, 3> rows_;
    Ref<BaseButton> refresh_;
    Ref<Text> playsLeft_, countdown_;
    double readyAt_ = 0;
    bool cooling_ = false;
};
