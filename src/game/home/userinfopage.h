#pragma once
#include "game/menu/basemenupage.h"

// The home page: the player's main character at full length, beside their plate and stats. It fades in once the picture is there.
class UserInfoPage : public BaseMenuPage {
public:
    void init() override;

private:
    void showCharacter();
};
