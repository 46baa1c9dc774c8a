#pragma once
#include "game/base/display.h"

class BaseButton;

// The ways from the home page into the game: five round buttons on the left, and the three modes of play on the right.
class MenuBottomUI : public Container {
public:
    MenuBottomUI();

    // For a tutorial that leads the player's hand. Nothing changes its look.
    void allDisable() { allowOnly({}); }
    void allAble();
    void tutorialManager(); // only companions and shop
    void tutorialStory();   // only story and storybook
    void tutorialBonus();   // only the ranking mode

private:
    void allowOnly(const std::vector<std::string_view>& types);

    std::vector<Ref<BaseButton>> buttons_;
};
