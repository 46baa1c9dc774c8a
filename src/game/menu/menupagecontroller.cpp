/*
 * Swaps the menu's pages and keeps the way back as a stack. A change checks that the id can be
 * built, remembers the present page and calls `enterPage`, which removes the old page, dresses the
 * frame, and builds and starts the new one. A step back pops the stack and takes the same road,
 * but remembers nothing. `init` must have supplied the frame before any of this, and `remove`
 * drops page, frame and stack together.
 */
#include "game/menu/menupagecontroller.h"
#include "game/base/gameinfo.h"
#include "game/cards/useticketmotion.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/player/collections.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/gamesound.h"
#include "game/ui/popuptype.h"
#include <ranges>

using namespace MenuPageInfo;

namespace {

constexpr int InfoTab = 3; // of the settings

bool isAlbumEntry(int id) { return id == COLLECTIONINFO_SCENE || id == COLLECTIONINFO_ITEM_SCENE; }
bool isOpenedFromSettings(int id) { return id == MAKING_PEOPLE || id == INTRO_REPLAY; }
bool keepsItsRecord(int id) { return id != USER_INFO && id != USER_MANAGER && id != SELECT_MINIGAME && id != CAMERA_VIEW; }

void forgetChoices(int entering)
{
    if (entering == USER_INFO) player().selectCharData = nullptr;
    // Between the album's list and its entries the scroll positions are kept, so that the player
    // returns to the same place; any other page sets them back to 0.
    if (entering == COLLECTION_SCENE || isAlbumEntry(entering)) return;
    CollectionCharManager::getInstance().fScrollYPosition = 0;
    CollectionItemManager::getInstance().fScrollYPosition = 0;
}

} // namespace

bool MenuPageFactory::offers(int id) const
{
    if (!knows(id)) logWarning("MenuPageFactory", "there is no page ", id);
    return knows(id);
}

Ref<BaseMenuPage> MenuPageFactory::createMenuPage(int id) const
{
    const auto page = create(id);
    page->menuPageId = id;
    return page;
}

void MenuPageController::init(Ref<MenuFrame> frame) { frame_ = std::move(frame); }

void MenuPageController::update(double milliseconds)
{
    if (page_) page_->update(milliseconds);
}

void MenuPageController::remove()
{
    visit_.renew();
    discard(page_);
    discard(frame_);
    stack_.clear();
    currentId_ = NONE;
}

Ref<BaseMenuPage> MenuPageController::changeMenuPage(int id, Ref<MenuPageData> leaving)
{
    if (!frame_ || !factory.offers(id)) return nullptr;
    if (!needsBuilding(id)) return page_;
    if (page_) rememberPage(id, std::move(leaving));
    return enterPage(id);
}

void MenuPageController::openMenuPage(int id, MenuPageData data)
{
    // The record arrives after the page's `init`, which therefore cannot use it. If `init` went on
    // to another page, none is given here and the record is dropped.
    if (const auto page = changeMenuPage(id)) page->setData(make<MenuPageData>(std::move(data)));
}

void MenuPageController::openShop(int tab)
{
    if (const auto shop = changeMenuPage(SHOP_SCENE)) shop->selectTab(tab);
}

void MenuPageController::backMenuPage()
{
    if (stack_.empty() || gameInfo().IS_BLOCK_HARDWARE_BACK.held()) return;
    const LeftPage last = stack_.back();
    stack_.pop_back();
    // The page being left is not pushed, so a step back from C with A, B on the stack shows B and
    // leaves only A.
    const auto page = needsBuilding(last.id) ? enterPage(last.id) : page_;
    if (!page) return;
    // `enterPage` has just put the page that was left in here, so this has to come after it.
    previousId_ = NONE;
    page->setData(last.data);
}

void MenuPageController::unshiftMenuPageStack(int id, Ref<MenuPageData> data)
{
    // Only the last entry is compared: A, B, A may stand on the stack, but A, A may not.
    if (factory.knows(id) && (stack_.empty() || stack_.back().id != id)) stack_.push_back({id, std::move(data)});
}

std::vector<Ref<MenuPageData>> MenuPageController::getMenuPageDataList() const
{
    std::vector<Ref<MenuPageData>> records;
    for (const LeftPage& left : std::views::reverse(stack_))
        if (left.data) records.push_back(left.data);
    return records;
}

void MenuPageController::setTopUiMode(int mode)
{
    if (frame_) frame_->setStatusPanelMode(mode);
}

void MenuPageController::tutorialUiControll(std::string_view code)
{
    if (frame_) frame_->tutorialUiControll(code);
}

void MenuPageController::removeTutorialUi()
{
    if (frame_) frame_->removeTutorialUi();
}

void MenuPageController::useTicketMotion(int tickets, Callback<> done, bool autoTicket)
{
    if (frame_) frame_->add(make<UseTicketMotion>(tickets, std::move(done), autoTicket));
}

// The way back skips an album's single entries, and the page at its very end starts afresh.
void MenuPageController::rememberPage(int nextId, Ref<MenuPageData> data)
{
    if (isAlbumEntry(currentId_)) return;
    // A record handed in by the caller wins; otherwise the page is asked for its own, which must
    // happen while it still stands.
    if (!data && keepsItsRecord(currentId_)) data = page_->getData();
    if (stack_.empty())
        unshiftMenuPageStack(currentId_);
    else if (nextId != currentId_)
        unshiftMenuPageStack(currentId_, std::move(data));
}

void MenuPageController::removeMenuPage()
{
    const auto answered = [this](bool saved) {
        if (!saved) backMenuPage();
    };
    // Tests the page being left, so it must run before `enterPage` changes `currentId_`. If the
    // teams could not be saved, the answer takes the player back.
    if (currentId_ == SCRANBLE_TEAMSETTING && player().bonusType == BonusGameInfo::BG_SCRAMBLE) saveScrambleTeams({&visit_, answered});
    discard(page_);
}

// All is in order before the page's `init`, which may itself go on to another page; none is given then.
Ref<BaseMenuPage> MenuPageController::enterPage(int id)
{
    logDebug("MenuPageController", "menuPageInfo : ", id);
    removeMenuPage();
    // The local copy is needed below, because a page's `init` may open another page and so
    // overwrite `previousId_`.
    const int previous = previousId_ = std::exchange(currentId_, id);
    forgetChoices(id);

    const PageLayout& layout = pageLayout(id);
    if (layout.music) GameSound::getInstance().playGameBgm(layout.music);
    frame_->layOut(layout);

    // `page_` is set before `init`, so that code run from there already finds the new page as the
    // current one.
    const auto page = page_ = frame_->pageArea->add(factory.createMenuPage(id));
    page->init();
    if (isOpenedFromSettings(previous)) openPopup({.popupType = PopupType::OPTION_POPUP, .tab = InfoTab});
    // Another page has taken over in the meantime, and its own `enterPage` has sent the signal and
    // seen to the tutorial. Going on would announce a page that is gone.
    if (page != page_) return nullptr;
    pageChanged.emit(id);
    if (forcedTutorial().isTutorial()) tutorialUiControll(forcedTutorial().currentTutorial);
    forcedTutorial().advance();
    return page;
}
