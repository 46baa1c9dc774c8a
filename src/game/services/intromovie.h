#pragma once
#include "game/base/display.h"

class MovieController;

// The opening movie, over everything else on the stage. A tap anywhere cuts it short.
class IntroMovie : public Container {
public:
    static bool isIntroView(); // whether it counts as seen for this build

    Signal<> complete; // it has paused, and stays on the screen until it is removed

    void init();
    void remove() override;

private:
    void finish();

    Ref<MovieController> player_;
};
