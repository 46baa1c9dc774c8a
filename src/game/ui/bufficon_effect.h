#pragma once
#include "game/base/display.h"

// A skill takes effect: the stage lights up, and the skill's icon drops onto its middle, rests and bursts. It belongs at the stage's
// origin, and touches go through it.
class BuffIcon_effect : public Container {
public:
    BuffIcon_effect() { touchable = false; }

    // Takes 0.8 seconds and leaves this empty. A play that is under way ends without its callback.
    void play(int skillCode, Callback<> done = {});

private:
    void rest();
    void burst();
    void finish();

    Ref<Image> glow_, icon_;
    Callback<> done_;
};
