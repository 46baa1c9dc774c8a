/*
 * Runs the root stage through start-up, scene changes and trips to the background, and checks what
 * its scenes are told. The scenes here only write each call into a shared diary, and the fixture
 * drives the stage by requests, key presses and signals of the app's lifecycle. Reading the diary
 * also empties it, so each expectation covers just the time since the last reading. Time passes
 * only as a test steps or waits, and many checks depend on how much of it went by.
 */
#include "engine/system/lifecycle.h"
#include "engine/text/fonts.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/layers.h"
#include "game/guide/texts.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/server/tsmanager.h"
#include "game/services/localpushmanager.h"
#include "game/services/moviemanager.h"
#include "game/shell/morvane.h"
#include "game/shell/scenemanager.h"
#include "game/shell/splashmanager.h"
#include "game/shell/zkstage.h"
#include "game/ui/askpopupwrapper.h"
#include "game/ui/popupmanager.h"
#include "tests/drive/screen.h"
#include "tests/support/gametest.h"
#include <latch>

using testing::ElementsAre, testing::IsEmpty;
using enum AdbrixManager::Kind;

namespace {

// What the scenes of a `ShellTest` were told, in order: "1 init", "1 back".
struct SceneDiary : Service<SceneDiary> {
    std::vector<std::string> lines;
};

// The id is a template argument, so every registered number gets a type of its own and its lines
// in the diary can be told apart.
template <int id> class NotingScene : public IScene {
public:
    int currentSceneId() const override { return id; }
    void init() override
    {
        note("init");
        // As large as the game, so a tap anywhere in it lands on the scene. Only the end of a
        // touch is noted, which makes one line per tap.
        add(make<Quad>(GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT))->touched.on(this, [](const Touch& touch) {
            if (touch.phase == Touch::Ended) note("tap");
        });
    }
    void start(const SceneChangeParams& params) override
    {
        // Page 0 means that none was asked for and leaves no line, so a plain change shows up as
        // "init" alone.
        if (params.menuPage) note(concat("page ", params.menuPage));
    }
    void backKeyPress() override { note("back"); }
    void gameStop() override { note("stop"); }
    void resume() override { note("resume"); }
    void remove() override
    {
        note("remove");
        IScene::remove();
    }

private:
    static void note(const std::string& what)
    {
        // Without a diary the note is dropped, so a scene can be told things while none exists.
        if (auto* diary = Services::find<SceneDiary>()) diary->lines.push_back(concat(id, " ", what));
    }
};

// The root stage with scenes 0, 1 and 4, which only note what happens to them.
class ShellTest : public GameTest {
protected:
    ShellTest()
    {
        ::scenes().add<NotingScene<0>>(0);
        ::scenes().add<NotingScene<1>>(1);
        ::scenes().add<NotingScene<4>>(4);
    }

    void start()
    {
        SplashManager::getInstance().init();
        ZKStage::getInstance().start();
    }
    // Goes through the real start first, since a request made before the first scene stands would
    // be lost. The notes of all this are thrown away at the end, so a test begins with an empty
    // diary.
    void startAt(int id)
    {
        start();
        ASSERT_TRUE(until([this] { return bool(scenes.getCurrentScene()); }));
        changeScreen({.id = id});
        step();
        told();
    }
    void back() { lifecycle.keyDown.emit(engine::Lifecycle::BackKey); }
    // Since the last time this was asked.
    std::vector<std::string> told() { return std::exchange(diary.lines, {}); }

