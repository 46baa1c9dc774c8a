/*
 * Describes five opening animations as keyframe tables, one for each picture, and plays one of
 * them. A `Kind` gathers the pictures from bottom to top with a sound, the row at which it is
 * heard and, for the book, a place. The constructor turns these into layers, and `step` then
 * counts frames beside the player to time the sound and to remove the motion at its end. The row
 * counts, the tables and the sound rows therefore have to be changed together.
 */
#include "game/shop/reveal/getshopitemmotion.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include <numbers>

namespace {

using engine::Blend;
using Key = KeyframeTable::Key;
using enum GetShopItemMotion::Picture::Anchor;
// Tables that end with this give width and height as their fourth and fifth numbers, such as 190
// by 279. The book's tables leave it out and give factors there, from 1 to 3.5.
constexpr auto Size = KeyframeTable::Size;

constexpr auto ItemDrawn = "Sound_94", RareCardDrawn = "Sound_95", ElevenCardsDrawn = "Sound_96", CardDrawn = "Sound_97";

constexpr Key alphaAt(int row, double alpha) { return {.row = row, .alpha = alpha}; }

// The light that turns behind a burst, by a hundredth of a radian with each row.
constexpr Key turnedAt(int row) { return {.row = row, .degrees = (row + 1) * 0.01 * 180 / std::numbers::pi}; }

// clang-format off

// One card

constexpr int CardRows = 77;
// The card rises from 215.7 to 177 by row 12, rests until 70, then triples in width while it
// fades. Its x falls along with that to keep the middle in place: 545 + 190 / 2 and 355 + 570 / 2
// are both 640.
const KeyframeTable CardBack{CardRows, {
    {0, 545, 215.7, 190, 279, 0.07}, {.row = 6, .y = 187}, {12, 545, 177, 190, 279, 1}, {70, 545, 177, 190, 279, 1},
    {71, 513.35, 152.3, 253.35, 372, 0.57}, {.row = 72, .y = 127.5, .alpha = 0.14}, alphaAt(73, 0.11), alphaAt(74, 0.07), alphaAt(75, 0.03),
    {76, 355, -58.5, 570, 837, 0}}, Size};
// This picture is anchored at its centre, so x is 640 itself and not the left edge as in
// `CardBack`.
const KeyframeTable CardGlow{CardRows, {
    {0, 640, 288, 522.79, 681.8, 0.01}, alphaAt(12, 0.06), alphaAt(36, 0.3), alphaAt(53, 0.05), alphaAt(63, 0.05),
    alphaAt(64, 0.12), alphaAt(70, 0.55), alphaAt(71, 0.01)}, Size};
const KeyframeTable CardFlash{CardRows, {
    alphaAt(63, 0), alphaAt(64, 0.1), {70, 536, 167, 208, 297, 0.69}, alphaAt(71, 0.58), {76, 328, -85.5, 624, 891, 0}}, Size};

// The box of items

constexpr int BoxRows = 90;
// From row 65 the box jerks from side to side, between about 517 and 525, and it vanishes within
// one row at 84, when the burst already covers it.
const KeyframeTable ClosedBox{BoxRows, {
    {0, 522, 310.45, 310, 231, 0.06}, {15, 522, 244.5, 310, 231, 1}, {64, 522, 244.5},
    {65, 525.1, 239.85}, {67, 519, 244.5}, {69, 525.1, 238.5}, {71, 517.5, 244.5}, {72, 524, 237.5}, {73, 516.5, 243}, {74, 525.1, 236.75},
    {75, 515.79, 244.5}, {76, 525.1, 238}, {77, 517, 244.5}, {79, 525.1, 237}, {81, 519, 244.5},
    {.row = 83, .x = 515.79, .y = 236.75, .alpha = 1}, alphaAt(84, 0)}, Size};
// Two keys are enough for the turning: 0.57 degrees in row 0 and 51.6 in row 89. The other keys
// set only place, size and opacity.
const KeyframeTable BoxLight{BoxRows, {
    turnedAt(0), alphaAt(77, 0), {78, 653.75, 322.85, 1050.59, 1058.59, 0.25}, alphaAt(81, 1), alphaAt(83, 1),
    {89, 653.75, 322.85, 1808.2, 1811.9, 0}, turnedAt(89)}, Size};
const KeyframeTable BurstBox{BoxRows, {
    alphaAt(76, 0), {77, 519.9, 253.6, 388, 222, 1}, alphaAt(78, 0.85), alphaAt(79, 0.69), alphaAt(80, 0.55), alphaAt(81, 0.39),
    alphaAt(84, 0.25), alphaAt(85, 0.19), {89, 131.94, 31.6, 1164, 666, 0}}, Size};
const KeyframeTable BoxFlash{BoxRows, {
    alphaAt(77, 0), {78, 432.6, 216.25, 488.75, 287.5, 0.08}, alphaAt(81, 0.32), {89, 90.5, 15, 1173, 690, 0}}, Size};

// Takes the keys in which the two glows differ and appends the common ones. The rows are then out
// of order, for the normal box 0, 20, 21, 89 and then 24 onwards, so the table must not be assumed
// to be sorted.
KeyframeTable boxGlow(std::vector<Key> ends)
{
    ends.insert(ends.end(), {
        {24, 650, 322.85, 784.185, 1022.7, 0}, alphaAt(25, 0.01), alphaAt(39, 0.14), alphaAt(54, 0.01), alphaAt(55, 0), alphaAt(64, 0),
        alphaAt(65, 0.02), alphaAt(77, 0.3), alphaAt(83, 0), alphaAt(88, 0)});
    return {BoxRows, std::move(ends), Size};
}
const KeyframeTable NormalBoxGlow = boxGlow({alphaAt(0, 0.09), alphaAt(20, 0.01), alphaAt(21, 0), alphaAt(89, 0.01)});
const KeyframeTable SpecialBoxGlow = boxGlow({});

// The book of eleven

constexpr int BookRows = 93;
constexpr double BookX = -116.95, BookY = -62.95;
const KeyframeTable ClosedBook{BookRows, {{0, BookX, 2.04, 1, 1, 0.06}, {15, BookX, BookY, 1, 1, 1}, alphaAt(83, 1), alphaAt(84, 0)}};
const KeyframeTable BookGlow{BookRows, {
    {23, 89.05, 125.9, 2.16, 2.81, 0}, alphaAt(39, 0.3), alphaAt(56, 0), alphaAt(66, 0), alphaAt(79, 0.3), alphaAt(82, 0.3), alphaAt(83, 0)}};
// Each page fades in over the one before it, which goes only once the next is opaque: the second
// is full at 79, and the first is gone at 80.
const KeyframeTable FirstPage{BookRows, {{75, BookX, BookY, 1, 1, 0}, alphaAt(77, 1), alphaAt(79, 1), alphaAt(80, 0)}};
const KeyframeTable SecondPage{BookRows, {{77, BookX, BookY, 1, 1, 0}, alphaAt(79, 1), alphaAt(83, 1), alphaAt(84, 0)}};
const KeyframeTable BookLight{BookRows, {
    turnedAt(0), {80, 92.8, 125.9, 1, 1, 0}, {84, 92.8, 125.9, 2, 2, 1}, alphaAt(86, 1), alphaAt(92, 0), turnedAt(92)}};
const KeyframeTable BurstBook{BookRows, {
    alphaAt(79, 0), {80, -170.15, -126.95, 1, 1, 0.6}, {84, -419.65, -345.6, 2, 2, 0.75}, {92, -793.95, -728.8, 3.5, 3.5, 0}}};

// clang-format on

std::vector<TableEffect::Layer> layersOf(const GetShopItemMotion::Kind& kind, bool isDemon)
{
    std::vector<TableEffect::Layer> layers;
    for (const auto& picture : kind.bottomFirst) {
        const auto layer = image(isDemon ? picture.demonName : picture.name);
        if (picture.anchor == Centre) layer->alignPivot();
        layer->blend = picture.blend;
        layers.push_back({layer, picture.table});
    }
    return layers;
}

} // namespace

