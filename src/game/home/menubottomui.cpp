/*
 * Builds the bottom bar from a table of button types and x positions, and keeps the buttons so
 * that a tutorial can narrow down which of them take touches. Each restriction sets all the
 * buttons anew, so it replaces the one before it, and `allAble` lifts it.
 */
#include "game/home/menubottomui.h"
#include "game/ui/buttonmanager.h"

using namespace ButtonType;

namespace {

constexpr double Top = 588;
constexpr struct {
    const char* type;
    double x;
} Places[] = {
    {MANAGER_BUTTON, 16}, {COLLECTION_BUTTON, 132}, {STORYBOOK_BUTTON, 248},    {FRIEND_BUTTON, 364},
    {SHOP_BUTTON, 480},   {CAMERA_BUTTON, 612},     {BONUS_STANCE_BUTTON, 837}, {STORY_STANCE_BUTTON, 1062},
};

} // namespace

MenuBottomUI::MenuBottomUI()
{
    for (const auto& place : Places) buttons_.push_back(add(at(place.x, Top, buttons().getButton(place.type))));
}

void MenuBottomUI::allAble()
{
    for (const auto& button : buttons_) button->touchable = true;
}

void MenuBottomUI::tutorialManager() { allowOnly({MANAGER_BUTTON, SHOP_BUTTON}); }

void MenuBottomUI::tutorialStory() { allowOnly({STORY_STANCE_BUTTON, STORYBOOK_BUTTON}); }

void MenuBottomUI::tutorialBonus() { allowOnly({BONUS_STANCE_BUTTON}); }

void MenuBottomUI::allowOnly(const std::vector<std::string_view>& types)
{
    // An empty list matches no type and so disables every button, which `allDisable` relies on.
    for (const auto& button : buttons_) button->touchable = std::ranges::count(types, button->buttonType()) > 0;
}
