#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/inputfield.h"

// A member sets a new password. It stays open, with what was typed, until the server has taken it or the close button is tapped.
class PasswordChangePopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::PASSWORD_CHANGE_POPUP;
    void init() override;
    void close() override { } // the back key leaves it alone

private:
    void onCloseButtonClick() override { remove(); }
    Ref<TextInput> addField(double y, const std::string& label, const std::string& hint = {});
    void submit();

    Ref<TextInput> oldPassword_, newPassword_, confirmation_;
};
