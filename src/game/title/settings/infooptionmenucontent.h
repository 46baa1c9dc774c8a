#pragma once
#include "game/title/settings/optionmenucontent.h"
#include "game/ui/basebutton.h"

constexpr ButtonText CopyNumber{23}, LogOutLabel{25};

// The version and who is playing, and beneath them what the player can do with the account: ask for help, log out, change the
// password, read the terms, withdraw.
class InfoOptionMenuContent : public OptionMenuContent {
public:
    InfoOptionMenuContent();

private:
    void addLine(int line, const std::string& label, const std::string& value);
    Ref<BaseButton> addButton(const char* type, const std::string& label, void (*action)());
};

constexpr auto OptionInfoButton = ButtonTypeB.skinned({"login_bt1", {15, 15, 142, 31}}).with(&ButtonLook::labelSize, 26);

// The main menu answers these, though no screen places them at present.
constexpr auto YappoLogOutButton = OptionInfoButton.as(ButtonType::YAPPO_LOGOUT_BUTTON).labelled(LogOutLabel, 22);
constexpr auto YappoIDCopyButton = OptionInfoButton.as(ButtonType::YAPPOID_COPY_BUTTON).labelled(CopyNumber, 22);
constexpr auto InduceJoinButton = ButtonTypeB.as(ButtonType::INDUCE_JOIN_BUTTON).labelled(OkLabel);
