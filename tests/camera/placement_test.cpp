/*
 * Tests the arithmetic that decides where a ghost goes in a photo, how large, how opaque and how
 * blurred. A picture's name gives the mode, and the mode, the sizes and a set of dice give the
 * placement. The dice are passed in, so every result here is exact.
 */
#include "game/camera/photo/placement.h"
#include <gmock/gmock.h>

using Mode = GhostPlacementMode;

// Found through its argument's type, so it must stay outside the unnamed namespace for failures to
// print the numbers.
void PrintTo(const GhostPlacement& p, std::ostream* out)
{
    *out << concat(p.x, ", ", p.y, " x", p.scale, " alpha ", p.alpha, " blur ", p.blur);
}

namespace {

// Dice stay below 1, so this is the top of each range.
constexpr double Highest = 0.999999;

// What counts is the number right after the first underscore, so veil_3_5 is 3 and veil_big_1 has
// none.
TEST(GhostPlacement, TheNameTellsTheMode)
{
    const std::pair<const char*, Mode> names[] = {
        {"veil_1", Mode::Face},    {"veil_02", Mode::Bottom},    {"veil_3_5", Mode::Corner}, {"_4", Mode::Centre},
        {"a_5", Mode::FullScreen}, {"veil_6_", Mode::Top},       {"veil_7", Mode::Random},   {"veil_-1", Mode::Random},
        {"veil1", Mode::Random},   {"veil_big_1", Mode::Random}, {"veil_", Mode::Random},    {"", Mode::Random},
    };
    for (const auto& [name, mode] : names) EXPECT_EQ(placementMode(name), mode) << name;
}

// A diced x is the free width times the die plus half the ghost's width. In the third row the
// scale of 0.8 makes the ghost 240 x 160, so x is 0.5 * 1040 + 120 = 640 and y is 0.25 * 560 =
// 140. Corners keep 10 pixels of margin, and the centre is shifted by 20 and 10, each die choosing
// the direction.
TEST(GhostPlacement, EachModeHasItsPlaces)
{
    const struct {
        Mode mode;
        Point ghost;
        GhostDice dice;
        GhostPlacement expected;
    } cases[] = {
        {Mode::Random, {301, 200}, {}, {75, 0, 0.5, 0.5, 5}},
        {Mode::Random, {300, 200}, {Highest, Highest, Highest, Highest, Highest}, {1129, 519, 1, 1, 10}}, // past the right edge
        {Mode::Random, {300, 200}, {0.1, 0.09, 0.5, 0.5, 0.25}, {640, 140, 0.8, 0.6, 5}},                 // halves go up
        {Mode::Face, {300, 200}, {0.1, 0.09, 0.5, 0.5, 0.25}, {640, 140, 0.8, 0.6, 5}},
        {Mode::Bottom, {301, 200}, {.x = 0.5}, {639, 520, 1, 0.5, 5}},
        {Mode::Corner, {100, 50}, {.x = 0.49, .y = 0.49}, {10, 10, 1, 0.5, 5}},
        {Mode::Corner, {100, 50}, {.x = 0.5}, {1170, 10, 1, 0.5, 5}},
        {Mode::Corner, {100, 50}, {.y = 0.5}, {10, 660, 1, 0.5, 5}},
        {Mode::Centre, {300, 200}, {.y = 0.5}, {470, 270, 1, 0.5, 5}},
        {Mode::Centre, {300, 200}, {.x = 0.5}, {510, 250, 1, 0.5, 5}},
        {Mode::Centre, {1287, 727}, {.x = 0.5}, {17, -13, 1, 0.5, 5}}, // -3.5 becomes -3 before the shift
        {Mode::FullScreen, {300, 200}, {0.5, 0.5, 0.5, 0.5, 0.5}, {0, 0, 1, 0.8, 8}},
        {Mode::Top, {300, 200}, {.x = 0.25, .y = 0.9}, {395, 5, 1, 0.5, 5}},
    };
    for (const auto& c : cases) EXPECT_EQ(placeGhost(c.mode, {1280, 720}, c.ghost, c.dice), c.expected) << "case " << &c - cases;
}

// The scale is the face's width over 80. For this picture the offset is 140 and 120 times the
// scale: 200 - 280 = -80 and 300 - 240 = 60. Fractions are cut towards zero, so -3.5 becomes -3.
TEST(GhostPlacement, OnAFaceItIsSharpAndGrowsWithIt)
{
    EXPECT_EQ(placeOnFace({200, 100, 80, 80}, 376), (GhostPlacement{60, -20, 1, 1, 0}));
    EXPECT_EQ(placeOnFace({200, 300, 160, 160}, 376), (GhostPlacement{-80, 60, 2, 1, 0}));
    EXPECT_EQ(placeOnFace({136.5, 100, 80, 80}, 376).x, -3);
}

} // namespace
