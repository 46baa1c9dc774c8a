#pragma once
#include "game/base/display.h"

// The pictures that fill the screen while the game downloads and loads. They come in a random order, each fading into the next.
class LoadingTips : public Container {
public:
    LoadingTips();

private:
    void step();

    size_t shown_ = 0;
    int heldFrames_ = 0;
};
