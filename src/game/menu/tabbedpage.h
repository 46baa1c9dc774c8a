#pragma once
#include "game/menu/basemenupage.h"
#include "game/ui/menupagecontentmgr.h"
#include "game/ui/menutab.h"

// A page that is one large frame, with a row of tabs along its top.
class TabbedPage : public BaseMenuPage {
public:
    static constexpr Rect Frame{21, 94, 1239, 611};
    static constexpr Skin FrameSkin{"menu_bg_value4", {20, 20, 60, 60}};

    int selectedTab() const override { return std::max(menuContentMgr_->currentSelectIndex, 0); }

protected:
    explicit TabbedPage(Ref<MenuPageContentMgr> = make<MenuPageContentMgr>());

    void addTabs(std::initializer_list<std::string> labels);
    void showContents(const std::vector<Ref<MenuPageContent>>&); // one for each tab; the manager selects one

    std::vector<Ref<MenuTab>> tabs_;

private:
    const Ref<MenuPageContentMgr> menuContentMgr_;
};
