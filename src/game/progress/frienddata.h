#pragma once
#include "game/base/prelude.h"

class UserPicture;

// One row of the friends page: a friend, somebody to ask or who has asked, or the player. "Now" is the server's clock.
struct FriendData {
    static constexpr double INVITE_TIME = 31 * 86'400'000.; // between two invitations to the same person

    Signal<> change;
    void update() const { change.emit(); }
    void remove() { pic = nullptr; }

    std::string id, name, nick;
    Ref<UserPicture> pic;       // only the player has one
    bool isYappoFriend = false; // only the player is
    int level = 0, subChapterCount = 0;
    int equipCharId = 0;        // the `charInfoId` of their main character
    double lastConnectTime = 0; // seconds
    int rank = 0;               // among the game friends, from 1
    int state = 0;              // of a search result: 0 if a request may be sent

    bool isBlockMessage() const { return blockMessage_; }
    void setBlockMessage(bool blocked) { blockMessage_ = blocked; }

    int nextChapter() const { return nextChapter_; } // how far they are in the story: the last main chapter before the one to play
    void nextChapter(int toPlay);                    // announces `change`
    void setNextChapter(int chapterNo) { nextChapter_ = chapterNo == -1 ? 1 : chapterNo; }

    // Until when they can be sent no further ticket, in milliseconds; 0 once that has passed.
    double ticketExpireTime() const;
    void ticketExpireTime(double time) { ticketExpireTime_ = time; }
    double remainTime() const;
    bool isSendTicket() const { return remainTime() <= 0; }

    // When they were last invited, or refused a ticket because they had one that day, in milliseconds. The device remembers it for the
    // rest of the day.
    double sendLastTime() const { return sendLastTime_; }
    void sendLastTime(double time);
    void restoreSendLastTime();
    double remainInviteTime() const;
    bool isInviteMessage() const { return !sendLastTime_ || remainInviteTime() <= 0; }

private:
    bool blockMessage_ = false;
    int nextChapter_ = 0;
    double ticketExpireTime_ = 0, sendLastTime_ = 0;
};

// People in a row, none of them twice.
class FriendDataList {
public:
    Signal<> change;  // one has come
    Signal<> removed; // one has gone
    void update() const { change.emit(); }
    void remove() const { removed.emit(); }

    const std::vector<Ref<FriendData>>& getList() const { return list_; } // copy it to insert or remove on the way
    Ref<FriendData> getFriendData(std::string_view id) const;             // or none
    bool isFriendData(std::string_view id) const { return getFriendData(id) != nullptr; }

    void inserFriendData(Ref<FriendData>); // somebody who is listed keeps the row they have
    void removeFriendData(const FriendData&);

    // These announce nothing.
    void empty();
    void insertPlayerData(); // or brings the player's row up to date
    void sort();             // by level, then story, then sub-chapters; the furthest first
    void setRank();

private:
    std::vector<Ref<FriendData>> list_;
};
