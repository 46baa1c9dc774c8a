#pragma once
#include "game/base/prelude.h"

// For as long as `scene` lives, turns every click on the button bus and every choice on a menu page into a page, a popup or the run
// of a handler. A click that leads to something which no room has added does nothing but leave a line in the log.
void dispatchClicks(const Owner* scene);
