/*
 * Drives the frame around the home pages: the top and bottom bars, the background and the home
 * page itself. Tests lay the frame out for a page, change the player's record, tickets, marks or
 * chosen chapter, let frames pass and then read what is on screen as words, pictures and live
 * buttons. Taps are checked through events, a list in the order things happened. The gallery at
 * the end inspects well-filled screens in three languages.
 */
#include "game/home/advideobutton.h"
#include "game/home/systembuffslotlist.h"
#include "game/home/userinfopage.h"
#include "game/home/userinfopanel.h"
#include "game/home/userlevelinfo.h"
#include "game/menu/scenestatuspanel.h"
#include "game/player/chapterrun.h"
#include "game/progress/maildatamanager.h"
#include "game/resources/pictures.h"
#include "game/resources/resourceloader.h"
#include "tests/home/homeframetest.h"
#include "tests/ui/inspectingtest.h"

using namespace ButtonType;
using namespace MenuPageInfo;
using testing::Contains, testing::UnorderedElementsAreArray;

// The top bar

TEST_F(HomeFrameTest, EachPageHasItsButtons)
{
    // The ticket counter stands at 521 on the pages listed with a back button and at 359 on the
    // others, even where it takes no touches.
    const struct {
        int page;
        std::vector<std::string> buttons;
        double ticketX;
    } cases[] = {
        {USER_MANAGER, {MENU_BACK_PAGE_BUTTON, MENU_HELP_BUTTON, TICKET_PANEL, GOLD_PANEL, CUBIC_PANEL}, 521},
        {SHOP_SCENE, {MENU_BACK_PAGE_BUTTON, TICKET_PANEL, GOLD_PANEL, CUBIC_PANEL}, 521},
        {MAKING_PEOPLE, {}, 359},
        {CAMERA_VIEW, {MENU_HELP_BUTTON}, 359},
        {STORYMAP_PAGE, {MENU_BACK_PAGE_BUTTON, MENU_HELP_BUTTON, TICKET_PANEL, GOLD_PANEL, CUBIC_PANEL}, 521},
        {USER_INFO, {MAIL_BUTTON, OPTION_BUTTON, MENU_HELP_BUTTON, TICKET_PANEL, GOLD_PANEL, CUBIC_PANEL}, 359},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.page);
        frame->layOut(pageLayout(c.page));
        EXPECT_THAT(live(frame->topBar), UnorderedElementsAreArray(c.buttons));
        EXPECT_EQ(button(TICKET_PANEL)->boundsIn(nullptr).x, c.ticketX);
        EXPECT_EQ(button(MENU_HELP_BUTTON)->y == 550, c.page == CAMERA_VIEW || c.page == MAKING_PEOPLE);
        EXPECT_EQ(only<UserInfoPanel>()->shown(), c.page == USER_INFO);
        EXPECT_EQ(live(frame->bottomBar).size(), c.page == USER_INFO ? 8u : 0u);
    }
}

TEST_F(HomeFrameTest, EveryTitleHasItsPictureAndARankingIsTitledByItsGame)
{
    const auto title = only<SceneStatusPanel>();
    const std::set untitled{18, 20, 21, 25, 26, 27, 29};
    for (int page = 0; page <= CAMERA_VIEW; ++page) {
        title->setMenuStatus(page);
        // A title without a picture has width 0, so the set names the pages that must go without.
        // Games 3 and 4 have no title either, and no background further down.
        EXPECT_EQ(title->width() == 0, untitled.contains(page)) << page;
    }
    for (int game = 0; game <= BonusGameInfo::BG_SCRAMBLE; ++game) {
        player().bonusType = game;
        title->setMenuStatus(MINI_RANKING);
        EXPECT_EQ(title->width() == 0, game == 3 || game == 4) << game;
    }
}

TEST_F(HomeFrameTest, AClickGoesOutOnceBeforeItsSoundAlsoOnALaterVisit)
{
    // A listener added anew on this second visit would make the first tap show up twice.
    enter(SHOP_SCENE);
    tap(*button(GOLD_PANEL));
    tap(*button(MENU_BACK_PAGE_BUTTON));
    EXPECT_THAT(events(), ElementsAre(GOLD_PANEL, "Sound_00", MENU_BACK_PAGE_BUTTON, "Sound_03"));
}

