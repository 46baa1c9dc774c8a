#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/nicknameinput.h"

// A new player chooses a nickname. What would break the rules cannot be typed. OK says `button_click`, and the opener closes the dialog.
class InputNick : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::INPUT_NICK_POPUP;
    void init() override;
    std::string getNickName() const { return input_->text(); }

private:
    void applyRules();

    Ref<NicknameInput> input_;
    Ref<BaseButton> okButton_;
};

// Asks for an account's index and makes it the player's. No screen opens it at present.
class InputId : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::INPUT_ID_POPUP;
    void init() override;

private:
    void ok(const ButtonClickData&);

    Ref<TextInput> input_;
};
