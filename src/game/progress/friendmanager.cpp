/*
 * Loads friends, recommendations, requests and search results from the server and sorts them into
 * the lists by their relation to the player. Each load stores its callback and sends a request;
 * the method that receives the reply fills the lists first and calls back last. The game friends
 * are ranked together with the player's own row, which is renewed on each ranking.
 */
#include "game/progress/friendmanager.h"
#include "game/progress/recordcalls.h"
#include "game/progress/yappoinviteinfo.h"

namespace {

constexpr int InvitesPerStep = 10;

Ref<FriendData> readPerson(const Json& row)
{
    auto person = make<FriendData>();
    person->id = json::text(row, "userid");
    person->name = person->nick = json::text(row, "nickName");
    person->equipCharId = json::integer(row, "selectCharCode");
    person->lastConnectTime = json::number(row, "lastLoginDate");
    person->level = json::integer(row, "userLevel");
    return person;
}

Ref<FriendData> readFriend(const Json& row)
{
    auto person = readPerson(row);
    person->subChapterCount = json::integer(row, "subChapterCount");
    // The server sends seconds and FriendData compares milliseconds: 1,700,000,000 becomes
    // 1,700,000,000,000.
    person->ticketExpireTime(json::number(row, "ticketExpire") * 1000);
    person->nextChapter(json::integer(row, "nextChapter"));
    // Needs the id, which readPerson has set, to find the person's entry on the device.
    person->restoreSendLastTime();
    return person;
}

// Somebody who is already listed keeps the old row, and the one just read is dropped. To get fresh
// values, the list must be emptied first, as searchArrived does.
void fill(FriendDataList& list, const Reply& reply, const char* key, Ref<FriendData> (*read)(const Json&) = readPerson)
{
    for (auto& row : json::list(reply.response, key)) list.inserFriendData(read(row));
}

} // namespace

void FriendManager::loadFriend(Callback<> done)
{
    friendsLoaded_ = std::move(done);
    RecordCalls::loadFriendData({this, &FriendManager::friendsArrived});
    // Puts the player into the ranking without waiting for the reply; friendsArrived ranks again
    // once the friends are in.
    setUserRanking();
}

void FriendManager::friendsArrived(const Reply& reply)
{
    if (reply.signedOut()) return; // or the main menu, which follows a login's last call, would close the question to log in again
    if (const int count = json::integer(reply.response, "friendTicketCount")) friendTicketCount_ = count;
    fill(getGameFreindList(), reply, "friendData", readFriend);
    for (const auto& person : getGameFreindList().getList()) // whoever has accepted is nobody to ask or to wait for
        for (const int other : {FR_REQUEST, FR_ACCEPT, FR_MY_REQUEST}) lists_[other].removeFriendData(*person);
    setUserRanking();
    if (json::has(reply.response, "yappoData")) {
        inviteCount_ = json::integer(json::field(reply.response, "yappoData"), "inviteCount");
        // Built anew from the thresholds: if the steps asked for 10, 20 and 30 invitations, a
        // count of 25 would give true, true, false.
        stepsReached_.clear();
        for (auto& step : YappoInviteInfoManager::getInstance().list) stepsReached_.push_back(inviteCount_ >= step.inviteValue);
    }
    std::exchange(friendsLoaded_, {})();
}

void FriendManager::loadRecommendList(Callback<> done)
{
    recommendedLoaded_ = std::move(done);
    RecordCalls::recommendedFriends("", {this, &FriendManager::recommendedArrived});
}

void FriendManager::recommendedArrived(const Reply& reply)
{
    fill(getRequestFriendList(), reply, "friendData");
    recommendedLoaded_();
}

void FriendManager::loadAcceptList(Callback<> done)
{
    requestsLoaded_ = std::move(done);
    RecordCalls::acceptFriends({this, &FriendManager::requestsArrived});
}

void FriendManager::requestsArrived(const Reply& reply)
{
    fill(getAcceptFriendList(), reply, "friendData");
    // One reply carries both directions: friendData holds those who asked the player, inviteData
    // those whom the player asked.
    fill(getMyRequestList(), reply, "inviteData");
    requestsLoaded_();
}

void FriendManager::findFriend(const std::string& nickName, Callback<> done)
{
    searched_ = std::move(done);
    // The same call as for recommendations, which pass an empty nickname.
    RecordCalls::recommendedFriends(nickName, {this, &FriendManager::searchArrived});
}

void FriendManager::searchArrived(const Reply& reply)
{
    // Without a response, the previous result stays listed and the callback is not called.
    if (reply.response.is_null()) return;
    getFindFriendList().empty();
    const Json& row = json::field(reply.response, "searchData");
    if (const auto found = readPerson(row); !found->id.empty()) {
        // Set before the insertion, because that emits change and listeners may read the state. If
        // nobody was found, the id is empty and the list stays empty, but the callback still runs.
        found->state = json::integer(row, "state");
        getFindFriendList().inserFriendData(found);
    }
    std::exchange(searched_, {})();
}

void FriendManager::setUserRanking()
{
    // A rank is simply the place in the list, so the player's row must be in and the list sorted
    // before the ranks are given.
    FriendDataList& list = getGameFreindList();
    list.insertPlayerData();
    list.sort();
    list.setRank();
}

void FriendManager::friendTicketCount(int count)
{
    friendTicketCount_ = count;
    updated.emit();
}

void FriendManager::inviteCount(int count)
{
    inviteCount_ = count;
    // Marks a single step, the one that the count falls into: 20 and 25 both give index 1, and a
    // jump from 5 to 30 marks index 2 alone. Below 10 the result is -1, which as a size_t is huge
    // and fails the comparison.
    if (const size_t step = count / InvitesPerStep - 1; step < stepsReached_.size()) stepsReached_[step] = true;
}
