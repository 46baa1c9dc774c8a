#pragma once
#include "game/base/display.h"
#include "game/base/gameinfo.h"

// The story of an album's entry, which grows downward with its words. Japanese lines are set closer.
inline Ref<Text> albumProse(double width, double size, uint32_t colour)
{
    const double leading = gameInfo().language == "ja" ? 0 : 6;
    return make<Text>(
        TextStyle{.width = width, .size = size, .colour = colour, .align = Align::Left, .vAlign = VAlign::Top, .leading = leading});
}
