#pragma once
#include "game/ui/scroller.h"

// A list that scrolls up and down: rows, or a grid of `col` columns.
class ScrollView : public Scroller {
public:
    explicit ScrollView(const ScrollLayout& layout) : Scroller(Down, layout) { }

    // 0 at the top and negative below it. Keep it to come back to the same place after the list was filled anew.
    double fCurrentViewPositionY() const { return offset(); }
    void fCurrentViewPositionY(double value) { offset(value); }

    // A last cell that asks for more room in the inventory: 0 is the characters', 1 the items'.
    void addSlot(int slotType);
    void removeAddSlot() { discard(addSlot_); }

private:
    size_t slotCount() const override { return scrollItemList.size() + bool(addSlot_); }
    void placeCells() override;

    Ref<DisplayObject> addSlot_;
};

// One row that scrolls sideways.
class VScrollView : public Scroller {
public:
    explicit VScrollView(const ScrollLayout& layout) : Scroller(Across, layout) { }

    double fCurrentViewPositionX() const { return offset(); }
    void fCurrentViewPositionX(double value) { offset(value); }
};
