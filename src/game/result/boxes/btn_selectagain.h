#pragma once
#include "game/ui/basebutton.h"

// Buys one more pick, and shows what that costs in the chapter just played.
struct Btn_selectAgain : BaseButton {
    static constexpr auto type = ButtonType::RESULT_GACHA_2ND;

    Btn_selectAgain();

    const double price; // in cubic
};
