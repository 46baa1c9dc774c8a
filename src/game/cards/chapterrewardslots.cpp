/*
 * Shows rewards and reports taps on them. The base slot keeps the grades and the name from
 * construction and adds its position at the moment of the tap, so a slot may be moved after it is
 * built.
 */
#include "game/cards/chapterrewardslots.h"
#include "game/cards/charinfoslot.h"
#include "game/cards/itemdisplays.h"
#include "game/cards/itemslot.h"
#include "game/resources/pictures.h"

namespace {

// Three rewards stand less than 200 apart on a result page.
const TextStyle ItemName{.width = 190, .height = 30, .size = 20};

} // namespace

void ChapterRewardSlot_forResult::complete()
{
    tap_.fWidth = width();
    // A slot at 100 that is 172 wide reports 186.
    tap_.fX = x + tap_.fWidth / 2;
    described.emit(tap_);
}

ChapterRewardCharSlot_forResult::ChapterRewardCharSlot_forResult(const CharInfoData& character)
    : ChapterRewardSlot_forResult(character.grade, character.upgradeAbleLevel, character.charName)
{
    add(make<CharInfoSlot>(character));
    createPanel(CharInfoSlot::Width, CharInfoSlot::Height);
}

ChapterRewardItemSlot_forResult::ChapterRewardItemSlot_forResult(const ItemData& item)
    : ChapterRewardSlot_forResult(item.grade, item.grade, item.itemName)
{
    add(image("menu_img_item_slot"));
    face_ = add(make<ItemFace>(item.itemId));
}

void ChapterRewardItemSlot_forResult::showItemName(const std::string& name)
{
    // The text is wider than the slot: (130 - 190) / 2 = -30, so it hangs over by 30 on each side.
    add(at((ItemSlot::Width - ItemName.width) / 2, ItemSlot::Height, make<Text>(ItemName, name)));
}

// Counts on the ground being the first child of ItemFace.
void ChapterRewardItemSlot_forResult::hideBgSlot() { face_->children().front()->visible = false; }
