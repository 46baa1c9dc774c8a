#pragma once
#include "game/chapter/hud/skills/btn_skill.h"

// The skill bar: a button in the lower right corner, from behind which the main character's skills slide out.
class SelectSkill : public Container {
public:
    SelectSkill();

    void init(); // makes the buttons; a passive skill has none, and says `clickSkillBtn` now
    void updateCoolTime();
    void resetCoolTime();

private:
    void toggle();
    double placeOf(size_t index) const;

    bool isOpen_ = false;
    Ref<BaseButton> list_;
    Ref<Container> window_;
    std::vector<Ref<Btn_skill>> skills_;
};
