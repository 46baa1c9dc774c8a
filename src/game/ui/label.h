#pragma once
#include "game/base/display.h"

// Words in a box, for rows and panels that are mostly such: `add(label({245, 19, 274, 26}, 24, Palette::Text, name, Align::Left))`.
inline Ref<Text> label(Rect box, double size, uint32_t colour, std::string words, Align align = Align::Centre)
{
    const TextStyle style{.width = box.width, .height = box.height, .size = size, .colour = colour, .align = align};
    return at(box.x, box.y, make<Text>(style, std::move(words)));
}
