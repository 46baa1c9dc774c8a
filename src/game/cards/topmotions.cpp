/*
 * Builds the loops of light from constant tables. The sparks share one pulse shape and differ in
 * place and peak row, while the ticket's shine is a single picture that moves behind a clipping
 * window.
 */
#include "game/cards/topmotions.h"
#include "game/resources/pictures.h"
#include <cmath>

namespace {

constexpr int CoinRows = 49, CubicRows = 53, TicketRows = 54;
constexpr Rect TicketWindow{0, 0, 42, 46};

// Once in each loop a spark swells for 13 rows and dies down in 10.
KeyframeTable pulse(int rows, Point place, int peakRow)
{
    // Rows are given relative to the peak: a peak at row 21 puts the keys at rows 7, 8, 21 and 31.
    // With a peak at row 12 the first two fall at -2 and -1, so the loop opens within the swell.
    const auto key = [&](int fromPeak, double scale, double alpha) {
        return KeyframeTable::Key{peakRow + fromPeak, place.x, place.y, scale, scale, alpha};
    };
    return {rows, {key(-14, 0.01, 0), key(-13, 0.17, 0), key(0, 0.69, 0.8), key(10, 0.01, 0)}};
}

const KeyframeTable Coin[] = {
    pulse(CoinRows, {47.05, 47}, 12),
    pulse(CoinRows, {51.05, 13}, 21),
    pulse(CoinRows, {17.05, 32}, 27),
};
const KeyframeTable Cubic[] = {
    pulse(CubicRows, {44, 43}, 12),
    pulse(CubicRows, {51.05, 13}, 21),
    pulse(CubicRows, {21.05, 30}, 27),
    pulse(CubicRows, {42.35, 22.3}, 35),
};
// The last key stands at row 19 of 54, so the shine is still for the larger part of the loop.
const KeyframeTable Sweep{TicketRows, {{0, -78.05, -26.5, 1.07, 1.07}, {12, -17.2}, {19, 29.35}}};

TableEffect::Layer spark(const KeyframeTable& table)
{
    const auto picture = image("menuEffect02");
    // A spark grows about its pivot, so this is its centre, rounded down to whole pixels: a width
    // of 33 gives 16.
    picture->pivotX = std::floor(picture->width() / 2);
    picture->pivotY = std::floor(picture->height() / 2);
    return {picture, table};
}

} // namespace

TopCoinMotion::TopCoinMotion() : TableEffect({spark(Coin[0]), spark(Coin[1]), spark(Coin[2])}) { }

TopCubicMotion::TopCubicMotion() : TableEffect({spark(Cubic[0]), spark(Cubic[1]), spark(Cubic[2]), spark(Cubic[3])}) { }

TopTicketMotion::TopTicketMotion() : TableEffect({{image("menuEffect01"), Sweep}}) { clip = TicketWindow; }
