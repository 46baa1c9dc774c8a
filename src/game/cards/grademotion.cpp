/*
 * Holds the movement of the stars that sparkle over a grade label, as key tables worked out once
 * at start-up. twinkle() turns a kind of star, its peak row and its path into three keys within a
 * loop of 34 rows. Each motion class pairs the tables of its grade with the star picture and hands
 * them to TableEffect as layers, and getGradeEffect() chooses the class.
 */
#include "game/cards/grademotion.h"
#include "game/base/constants.h"
#include "game/resources/pictures.h"
#include <cmath>

namespace {

constexpr int Rows = 34, RisingRows = 6;
constexpr double PeakDegrees = 27.24, EndDegrees = 74.69;

struct Star {
    double startScale, peakScale, endScale;
    double startDegrees;
    double startShare; // of its peak alpha
    int fallingRows;
};
constexpr Star Small{0.21, 0.43, 0.49, -21.72, 0, 4};
constexpr Star Medium{0.27, 0.55, 0.63, -21.73, 0, 4};
constexpr Star Large{0.58, 1.04, 1.2, -14.57, 1. / 7, 5};

// Once in each loop a star grows, turns and drifts while it lights up and goes out.
KeyframeTable twinkle(const Star& star, int peakRow, double peakAlpha, Point from, Point to)
{
    // The keys lie six rows before the peak, at it, and fallingRows after it: a large star that
    // peaks at row 6 has them at 0, 6 and 11. A peak row below 6 would put the first key before
    // the loop begins. The middle key gives size, light and turn but no position.
    return {Rows,
            {{peakRow - RisingRows, from.x, from.y, star.startScale, star.startScale, peakAlpha * star.startShare, star.startDegrees},
             {.row = peakRow, .width = star.peakScale, .height = star.peakScale, .alpha = peakAlpha, .degrees = PeakDegrees},
             {peakRow + star.fallingRows, to.x, to.y, star.endScale, star.endScale, 0, EndDegrees}}};
}

// Reads a table row by row and writes a key for every row, with the angle rounded down. Rounding
// goes towards the lower number on both sides of zero: 27.24 becomes 27, but -21.72 becomes -22.
KeyframeTable inWholeDegrees(const KeyframeTable& table)
{
    std::vector<KeyframeTable::Key> keys;
    for (int row = 0; row < table.length(); ++row) {
        const auto [x, y, width, height, alpha, degrees] = table.row(row);
        keys.push_back({row, x, y, width, height, alpha, std::floor(degrees)});
    }
    return {table.length(), keys};
}

// The peaks are staggered: the large star's keys span rows 0 to 11, the medium one's 8 to 18.
const KeyframeTable S[] = {
    twinkle(Large, 6, 0.5, {4.75, 12.3}, {24.05, -0.7}),
    twinkle(Medium, 14, 0.5, {19.1, 33.79}, {29.1, 26}),
};
const KeyframeTable SS[] = {
    inWholeDegrees(twinkle(Small, 14, 1, {40.04, 23.45}, {47.8, 17.35})),
    inWholeDegrees(twinkle(Medium, 18, 0.5, {22, 36.5}, {32, 28.7})),
    inWholeDegrees(twinkle(Large, 6, 1, {9.6, 13}, {28.95, 0})),
};
const KeyframeTable SSS[] = {
    twinkle(Small, 14, 1, {54.35, 36.45}, {62.1, 30.35}), twinkle(Small, 10, 0.5, {29.95, 34.85}, {37.7, 28.75}),
    twinkle(Medium, 18, 0.5, {11.3, 38.5}, {21.3, 30.7}), twinkle(Medium, 7, 1, {5.45, 24.35}, {15.45, 16.55}),
    twinkle(Large, 6, 1, {38.9, 13}, {58.25, 0}),
};

TableEffect::Layer star(const KeyframeTable& table, Point offset = {}) { return {image("starEffect"), table, offset}; }

} // namespace

GradeSMotion::GradeSMotion() : GradeMotion({star(S[0], {5, 0}), star(S[1], {5, 0})}) { }

GradeSSMotion::GradeSSMotion() : GradeMotion({star(SS[0]), star(SS[1]), star(SS[2])}) { }

GradeSSSMotion::GradeSSSMotion()
    : GradeMotion({star(SSS[0], {0, -3}), star(SSS[1], {4, -3}), star(SSS[2], {4, -3}), star(SSS[3], {4, -3}), star(SSS[4], {4, -3})})
{
}

Ref<GradeMotion> getGradeEffect(int grade)
{
    switch (grade) {
    case CharInfo::S_GRADE: return make<GradeSMotion>();
    case CharInfo::SS_GRADE: return make<GradeSSMotion>();
    case CharInfo::SSS_GRADE: return make<GradeSSSMotion>();
    default: return nullptr;
    }
}
