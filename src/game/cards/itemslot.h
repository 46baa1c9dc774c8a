#pragma once
#include "game/cards/possessionslot.h"
#include "game/player/iteminvendata.h"

// The item card, with its name beneath. Its badge follows the item. In a list it is built when it is first seen; one that stands
// alone comes from `itemSlot`.
class ItemSlot : public PossessionSlot {
public:
    static constexpr double Width = 130, Height = 130;

    explicit ItemSlot(Item item = {}) : item_(std::move(item)) { }

    void init(Item = {}); // builds it, for another item or its own
    const Item& itemInvenData() const { return item_; }

    // Both until the next `init`.
    void removeItemName();
    void removeMotion();

    static Ref<SlotMotion> getSlotEffect(int grade); // a shine to lay over it; none below S

private:
    void build() override { init(); }
    void showFace();
    void showMarks() override;

    Item item_;
};

Ref<ItemSlot> itemSlot(Item);
