#pragma once
#include "game/player/inventory.h"
#include "game/player/iteminvendata.h"

// The items that no card wears. Adding and removing announce nothing: call `update()` when the list is as it should be.
class ItemInventory : public Inventory<ItemInvenData> {
public:
    ItemInventory() : Inventory(50) { }

    bool insertItem(const Item&); // false, and nothing changes, if it is full

    void removeItemToInvenData(const Item& item) { takeOut(item); } // to be worn
    // These are sold or used up, and marked as gone.
    void removeItemToIndex(int index) { discard(first(&ItemInvenData::index, index)); }
    void removeItemToItemNo(const std::string& itemNo) { discard(getItemInvenDataItemNo(itemNo)); }
    void removeItemToInvenList(List items);
    void reset() { list_.clear(); } // lets go of all, without marking them

    Item getItemInvenDataItemNo(const std::string& itemNo) const { return first(&ItemInvenData::itemNo, itemNo); }
    const List& getItemInvenDataList() const { return list_; }
    List cloneItemInvenDataList() const { return list_; }
};
