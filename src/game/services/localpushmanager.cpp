/*
 * Passes push settings and local reminders on to the device, and remembers which notification
 * number belongs to which chapter so that a reminder can be replaced or cancelled.
 */
#include "game/services/localpushmanager.h"
#include "engine/core/random.h"
#include "engine/system/device.h"
#include "game/base/localmemory.h"
#include "game/base/settings.h"
#include "game/guide/texts.h"

constexpr MenuText GameName{425};

using engine::Device;

PushNotify_android::PushNotify_android()
{
    auto& push = Device::getInstance().push;
    push.senderId = Settings::getInstance().pushSenderId;
    push.token.on(this, &PushNotify_android::takeToken);
}

void PushNotify_android::takeToken(const std::string& token)
{
    LocalMemory::saveToken(token);
    // The foreground flag is applied again when a token arrives.
    if (LocalPushManager::getInstance().isForeground) setForeground(true);
}

void PushNotify_android::setForeground(bool foreground) { Device::getInstance().push.foreground = foreground; }

void PushNotify_android::sendLocalPushNotify(int seconds, const std::string& message, int number)
{
    // The clock gives milliseconds, while the due time is kept in seconds.
    const auto now = int64_t(engine::Loop::getInstance().unixTime() / 1000);
    Device::getInstance().notifications[number] = {now + seconds, GameName(), message};
}

void PushNotify_android::deletePushNotify(int number) { Device::getInstance().notifications.erase(number); }

void LocalPushManager::sendRecallLocalPush(int seconds, const std::string& message, int chapterNo)
{
    // This must come before the new number is stored, or the earlier reminder could no longer be
    // found.
    cancelLocalPush(chapterNo);
    // With a random 500, chapter 3 gets 19238 + 500 + 3 = 19741.
    numbers_[chapterNo] = PushNotify_android::DefaultNumber + engine::randomBelow(1000) + chapterNo;
    PushNotify_android::getInstance().sendLocalPushNotify(seconds, message, numbers_[chapterNo]);
}

void LocalPushManager::cancelLocalPush(int chapterNo)
{
    if (numbers_.contains(chapterNo)) PushNotify_android::getInstance().deletePushNotify(numbers_[chapterNo]);
}
