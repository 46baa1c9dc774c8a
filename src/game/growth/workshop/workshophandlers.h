#pragma once
#include "game/menu/mainhandlermanager.h"

// Each asks the player, lets the workshop play its merge, calls the server while that holds, and shows what has come of it.

// Spends gold and the material on the target, whether or not it gains a step.
class UpgradeHandler : public IMainHandler {
protected:
    template <class Thing> void confirm(Ref<Thing> target, Ref<Thing> material);
};

struct CharUpgradeHandler : UpgradeHandler {
    void run() override;
};

struct ItemUpgradeHandler : UpgradeHandler {
    void run() override;
};

// The new card takes the target's place everywhere, also on the way back.
struct CharEvolveHandler : IMainHandler {
    void run() override;
};
