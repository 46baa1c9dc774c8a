/*
 * Runs the title scene from download to login. init() leads through downloaded() and the main
 * loader to ready(), or straight there on a later visit; ready() builds the background, the terms
 * and the first page and then connects the title's events. From then on those events drive the
 * scene, either changing pages or starting login_. pageStack_ holds the way back, and its last
 * entry is the page in front.
 */
#include "game/title/title.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/downloads/filedownloader.h"
#include "game/downloads/mainloader.h"
#include "game/guide/texts.h"
#include "game/menu/menubackkey.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"
#include "game/title/loadingtips.h"
#include "game/title/termsmanager.h"
#include "game/title/titlejoinpage.h"
#include "game/title/titlejoinselectpopup.h"
#include "game/title/titleloginpage.h"
#include "game/title/titlestartpage.h"
#include "game/ui/popupmanager.h"

using enum TitleSceneEvent::Page;

namespace {

constexpr EmbedText LeaveTheGame{21};
constexpr Point LogoCentre{640, 405};
constexpr int BackgroundLayer = -1, LogoLayer = 0; // each page has the layer of its id

} // namespace

void Title::init()
{
    PlayerDataManager::resetData();
    transport().zrLogined = false;
    // A title shown before means that the downloads are done, so a return, as after logging out,
    // skips them.
    if (Navigation::getInstance().titleCount > 0) return ready();

    put(BackgroundLayer, make<LoadingTips>());
    downloader().checkDownloadAseets(*this, {this, &Title::downloaded});
}

void Title::downloaded()
{
    // Options 1 and 2 each report their own milestone; any other value reports none. Loading goes
    // on in every case.
    const int option = json::integer(LocalRecord(LocalMemory::KEY_DOWN_OPTION).load(), "option");
    if (option == 1) firstTimeExperience("chapter_first_download_complete");
    if (option == 2) firstTimeExperience("all_download_complete");
    MainLoader::startLoading(*this, {this, &Title::ready});
}

void Title::ready()
{
    put(BackgroundLayer, sized(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT, image("start_bg")));
    logo_ = put(LogoLayer, at(LogoCentre, centred(make<Image>(resources().getLoginMainTitle()))));
    // The callback merely reports the consent. The first page is built right below without waiting
    // for it.
    TermsManager::show(*this, {this, [] { firstTimeExperience("terms_complete"); }});
    firstPage();

    auto& events = titleEvents();
    events.firstPage.on(this, &Title::firstPage);
    events.movePage.on(this, &Title::movePage);
    events.prevPage.on(this, &Title::backKeyPress);
    events.popupJoin.on(this, &Title::popupJoin);
    events.startLogin.on(&login_, &LoginChain::start);
    events.facebookLogin.on(&login_, &LoginChain::loginFacebook);

    // The exchange clears the request as it reads it, so it is served once. The join page goes on
    // top of the start page, and the back key therefore leads to the start page.
    if (std::exchange(Navigation::getInstance().induceJoin, false)) showPage(pageStack_.emplace_back(PAGE_JOIN));
}

void Title::showPage(Page page, bool withSavedId)
{
    logo_->visible = page == PAGE_START;
    switch (page) {
    // Each start page is made anew, so the signal is connected again every time; it makes the
    // buttons usable after a login that fell short.
    case PAGE_START: login_.stopped.on(put(page, make<TitleStartPage>()).get(), &TitleStartPage::buttonAble); break;
    case PAGE_LOGIN: put(page, make<TitleLoginPage>(withSavedId)); break;
    case PAGE_JOIN: put(page, make<TitleJoinPage>()); break;
    }
}

void Title::movePage(Page page, bool withSavedId)
{
    // The old page leaves the screen but its id stays on the stack. From start and login, a move
    // to join leaves three entries, and going back makes the login page anew.
    drop(pageStack_.back());
    showPage(pageStack_.emplace_back(page), withSavedId);
}

void Title::firstPage()
{
    // The stack is replaced before the old pages are dropped, which leaves the start page as its
    // single entry however deep it was.
    for (const Page page : std::exchange(pageStack_, {PAGE_START})) drop(page);
    showPage(PAGE_START);
}

void Title::popupJoin(TitleSceneEvent::Purpose purpose)
{
    add(popups().getPopup<TitleJoinSelectPopup>())->setPurpose(purpose); // in the scene: beneath every notice, and gone with it
}

void Title::backKeyPress()
{
    // With one page left there is nothing to go back to, so the player is asked about leaving the
    // game instead.
    if (pageStack_.size() <= 1) return void(exitQuestion(LeaveTheGame()));
    drop(pageStack_.back());
    pageStack_.pop_back();
    showPage(pageStack_.back());
}

void Title::remove()
{
    // Lets a second call pass without effect.
    if (ended()) return;
    // The chain ends before the scene does, because its answers lead to this scene's pages and
    // popups.
    login_.end();
    IScene::remove();
    resources().removeLoadingResource();
}
