#pragma once
#include "game/player/scramblematchingdata.h"

// Carries the choice of an opponent from the lobby into the battle, and works out what the pages show of a team's strength.
class ScrambleManager : public Service<ScrambleManager> {
public:
    int64_t targetId = 0; // the chosen opponent's user id,
    int rankListIdx = 0;  // and which of the lobby's they are, 1 to 3
    std::string gameToken;
    bool wbw = false; // the player wins the battle that is being shown

    const ScrambleData* chosenOpponent() const; // none before the first choice

    // The character that every formula reckons with: that of code 1 for a card whose own the table lacks.
    static const CharInfoData& characterOf(const CharData&);
    static StatData getCharLevelStat(const CharData&); // a level below 1 counts as the first

    // The bonus is that of the team last set, and all pages share it.
    void setPartyValue(const PvpTeam&);
    void resetBonus() { bonus = {}; }
    PartyBonus bonus;
    const std::vector<ScramblePartyModel>& speSlotList() const { return bonus.effects; } // up to three, with `List_Name` and `Content`

    int getFightValue(int position, const Card&) const; // under that bonus and without what it wears; 0 for none
    int teamFightValue(int position, const PvpTeam&);   // sets the team's bonus, and adds up its cards
};

inline ScrambleManager& scramble() { return ScrambleManager::getInstance(); }
