#pragma once
#include "game/base/display.h"
#include "game/player/pvpdata.h"

// What the result pages of both modes share. Making one counts the battle in the player's record.
class BattleResultPage : public Container {
protected:
    BattleResultPage(PvpProfile& own, bool won, const Json& endResponse);

    std::string wordsOf(const PvpTeam&) const; // what its leader says to the outcome, if anything
    void leaveFor(int menuPage);

    const bool won_;
    const int previousStreak_;
};
