#pragma once
#include "tests/drive/game.h"

// Whether profile, cards, items and teams are the same in the game as on the server. If not, the game's `remark` tells what differs.
bool inStep(Game&);