    SceneDiary& diary = SceneDiary::getInstance();
    SceneManager& scenes = SceneManager::getInstance();
    engine::Lifecycle& lifecycle = engine::Lifecycle::getInstance();
    engine::Device& device = engine::Device::getInstance();
};

class Start : public ShellTest {
protected:
    Start()
    {
        // Listens from construction on, before a test starts the stage, so that the very first
        // reports are caught too.
        AdbrixManager::getInstance().reported.on(this, [this](const AdbrixManager::Report& report) { reports.push_back(report.kind); });
    }
    std::vector<AdbrixManager::Kind> reports;
};

TEST_F(Start, TheSplashIsAloneForTheFirstFrames)
{
    stage.resize({1280, 800});
    gameInfo().language = "ja";
    EXPECT_EQ(Services::start<Morvane>().profile, "baselineExtended");
    EXPECT_EQ(engine::Fonts::getInstance().language, "ja");
    EXPECT_THAT(picture().pixel(5, 5), IsColour(0x202020)) << "it covers the black bars too";
    // Five frames bring no report and two more bring both, the application's before the session's.
    step(5);
    EXPECT_THAT(reports, IsEmpty());
    step(2);
    EXPECT_THAT(reports, ElementsAre(ApplicationStart, SessionStart));
}

TEST_F(Start, OptionsTextsAndTheNetworkAreReadyBeforeTheTitle)
{
    // Saved with the sound off and then switched on again in memory only: a volume of 0 after the
    // start shows that the saved options were read.
    gameInfo().isEffectSound(false);
    api().saveLocalUserData();
    gameInfo().isEffectSound(true);

    std::latch seen(1); // until then no worker is free to load the title's pictures
    for (int worker = 0; worker < 8; ++worker) engine::runJob([&seen] { seen.wait(); }, [] { });
    start();
    EXPECT_EQ(GameSound::getInstance().effVolume, 0);
    EXPECT_TRUE(device.keepAwake() && gameInfo().CONNECT_NETWORK);
    EXPECT_NE(menuText(80), "");
    // Both the key and the request come while the title is still loading. Neither may leave a
    // trace, which is why the title's "0 init" is all that is told further down.
    back();
    changeScreen({.id = 1});
    loop.step();
    // Looks at the lines without emptying them, because the next check wants everything since the
    // start.
    EXPECT_THAT(diary.lines, testing::Not(testing::Contains("1 init")));
    seen.count_down();

    ASSERT_TRUE(until([] { return hasTexture("start_bg"); }));
    EXPECT_THAT(told(), ElementsAre("0 init"));
    EXPECT_EQ(Navigation::getInstance().titleCount, 1);
    EXPECT_THAT(stage.overlay->children(), IsEmpty());
}

TEST_F(Start, TheSplashEndsOnceAndOnlyForWhoWaits)
{
    auto& splash = SplashManager::getInstance();
    int ends = 0;
    splash.init();
    // One advance before anybody waits and two after it: registering calls nothing by itself, and
    // the advance beyond the end does not call a second time.
    splash.nextSplash();
    splash.returnComplete({this, [&] { ++ends; }});
    EXPECT_EQ(ends, 0);
    splash.nextSplash();
    splash.nextSplash();
    EXPECT_EQ(ends, 1);
    EXPECT_GT(SplashManager::makerLogo()->width(), 0);
}

TEST_F(Start, AGameMinimisedBehindTheSplashStaysStill)
{
    start();
    lifecycle.deactivate.emit();
    step(3);
    EXPECT_THAT(told(), ElementsAre("0 init", "0 stop"));
    lifecycle.activate.emit();
    // Just over the second that passes between the return and the resume.
    wait(1.1);
    EXPECT_THAT(told(), ElementsAre("0 resume"));
}

TEST_F(Start, TheBootLoadingMayComeBeforeTheTitle)
{
    installContent();
    loadCommon();
    ZKStage::getInstance().startWithLoading();
    ASSERT_TRUE(until([this] { return bool(scenes.getCurrentScene()); }));
    EXPECT_TRUE(hasTexture("char_01"));
    EXPECT_THAT(layers().sceneSprite->children(), ElementsAre(scenes.getCurrentScene()));
}

TEST_F(Start, TheNetworkFlagFollowsThePlug)
{
    // Set before the start, so the flags have to be right from the beginning. The later change
    // must arrive without a frame in between.
    device.simulateOffline(true);
    startAt(1);
    EXPECT_FALSE(gameInfo().CONNECT_NETWORK || gameInfo().WIFI_STATE);
    device.simulateOffline(false);
    EXPECT_TRUE(gameInfo().CONNECT_NETWORK);
}

using Scenes = ShellTest;

TEST_F(Scenes, WhatARequestDoes)
{
    // The rows run on one stage, each from the scene the row above left, so their order matters. A
    // request for the current scene does nothing unless it asks for a refresh, ids without a scene
    // are ignored, and 0 builds the title anew even when it is already shown.
    const struct {
        SceneChangeParams request;
        std::vector<std::string> told;
        int current;
    } cases[] = {
        {{.id = 1}, {}, 1},
        {{.id = 2}, {}, 1},
        {{.id = -1}, {}, 1},
        {{.id = 1, .menuPage = 15, .bRefresh = true}, {"1 remove", "1 init", "1 page 15"}, 1},
        {{.id = 0}, {"1 remove", "0 init"}, 0},
        {{.id = 0}, {"0 remove", "0 init"}, 0},
    };
    startAt(1);
    for (const auto& each : cases) {
        changeScreen(each.request);
        step();
        EXPECT_EQ(told(), each.told) << each.request.id;
        EXPECT_EQ(scenes.getCurrentSceneId(), each.current);
        EXPECT_THAT(layers().sceneSprite->children(), ElementsAre(scenes.getCurrentScene()));
    }
    // One title from the start and one from each of the two requests for 0.
    EXPECT_EQ(Navigation::getInstance().titleCount, 3);
}

TEST_F(Scenes, RequestsAreCarriedOutInTheirOrder)
{
    startAt(1);
    // Held weakly, so that the test itself does not keep the scene alive and can see that it was
    // really freed.
    const std::weak_ptr left = scenes.getCurrentScene();
    // Requests are only queued here, so the current scene stays 1 during the loop. At the step the
    // first 4 replaces it, the second finds 4 already there and does nothing, and 1 comes last.
    for (const int id : {4, 4, 1}) scenes.getCurrentScene()->changeScene(id);
    EXPECT_THAT(told(), IsEmpty());
    step();
    EXPECT_THAT(told(), ElementsAre("1 remove", "4 init", "4 remove", "1 init"));
    EXPECT_TRUE(left.expired());
}

TEST_F(Scenes, ARestartLetsNothingHappenUntilTheTitleStands)
{
    startAt(1);
    const Texture old = texture("start_bg");
    // The first 9 begins the restart. The 4 and the second 9 are swallowed, as is the back key:
    // scene 1 is removed, yet its id stays current until the title stands.
    for (const int id : {9, 4, 9}) changeScreen({.id = id});
    step();
    back();
    EXPECT_THAT(told(), ElementsAre("1 remove"));
    EXPECT_EQ(scenes.getCurrentSceneId(), 1);

    wait(1);
    back();
    EXPECT_THAT(told(), ElementsAre("0 init", "0 back"));
    EXPECT_NE(texture("start_bg"), old);
}

TEST_F(Scenes, OnlyTheBackKeyReachesThemAndOnlyWhileNobodyBlocksIt)
{
    startAt(1);
    Hold call = blockBackKey();
    // This dialog has a hold of its own on the back key, and closing it must not lift the one
    // taken above.
    askPopup("Sure?", {})->close();
    step();
    back();
    call = {};
    lifecycle.keyDown.emit('a');
    EXPECT_THAT(told(), IsEmpty());
    back();
    EXPECT_THAT(told(), ElementsAre("1 back"));
}

TEST_F(Scenes, TakeTheirDialogsAlongButNoPlainMessage)
{
    startAt(1);
    askPopup("Sell it?", {});
    askPopupNormal("Leave?", {});
    popups().showMessagePopup("The line is lost.");
    changeScreen({.id = 4});
    step();
    // Both questions went with the scene and the message is the only dialog left. It does not hold
    // the back key, so scene 4 gets it.
    EXPECT_THAT(popups().all(), ElementsAre(popups().currentPopup()));
    back();
    EXPECT_THAT(told(), ElementsAre("1 remove", "4 init", "4 back"));
}

class Background : public Start {
protected:
    Background()
    {
        startAt(1);
        reports.clear();
    }
    void leaveAndReturn()
    {
        lifecycle.deactivate.emit();
        step();
        lifecycle.activate.emit();
        wait(1.1);
    }
};

TEST_F(Background, StopsAndSilencesTheGameUntilASecondAfterTheReturn)
{
    bool late = false;
    engine::after(0.5, {this, [&] { late = true; }});
    lifecycle.deactivate.emit();
    // A second signal without a return between counts for nothing: one stop, one end of the
    // session.
    lifecycle.deactivate.emit();
    wait(60);
    EXPECT_THAT(told(), ElementsAre("1 stop"));
    EXPECT_EQ(loop.frameRate, 0.1);
    EXPECT_EQ(GameSound::getInstance().effVolume, 0);
    EXPECT_FALSE(late || device.keepAwake() || device.movesToBackground || LocalPushManager::getInstance().isForeground);

    lifecycle.activate.emit();
    EXPECT_EQ(loop.frameRate, 30);
    EXPECT_TRUE(device.keepAwake() && LocalPushManager::getInstance().isForeground);
    // After the return the back key works at once, but touches are kept from the scene until it
    // resumes. Hence "1 back" without a "1 tap", and a tap that counts after 0.8 + 0.2 seconds.
    back();
    tap(640, 360);
    wait(0.8);
    EXPECT_THAT(told(), ElementsAre("1 back"));

    wait(0.2);
    tap(640, 360);
    EXPECT_THAT(told(), ElementsAre("1 resume", "1 tap"));
    EXPECT_EQ(GameSound::getInstance().effVolume, 0.76);
    EXPECT_THAT(reports, ElementsAre(SessionEnd, SessionStart));
}

TEST_F(Background, LeavingAgainDuringTheWaitKeepsItBesideTheNewOne)
{
    lifecycle.deactivate.emit();
    lifecycle.activate.emit();
    // Uses up 0.7 of the first wait's second. The minute away does not count, so after the next
    // return 0.3 remain: nothing at 0.2, the first resume by 0.4. The second wait runs its own
    // full second and gives the other resume.
    wait(0.7);
    lifecycle.deactivate.emit();
    wait(60);
    lifecycle.activate.emit();
    wait(0.2);
    EXPECT_THAT(told(), ElementsAre("1 stop", "1 stop"));
    wait(0.2);
    EXPECT_THAT(told(), ElementsAre("1 resume"));
    wait(2);
    EXPECT_THAT(told(), ElementsAre("1 resume"));
}

TEST_F(Background, TheWaitIsSkippedOnceOnRequest)
{
    // Good for one return: the resume comes within the signal itself, and the flag is set again
    // for the next time.
    gameInfo().IS_VIEW_WAITING_SCREEN = false;
    lifecycle.deactivate.emit();
    lifecycle.activate.emit();
    EXPECT_THAT(told(), ElementsAre("1 stop", "1 resume"));
    EXPECT_TRUE(gameInfo().IS_VIEW_WAITING_SCREEN);
}

TEST_F(Background, AnOpenQuestionKeepsItsActionAndItsHoldOnTheBackKey)
{
    int answers = 0;
    askPopup("Sure?", {this, [&] { ++answers; }});
    leaveAndReturn();
    // The question still holds the key after the trip, so this press leaves no note. Only the one
    // after the answer does.
    back();
    const auto ok = screen::reachButton("ok_button");
    ASSERT_TRUE(ok);
    tap(*ok);
    EXPECT_EQ(answers, 1);
    back();
    EXPECT_THAT(told(), ElementsAre("1 stop", "1 resume", "1 back"));
}

TEST_F(Background, TheSpinnerStillKeepsTouchesFromTheScene)
{
    transport().showPreLoader();
    leaveAndReturn();
    tap(100, 100);
    EXPECT_THAT(told(), ElementsAre("1 stop", "1 resume"));
    transport().hidePreLoader();
    tap(100, 100);
    EXPECT_THAT(told(), ElementsAre("1 tap"));
}

TEST_F(Background, BeneathAMovieTheGameStaysStillAndIsThereWhenItEnds)
{
    installContent();
    bool ran = false;
    // Due long before the check, as the return alone waits 1.1 seconds. It must not run while the
    // movie plays.
    engine::after(0.5, {this, [&] { ran = true; }});
    MovieManager::getInstance().init("video/prologue.mp4");
    leaveAndReturn();
    ASSERT_TRUE(MovieManager::getInstance().isPlay());
    EXPECT_FALSE(ran);
    EXPECT_EQ(device.movesToBackground, 1);
    EXPECT_EQ(GameSound::getInstance().effVolume, 0.76) << "the movie's buttons are heard";

    MovieManager::getInstance().reset();
    tap(640, 360);
    EXPECT_THAT(told(), ElementsAre("1 stop", "1 resume", "1 tap"));
}

} // namespace
