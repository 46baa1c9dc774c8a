/*
 * Keeps a card's worn items by slot; every write goes through one function that checks the slot
 * and then tells the listeners.
 */
#include "game/player/itemequipdata.h"

void ItemEquipData::setItemData(int slot, Item item)
{
    // Only a different item taking the slot marks the worn one as gone. Putting the same object on
    // again must not, and an empty `item` merely clears the slot.
    if (const Item worn = getItemInvenData(slot); worn && item && worn != item) worn->remove();
    put(slot, std::move(item));
}

void ItemEquipData::put(int slot, Item item)
{
    if (!isSlot(slot)) return logWarning("ItemEquipData", "there is no slot ", slot);
    slots_[slot] = std::move(item);
    // Emitted after the write, so listeners already find the new item.
    change.emit(slot);
}

int ItemEquipData::getItemData(int slot) const
{
    const Item item = getItemInvenData(slot);
    return item ? item->itemId : ItemDataManager::NO_ITEM;
}

int ItemEquipData::count() const { return SLOTS - int(std::ranges::count(slots_, nullptr)); }

int ItemEquipData::getItemBonusValueExcludeIndex(int stat, int slot) const
{
    int sum = 0;
    for (int other = 0; other < SLOTS; ++other)
        if (other != slot && slots_[other]) sum += slots_[other]->getItemStat(stat);
    return sum;
}
