/*
 * Shows items by picture, grade label and upgrade step, and builds the plate for album pages. Two
 * helpers derive the picture names, so a list slot and a dialog use the same ones. An item that is
 * not found, or has no picture name, ends the constructor early and leaves its display bare or
 * empty.
 */
#include "game/cards/itemdisplays.h"
#include "game/cards/chardisplays.h"
#include "game/cards/charlevelinfo.h"
#include "game/player/grade.h"
#include "game/resources/pictures.h"

namespace {

constexpr Rect Picture{10, 10, 110, 110};

Ref<Image> pictureOf(const ItemData& item) { return image(item.resourceid + "_2"); }
Ref<Image> labelOf(const ItemData& item) { return image("img_item_class_" + gradeLetter(item.grade)); }

} // namespace

ItemFace::ItemFace(int itemId, int enchant)
{
    const auto item = ItemDataManager::getInstance().getItemInfoData(itemId);
    // An unknown item gets the ground of grade C.
    add(at(Picture, image("bg_item_list_" + gradeLetter(item ? item->grade : CharInfo::C_GRADE))));
    if (!item) return;
    add(at(Picture, pictureOf(*item)));
    add(at(14, 14, labelOf(*item)));
    add(at(77, 91, make<CharEnachantGrade>(enchant)))->scale(0.7);
}

ItemInfoNameType::ItemInfoNameType(const std::string& name, bool twoLines, uint32_t colour)
    : Text({.width = 130, .height = twoLines ? 48. : 24., .size = 14, .colour = colour, .vAlign = VAlign::Top}, name)
{
}

ItemPopupSlot::ItemPopupSlot(const ItemInvenData& item)
{
    if (item.getItemData().resourceid.empty()) return;
    add(pictureOf(item.getItemData()));
    add(at(111, 142, labelOf(item.getItemData())));
    add(at(137, 0, make<CharEnachantGrade>(item.enchant())));
}

CollectionPlate::CollectionPlate(int grade, const std::string& name, int type)
{
    // The ground has to stay the first child, since setSlotAlpha() changes whichever child is at
    // the front.
    add(untouchable(image("menu_main_cha_info_bg2")));
    add(at(7, 4, untouchable(image("menu_bg_cardinfo_" + gradeLetter(grade)))));
    add(at(242, 27, make<Text>(TextStyle{.width = 250, .height = 20, .size = 18, .align = Align::Left}, name)));
    // Having no card makes the level line show the top level with a full gauge.
    add(make<CharLevelInfo>(nullptr, CharLevelInfo::Narrow));
    add(at(138, 79, make<CharStatusType>(type)));
}

CollectionItemInfoSlot::CollectionItemInfoSlot(const CollectionItemData& entry)
    : CollectionPlate(entry.grade(), entry.pItemData().itemName, entry.type)
{
}
