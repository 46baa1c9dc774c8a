#pragma once
#include "game/base/prelude.h"

// The game as a whole: `Services::start<Morvane>()` puts up the splash, and all else follows from that.
class Morvane : public Service<Morvane> {
public:
    Morvane();

private:
    void startGpuStage();
};
