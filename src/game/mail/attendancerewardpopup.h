#pragma once
#include "game/ui/gpupopuptypea.h"

// The calendar: each day's reward, with a stamp on the days that the player has come and a light on today. It grants nothing itself.
struct AttendanceRewardPopup : GpuPopupTypeA {
    static constexpr auto type = PopupType::ATTENDANCE_REWARD_POPUP;
    void init() override;
};