TEST_F(HomeFrameTest, LocksAndTutorialsTakeTouchesAway)
{
    const std::pair<const char*, std::vector<std::string>> tutorials[] = {
        {"Gacha", {MANAGER_BUTTON, SHOP_BUTTON}},
        {"chapter2", {STORYBOOK_BUTTON, STORY_STANCE_BUTTON}},
        {"minigameVs", {BONUS_STANCE_BUTTON}},
        {"viewmMilPopup", {MAIL_BUTTON}},
    };
    for (const auto& [code, buttons] : tutorials) {
        // A tutorial's code leaves just the buttons it is about open to touch.
        frame->tutorialUiControll(code);
        EXPECT_EQ(live(frame), buttons) << code;
    }
    frame->removeTutorialUi();
    frame->tutorialUiControll("charEvolve"); // which leaves the bars alone
    EXPECT_EQ(live(frame).size(), 14u);

    // The shop has no home button, so that lock changes nothing here. Locks act at once: lifting
    // one needs no new layout.
    frame->layOut(pageLayout(SHOP_SCENE));
    for (const auto lock : {TopBarLock::preventBack, TopBarLock::preventHome, TopBarLock::preventGold, TopBarLock::preventTicket})
        player().lock(lock, true);
    EXPECT_THAT(live(frame), ElementsAre(CUBIC_PANEL));
    player().lock(TopBarLock::preventBack, false);
    EXPECT_THAT(live(frame), ElementsAre(MENU_BACK_PAGE_BUTTON, CUBIC_PANEL));
}

TEST_F(HomeFrameTest, LevelAndPurseFollowTheRecord)
{
    const auto gauge = only<UserLevelInfo>();
    user.exp(user.totalExp() * 0.3);
    user.gold(1'200'000);
    user.cash(7);
    EXPECT_THAT(wordsIn(frame->topBar), ElementsAre("Lv.", "03", "Wren", "30%", "5/5", "MAX", "1,200,000", "7"));
    // The gauge is pressed and left again, which brings up one note; its 63 of 210 are the 30
    // percent set above.
    drag(gauge->boundsIn(nullptr).centre(), {600, 400});
    EXPECT_THAT(events(), ElementsAre("63/210 @14,72"));

    user.level(UserData::USER_MAX_LEVEL);
    EXPECT_THAT(wordsIn(only<UserInfoPanel>()), Contains("MAX"));
    EXPECT_THAT(wordsIn(gauge), IsEmpty());

    user.level(30); // the last that the table has
    EXPECT_THAT(wordsIn(gauge), IsEmpty());
}

TEST_F(HomeFrameTest, TheTicketTimerCountsDown)
{
    // A ticket takes 600 seconds, so one counted from 6600 seconds in the future needs 7200 and
    // shows 119:59 after a moment. NaN ends at that same value.
    const struct {
        double secondsAgo;
        const char* timer;
    } cases[] = {{0, "09:59"}, {599.5, "00:00"}, {-6600, "119:59"}, {NAN, "119:59"}};
    for (const auto& c : cases) {
        setTickets(2, c.secondsAgo);
        step();
        EXPECT_THAT(wordsIn(button(TICKET_PANEL)), ElementsAre("2/5", c.timer));
    }
}

