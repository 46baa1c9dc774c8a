/*
 * Sends button clicks and choice events into a running main scene and checks what follows: the
 * page on top, the popup shown, the handlers run or the scene asked for. The fixture gets past the
 * arrival, then adds handlers that note their runs in HandlerRuns, a shared record that
 * handlersRun empties on reading. Tests make several clicks in a row, and a later one starts from
 * the page, purse and slots that earlier ones left.
 */
#include "game/base/adbrixmanager.h"
#include "game/base/layers.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/player/chapterrun.h"
#include "game/player/collections.h"
#include "game/player/scramblematchingdata.h"
#include "tests/home/mainscenetest.h"

using namespace MenuPageInfo;

namespace {

class Clicks : public MainSceneTest {
protected:
    Clicks()
    {
        step(); // the arrival is over
        addTestHandlers();
        // Playing this chapter costs 1 ticket and recalling it 3, which the tests on prices count
        // on. card is the equipped one itself, so what a test changes on it changes the player's
        // main character.
        run().nowChapterInfo = chapter;
        chapter->ticket = 1;
        chapter->recallTicket = 3;
    }

    // Since it was last asked.
    static std::vector<int> handlersRun() { return std::exchange(HandlerRuns::getInstance().types, {}); }
    static const HandlerRequest& request() { return HandlerRuns::getInstance().last; }
    static const MenuPageData& record() { return *menu().currentMenuPage()->getData(); }
    // -1 stands for being elsewhere, so one comparison checks page and tab together.
    static int shopTab() { return page() == SHOP_SCENE ? menu().currentMenuPage()->selectedTab() : -1; }
    // Moves the limit rather than the contents: 0 leaves the inventory full and -1 leaves it one
    // over.
    static void leaveSlots(int free) { player().charInventory.maxInvenAccount(player().charInventory.invenCount() + free); }

