#pragma once
#include "game/base/display.h"

// A cell of a list. Making one should cost nothing: its pictures and texts belong in `build`.
// It is on the stage, and so hears its frame events, only while it is in view.
class ScrollItem : public Container {
public:
    double initX = 0, initY = 0;     // its place while the list is at its start,
    double scrollX = 0, scrollY = 0; // and now, in view or not
    bool bViewAble = false;          // in view, or about to be

    // For the list's owner to call, perhaps before the cell was built.
    virtual void selectItem() { }
    virtual void deselectItem() { }

protected:
    virtual void build() { } // once, just before it is first seen
    bool built() const { return built_; }

private:
    friend class Scroller;
    bool built_ = false;
};
