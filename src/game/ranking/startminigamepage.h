#pragma once
#include "game/menu/basemenupage.h"

// The last page before a bonus game. For the two that are played by teams it only hosts their team pages.
class StartMiniGamePage : public BaseMenuPage {
public:
    void init() override;
};
