#pragma once
#include "game/ui/buttonlook.h"

// The "+" that asks for more room in the inventory that its click's `nSlotType` names: 0 the characters', 1 the items'.
constexpr ButtonLook ExtendSlotButton{.type = ButtonType::EXTEND_SLOT_BUTTON, .skin = {"slot_plus_bt"}};
