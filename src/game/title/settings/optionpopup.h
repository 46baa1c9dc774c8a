#pragma once
#include "game/title/settings/optionmenucontent.h"
#include "game/ui/gpupopuptypea.h"
#include "game/ui/menupagecontentmgr.h"

// The settings, in four tabs, or three for the pause menu. Only the close button applies and stores what the player has switched; any
// other way out discards it.
class OptionPopup : public GpuPopupTypeA {
public:
    static constexpr auto type = PopupType::OPTION_POPUP;
    enum Tab { DownloadTab, GameTab, MovieTab, InfoTab };

    void init() override;
    void setTabData(int tab) { contentMgr_.selectContent(tab); }
    void setPopupData(const PopupData&) override;

private:
    void onCloseButtonClick() override;

    MenuPageContentMgr contentMgr_;
    Ref<GameOptionMenuContent> gameOptions_;
    Ref<MovieOptionMenuContent> movieOptions_;
};
