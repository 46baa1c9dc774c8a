#pragma once
#include "game/cards/tableeffect.h"

// The lights on the counters of the top bar.

// Sparks that flash one after the other, about a point 35 to the right of the origin and 30 below it.
struct TopCoinMotion : TableEffect {
    TopCoinMotion();
};
struct TopCubicMotion : TableEffect {
    TopCubicMotion();
};

// A shine that sweeps through a window of 42 x 46 and then rests.
struct TopTicketMotion : TableEffect {
    TopTicketMotion();
};
