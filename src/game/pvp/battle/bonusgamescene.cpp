/*
 * Takes a bonus game through a chain of callbacks: files for the password game, the server's
 * leave, the textures, the frames of play, and the report whose answer opens the result scene. A
 * refusal at the start or the end leads back to the main scene, unless the player has been signed
 * out. The token and the server time from the first answer are kept, since the report and the
 * playing time need them.
 */
#include "game/pvp/battle/bonusgamescene.h"
#include "game/api/userdataserver.h"
#include "game/downloads/filedownloader.h"
#include "game/player/playerdatamanager.h"
#include "game/pvp/battle/backdrop.h"
#include "game/pvp/battle/scramblegame.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"
#include "game/services/advertisementmanager.h"

using namespace BonusGameInfo;

namespace {

constexpr MenuText StillResting{426};
constexpr ErrorText TeamIsEmpty{29}, OpponentHasMoved{42}, LoginExpired{43}, NoPlayLeft{44}, ResultNotReceived{45};

constexpr auto PasswordGameFiles = "B15B00";
constexpr int DownloadShare = 98; // of the banner's gauge
constexpr int LadderScore = 10;
constexpr double LongestFrame = 0.1; // so that a clock which is made to leap gains nothing

} // namespace

bool BonusGameScene::onLadder() const { return bonusGameType_ == BG_SCRAMBLE; }

void BonusGameScene::init() { add(backdrop(resources().getBackground(ResourceManager::BG_MENU))); }

void BonusGameScene::start(const SceneChangeParams&)
{
    bonusGameType_ = player().bonusType;
    // An unknown type leaves before a game is made. `game_` is then null, which is why `gameStop`
    // and `resume` test it.
    if (bonusGameType_ < BG_RAMEN || bonusGameType_ > BG_SCRAMBLE) return changeScene(SceneInfo::SCENE_MAIN);
    game_ = add(make<ScrambleGame>(BattleSides::of(bonusGameType_)));

    if (bonusGameType_ == BG_PASSWORD) {
        const auto fetchFiles = [this] {
            // The download fills the gauge from 0 to 98, so it is not yet full while the server
            // and the textures are still awaited.
            downloader().startChpaterFileDownloadFromFileCode(PasswordGameFiles, {this, &BonusGameScene::askToStart}, 0, DownloadShare);
        };
        return loadingBanner().show(0, true, {this, fetchFiles});
    }
    if (!onLadder()) loadingBanner().show(0, false);
    askToStart();
}

void BonusGameScene::askToStart() { api().startBonusGame(bonusGameType_, {this, &BonusGameScene::startAnswered}); }

void BonusGameScene::startAnswered(const Reply& reply, const Json& battleData)
{
    // Null battle data is the sign of a refusal; the reasons are then read from the reply.
    if (battleData.is_null()) return refuse(reply);

    if (!onLadder()) game_->saveKey(transport().setGameKey(reply.response));
    gameToken_ = json::text(json::field(reply.response, "gameInfo"), "gameToken");
    startTime_ = json::number(reply.resultCode, "serverTime");
    // The game gets its key and data before the textures are asked for, so both are there when
    // `startGame` calls `initGame`.
    game_->loadGameData(battleData);
    resources().loadBonusGame(bonusGameType_, {this, &BonusGameScene::loadPvpTextures});
}

void BonusGameScene::refuse(const Reply& reply)
{
    loadingBanner().remove();
    RefusalWords words{{-8, TeamIsEmpty()}, {AnyOther, ""}};
    // The same codes mean different things on the ladder, so its list replaces the first one
    // whole. Only -8 has words of its own elsewhere.
    if (onLadder()) words = {{-9, StillResting()}, {-7, NoPlayLeft()}, {-3, LoginExpired()}, {-2, OpponentHasMoved()}, {AnyOther, ""}};
    const int page = onLadder() ? MenuPageInfo::SCRAMBLE_RANKING : MenuPageInfo::START_MINIGAME;
    const Callback<> goBack{this, [page] { changeScreen({.id = SceneInfo::SCENE_MAIN, .menuPage = page}); }};
    messageRefusal(reply, words, reply.signedOut() ? nullptr : goBack); // the question to log in again would end with this scene
}

// The lobby has loaded them, unless the player has come another way.
void BonusGameScene::loadPvpTextures()
{
    if (hasTexture("img_pvp_fight")) return runGame();
    resources().loadPvPTexture({this, &BonusGameScene::runGame});
}

void BonusGameScene::runGame()
{
    const auto started = [this] {
        loadingBanner().remove();
        // Set when play begins, or the first frame would count the time since the scene was made.
        lastFrame_ = engine::now();
        onFrame({this, &BonusGameScene::frame});
    };
    game_->startGame({this, started}, {this, &BonusGameScene::endServerConnect});
}

void BonusGameScene::frame()
{
    const double now = engine::now();
    // `exchange` hands out the previous time while storing the new one. Milliseconds become
    // seconds: a gap of 16 gives 0.016, and one of 5000 is cut to 0.1.
    game_->update(std::min((now - std::exchange(lastFrame_, now)) / 1000, LongestFrame));
}

void BonusGameScene::endServerConnect(Json report)
{
    // The report has to be a JSON object for this; `gameEnd` passes an empty one when the game has
    // nothing to say.
    report["gameToken"] = gameToken_;
    api().endBonusGame(bonusGameType_, report, {this, &BonusGameScene::endAnswered});
}

void BonusGameScene::endAnswered(const Reply& reply)
{
    if (!reply.ok()) {
        messageRefusal(reply, {{AnyOther, ResultNotReceived()}});
        if (!reply.signedOut()) changeScene(SceneInfo::SCENE_MAIN);
        return;
    }
    // The ladder reports a fixed score of 10, other types the game's own. The time is the
    // difference of two server times, so the device's clock has no part in it: 1000 and 1090 give
    // 90 seconds.
    changeScreen({
        .id = SceneInfo::SCENE_BONUSGAME_RESULT,
        .param = json::parse(reply.body),
        .bonusGame = true,
        .bonusGameType = bonusGameType_,
        .score = double(onLadder() ? LadderScore : game_->getScore()),
        .time = json::number(reply.resultCode, "serverTime") - startTime_,
    });
}

void BonusGameScene::gameStop()
{
    if (game_) game_->gameStop();
}

void BonusGameScene::resume()
{
    // Drops the time spent in the background, so that the next frame is measured from the return.
    lastFrame_ = engine::now();
    if (game_) game_->resume();
}

void BonusGameScene::remove()
{
    // The scene may be left while it is still loading, and the banner does not belong to it as a
    // child would.
    if (!ended()) loadingBanner().remove();
    IScene::remove();
}
