#pragma once
#include "game/base/display.h"

// The word that opens a battle. It fades; at its 39th frame it calls `done` and removes itself.
class PVP_FightPanel : public Container {
public:
    enum Form { Scramble, ZovuvErad };
    explicit PVP_FightPanel(Form, Callback<> done = {});

    void reset(); // from the beginning

private:
    void update();

    const Callback<> done_;
    Ref<Image> banner_, echo_;
    int frame_ = 0;
};
