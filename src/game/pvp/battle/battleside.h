#pragma once
#include "game/player/pvpteam.h"

// Who stands on one side of a battle, as its screens show them.
struct BattleSide {
    std::string name;
    std::optional<int> level;
    PvpTeam team;
};

struct BattleSides {
    BattleSide our, opt;

    // The duel's two line-ups; in any other game the attack team, and the defence of whoever was last chosen in the lobby.
    static BattleSides of(int bonusGameType);
};
