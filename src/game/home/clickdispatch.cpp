/*
 * Leads button clicks and menu choices on to pages, handlers, popups or direct actions.
 * `dispatchClicks` subscribes the functions here to two event sources, with the scene as the
 * owner. A click is looked up by its type in four constant tables; the row found names a target
 * and, for pages and handlers, the function that leads there, which may first check room, tickets,
 * level or gold. Choices on a page go straight to functions of their own. What must outlast a
 * click, such as the selected card or the bonus game, is stored in `player()` before the next page
 * or handler starts.
 */
#include "game/home/clickdispatch.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/dialogs.h"
#include "game/base/layers.h"
#include "game/base/scenes.h"
#include "game/guide/texts.h"
#include "game/home/accountactions.h"
#include "game/menu/mainhandlermanager.h"
#include "game/menu/menubackkey.h"
#include "game/menu/menupagecontroller.h"
#include "game/menu/menuquestions.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/player/playerdatamanager.h"
#include "game/player/scramblematchingdata.h"
#include "game/progress/minigamedata.h"
#include "game/resources/gamesound.h"
#include "game/services/notimanager.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/buttontype.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr MenuText AwayOnRecall{48}, AtHighestGrade{53}, NotReadyToEvolve{54}, AttackTeamEmpty{285}, AttackTeamNotFull{286},
    ItemAtTopStep{364}, ScrambleOpensLater{424};
constexpr auto CardPicked = "Sound_25";

namespace Button = ButtonType;
namespace Page = MenuPageInfo;
namespace Handler = HandlerType;
using Click = ButtonClickData;

constexpr int BonusModeLevel = 2, TicketMotionLevel = 3;
constexpr int ChapterRewardSlots = 2; // the cards that a chapter may bring

bool mainCharIsAway() { return player().equipCharData && player().equipCharData->bRecall; }

// Whether there is room for what a game may bring, and tickets for it. If not, the player is asked to see to that.
bool mayPlay(int freeSlots, int tickets)
{
    // Room is tested before tickets, and the first shortage ends the check, so the player is never
    // asked about both at once.
    if (!isCharSlot(freeSlots))
        shortageCharInventory();
    else if (!checkTicket(tickets))
        ticketPopup();
    else
        return true;
    return false;
}

// The ways to a page

void openPage(int page, const Click&) { menu().changeMenuPage(page); }

void openInPlaceOfPopup(int page, const Click&)
{
    popups().removeCurrentPopup();
    menu().changeMenuPage(page);
}

// The page changes only once the collection data is reported as loaded; after a failure the player
// stays on the page where the button was pressed.
void openAlbum(int page, const Click&)
{
    const auto answered = [page](bool loaded) {
        if (loaded) menu().changeMenuPage(page);
    };
    api().loadCollectionData({menu().visit(), answered});
}

// Sends its own analytics event, because one named in `PageRoutes` would go out before the check
// for room. `GHOST_BUTTON` opens the same page through `openPage`, without that check.
void openCamera(int page, const Click&)
{
    if (!isCharSlot()) return shortageCharInventory();
    retention("cameraMode_enter");
    menu().changeMenuPage(page);
}

// The page of its row is not used. From level 2 on it emits `select_minigame`, which reaches
// `selectMiniGame`; that stores the game and then opens the page. Opening the page directly would
// leave `bonusType` at its former value. At level 1 the player gets a message instead, whose
// callback leads to the home page.
void openBonusMode(int, const Click&)
{
    if (player().userData.level() >= BonusModeLevel) return MenuUIEvent::getInstance().select_minigame.emit(BonusGameInfo::BG_SCRAMBLE);
    dialogs().message(ScrambleOpensLater(), {menu().visit(), [] { menu().changeMenuPage(Page::USER_INFO); }});
}

void openItems(int, const Click& click) { openItemMgrPage(click.charData); }

void openWorkshop(int page, MenuPageData data)
{
    // Drops the card picked earlier, so that it does not count as the selection on the next page.
    // `upgradeChar` sets it anew, and `selectPanel` falls back on the equipped card while there is
    // none.
    player().selectCharData = nullptr;
    menu().openMenuPage(page, std::move(data));
}

void openCharUpgrade(int page, const Click& click)
{
    // A card that cannot be upgraded is passed over without a message, unlike in `openCharEvolve`.
    // The click must carry a card, as it is read without a test.
    if (click.charData->isAbleEnchant()) openWorkshop(page, {.charData = click.charData});
}

