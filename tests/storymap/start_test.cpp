/*
 * Checks the page from which a chapter or a recall is started: its entry condition, bonus,
 * rewards, objectives, downloads and the server's refusals. A start asks the server for a token
 * first and only then spends tickets and enters the chapter, which is a blank scene here, so
 * reaching scene 4 is the success. Tests either click their way in from the map or call open after
 * replacing the catalogue sheets, and then read the shared run, progress and screen.
 */
#include "devserver/world.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/downloads/filedownloader.h"
#include "game/menu/movetochapterstart.h"
#include "game/storymap/start/chapterrewardlist.h"
#include "game/storymap/start/objectivestab.h"
#include "game/storymap/start/recommendslevelpopup.h"
#include "game/ui/popupmanager.h"
#include "game/ui/scrollview.h"
#include "tests/storymap/storymaptest.h"

namespace {

constexpr int Keep = ChapterObjectiveManager::KEEP;

struct Start : StoryMapTest {
    void open(int idx)
    {
        // Leaving for another page first makes the start page be built anew, so a sheet or record
        // changed since the last open takes effect.
        menu().changeMenuPage(MenuPageInfo::USER_INFO);
        moveToChapterStart(chapter(idx));
        game.wait(0.2);
    }
    static void keepTheChaptersFiles()
    {
        // Stores each file's current record as the local one, so the chapter's files count as
        // already held when a start is pressed.
        for (const AssetListEntry& file : downloader().getChapterFileCodes("A01A00")) LocalRecord(file.saveFileName).save(file.record());
    }
    static BaseButton& button(const std::string& type)
    {
        const auto all = screen::all<BaseButton>();
        const auto found = std::ranges::find(all, type, &BaseButton::buttonType);
        // If no button has the type, found is the end and at throws, which fails the test instead
        // of reading past the list.
        return *all.at(found - all.begin());
    }
    static bool shows(const std::string& words) { return screen::showsText(words); }
};

TEST(Percent, IsCutButAnyProgressShows)
{
    // 29 / 100. times 100 comes out just under 29 in floating point and is cut to 28, while 0.004
    // would be cut to 0 but is raised to 1 because some progress exists.
    for (const auto& [rate, percent] : {std::pair{0., 0}, {0.004, 1}, {29 / 100., 28}, {0.999, 99}, {1., 100}})
        EXPECT_EQ(percentOf(rate), percent) << rate;
}

TEST_F(Start, ARefusalHasItsWordsAndCostsNothing)
{
    game.language = "ko";
    home("server level 3\nserver cleared 0");
    keepTheChaptersFiles();
    play("press story_stance_button\ntap chapter 0");
    const std::tuple<const char*, const char*, const char*> refusals[] = {
        {"code -1", "Error:2", "Error:14"},   {"code -2", "Error:11", "Error:11"},  {"code -7", "Menu:56", "Menu:56"},
        {"code -11", "Error:12", "Error:12"}, {"code -12", "Error:13", "Error:13"}, {"code -9", "Error:2", "Error:2"},
    };
    // Only -1 is worded differently for the two buttons. Every round must end on page 16 with the
    // popup gone, as the next round presses the same buttons again.
    for (const auto& [trouble, ofStart, ofRecall] : refusals)
        for (const auto& [type, text] : {std::pair{"chapter_start_button", ofStart}, {"chapter_recall_button", ofRecall}})
            play(concat("server ", trouble, "\npress ", type, "\nuntil text ", text, "\nexpect popups 1\nback\nexpect page 16"));
    for (const char* answer : {"empty", "code 0"}) // neither brings a token
        for (const char* type : {"chapter_start_button", "chapter_recall_button"})
            play(concat("server ", answer, "\npress ", type, "\nwait 2\nexpect no popup\nexpect page 16"));
    play("expect no call ticket/post\nexpect account tickets 5");
    EXPECT_FALSE(run().nowRecallChapterInfo || player().equipCharData->bRecall);

    play("server expire\npress chapter_start_button\nuntil text Error:62\nexpect text Error:2\npress ok_button\nuntil scene 0");
}

TEST_F(Start, FromLevelThreeTheTicketsAreSeenToGo)
{
    home("server level 2");
    play("press story_stance_button\ntap chapter 0\npress chapter_start_button\nuntil text Embed:2\npress cancle_button");
    play("wait 0.5\nexpect no call start/post\npress chapter_start_button\npress ok_button\nuntil scene 4 0.5");
    EXPECT_EQ(run().nowChapterToken, game.account().run.token);
    EXPECT_NEAR(run().nowChapterStartTime, gameInfo().getGameServerTime(), 1500);

    home("server level 3");
    keepTheChaptersFiles();
    // At level two the chapter came within half a second; from three on the ticket's -1 is shown
    // first, and leaving the page meanwhile does not call the start off.
    play(
        "press story_stance_button\ntap chapter 0\npress chapter_start_button\nuntil text \"-1\"\nback\nexpect page 15\nuntil scene 4 1.5");
    EXPECT_THAT(events, Contains("start_enter").Times(2));
}

TEST_F(Start, ARecallTakesTheMainCharacterEvenIfItsTicketsAreRefused)
{
    game.language = "ko";
    home("server level 2\nserver cleared 0");
    play("press story_stance_button\ntap chapter 1\nexpect text Menu:117\nexpect no button chapter_recall_button\nback");
    play("tap chapter 0\nexpect text Menu:416\npress chapter_recall_button\nexpect popup stringPopup\nexpect no call start/post");

    home("server level 3");
    play(R"(
        press story_stance_button
        tap chapter 0
        server code -9 on ticket
        press chapter_recall_button
        until text "-1"
        until scene 4)");
    // The ticket's refusal does not undo the token already given, so the recall runs its ten
    // minutes, 600,000 milliseconds, and the five tickets stay.
    EXPECT_EQ(run().nowRecallChapterToken, game.account().recall.token);
    EXPECT_EQ(run().recallChapterEndTime() - run().recallChapterStartTime(), 600'000);
    EXPECT_EQ(player().ticketData.currentTicket(), 5);
    play("back\ntap chapter 1\nexpect text Menu:116\nexpect no button chapter_recall_button");
    play("press chapter_start_button\nexpect text Menu:55");
}

TEST_F(Start, OnlyTheRightCardEntersAndItsTypeIsFavoured)
{
    home();
    const auto row = [](const char* bonus, const char* entry) {
        // In 77 come a type and a percentage, so 12.7 for a matching type gives 1.127; in 83 come
        // a card and a level, so 0,1 fills the placeholders with Corin at B and refuses the card
        // that 0,0 lets in at C.
        return concat("A01A000,1,A01,A00,9:{lv} {cardname}!,77:", bonus, ",83:", entry);
    };
    const struct {
        std::string row;
        bool enters;
        const char* condition;
        double ratio;
    } cases[] = {
        {row("0,12.7", "-1,-1"), true, "", 1.127},
        {row("1,20", "0,0"), true, "C Corin the Lamplighter!", 1},
        {row("-1,20", "0,1"), false, "B Corin the Lamplighter!", 1},
        {row("-1,0", "77,0"), false, "C !", 1},
        {row("-1,0", "0,-1"), false, "", 1},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.row);
        installChapters({each.row});
        open(0);
        EXPECT_EQ(entryConditionOf(*chapter(0)), each.condition);
        EXPECT_DOUBLE_EQ(run().nowChapterBonusStatRatio, each.ratio);
        EXPECT_EQ(shows("Not Yet"), !each.enters);
        if (!each.enters) play("press chapter_start_button\nexpect text Menu:415\nback");
    }
    play("expect no call start/post\nexpect no text Menu:117");

    installChapters({cases[2].row});
    open(0);
    std::vector<bool> seen;
    // The words blink, changing between shown and hidden every 12 steps. The steps run after each
    // look, so the first look is at the fresh page.
    for (int i = 0; i < 4; ++i, game.step(12)) seen.push_back(shows(cases[2].condition));
    EXPECT_THAT(seen, ElementsAre(true, false, true, false));
}

TEST_F(Start, RewardsAreMarkedByTheirFixedThresholdsAndTheBadgeByWhatIsUntaken)
{
    using enum RateRewardState;
    home();
    installChapters({"A01A000,1,A01,A00,0,64:50,3,1,Aside,60,-1,0,Nothing,100,2,1,Cubic", "A01A010,2,A01,A01,0"});
    installSheet("Chapter_Objective", {"2:A01,A00,0,8:100,Count,11:1"});
    auto& progress = chapterProgress();
    const auto statesAt = [&](int value) {
        // The objective's goal is 100, so the value is also the percentage; the update is
        // dispatched so that the badge and the percent on the page follow it.
        progress.insertChapterObjective(1, value);
        progress.dispatchUpdate();
        return std::vector{rateRewardState(*chapter(0), 0), rateRewardState(*chapter(0), 1), rateRewardState(*chapter(0), 2)};
    };
    open(0);
    const BaseButton& rewards = button("chapter_reward_button");
    EXPECT_THAT(statesAt(100), ElementsAre(Unreached, Unreached, Unreached)) << "without a record";
    progress.insertMainChapter(0);
    EXPECT_THAT(statesAt(59), ElementsAre(Claimable, Unreached, Unreached));
    EXPECT_TRUE(rewards.hasNewMark());
    progress.insertSubChapter(1);
    EXPECT_FALSE(rewards.hasNewMark()) << "the side story is owned already";
    // The last argument records what was taken: with 7 the first two rewards are Taken, but the
    // one for 100 stays open and becomes Claimable once it is reached.
    progress.insertMainChapter(0, Keep, Keep, Keep, 7);
    EXPECT_THAT(statesAt(99), ElementsAre(Taken, Taken, Unreached));
    EXPECT_TRUE(!rewards.hasNewMark() && shows("99%"));
    EXPECT_THAT(statesAt(100), ElementsAre(Taken, Taken, Claimable));
    EXPECT_TRUE(rewards.hasNewMark());
    play(R"(
        press chapter_reward_button
        wait 0.4
        expect text "50% or more"
        expect text "100% completed"
        expect no text "Nothing"
        back)");

    open(1);
    play("expect text \"-\"\nexpect no button chapter_reward_button");
}

TEST_F(Start, OnlyStoryObjectivesAreListedAndTheFifthMakesThemScroll)
{
    home();
    std::vector<std::string> rows{"2:A01,A00,0,0,8:5,Five,11:0", "2:A01,A00,0,0,8:6,Beyond,11:1", "2:A01,A00,0,0,8:0,None,11:2",
                                  "2:A01,A00,0,1,8:9,Unlisted,11:3", "2:A01,A00,0,0,8:1,Fourth,11:4"};
    // Two counts are left out of the list: 7 of 6 is past its goal and 0 of 0 has none. The row
    // with 1 as its fourth field is not listed at all.
    chapterProgress().insertChapterObjective(0, 2);
    chapterProgress().insertChapterObjective(1, 7);
    // Four rows are listed in the first round and fit, so the drag ends at 0; the Fifth, added at
    // the end of that round, makes the list 25 too long, and a drag of 160 stops there.
    for (const double scrolled : {0, -25}) {
        installSheet("Chapter_Objective", rows);
        open(0);
        play(R"(
            expect text "2/5"
            expect no text "/6"
            expect no text "0/0"
            expect no text "Unlisted"
            drag 800 380 800 220
            wait 1.5)");
        EXPECT_NEAR(the<ScrollView>().fCurrentViewPositionY(), scrolled, 0.5);
        rows.push_back("2:A01,A00,0,0,8:1,Fifth,11:5");
    }

    const auto tab = menu().currentMenuPage()->add(at(100, 300, make<SelectChapterMenuTab>("Aims")));
    std::vector<int> chosen;
    tab->select_ui_panel.on(this, [&](int index) { chosen.push_back(index); });
    play("drag 150 320 400 320\ntap \"Aims\"");
    EXPECT_THAT(chosen, ElementsAre(0));
}

TEST_F(Start, ARewardNamesItselfInABubbleThatStaysWithinTheStrip)
{
    home();
    installChapters({"A01A000,1,16:4,1,999,1,7,0,10,1,13,2,14,1,32:0,1,1,1"}); // an unknown card and a hidden one among them
    open(0);
    const auto& list = the<ChapterRewardList>();
    const auto& bubble = the<RewardInfoPanel>();
    const auto tapAt = [&](double x) { game.tap(list.toStage({x, 80})); };

    tapAt(50);
    EXPECT_TRUE(bubble.isOpen() && shows("Maren the Archivist"));
    // A tap restarts the bubble's time: 4.5 seconds after the second tap it is still open, and
    // after 5.3 it is gone.
    play("wait 4.5");
    tapAt(560);
    play("wait 4.5\nshot bubble.png now");
    EXPECT_TRUE(bubble.isOpen() && shows("Quay Lantern"));
    EXPECT_EQ(bubble.x + bubble.fullWidth() / 2, ChapterRewardList::LIST_WIDTH);
    play("wait 0.8");
    EXPECT_TRUE(!bubble.isOpen() && bubble.scaleX == 0);

    tapAt(50);
    play("tap 60 300");
    EXPECT_FALSE(bubble.isOpen());
    the<engine::ScrollContainer>().position({22, 0});
    tapAt(638);
    EXPECT_FALSE(bubble.isOpen()) << "that one begins beyond the strip";
}

TEST_F(Start, TheWarningStaysUntilSomebodyWaitsForItsStart)
{
    home();
    std::vector<std::string> heard;
    for (const char* pressed : {"ok_button", "cancle_button"}) {
        const auto warning = std::dynamic_pointer_cast<RecommendsLevelPopup>(popups().getPopup("recommends_level_popup"));
        warning->setData({StatInfo::SENSE});
        warning->button_click.on(this, [&](const ButtonClickData& click) { heard.push_back(click.buttonType); });
        // Without functions ok_button is only announced and the warning stays. Once setFunction
        // has named what follows, ok_button is announced and then runs the first, while
        // cancle_button runs the second without being announced.
        play("shot warning.png\npress ok_button\nexpect popup");
        warning->setFunction({this, [&] { heard.push_back("yes"); }}, {this, [&] { heard.push_back("no"); }});
        play(concat("press ", pressed, "\nexpect no popup"));
    }
    EXPECT_THAT(heard, ElementsAre("ok_button", "ok_button", "yes", "ok_button", "no"));
}

TEST_F(Start, AfterAChaptersDownloadItHasAButtonForTheChaptersFiles)
{
    home();
    open(0);
    play("expect no button chapter_download_button\nexpect no button chapter_delete_button");
    downloader().downType = FileDownloader::Chapter;
    // No download runs for this step: downType is set by hand and the progress popup closed, as at
    // the end of a chapter's download, and that brings up option_popup and the download button.
    popups().getPopup(PopupType::PART_PROGRASS_POPUP)->close();
    downloader().downType = FileDownloader::Part;
    play("expect popup option_popup\nback\nshot download.png\npress chapter_download_button\nuntil popup option_popup\nback");
    play("expect button chapter_delete_button\nexpect no button chapter_download_button\nshot delete.png");
}

} // namespace
