#pragma once
#include "game/base/prelude.h"

// Where the game asks for a buzz. No device is ever made to vibrate, whatever the player's option says.
class VibrationManager : public Service<VibrationManager> {
public:
    void on() { }
    void shortOn() { }
};
