/*
 * Adds items while there is room, reporting each to the collection, and discards whole lists of
 * them.
 */
#include "game/player/iteminventory.h"
#include "game/player/collections.h"

bool ItemInventory::insertItem(const Item& item)
{
    if (!hasRoomFor(1)) return false;
    append(item);
    CollectionItemManager::getInstance().checkNewCollectionChar(item->itemId);
    return true;
}

// The list is taken by value, so even the inventory's own list can be passed while discarding
// shrinks it.
void ItemInventory::removeItemToInvenList(List items)
{
    for (const Item& item : items) discard(item);
}
