#pragma once
#include "game/base/display.h"

// A skill that is at work, as a small framed icon with the turns that are left; with 0 it shows no number.
struct BuffIcon_skill : Container {
    static constexpr double Side = 52;

    BuffIcon_skill(int skillCode, int count);
};
