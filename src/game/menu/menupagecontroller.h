#pragma once
#include "game/base/constants.h"
#include "game/base/factory.h"
#include "game/menu/basemenupage.h"
#include "game/menu/menuframe.h"

// Makes a page by its id. Each room adds its own: `menu().factory.add<ShopPage>(MenuPageInfo::SHOP_SCENE)`.
class MenuPageFactory : public Factory<BaseMenuPage> {
public:
    bool offers(int id) const; // as `knows`, with a line in the log if not
    Ref<BaseMenuPage> createMenuPage(int id) const;
};

// Shows one page of the main menu at a time, with its music and in its frame, and remembers the way back.
class MenuPageController : public Service<MenuPageController> {
public:
    MenuPageFactory factory;
    Signal<int /* the page that now stands */> pageChanged;

    // What rooms above do for the menu.
    Callback<Callback<bool /* saved */>> saveScrambleTeams;

    // One visit of the menu, from the main scene's start to its end.
    void init(Ref<MenuFrame>);
    void update(double milliseconds);
    void remove();
    const Owner* visit() const { return &visit_; } // for callbacks that must not outlive it

    // Gives the page, which is built anew unless it is shown already; the story map is even then. `leaving` is kept for the way back
    // in place of the present page's own record. Outside the menu, and for an id without a page, nothing happens and none is given.
    Ref<BaseMenuPage> changeMenuPage(int id, Ref<MenuPageData> leaving = {});
    void openMenuPage(int id, MenuPageData); // and hands it that record
    void openShop(int tab);                  // of `ShopType`

    void backMenuPage(); // not while the back key is blocked
    bool isPageStack() const { return !stack_.empty(); }
    void unshiftMenuPageStack(int id, Ref<MenuPageData> = {});  // never the same page twice in a row
    std::vector<Ref<MenuPageData>> getMenuPageDataList() const; // the records on the way back, the next first

    int currentMenuPageId() const { return currentId_; }
    int preMenuPageId() const { return previousId_; } // the page that was left for it; `NONE` after a step back
    const Ref<BaseMenuPage>& currentMenuPage() const { return page_; }
    Ref<BaseMenuPage> getMenuPage(int id) const { return id == currentId_ ? page_ : nullptr; } // only the one that is shown exists

    // These go to the frame, and do nothing outside the menu.
    Container* getTopUi() const { return frame_ ? &frame_->getTopUi() : nullptr; }
    void setTopUiMode(int mode);
    void tutorialUiControll(std::string_view code);
    void removeTutorialUi();
    void useTicketMotion(int tickets, Callback<> done, bool autoTicket = false); // a `UseTicketMotion` above the page and the bars

private:
    struct LeftPage {
        int id;
        Ref<MenuPageData> data;
    };
    bool needsBuilding(int id) const { return id != currentId_ || id == MenuPageInfo::STORYMAP_PAGE; }
    void rememberPage(int nextId, Ref<MenuPageData>);
    void removeMenuPage();
    Ref<BaseMenuPage> enterPage(int id);

    Owner visit_;
    Ref<MenuFrame> frame_;
    Ref<BaseMenuPage> page_;
    int currentId_ = MenuPageInfo::NONE, previousId_ = MenuPageInfo::NONE;
    std::vector<LeftPage> stack_; // the way back leads to the last
};

inline MenuPageController& menu() { return MenuPageController::getInstance(); }
