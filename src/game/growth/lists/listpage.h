#pragma once
#include "game/growth/lists/possessiongrid.h"
#include "game/menu/basemenupage.h"
#include "game/menu/sortlists.h"

// A page whose right half is a framed grid of cards or items, beneath two drop-downs and a count.
class ListPage : public BaseMenuPage {
protected:
    // Above all that the page holds so far. The page then lays the grid out, in the order that it wants.
    void addList(Ref<PossessionGrid>, int criterion, int order, double countRight);
    void sortList() const { grid_->sort(sorts_->criterion(), sorts_->order()); }
    void showCount();

    Ref<PossessionGrid> grid_;
    Ref<SortLists> sorts_;

private:
    virtual void tapped(const Owned&) = 0;
    virtual void sortPicked(int sortKind) = 0;
    virtual void inventoryChanged(bool dropped) = 0;

    Ref<Text> count_;
};

// The frame of a page's half.
constexpr Skin PageFrame{"menu_bg_value4", {15, 15, 70, 70}};
