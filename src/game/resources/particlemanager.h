#pragma once
#include "game/base/display.h"

// The place for particle systems that are read from files. The game has none: its sparkles bring their own emitters (cards/), and
// whatever is asked here leaves the screen as it is.
class ParticleManager : public Service<ParticleManager> {
public:
    Ref<Container> view;
    bool isWorking() const { return false; }

    void startParticleSystem(int /* type */ = 0, Point = {}, double /* seconds */ = INFINITY, Callback<> = {}) { }
    void moveParticle(Point) { }
    void removeView() { }
};
