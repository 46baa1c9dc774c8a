#pragma once
#include "game/menu/mainhandlermanager.h"

// Sells the click's cards once the player has agreed, and leaves a page that was about one of them.
struct SellCharHandler : IMainHandler {
    void run() override;
};

// The same for its items.
struct SellItemHandler : IMainHandler {
    void run() override;
};

// Buys five more slots for the inventory that the click names.
struct ExtendSlotHandler : IMainHandler {
    void run() override;
};
