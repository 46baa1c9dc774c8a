#pragma once
#include "game/title/inputfield.h"
#include "game/ui/gpupopuptypea.h"

// A new player chooses a nickname. What would break the rules cannot be typed, and the dialog cannot be dismissed: its OK says
// `button_click`, and the opener removes it.
class InputNick : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::INPUT_NICK_POPUP;
    void init() override;
    std::string getNickName() const { return input_->text(); }

private:
    void applyRules();

    Ref<TextInput> input_;
    Ref<BaseButton> okButton_;
    std::string accepted_; // the last text that kept the rules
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