void openCharEvolve(int page, const Click& click)
{
    // One refusal with two reasons: a card at its highest grade can go no further, any other is
    // just not ready yet.
    if (!click.charData->isAbleEvolve()) return notiPopup(click.charData->isMaxGrade() ? AtHighestGrade() : NotReadyToEvolve());
    openWorkshop(page, {.charData = click.charData});
}

void openItemUpgrade(int page, const Click& click)
{
    if (!click.itemInvenData->isAbleEnchant()) return notiPopup(ItemAtTopStep(concat("+", ItemInvenData::MAX_ENCHANT)));
    openWorkshop(page, {.selectItemInvenData = click.itemInvenData});
}

// The ways to a handler

void runHandler(int handler, const Click& click)
{
    handlers().run(handler, {.click = click, .backKeyPress = {menu().visit(), menuBackKeyPress}});
}

void buy(int handler, const Click& click)
{
    const Owner* visit = menu().visit();
    // The questions are told apart by position alone: cubic, gold, pvp, room for characters, room
    // for items. In another order a shortage would bring up the wrong one.
    const Shortages questions{{visit, cubicShortagePopup},
                              {visit, goldShortagePopup},
                              {visit, pvpShortagePopup},
                              {visit, shortageCharInventory},
                              {visit, shortageItemInventory}};
    handlers().run(handler, {.click = click, .shortOf = questions});
}

// Runs the handler again with neither a click nor the questions that `buy` hands over.
void runAgain(int handler, const Click&) { handlers().run(handler); }

// The tab is a template argument, so that each instance is a plain function with the signature of
// `HandlerRoute::run` and can stand in the constexpr table.
template <int tab> void moveToShop(int handler, const Click&) { handlers().run(handler, {.shopTab = tab}); }

void runInPlaceOfPopup(int handler, const Click& click)
{
    popups().removeCurrentPopup();
    runHandler(handler, click);
}

// Gold equal to the price is enough: at a price of 500, a player with 500 passes and one with 499
// gets the shortage popup. Nothing is deducted here.
void runForGold(int handler, const Click& click)
{
    if (player().userData.gold() < click.fPrice) return goldShortagePopup();
    runHandler(handler, click);
}

void upgradeChar(int handler, const Click& click)
{
    // Target and material are stored before the gold is checked, so they are in place when the
    // handler runs, but they also stay set if the player turns out to be short of gold.
    player().selectCharData = click.tCharData;
    player().materialCharData = click.mCharData;
    runForGold(handler, click);
}

void upgradeItem(int handler, const Click& click)
{
    player().selectItemInvenData = click.tItemInvenData;
    player().materialItemInvenData = click.mItemInvenData;
    runForGold(handler, click);
}

// Both handlers get the same click, one right after the other. The second is run whatever came of
// the first.
void cancelAndReject(int handler, const Click& click)
{
    runHandler(handler, click);
    runHandler(Handler::REJECT_FRIEND, click);
}

// Does nothing without a current chapter. After that the main character, the room and the tickets
// are checked in this order, and the first obstacle ends the attempt with its own popup. The
// ticket motion is asked for from level 3 on, so a player of level 2 starts without it.
void startChapter(int handler, const Click&)
{
    const auto chapter = run().nowChapterInfo;
    if (!chapter) return;
    if (mainCharIsAway()) return mainCharRecallPopup();
    if (mayPlay(ChapterRewardSlots, chapter->ticket))
        handlers().run(handler, {.withTicketMotion = player().userData.level() >= TicketMotionLevel});
}

// Unlike `startChapter`, this takes its price from `recallTicket`, does not mind if the main
// character is away, and asks for the ticket motion at any level.
void startRecallChapter(int handler, const Click&)
{
    const auto chapter = run().nowChapterInfo;
    if (chapter && mayPlay(ChapterRewardSlots, chapter->recallTicket)) handlers().run(handler, {.withTicketMotion = true});
}

// What the menu does by itself

void startMiniGame()
{
    // `selectMiniGame` stores this value, so a game has to be chosen before the start.
    const int game = player().bonusType;
    const bool playedByTeam = game == BonusGameInfo::BG_SCRAMBLE || game == BonusGameInfo::BG_FIGHT_KING;
    // A team game does not depend on the main character, so only the other games are held up while
    // it is away.
    if (!playedByTeam && mainCharIsAway()) return mainCharRecallPopup();
    // Asks for 0 free slots, where a chapter asks for 2; what can still stop the game here is
    // mostly its ticket price.
    if (mayPlay(0, MiniGameInfoManager::getInstance().getMiniGameData(game)->ticket)) changeScreen({.id = SceneInfo::SCENE_BONUSGAME});
}

