/*
 * Takes a small game from download to result. startGame makes the game and shows the banner, the
 * download fills the gauge to 25, and downloaded sets it to 100 and starts the game a second
 * later. Once the game reports that it has started, it is updated with the frames. Its end is sent
 * to the server, whose answer decides the next screen.
 */
#include "game/chapter/investgamescene.h"

#include "game/downloads/filedownloader.h"
#include "game/services/advertisementmanager.h"

constexpr int Downloaded = 25, Full = 100; // on the banner's gauge
constexpr double Breath = 1;               // seconds for which it stays full

void InvestGameScene::startGame(int gameType)
{
    discard(game_);
    // An unknown type leaves game_ null: the files are still fetched, but downloaded then stops
    // before the start.
    if ((game_ = factory.getBonusGame(gameType))) add(game_);
    const auto download = [this] { downloader().startChapterFileDownload({this, &InvestGameScene::downloaded}, 0, Downloaded); };
    loadingBanner().show(0, true, {this, download});
}

void InvestGameScene::downloaded()
{
    loadingBanner().value(Full);
    if (!game_) return;
    const auto start = [this] {
        game_->startGame({this, &InvestGameScene::onGameStartComplete}, {this, &InvestGameScene::endServerConnect});
    };
    engine::after(Breath, {game_.get(), start});
}

void InvestGameScene::onGameStartComplete()
{
    loadingBanner().remove();
    // Hooked up only now, so the game gets no update while it is still starting.
    onFrame({this, &InvestGameScene::update});
}

void InvestGameScene::update(double seconds)
{
    if (game_) game_->update(seconds);
}

void InvestGameScene::endServerConnect(const UserDataServer::ChapterEnd& end)
{
    const auto answered = [this](bool ok, const Reply& reply) {
        if (ok) return changeScreen({.id = SceneInfo::SCENE_CHAPTER_RESULT, .param = reply.response});
        if (!reply.signedOut()) changeScene(SceneInfo::SCENE_MAIN); // or the question to log in again would end with this scene
    };
    api().clearChapter(end, {this, answered});
}

void InvestGameScene::gameStop()
{
    if (game_) game_->gameStop();
}

void InvestGameScene::resume()
{
    if (game_) game_->resume();
}

void InvestGameScene::remove()
{
    if (!ended()) loadingBanner().remove();
    IScene::remove();
}
