#pragma once
#include "game/base/display.h"

// The planes of the stage, from the bottom up. They outlive scenes and restarts.
struct Layers : Service<Layers> {
    Layers();

    const Ref<Container> sceneSprite, popupSprite, tutorialSprite, movieSprite;
    const Ref<Container> spinnerSprite; // keeps all touches from the others while the game waits for the server
};

inline Layers& layers() { return Layers::getInstance(); }
