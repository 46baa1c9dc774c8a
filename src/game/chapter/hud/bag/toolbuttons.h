#pragma once
#include "game/ui/basebutton.h"

// The bag's buttons are silent, and only their owner hears them.
constexpr ButtonLook Btn_tool_close = CloseButton.sounding("");

// A button of the bag that changes its skin: to a grey one while it cannot be used, or with the mode.
class ToolButton : public BaseButton {
public:
    ToolButton(const char* skin, GameText label, double labelSize = 22);

    void enable(bool);
    void dress(const char* skin, const char* downSkin, GameText label);

private:
    const char* const skin_;
};
