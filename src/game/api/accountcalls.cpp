// The options on the device, and the calls about the account itself.
#include "game/api/userdataserver.h"
#include "game/base/gameinfo.h"
#include "game/base/localmemory.h"
#include "game/player/playerdatamanager.h"
#include "game/player/request.h"
#include "game/progress/rankingdatamanager.h"

namespace {

// The two sound switches are not among them: setting those starts and stops what is heard.
constexpr std::pair<const char*, bool GameInfo::*> PlainOptions[] = {
    {"isIntroView", &GameInfo::isIntroView},         {"isSleepMode", &GameInfo::isSleepMode},   {"isSaveBattery", &GameInfo::isSaveBattery},
    {"isMovieFullSize", &GameInfo::isMovieFullSize}, {"isMovieSound", &GameInfo::isMovieSound}, {"isSkipExit", &GameInfo::isSkipExit},
    {"isViewCaption", &GameInfo::isViewCaption},
};

// Turns a callback that wants success as a flag into one that takes a reply. It holds its own copy
// of `done`, as the answer comes after the caller has returned, and it passes refusals on too.
auto outcome(UserDataServer::Outcome done)
{
    return [done](const Reply& reply) { done(reply.ok(), reply); };
}

} // namespace

void UserDataServer::loadLocalUserData() const
{
    const Json options = json::field(LocalRecord(LocalMemory::KEY_USER_DATA).load(), "userdata");
    // With no saved options the game keeps the values it has.
    if (!options.is_object()) return;
    GameInfo& game = gameInfo();
    // Loading and saving walk the same table, so a plain option added there is covered by both.
    // The sound switches go through their setters instead.
    for (const auto& [name, option] : PlainOptions) game.*option = json::flag(options, name);
    game.isBgmSound(json::flag(options, "isBgmSound"));
    game.isEffectSound(json::flag(options, "isEffectSound"));
}

void UserDataServer::saveLocalUserData() const
{
    const GameInfo& game = gameInfo();
    // `yappoId` is written along with the options, but `loadLocalUserData` does not read it back.
    Json options{{"yappoId", transport().yappoId}, {"isBgmSound", game.isBgmSound()}, {"isEffectSound", game.isEffectSound()}};
    for (const auto& [name, option] : PlainOptions) options[name] = game.*option;
    // The record is shared with `saveRankReward`: the options lie under "userdata", the rewards
    // under "rank", and each save hands over its own key alone.
    LocalRecord(LocalMemory::KEY_USER_DATA).save({{"userdata", options}});
}

void UserDataServer::saveVersion(int build) const { LocalRecord(LocalMemory::KEY_VERSION).save({{"version", build}}); }

void UserDataServer::loadRankRewardItem() const
{
    RankRewardDataManager& rewards = RankRewardDataManager::getInstance();
    const Json saved = json::field(LocalRecord(LocalMemory::KEY_USER_DATA).load(), "rank");
    // Claims count until the reset time saved with them, by the server's clock and not the
    // device's. After that the list is emptied and saved at once, so the old claims are not read
    // again.
    if (gameInfo().getGameServerTime() < json::number(saved, "resetTime")) {
        // A reward is known only by its place in the list, so the order in which `saveRankReward`
        // writes them must be the numbering that `setRankRewardItem` uses.
        for (int game = 0; const Json& claimed : json::list(saved, "rewardList")) rewards.setRankRewardItem(game++, json::flag(claimed));
    } else {
        rewards.resetRankRewardItemList();
        saveRankReward();
    }
}

void UserDataServer::saveRankReward() const
{
    const RankRewardDataManager& rewards = RankRewardDataManager::getInstance();
    // The time and the list belong together: `loadRankRewardItem` judges the list by this time.
    const Json rank{{"resetTime", rewards.resetTime}, {"rewardList", rewards.getRankRewardItemList()}};
    LocalRecord(LocalMemory::KEY_USER_DATA).save({{"rank", rank}});
}

void UserDataServer::saveNickName(const std::string& nickName, Outcome done)
{
    request("saveNickname", {}, {{"nickname", nickName}}, outcome(done));
}

void UserDataServer::changePassword(const std::string& oldPasswd, const std::string& newPasswd, const std::string& rePasswd, Answer done)
{
    request("changePassword", "user/pass/put", {{"oldPasswd", oldPasswd}, {"newPasswd", newPasswd}, {"rePasswd", rePasswd}}, done);
}

void UserDataServer::findPassword(const std::string& email, Answer done)
{
    request("findPassword", "user/passSearch/post", {{"email", email}}, done);
}

void UserDataServer::changePushMessage(bool on)
{
    // The reply is dropped, so the caller never hears whether the switch was accepted.
    request("changePush", path("push/{}/put", on), {}, [](const Reply&) {});
}

// Goes straight to the transport, where the other calls here go through `request`.
void UserDataServer::dropOut(Answer done) { transport().excute("chapter", "user/out/delete", {}, done); }

void UserDataServer::saveCoupon(const std::string& code, Outcome done)
{
    request("saveCoupon", path("coupon/{}/post", code), {}, outcome(done));
}

void UserDataServer::updateTutorialClear(const std::string& code, Callback<> done)
{
    // `done` runs on a refusal as well, so the tutorial never waits for a success.
    request(ServiceName::UPDATE_TUTORIAL_CLEAR, path("user/tutorial/{}/post", code), {}, [done](const Reply&) { done(); });
}

void UserDataServer::mainNoti(Answer done) { request("mainDisplay", "etc/maindisp/get", {}, done); }

void UserDataServer::viewReview(Answer done) { request("viewReview", {}, {}, done); }
