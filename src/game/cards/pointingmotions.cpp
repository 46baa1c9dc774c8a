/*
 * Holds the keyframes of two effects and hands them, each with its picture, to the table effect
 * that plays them. The start button has two layers, a sweep and a glow; the arrow has one.
 */
#include "game/cards/pointingmotions.h"
#include "game/resources/pictures.h"

namespace {

const KeyframeTable Sweep{59,
                          {{.row = 0, .x = -131, .y = -68.8, .alpha = 0.06},
                           {.row = 7, .x = 4.7, .alpha = 0.5},
                           {.row = 23, .x = 90.5, .alpha = 0.5},
                           {.row = 29, .x = 327, .alpha = 0}}};
const KeyframeTable Glow{
    59, {{.row = 0, .x = -1.4, .alpha = 0.05}, {.row = 19, .x = 0, .alpha = 1}, {.row = 38, .alpha = 0.05}, {.row = 39, .alpha = 0}}};

// The keys of rows 10 and 40 are alike, which makes the rest between them. After that the third
// value grows from 4 to 34 while the last, the alpha, sinks to 0.
const KeyframeTable Arrow{49,
                          {{0, 0, 0.05, 1, 0.56, 0},
                           {4, 0, 0.85, 1, 0.65, 0.2},
                           {7, 0, 2.1, 1, 0.79, 0.52},
                           {10, 0, 4, 1, 1, 1},
                           {40, 0, 4, 1, 1, 1},
                           {41, 0, 6.65, 1, 0.97, 1},
                           {.row = 43, .alpha = 1},
                           {44, 0, 12.85, 1, 0.9, 0.96},
                           {.row = 45, .alpha = 0.83},
                           {46, 0, 19.89, 1, 0.81, 0.64},
                           {.row = 47, .alpha = 0.35},
                           {48, 0, 34, 1, 0.65, 0}}};

} // namespace

MenuStartButtonMotion::MenuStartButtonMotion(double width, double height)
    : TableEffect({{image("buttonEffect03"), Sweep}, {sized(width, height, image("buttonEffect04")), Glow}})
{
    // The sweep runs from x -131 to 327, beyond both edges of a button 316 wide, and is cut off
    // here.
    clip = Rect{0, 0, width, height};
}

ItemArrowMotion::ItemArrowMotion() : TableEffect({{image("menu_icon_arrow"), Arrow}}) { }
