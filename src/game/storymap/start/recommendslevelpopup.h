#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// Warns that the main character is weaker than a chapter asks for, and offers to start all the same. Start says `button_click`, and
// closes the dialog only if there is a `confirm`.
class RecommendsLevelPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::RECOMMENDS_LEVEL_POPUP;
    void init() override;
    void setData(const std::vector<int>& recommendedStats); // brings up the message, which names none of them
    void setFunction(Callback<> confirm, Callback<> cancel = {});

private:
    void start(const ButtonClickData&);
    void cancel();

    Ref<Text> message_;
    Callback<> confirm_, cancel_;
};