void startZovuvErad()
{
    // An empty team is refused, a partly filled one raises a question with `startMiniGame` as its
    // callback, and a full one starts at once. The tickets are left to `startMiniGame` in both of
    // the latter cases.
    const int attackers = getScrambleMatchingData().getMyData().attack.getSelectCount();
    if (attackers == 0)
        notiPopup(AttackTeamEmpty());
    else if (attackers < PvpTeam::SIZE)
        askPopupNormal(AttackTeamNotFull(), {menu().visit(), startMiniGame});
    else
        startMiniGame();
}

void showHelp()
{
    const int page = menu().currentMenuPageId();
    int tutorial = pageLayout(page).helpTutorial;
    // 0 marks a page that has no tutorial to show as help.
    if (!tutorial) return;
    // If the layout gave 30, a selected tab of 1 would lead to tutorial 31, so the numbers of the
    // two must follow one another.
    if (page == Page::FRIEND_SCENE) tutorial += menu().currentMenuPage()->selectedTab(); // each of its two tabs has its own
    tutorials().systemShow(tutorial, {}, true);
}

// All of them, also those that the player has hidden for today.
void showNotices()
{
    notices().restartNoti(true);
    notices().show(*layers().popupSprite);
}

void openMailPopup()
{
    // The forced tutorial moves on twice, once when the mailbox opens and once when it closes. If
    // the popup does not come up, neither step may count, hence the return before the first
    // `advance`.
    const auto mailbox = popups().getPopup(PopupType::MAIL_POPUP);
    if (!mailbox) return;
    forcedTutorial().advance();
    mailbox->closed.on(menu().visit(), [] { forcedTutorial().advance(); });
}

void showPartDownload()
{
    // Has to come first: after `getPopup` the current popup could be the download popup itself,
    // and that would be the one removed.
    popups().removeCurrentPopup();
    popups().getPopup(PopupType::PART_PROGRASS_POPUP);
}

// Where each button leads

struct PageRoute {
    std::string_view buttonType;
    int page;
    // Receives the page of its own row, which lets one function serve several rows.
    void (*open)(int page, const Click&) = openPage;
    // Sent before `open` runs, so it counts the press even if `open` then turns the player away.
    // Null sends nothing.
    const char* analytics = nullptr;
};
constexpr PageRoute PageRoutes[] = {
    {Button::MANAGER_BUTTON, Page::USER_MANAGER, openPage, "management_enter"},
    {Button::COLLECTION_BUTTON, Page::COLLECTION_SCENE, openAlbum, "collection_enter"},
    {Button::STORYBOOK_BUTTON, Page::STORYBOOK, openPage, "playbook_enter"},
    {Button::FRIEND_BUTTON, Page::FRIEND_SCENE},
    {Button::SHOP_BUTTON, Page::SHOP_SCENE},
    {Button::CAMERA_BUTTON, Page::CAMERA_VIEW, openCamera},
    {Button::GHOST_BUTTON, Page::CAMERA_VIEW, openPage, "cameraMode_enter"},
    {Button::BONUS_STANCE_BUTTON, Page::SCRAMBLE_RANKING, openBonusMode},
    {Button::STORY_STANCE_BUTTON, Page::STORYMAP_PAGE, openPage, "storyMode_enter"},
    {Button::DEVELOP_INFO_BUTTON, Page::MAKING_PEOPLE, openInPlaceOfPopup},
    {Button::INTRO_MOVIE_BUTTON, Page::INTRO_REPLAY, openInPlaceOfPopup},
    {Button::CHAR_UPGRADE_BUTTON, Page::CHAR_UPGRADE, openCharUpgrade},
    {Button::CHAR_EVOLVE_BUTTON, Page::CHAR_EVOLVE, openCharEvolve},
    {Button::CHAR_ITEMMGR_BUTTON, Page::ITEM_INFO, openItems},
    {Button::ITEM_UPGRADE_BUTTON, Page::ITEM_UPGRADE, openItemUpgrade},
    {Button::CHAPTER_SELECT_BUTTON, Page::SELECT_CHAPTER},
    {Button::GAME_READY_BUTTON, Page::START_MINIGAME},
    {Button::SCRAMBLE_READY_BUTTON, Page::SCRANBLE_TEAMSETTING},
    {Button::SCRAMBLE_RANKING_BUTTON, Page::SCRAMBLE_RANKING},
    {Button::SELECT_COLLECTION_TYPE1, Page::COLLECTION_SCENE, openAlbum},
    {Button::SELECT_COLLECTION_TYPE2, Page::HIDDEN_COLLECTION_SCENE},
};

