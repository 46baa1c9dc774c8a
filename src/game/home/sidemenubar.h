#pragma once
#include "game/base/display.h"

// The drawer at the home page's left edge: notices, the calendar and coupons. Closed, only its handle shows.
class SideMenuBar : public Container {
public:
    SideMenuBar();

    void open() { slide(true); }
    void close() { slide(false); }

private:
    void slide(bool open);

    Ref<Image> arrow_;
    bool open_ = false;
};
