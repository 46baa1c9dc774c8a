#pragma once
#include "game/base/prelude.h"
#include <map>

// The way to the phone's notifications. Making it registers the game for remote ones; the token that then comes is kept for the
// next login to send.
class PushNotify_android : public Service<PushNotify_android> {
public:
    static constexpr int DefaultNumber = 19238;

    PushNotify_android();

    void setForeground(bool);
    void sendLocalPushNotify(int seconds, const std::string& message, int number = DefaultNumber);
    void deletePushNotify(int number);

private:
    void takeToken(const std::string&);
};

// The reminder that a recall has finished. One from an earlier run of the game can no longer be cancelled.
class LocalPushManager : public Service<LocalPushManager> {
public:
    bool isForeground = false;

    void sendRecallLocalPush(int seconds, const std::string& message, int chapterNo); // in place of that chapter's earlier one
    void cancelLocalPush(int chapterNo);

private:
    std::map<int, int> numbers_; // of the notifications, by chapter
};
