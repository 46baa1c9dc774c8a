#pragma once
#include "game/chapter/hud/panel/imagenumbers.h"
#include "game/player/skilldata.h"
#include "game/ui/basebutton.h"

// One skill in the bar. A tap on most says `clickSkillBtn` and starts the cool-down. A stat-sum skill is held instead, for the next
// tap on the scene, and says `pressSkillBtn` and `releaseSkillBtn`; holding one lets go of the others.
class Btn_skill : public BaseButton {
public:
    static constexpr double Side = 114;

    explicit Btn_skill(Ref<const SkillData>);

    const Ref<const SkillData> skillData;

    bool isPressed() const { return isPressed_; }
    int coolTime() const { return counter_->value(); } // in turns; meanwhile it is dimmed and deaf
    void cooling();                                    // lets go of it, and starts the cool-down if the skill has one
    void updateCoolTime() { coolTime(coolTime() - 1); }
    void resetCoolTime() { coolTime(0); }

private:
    void tapped();
    void press(bool);
    void coolTime(int turns);
    void light(bool);
    void sound() override;
    void buttonDown() override { light(coolTime() == 0); }
    void buttonUp() override { light(isPressed_); }

    bool isPressed_ = false;
    Ref<Image> frame_, picture_;
    Ref<ImgNumM> counter_;
};
