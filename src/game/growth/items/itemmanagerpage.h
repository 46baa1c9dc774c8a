#pragma once
#include "game/cards/equipitemslot.h"
#include "game/growth/lists/inventorypage.h"

// What one character wears, beside the items that nobody wears. An item is put on by choosing it in its dialog and tapping a slot.
class ItemManagerPage : public InventoryPage {
public:
    void setData(Ref<MenuPageData>) override;

    void cancleItem();    // no item waits to be put on any more
    void resetItemList(); // puts at the front what has come into the inventory unannounced

private:
    void build();
    void choose(const Item&);
    void slotTapped(int index);

    void open(const Owned&) override;
    void enterSellMode() override;
    void sell(const std::vector<Owned>&) override;
    void sortPicked(int sortKind) override;
    void inventoryChanged(bool) override;

    Card card_;
    Ref<EquipItemSlotList02> slots_;
    std::array<int, 2> lastPicks_{}; // in each drop-down
};
