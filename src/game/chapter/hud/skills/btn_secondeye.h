#pragma once
#include "game/ui/basebutton.h"

// Switches to the second eye and back. It changes only when it is told to.
class Btn_secondEye : public BaseButton {
public:
    Btn_secondEye();

    bool click(); // whether the second eye is on now

private:
    bool isOn_ = false;
};
