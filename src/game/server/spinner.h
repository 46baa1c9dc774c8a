#pragma once
#include "game/base/display.h"

// Two rings that turn against each other on the dimmed screen while the game waits. It takes every touch.
class Spinner : public Container {
public:
    Spinner();
};
