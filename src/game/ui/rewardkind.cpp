/*
 * Keeps one constant table that maps a reward kind to its text ids and pictures, and answers every
 * lookup from it by reference. The texts are fetched from the guide at each call, so no wording is
 * stored here.
 */
#include "game/ui/rewardkind.h"
#include "game/base/constants.h"
#include "game/base/formatting.h"
#include "game/guide/texts.h"

using namespace RewardInfo;

namespace {

constexpr double Card = 0.2, Box = 0.22; // the shop's pictures, scaled down to icons

// The fields follow the order of `RewardKind`, and those left out at the end keep its defaults.
// TICKET_MAX, for instance, has a name and a list picture but no tag or calendar picture. If a
// kind stood here twice, the first row would win.
constexpr RewardKind Kinds[] = {
    {NORMAL_CHAR, 170, "Image_2", {"img_card2", Card}, {"img_card2", Card}, 60},
    {SPECIAL_CHAR, 171, "Image_1", {"img_card1", Card}, {"img_card1", Card}, 61},
    {NORMAL_ITEM, 172, "Image_5", {"img_itembox3", Box}, {"img_card4", Box}, 62, {6, 4}},
    {SPECIAL_ITEM, 173, "Image_4", {"img_itembox1", Box}, {"img_card3", Box}, 63, {6, 4}},
    {CUBIC, 31, "Image_6", {"menu_icon_cubic"}, {"menu_icon_cubic"}, 64, {2, 2}},
    {TICKET_MAX, 169, "Image_13"},
    {TICKET, 32, "Image_14", {"menu_icon_ticket"}, {"menu_icon_ticket"}, 65, {0, 2}},
    {GOLD, 33, "Image_19", {"menu_icon_gold"}, {"menu_icon_gold"}, 66, {2, 2}},
    {S_OVER_CHAR, -1, "", {"chapter_box_0", Box}, {"img_card1", Box}, 67},
    {S_GOLD_CHAR, 211, "Image_31", {}, {"chapter_box_0", Box}, 76, {2, 4}},
    {S_CHAR_ACTION, 191, "Image_1"},
    {S_CHAR_POINTER, 192, "Image_1"},
    {S_CHAR_SENSE, 193, "Image_1"},
    {S_CHAR_CON, 194, "Image_1"},
    {SSS_CHAR, 201, "Image_4"},
    {SS_CHAR, 200, "Image_4"},
    {S_CHAR, 199, "Image_4"},
    {SSS_CHAR_UP_TYPE1, 212, "Image_32"},
    {SSS_CHAR_UP_TYPE2, 213, "Image_33"},
    {SSS_CHAR_UP_TYPE3, 214, "Image_34"},
    {SSS_CHAR_UP_TYPE4, 215, "Image_35"},
    {ShopType::GHOST_NORMAL, 172, "Image_5", {}, {"Image_5", Box}, -1, {2, 2}},
    {ShopType::GHOST_ADVANCED, 173, "Image_4", {}, {"Image_4", Box}, -1, {2, 2}},
    {TICKET_ALL, 343, "Image_14"},
};
constexpr RewardKind Unknown;

} // namespace

const RewardKind& RewardKind::of(int kind)
{
    const auto found = std::ranges::find(Kinds, kind, &RewardKind::kind);
    return found == std::end(Kinds) ? Unknown : *found;
}

std::string RewardKind::name() const { return menuText(nameId); }

std::string RewardKind::attendanceText(int amount) const
{
    // Without a calendar picture there is no calendar text either.
    if (!*attendance.texture) return {};
    // The ghost kinds take this way: their `attendanceId` is -1, so the amount goes into the
    // name's text instead.
    if (attendanceId < 0) return menuText(nameId, amount);
    // Only gold gets separators between its digits.
    return popupText(attendanceId, kind == GOLD ? insertComma(amount) : concat(amount));
}
