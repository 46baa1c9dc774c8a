/*
 * Holds a fixed table of products and finds a row by id, falling back to one shared row of
 * defaults, so callers can read any field without testing for a missing product.
 */
#include "game/shop/fixedproduct.h"
#include "game/ui/popuptype.h"
#include <algorithm>

using namespace PopupType;

namespace {

// Draws name their fields; packs rely on the order id, stars, bonus. So `{11, 10,
// "shop_txt_plus1_5"}` is product 11 with ten stars and a caption, and 25 has stars but none.
constexpr FixedProduct Products[] = {
    {.id = 0, .stars = 15, .cards = 11, .reveal = SHOP_GET_VS_CHAR_POPUP, .special = true},
    {.id = 1, .stars = 5, .cards = 1, .reveal = SHOP_GET_S_CHAR_POPUP, .special = true},
    {.id = 2, .cards = 1, .reveal = SHOP_GET_N_CHAR_POPUP},
    {.id = 3, .stars = 15, .cards = 11, .reveal = SHOP_GET_VS_CHAR_POPUP, .special = true, .secondArt = true},
    {.id = 4, .stars = 5, .cards = 1, .reveal = SHOP_GET_S_CHAR_POPUP, .special = true, .secondArt = true},
    {.id = 5, .cards = 1, .reveal = SHOP_GET_N_CHAR_POPUP, .secondArt = true},
    // Cubic
    {7, 0, "shop_txt_plus1_1"},
    {8, 0, "shop_txt_plus1_2"},
    {9, 0, "shop_txt_plus1_3"},
    {10, 0, "shop_txt_plus1_4"},
    {11, 10, "shop_txt_plus1_5"},
    {12, 15, "shop_txt_plus1_6"},
    // Tickets
    {14, 0, "shop_txt_plus3_1"},
    {15, 0, "shop_txt_plus3_2"},
    {16, 0, "shop_txt_plus3_3"},
    {17, 15, "shop_txt_plus3_4"},
    // Gold
    {19, 0, "shop_txt_plus2_1"},
    {20, 0, "shop_txt_plus2_2"},
    {21, 0, "shop_txt_plus2_3"},
    {22, 0, "shop_txt_plus2_4"},
    {23, 10, "shop_txt_plus2_5"},
    {24, 15, "shop_txt_plus2_6"},
    {25, 15},
};
constexpr FixedProduct Plain;

} // namespace

const FixedProduct& FixedProduct::of(int id)
{
    // The ticket slot, 13, has no row, so it gets `Plain` with 0 cards and no reveal.
    const auto found = std::ranges::find(Products, id, &FixedProduct::id);
    return found == std::end(Products) ? Plain : *found;
}
