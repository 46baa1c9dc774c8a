#pragma once
#include "game/ui/commonpopups.h"

// Invites a guest to become a member. Without a `confirm` its OK only says `button_click`: whoever hears that closes it.
class InduceJoinPopup : public AskNextStepPopup {
public:
    static constexpr auto type = PopupType::INDUCE_JOIN_POPUP;
    void init() override;

private:
    void yes(const ButtonClickData&) override;
};