struct HandlerRoute {
    std::string_view buttonType;
    int handler;
    void (*run)(int handler, const Click&) = runHandler;
};
constexpr HandlerRoute HandlerRoutes[] = {
    {Button::GOLD_PANEL, Handler::MOVE_SHOP, moveToShop<ShopType::COIN_SHOP>},
    {Button::CUBIC_PANEL, Handler::MOVE_SHOP, moveToShop<ShopType::CUBIC_SHOP>},
    {Button::TICKET_PANEL, Handler::MOVE_SHOP, moveToShop<ShopType::TICKET_SHOP>},
    {Button::PVP_PANEL, Handler::MOVE_SHOP, moveToShop<ShopType::PVP_SHOP>},
    {Button::OPEN_COUPON_BUTTON, Handler::INPUT_COUPON},
    {Button::CHAR_LEVELUP_BUTTON, Handler::CHAR_LEVELUP},
    {Button::CHAR_SELL_BUTTON, Handler::SELL_CHAR},
    {Button::EQUIP_CHAR_BUTTON, Handler::EQUIP_CHAR},
    {Button::CHAR_UPGRADESTART_BUTTON, Handler::CHAR_UPGRADE, upgradeChar},
    {Button::CHAR_EVOLVESTART_BUTTON, Handler::CHAR_EVOLVE},
    {Button::EXTEND_SLOT_BUTTON, Handler::EXTEND_SLOT},
    {Button::ITEM_SELL_BUTTON, Handler::SELL_ITEM},
    {Button::ITEM_UPGRADESTART_BUTTON, Handler::ITEM_UPGRADE, upgradeItem},
    {Button::UNEQUIP_BUTTON, Handler::EQUIP_ITEM_CLEAR, runInPlaceOfPopup},
    {Button::BUY_ITEM_BUTTON, Handler::BUY_ITEM, buy},
    {Button::ONE_MORE_BUY_BUTTON, Handler::BUY_ITEM, runAgain},
    {Button::ACCEPT_FRIEND_BUTTON, Handler::ACEEPT_FIREND},
    {Button::REJECT_FRIEND_BUTTON, Handler::REJECT_FRIEND},
    {Button::REQUEST_FRIEND_BUTTON, Handler::REQUEST_FRIEND},
    {Button::REQUEST_SEND_CANCEL_BUTTON, Handler::CANCEL_FRIEND, cancelAndReject},
    {Button::REMOVE_FRIEND_BUTTON, Handler::REMOVE_FRIEND},
    {Button::SEND_TICKET_BUTTON, Handler::SEND_TICKET},
    {Button::INVITE_FRIEND_BUTTON, Handler::INVITE_FRIEND},
    {Button::GET_ALLMAIL_BUTTON, Handler::GETALL_MAIL},
    {Button::RECEIVE_BUTTON, Handler::RECEVIE_MAIL},
    {Button::CHAPTER_START_BUTTON, Handler::START_CHAPTER, startChapter},
    {Button::CHAPTER_RECALL_BUTTON, Handler::START_RECALL_CHATER, startRecallChapter},
};

struct PopupRoute {
    std::string_view buttonType;
    const char* popup;
};
constexpr PopupRoute PopupRoutes[] = {
    {Button::OPTION_BUTTON, PopupType::OPTION_POPUP},
    {Button::OPEN_ATTENDANCE_BUTTON, PopupType::ATTENDANCE_REWARD_POPUP},
};

struct Action {
    std::string_view buttonType;
    void (*perform)();
};
constexpr Action Actions[] = {
    {Button::MENU_BACK_PAGE_BUTTON, [] { menu().backMenuPage(); }},
    {Button::MENU_HELP_BUTTON, showHelp},
    {Button::MAIL_BUTTON, openMailPopup},
    {Button::OPEN_NOTI_BUTTON, showNotices},
    {Button::DROP_OUT_BUTTON, dropOutPopup},
    {Button::YAPPO_LOGOUT_BUTTON, logOutPopup},
    {Button::INDUCE_JOIN_BUTTON, induceJoin},
    {Button::YAPPOID_COPY_BUTTON, copyClipborade},
    {Button::PART_DOWNLOAD, showPartDownload},
    {Button::PART_DELETE, [] { popups().removeCurrentPopup(); }},
    {Button::MINIGAME_START_BUTTON, startMiniGame},
    {Button::FIGHT_KING_START_BUTTON, startZovuvErad},
    {Button::SCRAMBLE_FIGHT_BUTTON, startZovuvErad},
};

