#include "game/home/mainscene.h"
#include "game/home/accountactions.h"
#include "game/home/clickdispatch.h"
#include "game/home/homeframe.h"
#include "game/home/mainnotimanager.h"
#include "game/home/makingpeoplepage.h"
#include "game/home/menustartpopuphandler.h"
#include "game/menu/mainhandlermanager.h"
#include "game/menu/menubackkey.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/resources/gamesound.h"
#include "game/ui/menudescription.h"

using namespace MenuPageInfo;

namespace {

// The pages that the player would have passed on the way to this one.
std::vector<int> wayTo(int page)
{
    switch (page) {
    case USER_INFO: return {};
    case SELECT_CHAPTER: return {USER_INFO, STORYMAP_PAGE};
    case START_MINIGAME: return {USER_INFO, SELECT_MINIGAME, MINI_RANKING};
    default: return {USER_INFO};
    }
}

} // namespace

// It listens before there is a page: the home page may send a click while it is being built.
void MainScene::init()
{
    menu().init(add(make<HomeFrame>()));
    menuDescription_ = make<MenuDescription>();
    MenuUIEvent::getInstance().select_desc_panel.on(this, &MainScene::describe);
    dispatchClicks(this);
    onFrame({this, &MainScene::advance});
}

void MainScene::start(const SceneChangeParams& params)
{
    startMenuPage(menu().factory.offers(params.menuPage) ? params.menuPage : USER_INFO);
    if (const auto page = menu().currentMenuPage(); page && params.menuPageData) page->setData(params.menuPageData);
}

void MainScene::startMenuPage(int page)
{
    for (const int passed : wayTo(page)) menu().unshiftMenuPageStack(passed);
    menu().changeMenuPage(page);
    lastFrame_ = engine::now();

    if (page == STORYMAP_PAGE) askForReview();
    if (page != USER_INFO) return;
    tutorials().systemShow(pageLayout(page).helpTutorial, {this, &MainScene::showNews});
}

// The server's messages follow the player's own news, and those of other players come last.
void MainScene::showNews()
{
    const Callback<> startTicker{this, [] { MainNotiManager::getInstance().init(); }};
    const Callback<> showMessages{this, [startTicker] { SystemAlertPopupManager::startSystemAlertPopup(startTicker); }};
    handlers().run(HandlerType::MENU_START_POPUP, {.view = this, .done = showMessages});
}

void MainScene::advance()
{
    const double now = engine::now();
    menu().update(now - std::exchange(lastFrame_, now));
}

void MainScene::describe(const MenuDescriptionRequest& request)
{
    if (forcedTutorial().isTutorial()) return;
    menuDescription_->setData(request);
    add(menuDescription_);
}

void MainScene::backKeyPress() { popups().isActivePopup() ? popups().removeCurrentPopup() : menuBackKeyPress(); }

// The return from the background has set the usual rate.
void MainScene::resume()
{
    if (menu().currentMenuPageId() == MAKING_PEOPLE) engine::Loop::getInstance().frameRate = MakingPeoplePage::FrameRate;
}

void MainScene::remove()
{
    if (ended()) return;
    end(); // what the page sends as it goes is no longer followed
    stopGameBgm();
    discard(menuDescription_);
    MainNotiManager::getInstance().remove();
    menu().remove();
    IScene::remove();
}
