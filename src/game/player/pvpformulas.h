#pragma once
#include "game/guide/pvprecords.h"
#include "game/player/charinfodata.h"

// The arithmetic of team battles. It needs no running game, so the stand-in server reckons with the same.

namespace TeamPosition {
constexpr int ATTACK = 1, DEFENCE = 2;
}

// What the rules for parties look at in a card.
struct PartyMember {
    int grade = 0, type = 0, code = 0;
};

// What a team gains by who is in it. Every value is in percent.
struct PartyBonus {
    static constexpr size_t MAX_EFFECTS = 3;

    std::array<double, StatData::COUNT> stats{100, 100, 100, 100}; // by `StatInfo` number
    // Critical, double hit, penetration, evasion, defence, counter and reflex; each adds to the character's own.
    std::array<double, 7> knacks{100, 100, 100, 100, 100, 100, 100};
    std::vector<ScramblePartyModel> effects; // the rules that it comes from, in the order of their table
};
PartyBonus partyBonus(const std::vector<PartyMember>&, const std::vector<ScramblePartyModel>& rules);

// How strong a card is in attack or in defence; 0 in any other position.
int fightValue(int position, const StatTotals&, const CharInfoData&, const PartyBonus&);

// In cubics, to keep a streak of so many wins in spite of a lost duel.
int streakPrice(int wins);
