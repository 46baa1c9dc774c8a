#pragma once
#include "game/base/display.h"
#include "game/pvp/battle/battleside.h"

// A player's level and nickname on a plate, beneath their leader in the introduction of a battle.
struct PVP_PlayerLevel : Container {
    enum Form { Scramble, ZovuvErad };
    PVP_PlayerLevel(Form, const BattleSide&);
};
