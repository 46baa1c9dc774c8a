#pragma once
#include "game/menu/sortlist.h"

// The two drop-downs above a list, 308 x 61: what to sort by, and in which order. A touch anywhere else on the page closes them.
//     sorts_ = make<SortLists>(*this, criteria, criterion, order);
//     add(sorts_->catcher), add(grid), add(at(x, y, sorts_));
//     sorts_->picked.on(this, &Page::sort);
class SortLists : public Container {
public:
    // A criterion that is not among those offered gives way to the first.
    SortLists(DisplayObject& page, const std::vector<int>& criteria, int criterion, int order);

    // Covers the stage, unseen, while one is open. The page adds it above all that is to take no touches then, and may darken it.
    const Ref<Quad> catcher;
    Signal<int /* which of the two: `SK_TYPE` or `SK_ORDER` */> picked; // also the present choice again

    int criterion() const { return choices_[0]; }
    int order() const { return choices_[1]; }
    void setTopOpne(); // both open upward

private:
    void pick(int option, int sortKind);
    void closeOthers(const Touch&);

    std::array<Ref<SortList>, 2> lists_;
    std::array<int, 2> choices_;
};
