#pragma once
#include "game/base/display.h"
#include "game/player/skilldata.h"

// One of a fighter's four skills. A place without one is locked on a card, and blank where there is no card.
class SkillIcon : public Container {
public:
    static constexpr double Side = 46;

    SkillIcon(const SkillData*, bool onCard);

    const int id;  // the skill's, or -1
    void darken(); // it has been used

private:
    Ref<Image> picture_;
};
