#pragma once
#include "game/chapter/hud/overlay.h"
#include "game/guide/chapterrecords.h"

// The places that the player can walk to, as a list over the dimmed scene. A tap beside the list closes it.
class SelectScene : public Overlay {
public:
    Signal<const Entrance&> picked; // once it has closed

    void show(const std::vector<Entrance>& places, const std::string& chapterCode); // leaves out a scene without a row
};
