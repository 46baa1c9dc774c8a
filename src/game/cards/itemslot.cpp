/*
 * Builds an item's card in layers and keeps its face in step with the item. `init` listens to the
 * item, and each change draws the face anew; the marks of choice and sale have layers of their own
 * and are redrawn apart from it.
 */
#include "game/cards/itemslot.h"
#include "game/cards/itemdisplays.h"
#include "game/player/grade.h"
#include "game/resources/pictures.h"

namespace {

enum Layer { Frame, Face, Sparkle, Name, Choice, Sale };

} // namespace

Ref<ItemSlot> itemSlot(Item item)
{
    const auto slot = make<ItemSlot>(std::move(item));
    slot->init();
    return slot;
}

void ItemSlot::init(Item item)
{
    // Must come before the item is replaced, or the slot would go on hearing the former one.
    if (item_) item_->change.off(this);
    if (item) item_ = std::move(item);
    if (!item_) return;
    item_->change.on(this, &ItemSlot::showFace);
    put(Frame, image("menu_img_item_slot"));
    showFace();
    put(Name, at(0, 135, make<ItemInfoNameType>(item_->getItemData().itemName)));

    // A grade without a sparkle puts nothing into that layer below, so the former sparkle has to
    // go first.
    removeMotion();
    const auto sparkle = getGradeEffect(item_->grade());
    if (sparkle) put(Sparkle, at(50, 40, sparkle))->scale(1.25);
    showMotions(sparkle);
    finishBuilding();
}

void ItemSlot::showFace() { put(Face, make<ItemFace>(item_->itemId, item_->enchant())); }

void ItemSlot::showMarks()
{
    drop(Choice);
    drop(Sale);
    if (isSelected()) put(Choice, at(-5, -5, image("item_check")));
    if (isFocus()) put(Sale, at({-10, -10, 150, 150}, image("sell_choice_item")));
}

void ItemSlot::removeItemName() { drop(Name); }

void ItemSlot::removeMotion() { drop(Sparkle); }

Ref<SlotMotion> ItemSlot::getSlotEffect(int grade) { return hasGradeEffect(grade) ? make<ItemSlotMotion>(grade) : nullptr; }
