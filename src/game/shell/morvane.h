#pragma once
#include "game/base/prelude.h"

// The game as a whole: `Services::start<Morvane>()` puts up the splash, and all else follows from that.
class Morvane : public Service<Morvane> {
public:
    Morvane();

    const std::string profile; // what the GPU has granted: "baselineExtended", else "baseline"

private:
    void startGpuStage();
};
