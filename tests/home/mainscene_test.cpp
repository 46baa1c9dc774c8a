/*
 * Plays whole main scenes through the back key, clicks and page changes, and checks the page,
 * popups, music, stored records and scene requests that come of them. The fixture has already
 * entered the menu once and let its news pass, so a test starts from a quiet home page. A further
 * enter() discards that scene and builds a new one, which also shows what a discarded scene must
 * no longer do. AccountActions adds stored records, to tell which of them an action clears.
 */
#include "game/base/adbrixmanager.h"
#include "game/base/localmemory.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/resources/gamesound.h"
#include "game/services/notimanager.h"
#include "tests/home/mainscenetest.h"

using namespace MenuPageInfo;

namespace {

TEST_F(MainSceneTest, TheBackKeyLeadsFromAnyFirstPageToTheExit)
{
    // Each row is the page entered and then the pages that the back key leads through: from 18 it
    // goes to 17, 19 and 0. The loop presses back on the last page too, so the exit question is
    // already open afterwards, and one more press only closes it.
    for (const auto& way : std::vector<std::vector<int>>{{0}, {16, 15, 0}, {18, 17, 19, 0}, {24, 0}}) {
        enter({.menuPage = way.front()});
        for (const int expected : way) {
            EXPECT_EQ(page(), expected);
            back();
        }
        EXPECT_THAT(wordsIn(popups().view), testing::Contains(menuText(47)));
        back();
        EXPECT_FALSE(popups().isActivePopup() || loop.exitCode());
    }

    // This time the question is answered with OK, which must both report the press and end the
    // loop with code 0.
    std::string reported;
    AdbrixManager::getInstance().reported.on(this, [&](const AdbrixManager::Report& report) { reported = report.name; });
    back();
    confirm(menuText(47));
    EXPECT_EQ(loop.exitCode(), 0);
    EXPECT_EQ(reported, "backButton_yes");
}

TEST_F(MainSceneTest, TheBackKeyTakesOneThingAtATime)
{
    // Four things are laid over each other here: the shop page, a tutorial, the login's notices
    // and a popup. The back key must take them from the top down.
    tell("notices on");
    logIn();
    enter({.menuPage = SHOP_SCENE});
    tutorials().systemShow(4, {}, true);
    // Kept now, because the layer no longer leads to the tutorial once it has ended.
    const auto tutorial = layers().tutorialSprite->children().at(0);
    click(ButtonType::OPEN_NOTI_BUTTON);
    wait(1);
    popups().showMessagePopup("first");

    back();
    EXPECT_FALSE(popups().isActivePopup());
    ASSERT_TRUE(notices().needToShow());
    // One press for each notice. The tutorial below must outlast the last of them.
    for (size_t i = 0; i < loginNews().noticeData.size(); ++i) back();
    EXPECT_FALSE(notices().needToShow() || tutorial->ended());
    back();
    EXPECT_TRUE(tutorial->ended());
    EXPECT_EQ(page(), SHOP_SCENE);
    back();
    EXPECT_EQ(page(), USER_INFO);
}

TEST_F(MainSceneTest, TheFirstPageGetsTheRecordAndAnUnknownOneIsTheHomePage)
{
    const auto record = make<MenuPageData>();
    enter({.menuPage = STORYMAP_PAGE, .menuPageData = record});
    EXPECT_EQ(menu().currentMenuPage()->getData(), record);

    // 99 is no page. Besides falling back to the home page, it must leave nothing on the page
    // stack.
    enter({.menuPage = 99});
    EXPECT_EQ(page(), USER_INFO);
    EXPECT_FALSE(menu().isPageStack());
}

TEST_F(MainSceneTest, TheNewsFollowTheHomeTutorialWhileTheMenuStands)
{
    // The test handler only notes its type in HandlerRuns, so a run of the news can be counted
    // without opening popups.
    handlers().add<TestHandler<HandlerType::MENU_START_POPUP>>(HandlerType::MENU_START_POPUP);
    TutorialManager::resetTutorial();
    // The first scene begins the home tutorial, but the second replaces it at once. Removing the
    // tutorial must then not bring the news of a menu that is gone.
    enter();
    enter({.menuPage = STORYMAP_PAGE});
    tutorials().remove();
    step();
    EXPECT_THAT(HandlerRuns::getInstance().types, IsEmpty());

    enter();
    // Tutorial 4 counts as seen, so asking for it must neither replace the open one nor set off
    // the news that wait for that one to end.
    loginNews().completedTutorials = {"st4"};
    tutorials().systemShow(4, noting("seen"));
    step();
    EXPECT_THAT(HandlerRuns::getInstance().types, IsEmpty()) << "one that was seen leaves the open one alone";
    // The second removal finds nothing open and must not bring the news again.
    for (int twice = 0; twice < 2; ++twice) tutorials().remove();
    step();
    EXPECT_THAT(HandlerRuns::getInstance().types, ElementsAre(HandlerType::MENU_START_POPUP));
}

TEST_F(MainSceneTest, APageChangesTheMusicOnlyIfItHasAnotherOfItsOwn)
{
    // The pages that end the other piece: those in `ready` end "menu", those in `calm` end
    // "readyChapter". A page in neither set, such as 10, must leave both playing.
    const std::set calm{0, 1, 2, 3, 4, 5, 6, 7, 8, 11, 14, 22}, ready{9, 15, 16, 17, 18, 19};
    auto& sound = GameSound::getInstance();
    for (const auto& [piece, endedBy] : {std::pair{"menu", ready}, {"readyChapter", calm}})
        for (int id = CAMERA_VIEW; id >= USER_INFO; --id) {
            // Asking for the piece that already plays returns the same playback, so a different
            // one afterwards means that the page had changed the music. The second call also puts
            // the piece back for the next page.
            const auto playing = sound.playGameBgm(piece);
            menu().changeMenuPage(id);
            EXPECT_EQ(sound.playGameBgm(piece) != playing, endedBy.contains(id)) << piece << ' ' << id;
        }
}

TEST_F(MainSceneTest, SpentTicketsCoverTheBarsAndLeadOnOnlyWhileTheMenuStands)
{
    // The shop button is tapped while the motion runs. The page must still be the same after it,
    // though the callback has come.
    menu().useTicketMotion(1, noting("first"));
    tap(*buttons().getButton(ButtonType::SHOP_BUTTON));
    wait(1.3);
    EXPECT_EQ(page(), USER_INFO);

    // The scene is replaced in the middle of the motion, so its callback must never be called.
    menu().useTicketMotion(1, noting("second"));
    enter();
    wait(1.3);
    EXPECT_THAT(events(), testing::AllOf(testing::Contains("first"), testing::Not(testing::Contains("second"))));
}

TEST_F(MainSceneTest, ATooltipStandsAboveThePageAndGoesWithTheScene)
{
    MenuUIEvent::getInstance().select_desc_panel.emit({.desc = "12/100", .fX = 14, .fY = 90});
    const auto tooltip = mainScene->children().back();
    EXPECT_THAT(wordsIn(tooltip), ElementsAre("12/100"));
    // The tooltip hides by itself within this time but is not ended: the next request shows the
    // same object again, and a page change leaves it standing.
    wait(5.1);
    EXPECT_FALSE(tooltip->shown());
    MenuUIEvent::getInstance().select_desc_panel.emit({.desc = "12/100", .fX = 14, .fY = 90});
    menu().changeMenuPage(SHOP_SCENE);
    EXPECT_TRUE(tooltip->shown());

    mainScene->remove();
    EXPECT_TRUE(tooltip->ended());
    // A removed scene no longer hears clicks, so no question may open.
    click(ButtonType::DROP_OUT_BUTTON);
    EXPECT_FALSE(popups().isActivePopup());
}

TEST_F(MainSceneTest, TheCreditsKeepTheirFrameRateAfterTheBackground)
{
    // The rate after a return from the background depends on what is open: 30 for the menu, 60
    // once the credits have been opened.
    mainScene->resume();
    EXPECT_EQ(loop.frameRate, 30);
    click(ButtonType::DEVELOP_INFO_BUTTON);
    mainScene->resume();
    EXPECT_EQ(loop.frameRate, 60);
}

class AccountActions : public MainSceneTest {
protected:
    AccountActions()
    {
        // Each record needs some content, since keptRecords() takes an empty one for cleared.
        for (const char* key : Keys) LocalRecord(key).save({{"kept", true}});
        transport().endFacebookSession = noting("Facebook ends");
    }
    // Lists the keys in the order of Keys, which the ordered comparisons in the tests rely on.
    static std::vector<std::string> keptRecords()
    {
        std::vector<std::string> kept;
        for (const char* key : Keys)
            if (!LocalRecord(key).load().empty()) kept.push_back(key);
        return kept;
    }
    static constexpr const char* Keys[] = {"lastChapter", "userInfo", "userdata", "terms"};
};

TEST_F(AccountActions, LoggingOutKeepsTheStoredLoginAndRestarts)
{
    // Both buttons ask the same question and restart, but only the second one ends the Facebook
    // session. Of the records, only "lastChapter" goes.
    click(ButtonType::YAPPO_LOGOUT_BUTTON);
    confirm(menuText(50));
    EXPECT_THAT(keptRecords(), ElementsAre("userInfo", "userdata", "terms"));
    EXPECT_FALSE(transport().zrLogined);
    EXPECT_EQ(log.count("Facebook ends"), 0);

    click(ButtonType::INDUCE_JOIN_BUTTON);
    confirm(menuText(50));
    EXPECT_EQ(log.count("Facebook ends"), 1);
    EXPECT_THAT(scenesAskedFor, ElementsAre(SceneInfo::SCENE_RESTART, SceneInfo::SCENE_RESTART));
}

TEST_F(AccountActions, AWithdrawalCountsOnlyOnceTheServerHasGrantedIt)
{
    // Makes the server refuse the next request only. Until a withdrawal is granted, the records,
    // the login and the scene must stay as they are; the second attempt succeeds and leaves just
    // "terms".
    tell("code -1");
    click(ButtonType::DROP_OUT_BUTTON);
    confirm(menuText(51));
    ASSERT_TRUE(untilAnswered());
    EXPECT_EQ(keptRecords().size(), std::size(Keys));
    EXPECT_TRUE(transport().zrLogined && scenesAskedFor.empty());
    EXPECT_FALSE(popups().isActivePopup());

    click(ButtonType::DROP_OUT_BUTTON);
    confirm(menuText(51));
    ASSERT_TRUE(until([this] { return !scenesAskedFor.empty(); }));
    EXPECT_THAT(scenesAskedFor, ElementsAre(SceneInfo::SCENE_TITLE));
    EXPECT_THAT(keptRecords(), ElementsAre("terms"));
    EXPECT_FALSE(transport().zrLogined);
}

TEST_F(AccountActions, TheIdIsCopied)
{
    click(ButtonType::YAPPOID_COPY_BUTTON);
    confirm(menuText(49));
    EXPECT_EQ(engine::Device::getInstance().clipboard(), player().yappoId());
}

TEST_F(AccountActions, OnlyAGrantedReviewIsAnnouncedAsAGift)
{
    // Entering the page uses up bViewReivew, so it is set anew for each round. OK on the question
    // sends the request.
    const auto review = [this] {
        player().bViewReivew = true;
        enter({.menuPage = STORYMAP_PAGE});
        EXPECT_FALSE(player().bViewReivew);
        confirm(menuText(44));
        EXPECT_TRUE(untilAnswered());
    };
    // Closing the question with the back key must send nothing.
    player().bViewReivew = true;
    enter({.menuPage = STORYMAP_PAGE});
    back();
    EXPECT_FALSE(transport().busy() || popups().isActivePopup());

    player().bWriteReview = true;
    // A refused request opens no popup and keeps bWriteReview, so the gift can still be had. The
    // granted one announces it with text 46 and clears the flag, after which a further review is
    // answered with text 45.
    tell("code -1");
    review();
    EXPECT_FALSE(popups().isActivePopup());
    EXPECT_TRUE(player().bWriteReview);

    review();
    confirm(menuText(46));
    EXPECT_FALSE(player().bWriteReview);
    review();
    confirm(menuText(45));
    EXPECT_EQ(engine::Device::getInstance().openedPages.back(), transport().APK_URL);
}

} // namespace
