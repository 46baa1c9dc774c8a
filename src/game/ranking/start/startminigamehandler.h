#pragma once
#include "game/menu/mainhandlermanager.h"

// Shows the current bonus game's tickets being spent, and then begins it. It checks nothing.
class StartMiniGameHandler : public IMainHandler {
public:
    void run() override;
};
