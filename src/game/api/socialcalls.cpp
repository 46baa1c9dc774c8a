// Friends, mail, rewards and the album.
#include "game/api/playerreplies.h"
#include "game/api/userdataserver.h"
#include "game/player/collections.h"
#include "game/player/request.h"
#include "game/progress/friendmanager.h"

namespace {

// Fills the user id into the pattern's only "{}", percent-encoded by path, so an id with a slash
// stays one step. The reply goes to the caller unread, and the friend lists are not changed here.
void askOfFriend(const char* pattern, const std::string& userId, UserDataServer::Answer done)
{
    request("loadFriends", path(pattern, userId), {}, done);
}

// Loads an album once: when it is already loaded, true is answered without a request. A failure
// leaves the album untouched, so the next call asks again. `listKey` is kept as a bare pointer
// until the reply and must therefore be a literal.
template <class Album> void loadAlbum(const char* service, const char* listKey, Callback<bool> done)
{
    if (Album::getInstance().isServerLoaded()) return engine::answerLater(done, true);
    const auto loaded = [listKey, done](const Reply& reply) {
        if (reply.ok()) Album::getInstance().setCollectionServerData(json::field(reply.response, listKey));
        done(reply.ok());
    };
    request(service, {}, {}, loaded);
}

} // namespace

void UserDataServer::sendTicket(const std::string& userId, Answer done)
{
    // The path depends on which list the friend is in; anyone not found in the platform's list is
    // treated as a friend from the game.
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

// The goods are already in the player's records when `done` runs. Its second argument is a
// temporary that ends with the call, so whoever needs it longer must copy it. After a refusal it
// is empty and the records stay unchanged.
void UserDataServer::getAllMail(const std::vector<int64_t>& mailNumbers, Callback<const Reply&, const MailGoods&> done)
{
    request("loadFriends", "message/accept/post", {{"msgNo", mailNumbers}},
            [done](const Reply& reply) { done(reply, reply.ok() ? takeMailGoods(reply.response) : MailGoods()); });
}

void UserDataServer::miniGameRankReward(int bonusGameType, Answer done)
{
    request(ServiceName::MINIGAME_RANKREWARD, path("rank/{}/reward/get", bonusGameType), {}, done);
}

void UserDataServer::getKeycutReward(Answer done)
{
    request("getKeycutReward", "event/Reward_gameCollec/post", {}, [done](const Reply& reply) {
        // Set before `done`, so that the caller sees the reward as taken. Any other code leaves
        // the flag alone.
        if (reply.code() == ERROR_NONE) player().bKeycutReward = true;
        done(reply);
    });
}

void UserDataServer::loadCollectionData(Callback<bool> done)
{
    loadAlbum<CollectionCharManager>("loadCollectionData", "UserCharAllInfo", done);
}

void UserDataServer::loadItemCollectionData(Callback<bool> done)
{
    loadAlbum<CollectionItemManager>("loadItemCollectionData", "UserItemAllInfo", done);
}
