#pragma once
#include "game/base/prelude.h"

// Notes the profile, the token, the verdict and the reward of a battle's start, and gives its battle data: null if they hold no
// verdict. They are nested in `resultData`; the ladder also knows a flat form, which alone names a reward.
Json readBattleStart(const Json& response, bool onLadder);
