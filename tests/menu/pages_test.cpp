/*
 * Drives the menu's page controller through visits and returns, using test pages that just keep
 * what they are given. The fixture fills the page factory, hands the controller a frame and opens
 * the home page, so each test starts with no way back. From there changeMenuPage goes forward,
 * backMenuPage returns, and the tests look at the shown page, its record, the popups and the log.
 */
#include "game/player/collections.h"
#include "game/player/playerdatamanager.h"
#include "tests/menu/testpages.h"
#include "tests/ui/uitest.h"

using namespace MenuPageInfo;

namespace {

// Stands in for the real frame: it offers an area for the pages and notes the id of each page it
// is told to lay out.
struct TestFrame : MenuFrame {
    TestFrame() { add(pageArea); }
    void layOut(const PageLayout& layout) override { laidOut.push_back(layout.page); }
    void setStatusPanelMode(int) override { }
    Container& getTopUi() override { return *this; }
    void tutorialUiControll(std::string_view) override { }
    void removeTutorialUi() override { }
    std::vector<int> laidOut;
};

// The menu at its home page.
class Pages : public GameTest {
protected:
    Pages()
    {
        // The factory must know the pages and popups before the first page is opened. The frame
        // exists already, as members are initialized before this body runs.
        addTestPages();
        popups().add<TestSettings, TestMailbox>();
        menu().init(frame);
        menu().changeMenuPage(USER_INFO);
    }

    static void visit(std::initializer_list<int> pages)
    {
        for (const int page : pages) menu().changeMenuPage(page);
    }
    // Goes back as far as it can.
    static std::vector<int> wayBack()
    {
        std::vector<int> pages;
        // Ends when no page is left to return to. It must not be called while the back key is
        // blocked, since going back would then change nothing and the loop would not end.
        while (menu().isPageStack()) {
            menu().backMenuPage();
            pages.push_back(menu().currentMenuPageId());
        }
        return pages;
    }
    // The cast is unchecked, so this is for moments when the shown page came from addTestPages.
    static Ref<TestPage> page() { return std::static_pointer_cast<TestPage>(menu().currentMenuPage()); }

