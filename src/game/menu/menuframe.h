#pragma once
#include "game/base/display.h"
#include "game/menu/pagelayout.h"

// What stands around the menu's pages for one visit of the menu: the background beneath them and the bars above them.
class MenuFrame : public Container {
public:
    // Holds the page. The frame adds it between its background and its bars.
    const Ref<Container> pageArea = make<Container>();

    // For the page that is about to be built: top bar, background, and the bars that only the home page has.
    virtual void layOut(const PageLayout&) = 0;
    virtual void setStatusPanelMode(int mode) = 0;
    virtual Container& getTopUi() = 0; // where a page may hang counters of its own

    // Leaves only those controls of the bars to be touched that the tutorial of this code leads to; and gives all of them back.
    virtual void tutorialUiControll(std::string_view code) = 0;
    virtual void removeTutorialUi() = 0;
};
