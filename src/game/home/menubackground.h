#pragma once
#include "game/base/display.h"
#include "game/menu/pagelayout.h"
#include <set>

// What lies beneath the menu's pages: one of the menu's own backgrounds, the picture of the chosen chapter or game, or nothing.
class MenuBackGround : public Image {
public:
    MenuBackGround();

    void setBg(int index); // a `PageLayout::background`. A picture that arrives after the next change is dropped.
    void remove() override;

private:
    void load(const std::string& file);
    void show(Texture);

    int index_ = PageLayout::NO_BACKGROUND;
    Owner loading_;
    std::set<std::string> loaded_; // the loader keeps these for as long as the menu stands
};
