#pragma once
#include "game/chapter/hud/overlay.h"

// The banner that drops in for a new mission, or for one that is done. It lasts 1.2 seconds.
class MissionTitle : public Overlay {
public:
    enum Type { NewMission, MissionComplete };

    void start(int type, Callback<> done = {}); // `done` comes once it has gone

private:
    void leave();

    Ref<Container> banner_;
    Callback<> done_;
};
