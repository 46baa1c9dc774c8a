#pragma once
#include "game/base/display.h"

// The red vignette over a scene. It throbs for as long as the action gauge is low, and three times after a penalty.
class WarningPulse : public Image {
public:
    WarningPulse();

    void bloodMode(bool low);
    void penalty(); // changes nothing while the gauge is low
    void step();    // once a frame

private:
    bool bloodMode_ = false, fading_ = true;
    int penaltyFadesLeft_ = 0;
};
