#pragma once
#include "game/ui/gpupopuptypea.h"
#include "game/ui/menupagecontentmgr.h"

// Congratulates the player on a new level: full tickets, the level's reward, and what it opens.
struct UserLevelUpPopup : GpuPopupTypeA {
    static constexpr auto type = PopupType::USER_LEVELUP_POPUP;
    void init() override;
};

// What every level brings.
struct UserLevelUpInfoPopup : GpuPopupTypeA {
    static constexpr auto type = PopupType::USER_LEVELUP_INFO_POPUP;
    void init() override;

private:
    MenuPageContentMgr tabs_;
};
