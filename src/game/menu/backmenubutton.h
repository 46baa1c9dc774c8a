#pragma once
#include "game/ui/buttonlook.h"

// The arrow in the upper left corner that leads back.
constexpr ButtonLook BackMenuButton{.type = ButtonType::MENU_BACK_PAGE_BUTTON, .skin = {"main_back_bt"}, .sound = "Sound_03"};
