#pragma once
#include "game/base/display.h"

// One tool, large, with its name and what there is to say about it. Its close button removes it.
struct Tool_viewPopup : Container {
    explicit Tool_viewPopup(const std::string& code);
};
