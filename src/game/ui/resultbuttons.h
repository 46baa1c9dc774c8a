#pragma once
#include "game/ui/basebutton.h"

// The large buttons at the foot of a result page. Only their holder hears them.

struct Btn_rewardOk : BaseButton {
    Btn_rewardOk() : BaseButton(ButtonTypeE.labelled(OkLabel, 34)) { label_->style.colour = 0xE9CD82; }
};

struct Btn_gray : BaseButton {
    explicit Btn_gray(const std::string& caption) : BaseButton(ButtonTypeD.labelled({}, 34)) { setText(caption); }
};
