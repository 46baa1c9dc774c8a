#pragma once
#include "game/player/iteminvendata.h"

// What one card wears, in slots 0 to 3; the server counts them from 1. A copy wears the same items and has no listeners.
class ItemEquipData {
public:
    static constexpr int SLOTS = 4;

    Signal<int /* slot */> change;

    void setItemData(int slot, Item); // what was worn there is gone. A slot that does not exist takes nothing
    void removeItemDataToIndex(int slot) { put(slot, nullptr); }

    Item getItemInvenData(int slot) const { return isSlot(slot) ? slots_[slot] : nullptr; }
    int getItemData(int slot) const; // the `itemId`, or `NO_ITEM`
    int count() const;

    int getItemBonusValue(int stat) const { return getItemBonusValueExcludeIndex(stat, -1); }
    int getItemBonusValueExcludeIndex(int stat, int slot) const;

private:
    static bool isSlot(int slot) { return slot >= 0 && slot < SLOTS; }
    void put(int slot, Item);

    std::array<Item, SLOTS> slots_;
};
