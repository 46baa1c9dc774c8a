#pragma once
#include "game/menu/basemenupage.h"

class IntroMovie;

// The opening film once more. A tap or its end leads back.
class IntroReplayPage : public BaseMenuPage {
public:
    void init() override;
    void remove() override;

private:
    Ref<IntroMovie> movie_;
};

// For a page that has come to its own end: asks to go back until it is gone, as a server call may be in the way.
void leaveMenuPage(BaseMenuPage&);
