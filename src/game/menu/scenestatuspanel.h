#pragma once
#include "game/base/display.h"

// The title of a page, as the top bar and some popups show it. Without a title it has no width.
class SceneStatusPanel : public Image {
public:
    void setMenuStatus(int page); // of `MenuPageInfo`; not every page has a title
    void setMenuToImageName(const std::string& name = "");
};
