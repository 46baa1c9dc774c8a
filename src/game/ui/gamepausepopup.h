#pragma once
#include "game/ui/basegpupopup.h"
#include "game/ui/buttonlook.h"
#include "game/ui/popuptype.h"

// Opens the pause menu. It has no type: its host listens to the button itself.
constexpr ButtonLook MiniGamePauseButton{.skin = {"common_btn_menu"}, .downSkin = "common_btn_menu_push"};

// The pause menu: resume, exit, exit to the main menu, options. It acts on none of them: the click goes out on the `ButtonBus`
// while the menu is still the current popup, and then it closes.
class GamePausePopup : public BaseGpuPopup {
public:
    static constexpr auto type = PopupType::GAME_PAUSE_POPUP;

    void init() override;
    void close() override { remove(); }
};
