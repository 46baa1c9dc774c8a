#pragma once
#include "game/title/titlesceneevent.h"
#include "game/ui/gpupopuptypea.h"

// Facebook or an e-mail account: the choice before logging in, joining, or logging in again.
class TitleJoinSelectPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::JOIN_LOGIN_POPUP;
    using Purpose = TitleSceneEvent::Purpose;

    void init() override;
    void setPurpose(Purpose);

private:
    void chooseFacebook();
    void chooseEmail();

    Purpose purpose_ = Purpose::Login;
};
