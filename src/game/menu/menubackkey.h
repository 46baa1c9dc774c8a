#pragma once
#include "game/ui/basegpupopup.h"

// Opens a question whose yes ends the game.
Ref<BaseGpuPopup> exitQuestion(const std::string& text);

// One step back in the main menu: out of the notice, the tutorial or the page; at last it asks whether to leave the game.
void menuBackKeyPress();