const GetShopItemMotion::Kind NormalGetCharMotion{
    {
        {.name = "img_card2", .table = CardBack, .demonName = "img_card4"},
        {"effect_shop_glow2", CardGlow, Centre, Blend::Add},
        {"shop_effect2", CardFlash},
    },
    64,
    CardDrawn,
};
const GetShopItemMotion::Kind SpecialGetCharMotion{
    {
        {.name = "img_card1", .table = CardBack, .demonName = "img_card3"},
        {"effect_shop_glow2", CardGlow, Centre},
        {"shop_effect2", CardFlash},
    },
    64,
    RareCardDrawn,
};
// The book's tables count from this kind's place, so its resting corner is at 566 - 116.95 =
// 449.05 and 202 - 62.95 = 139.05.
const GetShopItemMotion::Kind VerySpecialGetCharMotion{
    {
        {"img_book1", ClosedBook},
        {"effect_shop_glow", BookGlow, Centre},
        {"img_book2", FirstPage},
        {"img_book3", SecondPage},
        {"shop_effect1", BookLight, Centre},
        {"img_book4", BurstBook},
    },
    70,
    ElevenCardsDrawn,
    {566, 202},
};
const GetShopItemMotion::Kind NormalGetItemMotion{
    {
        {"effect_shop_glow2", NormalBoxGlow, Centre, Blend::Add},
        {"img_itembox3", ClosedBox},
        {"shop_effect1", BoxLight, Centre},
        {"img_itembox4", BurstBox},
        {"shop_effect3", BoxFlash},
    },
    68,
    ItemDrawn,
};
// This kind names no sound, which is why `step` tests `soundName` before playing.
const GetShopItemMotion::Kind SpecialGetItemMotion{
    {
        {"effect_shop_glow", SpecialBoxGlow, Centre, Blend::Add},
        {"img_itembox1", ClosedBox},
        {"shop_effect1", BoxLight, Centre},
        {"img_itembox2", BurstBox},
        {"shop_effect3", BoxFlash},
    },
    66,
};

GetShopItemMotion::GetShopItemMotion(const Kind& kind, bool isDemon)
    : TableEffect(layersOf(kind, isDemon), KeyframePlayer::Stop), soundName(kind.sound), kind_(kind)
{
    x = kind.place.x;
    y = kind.place.y;
    onFrame({this, &GetShopItemMotion::step});
}

void GetShopItemMotion::step()
{
    // The count must stay first in the condition. Behind the test of `soundName` it would stand
    // still for a silent kind, and the motion would never be removed.
    if (++row_ == kind_.soundRow && soundName) effectSound(soundName);
    if (row_ == kind_.length()) remove();
}
