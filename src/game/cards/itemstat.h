#pragma once
#include "game/base/display.h"

// What an item adds to one stat: the stat's name, a gauge and the number.
struct ItemStat : Container {
    ItemStat(int stat, int value);
};
