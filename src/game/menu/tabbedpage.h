#pragma once
#include "game/menu/basemenupage.h"
#include "game/ui/menupagecontentmgr.h"
#include "game/ui/menutab.h"

// A page that is one large frame, with a row of tabs along its top.
class TabbedPage : public BaseMenuPage {
public:
    static constexpr Rect Frame{21, 94, 1239, 611};

    int selectedTab() const override { return std::max(menuContentMgr_.currentSelectIndex, 0); }

protected:
    TabbedPage();

    void addTabs(std::initializer_list<std::string> labels);
    void showContents(const std::vector<Ref<MenuPageContent>>&); // one for each tab; the first is selected

    std::vector<Ref<MenuTab>> tabs_;

private:
    MenuPageContentMgr menuContentMgr_;
};
