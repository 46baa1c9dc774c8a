// Friends, mail, rewards, the album and the battles.
#include "game/api/scramblematchingdata.h"
#include "game/api/userdataserver.h"
#include "game/player/collections.h"
#include "game/player/request.h"
#include "game/progress/friendmanager.h"

namespace {

void askOfFriend(const char* pattern, const std::string& userId, UserDataServer::Answer done)
{
    request("loadFriends", path(pattern, userId), {}, done);
}

Json teamList(const std::vector<PvpOrderEntry>& team)
{
    Json list = Json::array();
    for (const auto& [charNo, pvpOrder] : team) list.push_back({{"charNo", charNo}, {"pvpOrder", pvpOrder}});
    return list;
}

template <class Album> void loadAlbum(const char* service, const char* listKey, Callback<bool> done)
{
    if (Album::getInstance().isServerLoaded()) return engine::answerLater(done, true);
    requestUnlessSignedOut(service, {}, {}, [listKey, done](const Reply& reply) {
        if (reply.ok()) Album::getInstance().setCollectionServerData(json::field(reply.response, listKey));
        done(reply.ok());
    });
}

// What the response leaves out stays as it was.
void readMatching(const Json& response)
{
    ScrambleMatchingData& lobby = ScrambleMatchingData::getInstance();
    ScrambleMatchingData::MyData& own = lobby.myData;
    own.level = player().userData.level();
    own.nickName = player().userData.nickName;
    takeProfile(response);
    if (const Json& ranks = json::field(response, "RankInfo"); ranks.is_object())
        own.rank = json::integer(json::field(ranks, "myRank"), "rank");
    if (json::has(response, "defenceData")) own.defenceData = json::list(response, "defenceData");
    if (json::has(response, "attackData")) own.attackData = json::list(response, "attackData");
    if (const Json& game = json::field(response, "gameInfo"); game.is_object()) {
        own.retryGameTime = json::integer(game, "retryGameTime");
        own.leftPlayCount = json::integer(game, "leftPlayCount");
    }

    const Json& targets = json::field(response, "targetUserData");
    const Json::array_t& users = json::list(targets, "user_row");
    for (size_t i = 0; i < std::min(lobby.opponents.size(), users.size()); ++i) {
        const std::string user = concat("user_", i + 1);
        if (json::has(targets, user + "_char"))
            lobby.opponents[i] = {users[i], json::list(targets, user + "_char"), json::list(targets, user + "_item")};
    }
}

} // namespace

void UserDataServer::sendTicket(const std::string& userId, Answer done)
{
    const bool onPlatform = friends().getYappoFriendList().isFriendData(userId);
    askOfFriend(onPlatform ? "friend/{}/ticket/yappo/post" : "friend/{}/ticket/game/post", userId, done);
}

void UserDataServer::reuqestFriend(const std::string& userId, Answer done) { askOfFriend("friend/{}/invite/post", userId, done); }

void UserDataServer::acceptFriend(const std::string& userId, Answer done) { askOfFriend("friend/{}/post", userId, done); }

void UserDataServer::rejectFriend(const std::string& userId, Answer done) { askOfFriend("friend/{}/invite/delete", userId, done); }

void UserDataServer::cancelRequestFriend(const std::string& userId, Answer done)
{
    askOfFriend("friend/{}/invite/me/delete", userId, done);
}

void UserDataServer::removeFriend(const std::string& userId, Answer done) { askOfFriend("friend/{}/delete", userId, done); }

void UserDataServer::myRequestFriends(Answer done) { request("loadFriends", "friend/invite/me/get", {}, done); }

void UserDataServer::inviteData(const std::string& userId, Answer done) { askOfFriend("friend/yappo/{}/invite/post", userId, done); }

void UserDataServer::getAllMail(const std::vector<int64_t>& mailNumbers, Answer done)
{
    request("loadFriends", "message/accept/post", {{"msgNo", mailNumbers}}, done);
}

void UserDataServer::miniGameRankReward(int bonusGameType, Fetched done)
{
    requestUnlessSignedOut(ServiceName::MINIGAME_RANKREWARD, path("rank/{}/reward/get", bonusGameType), {},
                           [done](const Reply& reply) { done(reply.response, reply.ok()); });
}

void UserDataServer::getKeycutReward(Answer done) { request("getKeycutReward", "event/Reward_gameCollec/post", {}, done); }

void UserDataServer::loadCollectionData(Callback<bool> done)
{
    loadAlbum<CollectionCharManager>("loadCollectionData", "UserCharAllInfo", done);
}

void UserDataServer::loadItemCollectionData(Callback<bool> done)
{
    loadAlbum<CollectionItemManager>("loadItemCollectionData", "UserItemAllInfo", done);
}

void UserDataServer::loadScrambleMatchingData(Callback<bool> done)
{
    requestUnlessSignedOut("scrambleMatching", {}, {}, [done](const Reply& reply) {
        if (reply.response.is_object()) readMatching(reply.response); // a refusal, too, may describe the lobby
        done(reply.ok());
    });
}

void UserDataServer::reloadMatchingData(int bonusGameType, bool reload, Answer done)
{
    request("matching", path("mini/{}/matching/get", bonusGameType), {{"reload", reload ? "y" : "n"}}, done);
}

void UserDataServer::previewEnemyData(int bonusGameType, Answer done)
{
    request("previewEnemy", path("mini/{}/targetView/get", bonusGameType), {}, done);
}

void UserDataServer::saveSelectChars(int bonusGameType, const std::vector<PvpOrderEntry>& team, Answer done)
{
    request("saveSelectChar", path("mini/{}/chars/post", bonusGameType), {{"selectCharNo", teamList(team)}}, done);
}

void UserDataServer::saveScrambleSelectChars(const std::vector<PvpOrderEntry>& defence, const std::vector<PvpOrderEntry>& attack,
                                             Answer done)
{
    request("saveScrambleSelectChar", "pvp/chars/post", {{"defenceChars", teamList(defence)}, {"attackChars", teamList(attack)}}, done);
}

void UserDataServer::winning(Answer done) { request("chapter", "mini/1/loseClear/post", {}, done); }
