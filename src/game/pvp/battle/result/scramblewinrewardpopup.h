#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/popuptype.h"

// Shows the keycut that a battle has won. Its OK says `button_click` and closes it.
class ScrambleWinRewardPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::SCRAMBLE_WIN_KEYCUTREWARD_POPUP;

    void init() override;
    void setData(const std::string& pictureName);

private:
    void ok(const ButtonClickData&);

    Ref<Image> picture_;
};