    const Card card = player().equipCharData;
    const Item item = make<ItemInvenData>();
    const Ref<ChapterInfoModel> chapter = make<ChapterInfoModel>();
    MenuUIEvent& choices = MenuUIEvent::getInstance();
};

TEST_F(Clicks, LeadToPages)
{
    std::string reported;
    AdbrixManager::getInstance().reported.on(this, [&](const AdbrixManager::Report& report) { reported += report.name; });
    player().userData.level(2);
    // The rows run in one visit and build on each other: the back button leads to 8 because the
    // shop was opened from there.
    const struct {
        const char* type;
        int page;
        const char* analytics = "";
    } cases[] = {
        {"manager_button", 1, "management_enter"},
        {"collection_button", 11, "collection_enter"},
        {"story_button", 6, "playbook_enter"},
        {"friend_button", 8},
        {"shop_button", 7},
        {"menu_back_page_button", 8},
        {"camera_button", 29, "cameraMode_enter"},
        {"bonus_stance_button", 24},
        {"ghost_button", 29, "cameraMode_enter"},
        {"story_stance_button", 15, "storyMode_enter"},
        {"chapterSelect", 16},
        {"game_ready_button", 18},
        {"scramble_ready_button", 25},
        {"scramble_ranking_button", 24},
        {"select_collection_type1", 11},
        {"select_collection_type2", 27},
        {"intro_movie_button", 21},
        {"develop_info_button", 20},
        {"ad_video_button", 20},
    };
    for (const auto& each : cases) {
        click(each.type);
        // A page may open only after an answer, so it is given a second. reported joins all names
        // since the last row, so a surplus event fails too.
        EXPECT_TRUE(until([&] { return page() == each.page; }, 1)) << each.type;
        EXPECT_EQ(std::exchange(reported, {}), each.analytics) << each.type;
    }
    EXPECT_EQ(player().bonusType, BonusGameInfo::BG_SCRAMBLE);
}

TEST_F(Clicks, RunHandlersWithWhatTheyCarry)
{
    const std::pair<const char*, std::vector<int>> cases[] = {
        {"accept_friend_button", {0}},
        {"buy_item_button", {1}},
        {"char_levelup_button", {2}},
        {"char_upgardestart_button", {3}},
        {"equip_char_button", {4}},
        {"extend_slot_button", {5}},
        {"get_allmail_button", {6}},
        {"invite_friend_button", {7}},
        {"receive_button", {9}},
        {"reject_friend_button", {10}},
        {"remove_friend_button", {11}},
        {"request_friend_button", {12}},
        {"char_sell_button", {13}},
        {"item_sell_button", {14}},
        {"send_ticket_button", {15}},
        {"char_evolvestart_button", {19}},
        {"open_coupon_button", {23}},
        {"unequip_button", {25}},
        {"item_upgardestart_button", {28}},
        {"requestSendCalcel_button", {27, 10}},
    };
    for (int index = 1; const auto& [type, expected] : cases) {
        // The index differs from row to row, so a request left over from the click before cannot
        // pass for this one.
        sendClick({.buttonType = type, .itemIndex = ++index});
        EXPECT_EQ(handlersRun(), expected) << type;
        EXPECT_EQ(request().click.itemIndex, index) << type;
    }

    // Buying again is handed on as an ordinary purchase, under that button's name.
    click("one_more_buy_button");
    EXPECT_THAT(handlersRun(), ElementsAre(HandlerType::BUY_ITEM));
    EXPECT_EQ(request().click.buttonType, "buy_item_button");

    choices.equip_item.emit(card, item, 2);
    EXPECT_THAT(handlersRun(), ElementsAre(HandlerType::EQUIP_ITEM));
    EXPECT_TRUE(request().click.charData == card && request().click.itemInvenData == item && request().click.itemIndex == 2);
}

TEST_F(Clicks, AHandlerLeavesItsPageOnlyInTheVisitThatRanIt)
{
    click("manager_button");
    click("equip_char_button");
    request().backKeyPress();
    EXPECT_EQ(page(), USER_INFO);

    // The request is still the one from the first visit, as no handler has run since. Its page is
    // gone, so going back must leave the shop alone.
    enter({.menuPage = SHOP_SCENE});
    request().backKeyPress();
    EXPECT_EQ(page(), SHOP_SCENE);
}

TEST_F(Clicks, CountersChooseTheTabOfOneAndTheSameShop)
{
    click("ticket_panel");
    // Held to the end to show that the other counters switch the tab of this page instead of
    // opening a new one.
    const auto shop = menu().currentMenuPage();
    EXPECT_EQ(shopTab(), 2);
    click("gold_panel");
    EXPECT_EQ(shopTab(), 3);
    click("cubic_panel");
    EXPECT_EQ(shopTab(), 1);
    choices.open_shop.emit(3);
    EXPECT_EQ(shopTab(), 3);
    EXPECT_EQ(menu().currentMenuPage(), shop);
}

TEST_F(Clicks, OpenPopups)
{
    popups().add<TestSettings, TestMailbox, TestPopup<PopupType::ATTENDANCE_REWARD_POPUP>, TestPopup<PopupType::PART_PROGRASS_POPUP>>();
    for (const auto& [type, popup] : {std::pair{"mail_button", "mail_popup"}, {"open_attendance_button", "attendance_reward_popup"}}) {
        click(type);
        EXPECT_EQ(popups().currentPopup()->popupType, popup);
        click("part_delete");
    }
    click("option_button");
    EXPECT_EQ(popups().currentPopup()->popupType, "option_popup");
    // The test does not close the settings before this click; the progress popup has to become the
    // current one all the same.
    click("part_download");
    EXPECT_EQ(popups().currentPopup()->popupType, "part_prograss_popup");
}

TEST_F(Clicks, OnWhatNoRoomHasAddedDoNothingButLeaveALine)
{
    menu().factory = {};
    Services::renew<MainHandlerManager>();
    // Full slots would otherwise bring up a message for the camera and for the chapter's start.
    // With no page or handler to go to, neither may appear.
    leaveSlots(0);
    popups().showMessagePopup("stays");
    for (int lines = log.count("there is no");
         const char* type : {"collection_button", "camera_button", "bonus_stance_button", "develop_info_button", "gold_panel",
                             "unequip_button", "chapter_start_button", "requestSendCalcel_button"}) {
        click(type);
        // One line a click, even for requestSendCalcel_button, which runs two handlers when they
        // are there.
        EXPECT_EQ(log.count("there is no"), ++lines) << type;
    }
    EXPECT_TRUE(page() == USER_INFO && !menu().isPageStack() && !transport().busy());
    EXPECT_FALSE(popups().isQueuePopup());
    confirm("stays");
}

TEST_F(Clicks, PagesThatAreClosedToThePlayerSayWhy)
{
    click("shop_button");
    click("bonus_stance_button");
    confirm(menuText(424));
    EXPECT_EQ(page(), USER_INFO);

    tell("code -1");
    click("collection_button");
    // Gives the page time to open by mistake before its absence is checked.
    wait(1);
    EXPECT_EQ(page(), USER_INFO);
    popups().removeCurrentPopup();

    leaveSlots(0);
    click("camera_button");
    confirm(menuText(58));
    EXPECT_EQ(page(), USER_MANAGER);
}

TEST_F(Clicks, ACardIsUpgradedUntilItCanEvolve)
{
    choices.select_char.emit(card);
    EXPECT_TRUE(page() == CHARACTERINFO && record().charData == card && player().selectCharData == card);
    sendClick({.buttonType = "char_evolve_button", .charData = card});
    confirm(menuText(54));
    sendClick({.buttonType = "char_upgrade_button", .charData = card});
    EXPECT_TRUE(page() == CHAR_UPGRADE && record().charData == card && !player().selectCharData);

    // Going back puts the card's own page on top. Level 30 with enchant 5 leaves nothing to
    // upgrade, so the upgrade button must stay on that page, and evolving opens instead.
    menu().backMenuPage();
    card->level(30);
    card->enchant(5);
    sendClick({.buttonType = "char_upgrade_button", .charData = card});
    EXPECT_EQ(page(), CHARACTERINFO);
    sendClick({.buttonType = "char_evolve_button", .charData = card});
    EXPECT_TRUE(page() == CHAR_EVOLVE && record().charData == card);

    card->charInfoDataId = 3; // the last of its family
    sendClick({.buttonType = "char_evolve_button", .charData = card});
    confirm(menuText(53));
    // A recalled card brings a message and leaves the page as it was.
    card->bRecall = true;
    choices.select_char.emit(card);
    confirm(menuText(48));
    EXPECT_EQ(page(), CHAR_EVOLVE);
}

TEST_F(Clicks, ItemsOpenForTheChosenCardAndAreUpgradedToTen)
{
    choices.select_ui_panel.emit("other");
    EXPECT_EQ(page(), USER_INFO);
    // The event carries no card; the page takes the equipped one.
    choices.select_ui_panel.emit("equipItemSlotList");
    EXPECT_TRUE(page() == ITEM_INFO && record().charData == card && player().selectCharData == card);

    sendClick({.buttonType = "item_upgrade_button", .itemInvenData = item});
    EXPECT_TRUE(page() == ITEM_UPGRADE && record().selectItemInvenData == item);
    item->enchant(10);
    sendClick({.buttonType = "item_upgrade_button", .itemInvenData = item});
    confirm(menuText(364, "+10"));

    sendClick({.buttonType = "char_itembgr_button", .charData = card});
    EXPECT_EQ(page(), ITEM_INFO);
}

TEST_F(Clicks, AnUpgradeNeedsItsGold)
{
    // One gold short: the cards are remembered, the handler does not run and confirming the
    // message opens the coin shop. With a price of 99 the same purse is just enough.
    player().userData.gold(99);
    sendClick({.buttonType = "char_upgardestart_button", .tCharData = card, .mCharData = card, .fPrice = 100});
    EXPECT_TRUE(player().selectCharData == card && player().materialCharData == card);
    confirm(menuText(52) + "\n" + menuText(11));
    EXPECT_EQ(shopTab(), ShopType::COIN_SHOP);

    sendClick({.buttonType = "item_upgardestart_button", .tItemInvenData = item, .mItemInvenData = item, .fPrice = 99});
    EXPECT_TRUE(player().selectItemInvenData == item && player().materialItemInvenData == item);
    // Also shows that the card's upgrade did not run, since the record is read here for the first
    // time.
    EXPECT_THAT(handlersRun(), ElementsAre(HandlerType::ITEM_UPGRADE));
}

TEST_F(Clicks, AlbumEntriesOpenWithTheirRecords)
{
    const auto character = make<CollectionCharData>();
    const auto thing = make<CollectionItemData>();
    choices.select_collectionchar.emit(character);
    EXPECT_TRUE(page() == COLLECTIONINFO_SCENE && record().collectionCharData == character);
    choices.select_collectionitem.emit(thing);
    EXPECT_TRUE(page() == COLLECTIONINFO_ITEM_SCENE && record().collectItemData == thing);
    choices.select_collection_keycut.emit({});
    EXPECT_EQ(page(), HIDDEN_COLLECTION_KEY_SCENE);
}

TEST_F(Clicks, HelpExplainsThePageOrItsTab)
{
    std::vector<int> shown;
    // Tells which explanation came up by finding the title of a type's first page among the words
    // on screen. A page without help returns early and leaves no entry, which is why eleven
    // requests give ten numbers.
    const auto askForHelp = [&] {
        click("menuHelpButton");
        if (!tutorials().isShown()) return;
        ASSERT_TRUE(until([] { return !wordsIn(layers().tutorialSprite).empty(); }));
        for (int type = 1; type <= 14; ++type)
            if (const auto pages = TutorialWorker::getSystemTutorialByType(type);
                !pages.empty() && std::ranges::count(wordsIn(layers().tutorialSprite), pages[0].title))
                shown.push_back(type);
        tutorials().remove();
    };
    for (const int id : {0, 1, 2, 6, 7, 15, 16, 24, 29, 8}) {
        menu().changeMenuPage(id);
        askForHelp();
    }
    // Page 8 came last in the list so that its other tab can be asked about here.
    menu().currentMenuPage()->selectTab(1);
    askForHelp();
    EXPECT_THAT(shown, ElementsAre(13, 4, 9, 10, 1, 2, 11, 14, 5, 6));
}

TEST_F(Clicks, AChapterNeedsTheMainCharacterTwoSlotsAndItsTickets)
{
    // All three conditions fail at first, and the messages come in a fixed order: the main
    // character, then slots, then tickets. One free slot is not enough, two are.
    card->bRecall = true;
    leaveSlots(1);
    player().ticketData.currentTicket(0);
    click("chapter_start_button");
    confirm(menuText(55));
    EXPECT_EQ(page(), USER_MANAGER);
    card->bRecall = false;
    click("chapter_start_button");
    confirm(menuText(58));
    leaveSlots(2);
    click("chapter_start_button");
    confirm(menuText(56));
    EXPECT_EQ(shopTab(), ShopType::TICKET_SHOP);
    EXPECT_THAT(handlersRun(), IsEmpty());

    player().ticketData.currentTicket(1);
    for (const int level : {2, 3}) {
        player().userData.level(level);
        click("chapter_start_button");
        EXPECT_THAT(handlersRun(), ElementsAre(HandlerType::START_CHAPTER));
        // The same start shows the ticket's motion at level 3 but not at level 2.
        EXPECT_EQ(request().withTicketMotion, level == 3);
    }
}

TEST_F(Clicks, ARecallHasItsOwnPriceUnlessPlayIsFree)
{
    player().ticketData.currentTicket(2);
    // Two tickets would start this chapter, which costs 1, but a recall takes 3.
    click("chapter_recall_button");
    confirm(menuText(56));

    installSheet("System_buff", std::vector<std::string>(8, "free,buff_ticket,2000-01-01 00:00:00,2100-01-01 00:00:00"));
    click("chapter_recall_button");
    // With no chapter chosen the click runs no handler, so the list below holds one run, not two.
    run().nowChapterInfo = nullptr;
    click("chapter_recall_button");
    EXPECT_THAT(handlersRun(), ElementsAre(HandlerType::START_RECALL_CHATER));
    EXPECT_TRUE(request().withTicketMotion);
}

TEST_F(Clicks, AFightNeedsATeamButNotTheMainCharacter)
{
    PvpTeam& attackers = getScrambleMatchingData().getMyData().attack;
    card->bRecall = true;
    leaveSlots(0);
    click("migame_start_button");
    confirm(menuText(55));

    player().bonusType = BonusGameInfo::BG_SCRAMBLE;
    click("scramble_fight_button");
    confirm(menuText(285));
    EXPECT_THAT(scenesAskedFor, IsEmpty());

    // Two of three places are filled. Confirming the question starts the fight all the same, which
    // is why two scenes are asked for below.
    attackers[0] = attackers[2] = card;
    click("scramble_fight_button");
    confirm(menuText(286));
    attackers[1] = card;
    click("fight_king_start_button");
    step();
    EXPECT_THAT(scenesAskedFor, ElementsAre(SceneInfo::SCENE_BONUSGAME, SceneInfo::SCENE_BONUSGAME));

    // Full slots did not hinder the fights above; one over the limit does.
    leaveSlots(-1);
    click("scramble_fight_button");
    confirm(menuText(58));
}

} // namespace
