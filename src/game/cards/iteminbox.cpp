/*
 * Draws one reward around the origin from a type and a number. The light goes in first, so that it
 * lies beneath; then the type decides how the number is read, as a table id for a character or an
 * item, or as an amount for gold. An id that its table does not hold leaves the light alone.
 */
#include "game/cards/iteminbox.h"
#include "game/cards/chapterrewardslots.h"
#include "game/cards/charinfoslot.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"

namespace {

constexpr MenuText GoldName{33};

constexpr double CardWidth = 150, ItemSide = 130;
const TextStyle GoldCaption{.width = 202, .height = 36, .size = 30, .colour = Palette::Text};
const TextStyle GoldAmount{.width = 161, .height = 40, .size = 36, .colour = 0xEFC273};

Ref<DisplayObject> card(const CharInfoData& character)
{
    const auto slot = at(-10, -13, make<ChapterRewardCharSlot_forResult>(character));
    slot->scale(CardWidth / CharInfoSlot::Width);
    slot->pivotX = 75;
    slot->pivotY = 112.5;
    return slot;
}

Ref<DisplayObject> item(const ItemData& kind)
{
    // Half of 130 to the left and half above, so the middle of the square falls on the origin.
    const auto slot = at(-ItemSide / 2, -ItemSide / 2, make<ChapterRewardItemSlot_forResult>(kind));
    slot->showItemName(kind.itemName);
    return slot;
}

Ref<DisplayObject> gold(int amount)
{
    const auto heap = at(0, -20, make<Container>());
    heap->add(at(0, 36, make<Text>(GoldCaption, GoldName())));
    heap->add(at(Rect{5, 17, 175, 186}, image("Image_19")));
    heap->add(at(22, 194, make<Text>(GoldAmount, concat(amount))));
    // The size is measured from the parts, so the pivot can be set once all three are in.
    heap->pivotX = heap->width() / 2;
    heap->pivotY = heap->height() / 2;
    return heap;
}

} // namespace

ItemInBox::ItemInBox(std::string itemType, int code) : type(std::move(itemType))
{
    add(centred(image("img_reward_bg")));
    if (const auto character = CharInfoDataManager::getInstance().find(code); character && type == "char") add(card(*character));
    if (const auto kind = ItemDataManager::getInstance().find(code); kind && type == "item") add(item(*kind));
    if (type == "gold") add(gold(std::max(code, 0)));
}
