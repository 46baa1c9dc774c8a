/*
 * Plays the story map page through scripted taps and drags and checks which chapters are open,
 * what a tap on a node leads to, and how the bar, the unlocking and a finished recall behave. Each
 * test starts the game with home; some swap in the small catalogue of installParts, set progress
 * or the chosen part directly, and open page 15 so that it is built from that state. Results are
 * read from the textures and texts on the screen and from the shared player data.
 */
#include "devserver/world.h"
#include "game/base/gameinfo.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/progress/recallmanager.h"
#include "game/resources/pictures.h"
#include "game/storymap/map/noderules.h"
#include "game/storymap/map/recallwidgets.h"
#include "game/storymap/map/storymappage.h"
#include "tests/storymap/storymaptest.h"

namespace {

constexpr int Cleared = ChapterClearData::JUST_CLEARED;

struct Map : StoryMapTest {
    // Code, type, chapter, sub chapter, level, next, number, title; keys; the row it branches from and its place.
    void installParts()
    {
        // Tests address these rows by their order, 0 to 9. The sixth field chains rows 0 to 4 and
        // -1 ends a chain; the number's first digit is the part that chapterPart selects, so the Z
        // rows are part 0 and the B rows part 2.
        installChapters({
            "A01A000,1,A01,A00,0,1,1-1,First,80:-1,300,600",
            "A02A000,1,A02,A00,0,2,1-2,Second,80:-1,800,600",
            "A03A000,1,A03,A00,0,3,1-3,Third,62:1,80:-1,1300,600",
            "B01B000,1,B01,B00,0,4,2-1,Fourth,80:-1,500,500",
            "B02B000,1,B02,B00,0,-1,2-2,Fifth,80:-1,1000,700",
            "E01E000,1,E01,E00,0,-1,5-1,Hidden,80:-1,300,300",
            "Z01Z000,1,Z01,Z00,0,-1,0-1,Free,62:1,80:-1,500,400",
            "Z01Z010,7,Z01,Z01,0,-1,0-2,Odd,80:-1,900,400",
            "A01A010,2,A01,A01,0,-1,1-A,Aside,80:0,300,300",
            "A01A001,1,A01,A00,1,-1,1-1,Hard,80:-1,800,900",
        });
    }
    static std::vector<double> linesOf(const char* picture)
    {
        std::vector<double> alphas;
        for (const Image* line : screen::all<Image>())
            if (line->texture == texture(picture)) alphas.insert(alphas.begin(), line->alpha);
        return alphas;
    }
    static bool shows(const char* picture) { return !linesOf(picture).empty(); }
    // (406, 215) is the screen point under which focusOn puts its target, so this gives back the
    // place the page focused on.
    static Point focus() { return the<StoryMapPage>().camera().toMap({406, 215}); }
};

TEST_F(Map, TheRulesSayWhatIsOpenAndWhereATapLeads)
{
    using enum NodeRules::Tap;
    home();
    installParts();
    const auto expectTaps = [](int next, std::map<int, NodeRules::Tap> taps) {
        player().userData.nextChapter = next;
        for (const auto& [idx, tap] : taps)
            EXPECT_EQ(NodeRules::tapOn(*chapter(idx), NodeRules::isOpen(*chapter(idx))), tap) << idx << " with " << next << " to play";
    };
    expectTaps(2,
               {{0, StartPage}, {2, StartPage}, {3, Refusal}, {5, Nothing}, {6, StartPage}, {7, StartPage}, {8, SaleOffer}, {9, Refusal}});

    chapterProgress().insertMainChapter(0);
    chapterProgress().insertMainChapter(1);
    chapterProgress().insertSubChapter(8);
    // These records lack Cleared: with 2 to play, row 2 was open without records but is refused
    // now, and even the recorded row 1 is refused while 0 is next.
    expectTaps(0, {{0, StartPage}, {1, Refusal}});
    expectTaps(2, {{1, StartPage}, {2, Refusal}, {8, StartPage}});
    chapterProgress().insertMainChapter(0, Cleared);
    expectTaps(9, {{2, StartPage}, {5, Nothing}, {9, StartPage}});

    gameInfo().BUILD_OPTION_USECHAPTERKEY = true;
    RecallManager::getInstance().save("lantern", 3, 1000);
    // Rows 2 and 6 both carry 62:1, but only 6 turns into an offer; row 2 lies before the chapter
    // to play. A record of 6 then restores its start page, and the saved recall wins over a
    // refusal on row 3.
    expectTaps(9, {{2, StartPage}, {6, OpeningOffer}});
    chapterProgress().insertMainChapter(6);
    expectTaps(0, {{3, Recall}, {6, StartPage}});
}

TEST_F(Map, ShowsThePartOfTheNextChapterAndTheBarLeadsToTheFirstTwo)
{
    home();
    installParts();
    UserData& user = player().userData;
    play("press story_stance_button\nuntil chapter 0 open\ntap 960 690\nwait 0.2");
    EXPECT_EQ(user.chapterPart, 1) << "the second part is still ahead";
    play("drag 960 300 960 430\ntap 960 690\nwait 0.2\nexpect page 15\nexpect no popup\ndrag 960 690 960 590");
    EXPECT_EQ(focus().y, 570) << "it takes the taps of the chapter beneath, but no drags";
    EXPECT_THAT(linesOf("img_nav_line_1"), ElementsAre(0.3, 0.3)) << "and none into another part";
    for (const Image* line : screen::all<Image>())
        if (line->texture == texture("img_nav_line_1")) EXPECT_GE(line->boundsIn(line->parent()).x, 300) << "it leads to the next";
    EXPECT_THAT(linesOf("img_nav_line_2"), ElementsAre(1));

    // -1 leaves the choice of part to the page, which takes that of the next chapter, here row 5
    // and so part 5.
    user.chapterPart = -1;
    user.nextChapter = 5;
    play("open page 15\nwait 0.2");
    EXPECT_EQ(user.chapterPart, 5);
    EXPECT_FALSE(shows("img_part_select"));
    play("drag 960 690 400 200\nuntil text \"Fifth\"");
    EXPECT_TRUE(shows("map_bg2") && shows("img_part_select"));
    EXPECT_EQ(focus(), (Point{1000, 700})) << "the last open one, as the one played last lies elsewhere";

    const auto before = menu().currentMenuPage();
    play("tap 960 690");
    EXPECT_EQ(menu().currentMenuPage(), before);
    // At level 0 the tap changed nothing, as this part is already shown; from level 1 the same tap
    // replaces the page and goes back to level 0.
    user.chapterLevel(1);
    play("tap 960 690");
    EXPECT_TRUE(before->ended());
    EXPECT_EQ(user.chapterLevel(), 0);

    user.nextChapter = 3;
    play("open page 15\ntap 320 690\nwait 0.2\ntap 960 690");
    EXPECT_EQ(user.chapterPart, 2) << "the latest";
}

TEST_F(Map, TheBarMakesWayForADragAndIsSlowToReturn)
{
    home();
    play("press story_stance_button\nuntil chapter 0 open");
    const auto& bar = the<StoryMapTitleContainer>();
    game.drag({470, 260}, {200, 260}, 15); // from the first node
    EXPECT_LT(bar.alpha, 0.1);
    play("wait 1\nexpect page 15\nexpect no popup");
    EXPECT_THAT(bar.alpha, testing::AllOf(testing::Gt(0.4), testing::Lt(0.8)));
    play("wait 3");
    EXPECT_EQ(bar.alpha, 1);

    // The wheel's two fingers are taken away, not lifted.
    const Point node = the<StoryMapPage>().camera().position + Point{470, 770};
    for (const int finger : {8, 9}) engine::stage().touch(finger, Touch::Began, node);
    // A cancel must not count as a lift: two fingers that have not moved would otherwise tap the
    // node and leave page 15.
    for (const int finger : {8, 9}) engine::stage().cancel(finger);
    play("wait 0.2\nexpect page 15");
}

TEST_F(Map, ANewChapterUnlocksOnceAndANewPartShowsOnlyItsBeginning)
{
    home("server cleared 0\nserver cleared 1");
    play("press story_stance_button\nuntil chapter 2 open\nwait 1\nexpect no text \"The Empty Berth\"");
    EXPECT_EQ(focus().x, 1300);
    play("wait 0.7\nexpect text \"The Empty Berth\"\nexpect text \"0%\"\nexpect text \"66%\"");
    EXPECT_TRUE(shows("img_nav_bg"));
    play("wait 0.8");
    EXPECT_TRUE(!shows("img_nav_bg") && shows("img_nav_ing"));
    EXPECT_FALSE(game.account().chapters.contains(2));

    home();
    play("press story_stance_button\nuntil chapter 2 open\nexpect text \"The Empty Berth\"");

    installParts();
    chapterProgress().insertMainChapter(2, Cleared);
    player().userData.nextChapter = 3;
    player().userData.chapterPart = 2;
    // The first showing of a new part still has its unlocking to play, so after 0.2 seconds the
    // title is hidden; opened again, the page has nothing left to unlock and shows it at once.
    play("open page 15\nwait 0.2\nexpect no text \"Fourth\"");
    EXPECT_FALSE(shows("img_nav_line_1"));
    play("open page 15\nwait 0.2\nexpect text \"Fourth\"");
    EXPECT_TRUE(shows("img_nav_line_1"));

    home("server cleared 2\nserver cleared 3");
    play("press story_stance_button\nuntil chapter 4 open\nwait 1\nexpect no text \"A Grave Thrice Filled\"");
}

TEST_F(Map, AFreePartMayAskForAKey)
{
    home("option keys on");
    installParts();
    installSheet("Chapter_Key", {"Z01Z000,Z01,6:Once|upon|a time"});
    player().userData.chapterPart = 0;
    play("open page 15\nuntil chapter 7 open\nshot keys.png");
    EXPECT_TRUE(shows("icon_map_key") && shows("img_nav_bg_2") && shows("map_bg1"));
    play("tap chapter 6\nexpect popup mainchapter_open_popup\nback\ntap chapter 7\nexpect page 16");
    EXPECT_THAT(events, testing::IsSupersetOf({"chapter_enter", "chapter_enter_Z01Z010"}));

    chapterProgress().insertMainChapter(6);
    play("back\ntap chapter 6\nexpect page 16\nexpect no tutorial");
    EXPECT_EQ(forcedTutorial().currentTutorial, TutorialType::ALL_CLEAR) << "the seventh asks which tutorial is due";
}

TEST_F(Map, AFinishedRecallIsJumpedToOnceAndThenWaitsForATap)
{
    game.language = "ko";
    home("server level 3\nserver cleared 0");
    play("press story_stance_button\ntap chapter 0\npress chapter_recall_button\nuntil scene 4\nback\nuntil chapter 0 open\nwait 0.2");
    for (const int type : {2, 3}) menu().currentMenuPage()->add(at(700 + 60 * type, 300, make<Recall_ing_Panel>(type)));
    play("wait 1\nshot gauges.png now\ntap chapter 0\nuntil scene 4\nback\nuntil chapter 0 open");
    // A recall of chapter 0 lasts 600 seconds, so one that began 598 ago stands at 99.67 percent,
    // shown cut as 99, and ends about two seconds later.
    game.server().edit(
        [&](devserver::World& world) { world.accounts.at(std::stoll(player().yappoId())).recall.started = world.now - 598; });
    play("open page 15\nuntil text \"99\"");
    EXPECT_FALSE(run().hasEndedRecall);
    play("until text \"100\" 3\nwait 0.2\nexpect page 15");
    EXPECT_TRUE(run().hasEndedRecall && shows("img_recall_04_complete") && !shows("img_recall_04"));

    // The end alone does not leave the map. The jump comes when the map is opened again after
    // another chapter, and must not come a second time on the next return.
    play("tap chapter 1\nback\nuntil scene 4");
    EXPECT_EQ(run().nowChapterInfo->idx, 0);
    play("back\nuntil chapter 0 open\nwait 1\nexpect page 15");

    // With another chapter's node beneath the notice.
    const Rect node{820, 610, 338, 99};
    const Point notice = the<RecallNotice>().boundsIn(nullptr).centre(), from{900, 300};
    const MapCamera& camera = the<StoryMapPage>().camera();
    // Map units become screen pixels by the scale, so a drag by this offset brings the node's
    // centre under the notice; the tap must then reach the notice and the recalled chapter 0, not
    // the node.
    const Point off = camera.toMap(notice) - node.centre();
    game.drag(from, from + Point{off.x * camera.scale, off.y * camera.scale});
    ASSERT_TRUE(node.contains(camera.toMap(notice)));
    game.tap(notice);
    play("until scene 4");
    EXPECT_EQ(std::pair(run().nowChapterInfo->idx, player().userData.lastChapter()), std::pair(0, 0));

    // The time passed over a length of zero has no value, so a recall that ends as it starts must
    // count as complete.
    installChapters({"A01A000,1,57:0"});
    RecallManager::getInstance().save("lantern", 0, gameInfo().getGameServerTime() / 1000);
    EXPECT_EQ(recallProgress(), 1) << "one of no length";
}

} // namespace