    engine::LogCapture log;
    const Ref<TestFrame> frame = root.add(make<TestFrame>());
};

TEST_F(Pages, TheWayBack)
{
    const struct {
        std::vector<int> forward, back;
    } cases[] = {
        {{1, 2, 3}, {2, 1, 0}},       {{7, 7}, {0}}, // the page that is shown
        {{15, 15, 15}, {0}},                         // the story map from itself
        {{11, 14, 16}, {11, 0}},                     // never to an album's entry
        {{11, 22, 11, 7}, {11, 0}},                  // nor to the same page twice
        {{1, 7, 1, 0}, {1, 7, 1, 0}},                // going forward trims nothing
    };
    // wayBack ends at home, so each case starts there again. In {11, 22, 11, 7} the way back from
    // 7 reaches 11, then passes over 22 and the first 11 and lands on 0.
    for (const auto& [forward, back] : cases) {
        for (const int page : forward) menu().changeMenuPage(page);
        EXPECT_EQ(wayBack(), back) << testing::PrintToString(forward);
    }
}

TEST_F(Pages, EachVisitBuildsThePageAnewButTheShownOneStays)
{
    const auto shop = menu().changeMenuPage(SHOP_SCENE);
    EXPECT_EQ(menu().changeMenuPage(SHOP_SCENE), shop);

    const auto map = menu().changeMenuPage(STORYMAP_PAGE);
    // Unlike other pages, the story map is built anew even when it is the one shown.
    EXPECT_NE(menu().changeMenuPage(STORYMAP_PAGE), map);
    menu().backMenuPage();
    EXPECT_TRUE(shop->ended() && map->ended());
    EXPECT_THAT(frame->pageArea->children(), ElementsAre(menu().currentMenuPage()));
    // The second request for the shop laid out nothing; the return to it did, because it was built
    // again.
    EXPECT_THAT(frame->laidOut, ElementsAre(0, 7, 15, 15, 7));
}

TEST_F(Pages, APageGetsItsOwnRecordBackWithWhatItWrote)
{
    visit({USER_MANAGER});
    menu().openMenuPage(CHAR_UPGRADE, {});
    const auto record = page()->getData();
    visit({SHOP_SCENE});
    EXPECT_EQ(page()->getData(), nullptr);
    // The record is compared by identity: the very object the page had must wait in the list and
    // come back, so that what the page wrote into it survives.
    EXPECT_THAT(menu().getMenuPageDataList(), ElementsAre(record));

    menu().backMenuPage();
    EXPECT_EQ(page()->getData(), record);
    menu().backMenuPage();
    EXPECT_EQ(page()->getData(), nullptr);
}

TEST_F(Pages, SomePagesStartAfreshUnlessARecordIsLeftForThem)
{
    const auto left = make<MenuPageData>();
    for (const int id : {USER_MANAGER, SELECT_MINIGAME, CAMERA_VIEW, USER_INFO})
        for (const auto& record : {Ref<MenuPageData>(), left}) {
            menu().openMenuPage(id, {});
            // The record given here is for the page being left, not for the shop. Without one,
            // these four pages get null on return although they were opened with a record of their
            // own.
            menu().changeMenuPage(SHOP_SCENE, record);
            menu().backMenuPage();
            EXPECT_EQ(page()->getData(), record) << id;
        }
}

TEST_F(Pages, APageKnowsItsIdAndWhereThePlayerCameFrom)
{
    visit({MINI_RANKING, START_MINIGAME});
    EXPECT_EQ(menu().getMenuPage(START_MINIGAME)->menuPageId, START_MINIGAME);
    EXPECT_EQ(menu().getMenuPage(MINI_RANKING), nullptr);
    EXPECT_EQ(menu().preMenuPageId(), MINI_RANKING);
    menu().backMenuPage();
    // Returning does not count as coming from somewhere, so the id is NONE and not that of the
    // page just left.
    EXPECT_EQ(menu().preMenuPageId(), NONE);
}

TEST_F(Pages, APopupLeftWithAPageComesBackOnce)
{
    visit({STORYMAP_PAGE});
    // The popup travels in the record left for the story map; leaving does not open it, returning
    // does.
    menu().changeMenuPage(SHOP_SCENE, make<MenuPageData>(MenuPageData{.popupData = PopupData{.popupType = TestMailbox::type, .tab = 2}}));
    EXPECT_FALSE(popups().isActivePopup());

    menu().backMenuPage();
    ASSERT_TRUE(popups().isActivePopup());
    EXPECT_EQ(allOf<TestMailbox>(popups().view).at(0)->data->tab, 2);

    popups().removeCurrentPopup();
    // This time no record is left, and the popup that was already shown must not come back.
    visit({SHOP_SCENE});
    menu().backMenuPage();
    EXPECT_FALSE(popups().isActivePopup());
}

TEST_F(Pages, APageThatNoRoomHasAddedChangesNothing)
{
    const auto home = page();
    EXPECT_EQ(menu().changeMenuPage(99), nullptr);
    EXPECT_EQ(page(), home);
    EXPECT_FALSE(menu().isPageStack());
    EXPECT_EQ(log.count("there is no page 99"), 1);
}

TEST_F(Pages, APageMayGoOnWhileItIsBeingBuilt)
{
    struct Detour : BaseMenuPage {
        // Moves on before its own page is in place. The outer change then returns null, and the
        // detour is neither laid out last nor announced.
        void init() override { menu().changeMenuPage(SHOP_SCENE); }
    };
    std::vector<int> announced;
    menu().pageChanged.on(this, [&](int id) { announced.push_back(id); });
    menu().factory.add<Detour>(STORYBOOK);

    EXPECT_EQ(menu().changeMenuPage(STORYBOOK), nullptr);
    EXPECT_EQ(menu().currentMenuPageId(), SHOP_SCENE);
    EXPECT_EQ(frame->laidOut.back(), SHOP_SCENE);
    EXPECT_THAT(announced, ElementsAre(SHOP_SCENE));
}

TEST_F(Pages, BackWaitsWhileTheBackKeyIsBlocked)
{
    visit({SHOP_SCENE});
    Hold block = blockBackKey();
    menu().backMenuPage();
    EXPECT_EQ(menu().currentMenuPageId(), SHOP_SCENE);
    // Assigning an empty hold releases the block.
    block = {};
    EXPECT_THAT(wayBack(), ElementsAre(USER_INFO));
}

TEST_F(Pages, OnlyTheHomePageForgetsTheSelectedCard)
{
    player().selectCharData = make<CharData>();
    visit({SHOP_SCENE});
    EXPECT_TRUE(player().selectCharData);
    menu().backMenuPage();
    EXPECT_FALSE(player().selectCharData);
}

TEST_F(Pages, TheAlbumKeepsItsPlaceOnlyAmongItsOwnPages)
{
    // A reference, so the checks below see what the controller does to the manager's own value.
    double& scrolled = CollectionCharManager::getInstance().fScrollYPosition;
    visit({COLLECTION_SCENE});
    scrolled = 300;
    visit({COLLECTIONINFO_SCENE});
    menu().backMenuPage();
    EXPECT_EQ(scrolled, 300);
    // Leaving from an album page to one outside the album resets the scroll position.
    visit({COLLECTIONINFO_SCENE, SELECT_CHAPTER});
    EXPECT_EQ(scrolled, 0);
}

TEST_F(Pages, TheCreditsLeadBackIntoTheSettings)
{
    visit({MAKING_PEOPLE});
    EXPECT_THAT(wayBack(), ElementsAre(USER_INFO));
    EXPECT_EQ(allOf<TestSettings>(popups().view).at(0)->data->tab, 3);
}

TEST_F(Pages, ScrambleTeamsThatCannotBeSavedBringThePlayerBack)
{
    std::vector<Callback<bool>> saves;
    // Keeps the answers instead of giving them, so the test decides when a save ends and how.
    menu().saveScrambleTeams = {this, [&](Callback<bool> done) { saves.push_back(done); }};
    visit({SCRANBLE_TEAMSETTING, USER_MANAGER});
    EXPECT_THAT(saves, IsEmpty());

    player().bonusType = BonusGameInfo::BG_SCRAMBLE;
    visit({SCRANBLE_TEAMSETTING, USER_MANAGER});
    saves.at(0)(true);
    EXPECT_EQ(menu().currentMenuPageId(), USER_MANAGER);
    // The same save is now answered with a failure, which must bring the player back from the page
    // reached meanwhile.
    saves.at(0)(false);
    EXPECT_EQ(menu().currentMenuPageId(), SCRANBLE_TEAMSETTING);
}

TEST_F(Pages, TheNextVisitKnowsNothingOfTheLast)
{
    visit({USER_MANAGER});
    const auto last = page();
    // Tied to the present visit, so it must go dead when the menu is removed.
    const Callback<> waiting{menu().visit(), [] {}};
    menu().remove();
    EXPECT_TRUE(last->ended() && frame->ended());
    EXPECT_FALSE(waiting);
    EXPECT_EQ(menu().changeMenuPage(SHOP_SCENE), nullptr);

    menu().init(root.add(make<TestFrame>()));
    EXPECT_NE(menu().changeMenuPage(USER_MANAGER), nullptr);
    EXPECT_FALSE(menu().isPageStack());
}

TEST_F(Pages, APageFadesInAndOutInTenFrames)
{
    const auto home = page();
    const auto run = [this](int frames) {
        // Ten updates of 33 ms make a full fade, a tenth of alpha each.
        for (int i = 0; i < frames; ++i) menu().update(33), step();
    };
    int completions = 0;
    home->complete.on(this, [&] { ++completions; });
    const std::vector<Ref<DisplayObject>> parts{make<Container>(), make<Container>()};
    home->objectList_ = parts;
    home->attachObject();
    EXPECT_EQ(home->children(), parts);
    run(9);
    EXPECT_DOUBLE_EQ(home->alpha, 0.9);
    run(1);
    // Exactly 1 is wanted, whereas adding 0.1 ten times in doubles gives 0.9999999999999999.
    EXPECT_EQ(home->alpha, 1);
    EXPECT_EQ(completions, 1);

    home->disappear();
    run(10);
    EXPECT_TRUE(home->ended());
    EXPECT_EQ(completions, 2);
}

} // namespace
