#pragma once
#include "game/base/display.h"
#include "game/base/events.h"

// The menu's tooltip: words in a dark box with an arrow. It takes itself off the stage at the next touch, which still reaches what it
// was meant for, or after five seconds. Its host keeps it, and for each request calls `setData` and adds it on top again.
class MenuDescription : public Container {
public:
    static constexpr double H_MARGIN = 6, V_MARGIN = 4, DELAY = 5000;

    MenuDescription();

    void setData(const MenuDescriptionRequest&); // a "|" in the text breaks the line
    bool bShow() const { return visible; }
    void hide();

private:
    Owner showing_;
};
