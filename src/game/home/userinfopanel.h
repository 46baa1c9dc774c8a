#pragma once
#include "game/ui/menuuipanel.h"

// The player's level and nickname, in the corner of the home page.
class UserInfoPanel : public MenuUIPanel {
public:
    UserInfoPanel();

private:
    void showLevel();

    Ref<Text> level_;
};
