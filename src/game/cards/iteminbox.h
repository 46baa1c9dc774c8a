#pragma once
#include "game/base/display.h"

// One reward on its light, about the origin: a "char" or an "item" of that table id, or so much "gold". Of any other type, the light alone.
struct ItemInBox : Container {
    ItemInBox(std::string itemType, int code);

    const std::string type;
};
