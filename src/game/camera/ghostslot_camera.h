#pragma once
#include "game/base/display.h"

struct CharInfoData;

// The ghost that was caught, 431 x 585: its name, its card and its four stats. Touches go through it.
struct GhostSlot_Camera : Container {
    explicit GhostSlot_Camera(const CharInfoData&);
};
