/*
 * Takes the game from boot to the title, and into the background and back. `start` wakes the
 * services, reads local data and loads the common resources, whose end leads through the splash's
 * callback to `startChangeScene`. That opens the title and only then listens for lifecycle, back
 * key and frames, so at boot these do not reach the stage early. A restart removes the scene,
 * loads again and comes back the same way. `stopped_` marks the background, while `frames_` and
 * `resuming_` time the return from it.
 */
#include "game/shell/zkstage.h"
#include "engine/display/stage.h"
#include "engine/net/http.h"
#include "engine/system/device.h"
#include "engine/system/lifecycle.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/base/settings.h"
#include "game/downloads/mainloader.h"
#include "game/guide/guidemanager.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/resources/gamesound.h"
#include "game/resources/pictures.h"
#include "game/resources/resourcemanager.h"
#include "game/services/intromovie.h"
#include "game/services/localpushmanager.h"
#include "game/services/monetizemanager.h"
#include "game/shell/scenemanager.h"
#include "game/shell/splashmanager.h"

using engine::Device, engine::Lifecycle;

namespace {

// In the background 0.1 means one frame in ten seconds.
constexpr double FrameRate = 30, BackgroundFrameRate = 0.1;
constexpr int WaitingFrames = FrameRate; // a second
constexpr auto WaitingImage = "start_bg";

// What is set aside in the background, lowest first.
std::array<Ref<Container>, 3> gameLayers() { return {layers().sceneSprite, layers().popupSprite, layers().tutorialSprite}; }

} // namespace

void ZKStage::start()
{
    AdbrixManager::getInstance().startApplication();
    MonetizeManager::getInstance();
    PushNotify_android::getInstance();
    api().loadLocalUserData();
    Device::getInstance().keepAwake(true);

    auto& splash = SplashManager::getInstance();
    // Set before the loading begins, because `nextSplash` calls whatever callback is stored when
    // the loading ends.
    splash.returnComplete({this, [this, &splash] {
                               splash.remove();
                               startChangeScene();
                           }});
    resources().loadCommon({&splash, &SplashManager::nextSplash});

    checkNetworkState();
    GuideManager::getInstance().loadLocalGuideData();
}

void ZKStage::startWithIntro()
{
    if (IntroMovie::isIntroView()) return startChangeScene();
    const auto intro = make<IntroMovie>();
    // The raw pointer is deliberate: a `Ref` held by a listener of the movie's own signal would
    // make the movie keep itself alive.
    intro->complete.on(this, [this, intro = intro.get()] {
        intro->remove();
        startChangeScene();
    });
    intro->init();
    // Saved as the movie begins, not as it ends, so a player who quits halfway is not shown it
    // again.
    gameInfo().isIntroView = true;
    api().saveLocalUserData();
}

void ZKStage::startWithLoading() { MainLoader::startLoading(*layers().sceneSprite, {this, &ZKStage::startChangeScene}); }

void ZKStage::startChangeScene()
{
    restarting_ = false;
    // Connected before the title starts, so that the title can already ask for another scene.
    Navigation::getInstance().changeScreen.on(this, &ZKStage::onChangeScreen);
    SceneManager::getInstance().changeScene({.id = SceneInfo::SCENE_TITLE});

    auto& lifecycle = Lifecycle::getInstance();
    lifecycle.activate.on(this, &ZKStage::onActivate);
    lifecycle.deactivate.on(this, &ZKStage::onDeactivate);
    lifecycle.keyDown.on(this, &ZKStage::onKeyDown);
    Device::getInstance().networkChange.on(this, &ZKStage::checkNetworkState);
    engine::Loop::getInstance().frame.on(this, &ZKStage::onFrame);
    checkNetworkState();
    if (!lifecycle.active()) onDeactivate(); // it went there behind the splash
}

void ZKStage::onChangeScreen(const SceneChangeParams& params)
{
    auto& scenes = SceneManager::getInstance();
    const bool isLive = params.id == scenes.getCurrentSceneId() && params.id != SceneInfo::SCENE_TITLE;
    // A request for the live scene is dropped unless it asks for a refresh, but the title may
    // always follow itself. During a restart everything is dropped, since the title comes next
    // anyway.
    if (restarting_ || (isLive && !params.bRefresh)) return;
    if (params.id != SceneInfo::SCENE_RESTART) return scenes.changeScene(params);

    restarting_ = true;
    scenes.removeScene();
    resources().loadCommon({this, &ZKStage::startChangeScene});
}

void ZKStage::onKeyDown(int key)
{
    if (key != Lifecycle::BackKey || gameInfo().IS_BLOCK_HARDWARE_BACK.held() || forcedTutorial().isTutorial()) return;
    // A copy, not the reference that the getter returns: the key may lead to a scene change, and
    // the old scene must outlive its own `backKeyPress`.
    if (const auto scene = SceneManager::getInstance().getCurrentScene()) scene->backKeyPress();
}

void ZKStage::checkNetworkState()
{
    gameInfo().CONNECT_NETWORK = engine::isWithinReach(Settings::getInstance().server);
    gameInfo().WIFI_STATE = std::ranges::any_of(Device::getInstance().networkInterfaces(), [](auto& each) { //
        return each.active && engine::lowerCase(each.name) == "wifi";
    });
}

void ZKStage::onDeactivate()
{
    // `startChangeScene` also calls this directly, so a second notice while already stopped must
    // not repeat the steps.
    if (stopped_) return;
    stopped_ = engine::Scheduler::getInstance().stop.hold();
    LocalPushManager::getInstance().isForeground = false;
    GameSound::getInstance().exitGame();
    SceneManager::getInstance().stop();

    for (const auto& layer : gameLayers()) layer->detach();
    if (!BMStartBg) BMStartBg = image(WaitingImage);
    engine::stage().root->add(BMStartBg);

    engine::Loop::getInstance().frameRate = BackgroundFrameRate;
    Device::getInstance().keepAwake(false);
    AdbrixManager::getInstance().appDeactivated();
    if (gameInfo().IS_SEND_TO_BACKGROUND) Device::getInstance().moveToBackground();
}

void ZKStage::onActivate()
{
    stopped_ = {};
    engine::Loop::getInstance().frameRate = FrameRate;
    Device::getInstance().keepAwake(true);
    LocalPushManager::getInstance().isForeground = true;

    // With the waiting image, the return comes 30 counted frames later: asked for at frame 100, it
    // is due at 130. Without it, the layers come back at once.
    if (gameInfo().IS_VIEW_WAITING_SCREEN)
        resuming_.add(frames_ + WaitingFrames, 0, {this, &ZKStage::resume});
    else
        resume();
    AdbrixManager::getInstance().appActivated();
}

// The wait goes on beneath a movie, which stops the scheduler, but not while the game is in the background again.
void ZKStage::onFrame()
{
    if (!stopped_) resuming_.run(++frames_);
}

void ZKStage::resume()
{
    SceneManager::getInstance().resume();
    GameSound::getInstance().returnGame();

    // Back to their places beneath the spinner, which must still keep touches from them.
    for (size_t place = 0; const auto& layer : gameLayers()) engine::stage().root->addAt(place++, layer);
    if (BMStartBg) BMStartBg->detach();
    // Whoever turned the waiting image off did so for one return only; the next one shows it
    // again.
    gameInfo().IS_VIEW_WAITING_SCREEN = true;
}
