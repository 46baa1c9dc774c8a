#pragma once
#include "game/base/prelude.h"

// Owned cards or items in the order in which they came, up to a capacity that the player can buy more of.
template <class T> class Inventory {
public:
    using List = std::vector<Ref<T>>;

    Signal<> change;
    Signal<> upgrade_inventory; // the capacity was set, be it to what it was

    int maxInvenAccount() const { return capacity_; }
    void maxInvenAccount(int capacity) // what is already beyond it stays
    {
        capacity_ = capacity;
        inventoryUpgrade();
    }
    int invenCount() const { return int(list_.size()); }
    bool hasRoomFor(int more) const { return invenCount() + more <= capacity_; }

    void update() const { change.emit(); }
    void inventoryUpgrade() const { upgrade_inventory.emit(); }

    // Everything in it is gone, without a word to the listeners.
    void remove()
    {
        for (const Ref<T>& thing : std::exchange(list_, {})) thing->remove();
    }

protected:
    explicit Inventory(int capacity) : capacity_(capacity) { }

    void append(const Ref<T>& thing)
    {
        thing->index = nextIndex_++;
        thing->gone = false;
        list_.push_back(thing);
    }

    // `wanted` and `field` are functions or members of T.
    template <class Wanted> Ref<T> first(Wanted wanted) const
    {
        const auto found = std::ranges::find_if(list_, [&](auto& thing) { return std::invoke(wanted, *thing); });
        return found == list_.end() ? nullptr : *found;
    }
    template <class Field, class Value> Ref<T> first(Field field, const Value& value) const
    {
        return first([&](const T& thing) { return std::invoke(field, thing) == value; });
    }
    template <class Wanted> List all(Wanted wanted) const
    {
        List found;
        std::ranges::copy_if(list_, std::back_inserter(found), [&](auto& thing) { return std::invoke(wanted, *thing); });
        return found;
    }

    // These two take a copy of the `Ref`, which may be an element of the list itself.
    bool takeOut(Ref<T> thing) { return std::erase(list_, thing) > 0; }
    void discard(Ref<T> thing)
    {
        if (takeOut(thing)) thing->remove();
    }

    List list_;

private:
    int capacity_, nextIndex_ = 0;
};
