#pragma once
#include "game/player/account.h"
#include "game/progress/frienddata.h"
#include <array>

struct Reply;

// The player's friends, ranked with the player among them, and those who might become friends. The loads only add people; the
// friends page moves them from list to list as the server accepts its requests.
class FriendManager : public AccountRecord<FriendManager> {
public:
    enum ListType { FR_YAPPO, FR_INVITE, FR_GAME, FR_REQUEST, FR_ACCEPT, FR_MY_REQUEST, FR_FIND };
    static constexpr int MAX_ACCEPT = 50; // friends, the player aside

    FriendDataList* getFriendDataList(int type) { return size_t(type) < lists_.size() ? &lists_[type] : nullptr; }
    FriendDataList& getYappoFriendList() { return lists_[FR_YAPPO]; }   // on the social platform; nothing fills it,
    FriendDataList& getFriendInviteList() { return lists_[FR_INVITE]; } // nor those to invite from there
    FriendDataList& getGameFreindList() { return lists_[FR_GAME]; }
    FriendDataList& getRequestFriendList() { return lists_[FR_REQUEST]; } // recommended
    FriendDataList& getAcceptFriendList() { return lists_[FR_ACCEPT]; }   // who have asked the player
    FriendDataList& getMyRequestList() { return lists_[FR_MY_REQUEST]; }  // whom the player has asked
    FriendDataList& getFindFriendList() { return lists_[FR_FIND]; }       // the one found by nickname, if any

    // `done` follows a refusal too, save that of a search and the end of the login. A load that is asked for while another of its
    // kind is under way takes the place of that one's `done`.
    void loadFriend(Callback<> done = {});
    void loadRecommendList(Callback<> done = {});
    void loadAcceptList(Callback<> done = {}); // the requests both ways
    void findFriend(const std::string& nickName, Callback<> done = {});

    void setUserRanking(); // announces nothing

    // The tickets that the player may still give away. Setting it announces `updated`; a load does not.
    int friendTicketCount() const { return friendTicketCount_; }
    void friendTicketCount(int);
    Signal<> updated;

    // The invitations sent on the social platform, and which steps of `YappoInviteInfoManager` they have reached.
    int inviteCount() const { return inviteCount_; }
    void inviteCount(int);
    bool getRewardToIndex(int step) const { return size_t(step) < stepsReached_.size() && stepsReached_[step]; }

private:
    void friendsArrived(const Reply&);
    void recommendedArrived(const Reply&);
    void requestsArrived(const Reply&);
    void searchArrived(const Reply&);

    std::array<FriendDataList, FR_FIND + 1> lists_;
    int friendTicketCount_ = 0, inviteCount_ = 0;
    std::vector<bool> stepsReached_;
    Callback<> friendsLoaded_, recommendedLoaded_, requestsLoaded_, searched_;
};

inline FriendManager& friends() { return FriendManager::getInstance(); }
