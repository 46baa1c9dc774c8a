#pragma once
#include "game/cards/tableeffect.h"

// A light that sweeps over a wide start button again and again, and stays within it.
struct MenuStartButtonMotion : TableEffect {
    explicit MenuStartButtonMotion(double width = 316, double height = 83);
};

// An arrow that drops in above an equipment slot, rests, and falls away.
struct ItemArrowMotion : TableEffect {
    ItemArrowMotion();
};
