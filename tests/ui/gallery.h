#pragma once
#include "game/ui/menupagecontentmgr.h"

// Every control that is not a dialog, on one page, with the game's own words.
class Gallery : public Container {
public:
    Gallery();

private:
    void addButtons();
    void addTags();
    void addLists();
    void addGauges();

    MenuPageContentMgr tabs_;
};