TEST_F(HomeFrameTest, MissedTicketsComeOneAFrameAlsoWhileTheCounterIsHidden)
{
    // 1230 seconds are two tickets of 600 and 30 over. That leaves 570, or 09:30, which the
    // passing frames bring to 09:29.
    setTickets(0, 1230);
    for (const char* count : {"1/5", "2/5"}) {
        step();
        EXPECT_EQ(wordsIn(button(TICKET_PANEL))[0], count);
    }
    step();
    EXPECT_THAT(wordsIn(button(TICKET_PANEL)), ElementsAre("2/5", "09:29"));

    frame->layOut(pageLayout(MAKING_PEOPLE));
    // Far more time than the three missing tickets need, so the count has to stop at the maximum.
    setTickets(2, 100'000);
    step(10);
    frame->layOut(pageLayout(USER_INFO));
    EXPECT_THAT(wordsIn(button(TICKET_PANEL)), ElementsAre("5/5", "MAX"));
}

TEST_F(HomeFrameTest, BuffsJoinTheEndOfTheRowAndCloseRanks)
{
    // The times fit a clock that starts at about noon: Late begins after 3 seconds and Brief ends
    // after 6. Late stands first in the sheet but joins last in the row, and when Brief goes the
    // others move up by 48.
    installSheet("System_buff",
                 {"0,buff_gold,2030-1-1 12:00:03,2030-1-2 0:00:00,20,Late {Value}%",
                  "1,buff_exp,2030-1-1 0:00:00,2030-1-1 12:00:06,0,Brief", "2,buff_item,2030-1-1 0:00:00,2030-1-2 0:00:00,0,Long",
                  "3,buff_item,2020-1-1 0:00:00,2020-1-2 0:00:00,0,Past"});
    enter();
    const auto tapAll = [this] {
        for (const auto& slot : only<SystemBuffSlotList>()->children()) tap(*slot);
        return events();
    };
    EXPECT_THAT(tapAll(), ElementsAre("Brief @82,134", "Long @130,134"));
    wait(4);
    EXPECT_THAT(tapAll(), ElementsAre("Brief @82,134", "Long @130,134", "Late 20% @178,134"));
    wait(3);
    EXPECT_THAT(tapAll(), ElementsAre("Long @82,134", "Late 20% @130,134"));
}

// The bottom bar

static Ref<Image> pictureIn(const Ref<DisplayObject>& object, const std::string& name)
{
    // Gives the first picture that has this texture and is on show, or null, so callers can use it
    // as a yes or no.
    for (const auto& picture : allOf<Image>(object))
        if (picture->texture == texture(name) && picture->shown()) return picture;
    return nullptr;
}

TEST_F(HomeFrameTest, BadgesFollowTheirMarksAndThoseOfTheStoryStandStill)
{
    // The marks are set while the home buttons are out of use, so they have to be picked up on
    // return. The twenty frames let a pulse get below full alpha, by which moving and still badges
    // are told apart.
    frame->layOut(pageLayout(SHOP_SCENE));
    for (const auto mark : {NewMark::bMailButton, NewMark::bCollectionButton, NewMark::bBonusMode, NewMark::bStoryMode})
        newMarks().set(mark, true);
    frame->layOut(pageLayout(USER_INFO));
    step(20);

    std::vector<std::string> pulsing, still;
    for (const auto& button : allOf<BaseButton>(frame))
        if (const auto badge = pictureIn(button, "menu_icon_new")) (badge->alpha < 1 ? pulsing : still).push_back(button->buttonType());
    EXPECT_THAT(pulsing, ElementsAre(MAIL_BUTTON, COLLECTION_BUTTON, BONUS_STANCE_BUTTON));
    // Four marks light five badges, the camera's among them.
    EXPECT_THAT(still, ElementsAre(CAMERA_BUTTON, STORY_STANCE_BUTTON));
}

TEST_F(HomeFrameTest, AFinishedRecallIsAnnounced)
{
    run().hasEndedRecall = true;
    enter();
    const auto ghost = scene.add(buttons().getButton(GHOST_BUTTON));
    EXPECT_TRUE(pictureIn(frame, "txt_recall_complete"));
    // The icon blinks, changing within 11 frames, while the words stay.
    for (const bool lit : {true, false, true}) {
        EXPECT_EQ(bool(pictureIn(ghost, "icon_recall")), lit);
        EXPECT_THAT(wordsIn(ghost), ElementsAre(menuText(350)));
        step(11);
    }

    run().hasEndedRecall = false;
    step();
    EXPECT_FALSE(pictureIn(frame, "txt_recall_complete"));
    EXPECT_THAT(wordsIn(ghost), IsEmpty());
}

TEST_F(HomeFrameTest, TheVideoButtonWaitsOutItsTime)
{
    const auto video = scene.add(buttons().getButton<AdVideoButton>());
    // The first second has to pass before a time appears, so 90 shows as 01:29 and 3725, or
    // 1:02:05, as 01:02:04.
    for (const auto& [seconds, shown] : {std::pair{90, "01:29"}, {3725, "01:02:04"}, {90'061, "01:01:00"}}) {
        video->setTimer(seconds);
        EXPECT_THAT(wordsIn(video), IsEmpty());
        wait(1.1);
        EXPECT_THAT(wordsIn(video), ElementsAre(shown));
        EXPECT_FALSE(video->isClickAble());
    }
    video->setTimer(1);
    wait(1.1);
    EXPECT_TRUE(video->isClickAble() && pictureIn(video, "menu_icon_ad"));
    EXPECT_THAT(wordsIn(video), IsEmpty());
}

// Backgrounds

static void chooseChapter(const std::string& picture)
{
    const auto chapter = make<ChapterInfoModel>();
    chapter->chapter_BG = picture;
    run().nowChapterInfo = chapter;
}

TEST_F(HomeFrameTest, MostPagesShareTheHomeBackground)
{
    const std::set without{15, 16, 17, 18, 20}; // or not until their picture is loaded
    for (int page = 0; page <= CAMERA_VIEW; ++page) {
        frame->layOut(pageLayout(page));
        const Texture expected = without.contains(page) ? nullptr : page == SELECT_MINIGAME ? texture("bonusmode_bg") : texture("menu_bg");
        EXPECT_EQ(frame->background->texture, expected) << page;
    }
}

TEST_F(HomeFrameTest, TheChaptersPictureComesAgainAndOutlivesTheMenu)
{
    std::vector<Texture> shown;
    for (const char* picture : {"bg_city", "bg_harbour", "bg_city"}) {
        // This page has no background, which clears the last picture; otherwise the wait below
        // would be met by it at once.
        frame->layOut(pageLayout(STORYMAP_PAGE));
        EXPECT_FALSE(frame->background->texture);
        chooseChapter(picture);
        frame->layOut(pageLayout(SELECT_CHAPTER));
        ASSERT_TRUE(until([this] { return frame->background->width() == 1280; }));
        shown.push_back(frame->background->texture);
    }
    EXPECT_NE(shown[0], shown[1]);
    EXPECT_EQ(shown[0], shown[2]);

    discard(frame);
    // The current picture stays with the run after the frame is gone, while the one shown before
    // is no longer to be had from the loader.
    EXPECT_EQ(run().nowChapterBg, shown[2]);
    EXPECT_FALSE(ResourceLoader::getInstance().getResource("chapterThumbnail/bg_harbour.png"));
}

TEST_F(HomeFrameTest, ALateOrMissingPictureShowsNothing)
{
    chooseChapter("nowhere");
    frame->layOut(pageLayout(MINI_RANKING));
    frame->layOut(pageLayout(SELECT_CHAPTER));
    wait(1);
    EXPECT_FALSE(frame->background->texture);

    chooseChapter("bg_city");
    // The frame goes before its picture arrives, and the late arrival must not be stored in the
    // run.
    enter(SELECT_CHAPTER);
    discard(frame);
    wait(1);
    EXPECT_FALSE(run().nowChapterBg);
}

TEST_F(HomeFrameTest, MostGamesHaveAPicture)
{
    for (int game = 0; game <= BonusGameInfo::BG_SCRAMBLE; ++game) {
        player().bonusType = game;
        enter(START_MINIGAME);
        wait(0.3);
        EXPECT_EQ(!frame->background->texture, game == 3 || game == 4) << game;
    }
}

// The home page

TEST_F(HomeFrameTest, TheHomePageReopensTheMailboxAndStandsWithoutAPicture)
{
    // The flag stays up, so the second page asks for the mailbox again. One card has an id of -1
    // and the other is null; the page must show its words with either.
    MailDataManager::getInstance().needToPopup = true;
    const Card unknown = make<CharData>();
    unknown->charInfoDataId = -1;
    for (const Card& card : {unknown, Card()}) {
        player().equipCharData = card;
        const auto page = frame->pageArea->put(0, make<UserInfoPage>());
        page->init();
        EXPECT_THAT(events(), ElementsAre(MAIL_BUTTON));
        wait(0.3);
        EXPECT_THAT(wordsIn(page), Contains(menuText(0)));
    }
}

class HomeGallery : public WithHomeFrame<InspectingTest> { };
INSTANTIATE_TEST_SUITE_P(Languages, HomeGallery, testing::Values("ko", "en", "ja"));

TEST_P(HomeGallery, EverythingFits)
{
    const std::string dates = ",2030-1-1 0:00:00,2030-1-2 0:00:00";
    installSheet("System_buff", {"0,buff_gold" + dates, "1,buff_exp" + dates, "2,buff_item" + dates, "3,buff_ticket" + dates});
    user.nickName = gameInfo().language == "ko" ? "안개속의등불꾼" : gameInfo().language == "ja" ? "霧の中の点灯夫" : "WilhelminaMoor";
    enter();
    // The Japanese run shows the maximum level, the others level 29 with the gauge one point short
    // of full.
    user.level(gameInfo().language == "ja" ? UserData::USER_MAX_LEVEL : 29);
    user.exp(user.totalExp() - 1);
    user.gold(999'999'999);
    user.cash(1'234'567);
    tickets.maxTicket(20);
    setTickets(18, 100);
    run().hasEndedRecall = true;
    // Goes through the marks by number and relies on bStoryMode being the last of them.
    for (int mark = 0; mark <= int(NewMark::bStoryMode); ++mark) newMarks().set(NewMark(mark), true);
    player().equipCharData = make<CharData>();
    player().equipCharData->charInfoDataId = 7;
    player().equipCharData->level(27);
    frame->pageArea->add(make<UserInfoPage>())->init();
    // Pages added straight to the frame get their updates from this listener, once a frame.
    loop.frame.on(this, [this](double) {
        for (const auto& page : allOf<BaseMenuPage>(frame)) page->update(0);
    });
    only<SceneStatusPanel>()->setMenuStatus(SHOP_SCENE); // hidden, but no picture may be empty
    inspect("home", frame);

    frame->pageArea->removeChildren();
    setTickets(999, 0);
    chooseChapter("bg_harbour");
    for (const int page : {STORYBOOK, SELECT_CHAPTER, MINI_RANKING, CAMERA_VIEW}) {
        frame->layOut(pageLayout(page));
        inspect(concat("page", page), frame);
    }
}