template <class Row, size_t count> const Row* rowFor(const Click& click, const Row (&table)[count])
{
    // Takes the first match, so a type listed twice in one table would only ever reach its upper
    // row. No match gives null, which is normal here, as a click is looked up in all four tables.
    const Row* row = std::ranges::find(table, click.buttonType, &Row::buttonType);
    return row == std::end(table) ? nullptr : row;
}

// A copy, as the popup that holds the button may be closed on the way.
void onButtonController(Click click)
{
    // There is no return after a match: a type that stood in two tables would set off both rows.
    // The page must be on offer before the analytics event is sent, so a page that cannot open is
    // not counted.
    if (const auto* route = rowFor(click, PageRoutes); route && menu().factory.offers(route->page)) {
        if (route->analytics) retention(route->analytics);
        route->open(route->page, click);
    }
    if (const auto* route = rowFor(click, HandlerRoutes); route && handlers().getHandler(route->handler)) route->run(route->handler, click);
    if (const auto* route = rowFor(click, PopupRoutes)) popups().getPopup(route->popup);
    if (const auto* action = rowFor(click, Actions)) action->perform();
}

// Choices on the pages

void selectChar(const Card& card)
{
    const auto& forced = forcedTutorial();
    const bool anyCard = forced.currentTutorial == TutorialType::CHAR_EVOLVE || forced.currentTutorial == TutorialType::CHAR_EQUIP;
    // In a forced tutorial only the equipped card responds, except in the two about evolving and
    // equipping, where any card may be picked.
    if (forced.isTutorial() && !anyCard && card != player().equipCharData) return;
    // Stands before the assignment, so that a card which is away never replaces the present
    // selection.
    if (card->bRecall) return notiPopup(AwayOnRecall());
    player().selectCharData = card;
    effectSound(CardPicked);
    menu().openMenuPage(Page::CHARACTERINFO, {.charData = card});
}

void selectPanel(const std::string& panelType)
{
    if (panelType != "equipItemSlotList" || forcedTutorial().isTutorial()) return;
    // The selection may be empty, for instance after `openWorkshop`. The equipped card then
    // becomes the selection itself, not just the card shown.
    if (!player().selectCharData) player().selectCharData = player().equipCharData;
    openItemMgrPage(player().selectCharData);
}

void selectMiniGame(int bonusType)
{
    player().bonusType = bonusType;
    menu().changeMenuPage(Page::SCRAMBLE_RANKING);
}

void equipItem(const Card& card, const Item& item, int slot)
{
    // The choice does not come from the button bus, so a click is put together here, the form in
    // which `runHandler` passes on the card, the item and the slot.
    runHandler(Handler::EQUIP_ITEM, {.buttonType = Button::ITEM_EQUIP_BUTTON, .charData = card, .itemInvenData = item, .itemIndex = slot});
}

void selectAlbumChar(Ref<CollectionCharData> entry) { menu().openMenuPage(Page::COLLECTIONINFO_SCENE, {.collectionCharData = entry}); }

void selectAlbumItem(Ref<CollectionItemData> entry) { menu().openMenuPage(Page::COLLECTIONINFO_ITEM_SCENE, {.collectItemData = entry}); }

void selectKeycut(Ref<const KeycutModel> keycut) { menu().openMenuPage(Page::HIDDEN_COLLECTION_KEY_SCENE, {.collectKeyCutData = keycut}); }

} // namespace

void dispatchClicks(const Owner* scene)
{
    // `openBonusMode` depends on the `select_minigame` subscription below, as it emits that event
    // from within a click.
    ButtonBus::getInstance().button_click.on(scene, onButtonController);

    auto& choices = MenuUIEvent::getInstance();
    choices.select_char.on(scene, selectChar);
    choices.select_ui_panel.on(scene, selectPanel);
    choices.select_minigame.on(scene, selectMiniGame);
    choices.equip_item.on(scene, equipItem);
    choices.select_collectionchar.on(scene, selectAlbumChar);
    choices.select_collectionitem.on(scene, selectAlbumItem);
    choices.select_collection_keycut.on(scene, selectKeycut);
    choices.set_topui_type.on(scene, [](int mode) { menu().setTopUiMode(mode); });
    choices.open_shop.on(scene, [](int tab) { menu().openShop(tab); });
}
