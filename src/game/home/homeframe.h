#pragma once
#include "game/home/menubackground.h"
#include "game/home/menubottomui.h"
#include "game/home/menutopui.h"
#include "game/home/sidemenubar.h"
#include "game/menu/menuframe.h"

// The background and the bars of the main menu. They are built once a visit, and a page change only rearranges them.
class HomeFrame : public MenuFrame {
public:
    HomeFrame();

    const Ref<MenuBackGround> background = make<MenuBackGround>();
    const Ref<MenuTopUI> topBar = make<MenuTopUI>();
    const Ref<MenuBottomUI> bottomBar = make<MenuBottomUI>();
    const Ref<SideMenuBar> sideBar = make<SideMenuBar>();

    void layOut(const PageLayout&) override;
    void setStatusPanelMode(int mode) override { topBar->setStatusPanelMode(mode); }
    Container& getTopUi() override { return *topBar; }
    void tutorialUiControll(std::string_view code) override;
    void removeTutorialUi() override;
};
