#pragma once
#include "game/base/events.h"
#include "game/cards/possessionslot.h"
#include "game/player/possession.h"
#include "game/ui/scrollview.h"
#include <unordered_map>

// One of the player's cards or items, where it does not matter which.
using Owned = Ref<Possession>;
template <class Thing> Ref<Thing> as(const Owned& owned) { return std::static_pointer_cast<Thing>(owned); }
template <class Thing> std::vector<Ref<Thing>> as(const std::vector<Owned>& list)
{
    std::vector<Ref<Thing>> things;
    for (const Owned& owned : list) things.push_back(as<Thing>(owned));
    return things;
}

// A scrolling grid of cards or items, or a notice that there are none. It drops by itself what leaves the inventory; a face is made
// once for each and built when it is first seen.
class PossessionGrid : public Container {
public:
    const int slotType;              // of its inventory: 0 the characters', 1 the items'
    const std::vector<int> criteria; // by which it can be sorted
    std::vector<Owned> list;         // change it, then `layOut`

    Signal<const Owned&> tapped;
    Signal<bool /* it has dropped some */> inventoryChanged;
    Signal<> capacityChanged;

    virtual int capacity() const = 0;
    virtual void sort(int criterion, int order) = 0; // the list only
    void layOut();                                   // from the top

    void select(const Owned&); // moves the highlight there; none takes it away
    const Owned& selected() const { return selected_; }
    PossessionSlot& slotOf(const Owned& listed) const { return *pool_.at(listed.get()); }

protected:
    PossessionGrid(int slotType, std::vector<int> criteria, Point place, const ScrollLayout&, const std::string& emptyNotice);
    void dropMissing();

private:
    virtual Ref<PossessionSlot> makeSlot(const Owned&) const = 0;
    virtual bool isInInventory(const Owned&) const = 0;

    std::unordered_map<const Possession*, Ref<PossessionSlot>> pool_;
    Owned selected_;
    Ref<ScrollView> scroll_;
    Ref<Container> emptyNotice_;
};

class CharManagerList : public PossessionGrid {
public:
    explicit CharManagerList(const std::vector<Ref<CharData>>&);

    int capacity() const override;
    void sort(int criterion, int order) override;

private:
    Ref<PossessionSlot> makeSlot(const Owned&) const override;
    bool isInInventory(const Owned& card) const override { return !card->gone; }
};

class ItemManagerList : public PossessionGrid {
public:
    explicit ItemManagerList(const std::vector<Ref<ItemInvenData>>&);

    int capacity() const override;
    void sort(int criterion, int order) override;

private:
    Ref<PossessionSlot> makeSlot(const Owned&) const override;
    bool isInInventory(const Owned&) const override;
};
