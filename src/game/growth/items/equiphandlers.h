#pragma once
#include "game/menu/mainhandlermanager.h"

// Puts the click's item into a slot of its card. If that destroys another, the player is asked first.
struct EquipItemHandler : IMainHandler {
    void run() override;
};

// Takes the item of a slot back into the inventory, for a fee.
struct EquipItemClearHandler : IMainHandler {
    void run() override;
};
