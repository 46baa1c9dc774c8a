#pragma once
#include "game/base/prelude.h"
#include "game/player/statdata.h"

// What an owned card and an owned item have in common. Whoever shows one holds it.
struct Possession {
    Signal<> change;

    bool gone = false; // sold, used up or left behind with the login; it keeps its values
    int index = 0;     // its running number in the inventory: the larger, the more recent
    int sell = 0;      // gold
    StatData statData; // its own, upgrades included, as the server has worked them out

    void update() const { change.emit(); } // for whoever has changed plain fields
    void remove() { gone = true; }
};
