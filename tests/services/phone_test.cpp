/*
 * Checks push tokens, recall reminders and advertisements against the test device. The device
 * records what the game hands to it, and events such as a new token or the end of a recall are
 * emitted by hand. The managers are singletons, so what one step sets is still there in the next.
 */
#include "game/base/localmemory.h"
#include "game/resources/gamesound.h"
#include "game/services/localpushmanager.h"
#include "game/services/monetizemanager.h"
#include "game/services/registration.h"
#include "tests/support/showndialogs.h"
#include "tests/support/signedintest.h"

using namespace MonetizeEvent;

namespace {

class PushTest : public GameTest {
protected:
    engine::Device& device = engine::Device::getInstance();
};

TEST_F(PushTest, TheTokenIsKeptForTheNextLogin)
{
    // Has to be set before the first getInstance(), which passes it on to the device.
    Settings::getInstance().pushSenderId = "4711";
    PushNotify_android::getInstance();
    EXPECT_EQ(device.push.senderId, "4711");
    for (const bool foreground : {false, true}) {
        LocalPushManager::getInstance().isForeground = foreground;
        device.push.token.emit(concat("token-", foreground));
        EXPECT_EQ(LocalMemory::getToken(), concat("token-", foreground));
        EXPECT_EQ(device.push.foreground, foreground);
    }
}

TEST_F(PushTest, ARecallHasOneReminderUntilItEnds)
{
    loadSampleGuide();
    registerServices();
    // A reminder only 60 seconds ahead is dropped and one of 1800 is kept. The end of recall 13
    // must leave that of recall 12 alone.
    LocalPushManager::getInstance().sendRecallLocalPush(60, "too early", 12);
    LocalPushManager::getInstance().sendRecallLocalPush(1800, errorText(22), 12);
    api().recallEnded.emit(13);

    ASSERT_EQ(device.notifications.size(), 1u);
    const auto [number, reminder] = *device.notifications.begin();
    EXPECT_TRUE(number >= 19250 && number <= 20249) << number;
    EXPECT_EQ(reminder.time, int64_t(loop.unixTime() / 1000) + 1800);
    EXPECT_EQ(reminder.title, "Morvane");
    EXPECT_EQ(reminder.message, errorText(22));

    api().recallEnded.emit(12);
    EXPECT_TRUE(device.notifications.empty());
}

// Stands in for an advertising network: it checks that the music is already silent when asked, and
// answers later with the event it was given.
struct Network : IADDelegate {
    void showAd(std::string_view, Result result) override
    {
        ++requests;
        EXPECT_EQ(GameSound::getInstance().bgmVolume(), 0);
        engine::answerLater(result, event);
    }
    std::string_view event;
    int requests = 0;
};

using AdTest = SignedInTest;

TEST_F(AdTest, EveryOutcomeBringsTheMusicBack)
{
    // The cases without a network come first, because providers set by a later case stay in place.
    // An empty video is asked for twice before the player is told. The closed offerwall comes
    // last, as the gold it fetches would remain for the cases after it.
    const struct {
        std::string_view type, event;
        int requests;
        std::string message;
    } cases[] = {
        {MonetizeType::OFFERWALL, "", 0, menuText(279)}, // no network is connected
        {MonetizeType::VIDEO_AD, "", 0, menuText(279)},          {MonetizeType::VIDEO_AD, EMPTY_VIDEO, 2, menuText(279)},
        {MonetizeType::VIDEO_AD, VIDEO_ERROR, 1, errorText(35)}, {MonetizeType::OFFERWALL, EMPTY_OFFERWALL, 1, errorText(34)},
        {MonetizeType::VIDEO_AD, VIDEO_VIEW_FINISHED, 1, ""},    {MonetizeType::OFFERWALL, OFFERWALL_CLOSE, 1, ""},
    };
    tell("gold 4321");
    engine::Device::getInstance().advertisingId = "ad-4711";
    auto& ads = MonetizeManager::getInstance();
    EXPECT_EQ(ads.IDFA, "ad-4711");
    for (const auto& each : cases) {
        SCOPED_TRACE(each.event);
        ShownDialogs shown;
        const auto network = make<Network>();
        network->event = each.event;
        if (each.requests) ads.providers = {{each.type == MonetizeType::VIDEO_AD ? Company::VUNGLE : Company::NAS, network}};

        std::string_view told;
        ads.showAd(Company::NAS, each.type, {this, [&](std::string_view event) { told = event; }});
        step(5);
        EXPECT_EQ(network->requests, each.requests);
        EXPECT_GT(GameSound::getInstance().bgmVolume(), 0);
        EXPECT_EQ(shown.open, each.message.empty() ? std::vector<std::string>() : std::vector{"message: " + each.message});
        // The caller hears of the event only when no message was shown; otherwise the dialog is
        // the whole answer.
        EXPECT_EQ(told, each.message.empty() ? each.event : "");
        EXPECT_EQ(player().userData.gold() == 4321, each.event == OFFERWALL_CLOSE);
    }
}

} // namespace
