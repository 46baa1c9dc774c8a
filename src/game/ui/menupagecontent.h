#pragma once
#include "game/base/display.h"

// What stands beneath one tab.
class MenuPageContent : public Container {
public:
    MenuPageContent()
    {
        onFrame({this, [this](double seconds) {
                     if (visible) update(seconds * 1000);
                 }});
    }

    virtual void viewOn() { visible = true; }
    virtual void viewOff() { visible = false; }

protected:
    virtual void update(double /* milliseconds */) { } // once a frame while it is the one that is shown
};
