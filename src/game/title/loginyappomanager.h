#pragma once
#include "game/ui/gpupopuptypea.h"

// The place for a publisher's own login. None is connected: no screen opens it, and its button leads nowhere.
class LoginYappoManager : public GpuPopupTypeA {
public:
    static constexpr ButtonText LogInLabel{24};
    static constexpr auto type = PopupType::YAPPO_POPUP;
    static constexpr ButtonLook YappoLogInButton{
        .type = ButtonType::YAPPO_LOGIN_BUTTON, .skin = {"btn_yappo"}, .downSkin = "btn_yappo_push", .label = LogInLabel};

    void init() override
    {
        setBg();
        addButton(YappoLogInButton, Place::Middle, {});
    }
};
