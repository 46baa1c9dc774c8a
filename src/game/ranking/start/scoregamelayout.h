#pragma once
#include "game/base/display.h"

// The start page of a game that the main character plays alone, for points: who plays, what the game is, and the button that begins it.
struct ScoreGameLayout : Container {
    explicit ScoreGameLayout(int bonusType);
};
