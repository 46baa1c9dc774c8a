/*
 * Checks the game's shared services and small rules: language, versions, screen measures, the
 * server's clock, settings, saved records, scene changes, chapter codes and analytics. The fixture
 * points the engine's file service at a temporary folder, so a test decides what the app finds by
 * writing files under "app". Such files and variables have to be in place before the service that
 * reads them is first used; renewing a service makes it start over, as after a restart. Time is
 * moved through the loop, by waiting or by letting the device sleep.
 */
#include "engine/display/stage.h"
#include "engine/system/device.h"
#include "engine/system/records.h"
#include "game/base/adbrixmanager.h"
#include "game/base/chapterinfo.h"
#include "game/base/formatting.h"
#include "game/base/gameinfo.h"
#include "game/base/layers.h"
#include "game/base/localmemory.h"
#include "game/base/scenes.h"
#include "game/base/settings.h"
#include "tests/support/environment.h"
#include "tests/support/looptest.h"
#include "tests/support/tempfolder.h"
#include <numbers>

using testing::ElementsAre;

namespace {

// In milliseconds, like the loop's clock.
constexpr double Hour = 3'600'000;

class Base : public LoopTest {
protected:
    // Comes before the test bodies, so the services they use find the temporary folders and not
    // real ones.
    Base() { Services::start<engine::Files>(folder / "app", folder / "storage"); }

    GameInfo& freshInfo()
    {
        // Language and version texts are read anew by a new instance, so what a test changed takes
        // effect.
        Services::renew<GameInfo>();
        return gameInfo();
    }
    // The zone in which the device's clock now shows that time of day.
    TimeZone zoneAt(int hour, int minute) { return TimeZone(hour * 60 + minute - int(std::fmod(loop.unixTime(), 24 * Hour) / 60'000)); }

    TempFolder folder;
};

TEST_F(Base, SpeaksEnglishUnlessTheDeviceIsKoreanOrJapanese)
{
    for (const auto& [device, game] : {std::pair{"ko", "ko"}, {"ja", "ja"}, {"zh", "en"}, {"", "en"}}) {
        engine::Device::getInstance().language = device;
        EXPECT_EQ(freshInfo().language, game);
    }
}

TEST_F(Base, TellsSystemsApartByTheirMaker)
{
    for (const auto& [maker, family] :
         {std::pair{"Phone iOS", "ios"}, {"Android on Windows", "pc"}, {"Android Linux", "and"}, {"Linux", "pc"}, {"Other", ""}})
        EXPECT_EQ(getOS(maker), family) << maker;
}

TEST_F(Base, ReadsTheVersionTexts)
{
    // The second date below is exactly midnight in UTC; in a zone further west it would read as
    // the last day of February.
    const TimeZone utc(0);
    folder.write("app/properties", "build=37");
    // The key and the line break are both taken off, while the text in apiVer has no key and is
    // used as it is.
    folder.write("app/assetVer", "assetVer=12\n");
    folder.write("app/apiVer", "v3");
    EXPECT_EQ(gameInfo().ASSET_VER, "12");
    EXPECT_EQ(gameInfo().API_VER, "v3");
    EXPECT_EQ(gameInfo().getVersion(), "1.0.37  ( 1970-01-01 )");
    // Seconds since 1970. While this is unset, the date shown is the first day of that count.
    gameInfo().GUIDE_VER = "1425168000";
    EXPECT_EQ(gameInfo().getVersion(), "1.0.37  ( 2015-03-01 )");

    // Without a build number there is no version text at all, not one with a gap in it.
    folder.write("app/properties", "build=");
    EXPECT_FALSE(freshInfo().buildNumber());
    EXPECT_EQ(gameInfo().getVersion(), "");
}

TEST_F(Base, TheMovieAreaFollowsTheWindow)
{
    // The same reference is read after both resizes, so the measures must be updated in place.
    const GameInfo& info = gameInfo();
    engine::stage().resize({640, 480});
    EXPECT_EQ(info.NATIVE_HEIGHT, 480);
    // The movie keeps 16:9: 640 * 9 / 16 = 360. The 120 left over is split into 60 above and 60
    // below, and 360 / 480 gives the ratio of 0.75.
    EXPECT_EQ(info.MOVIE_HEIGHT, 360);
    EXPECT_EQ(info.MOVIE_START_POSITION_Y, 60);
    EXPECT_EQ(info.VIDEO_RATE_HEIGHT, 0.75);

    engine::stage().resize({2960, 1440});
    EXPECT_EQ(info.SCREEN_WIDTH, 2960);
    // Here the window is too wide: 1440 * 16 / 9 = 2560, which leaves 200 on either side.
    EXPECT_EQ(info.MOVIE_WIDTH, 2560);
    EXPECT_EQ(info.START_POSITION_X, 200);
}

TEST_F(Base, TheServersClockRunsOnBetweenRepliesAndWhileTheDeviceSleeps)
{
    // Before the first reply the time is not a number, so no day can count as today.
    EXPECT_TRUE(std::isnan(gameInfo().getGameServerTime()));
    EXPECT_FALSE(gameInfo().isToday(loop.unixTime()));
    wait(1);
    gameInfo().setGameSertverTime(1000);
    wait(2);
    // The reply is given in seconds and read back in milliseconds: 1000 s plus the 2 s waited is
    // 1'002'000.
    EXPECT_NEAR(gameInfo().getGameServerTime(), 1'002'000, 1);
    // A clock that stands still during sleep would fall eight hours behind here.
    loop.sleep(8 * Hour);
    EXPECT_NEAR(gameInfo().getGameServerTime(), 1'002'000 + 8 * Hour, 1);
}

TEST_F(Base, TodayIsTheDevicesDayOnTheServersClock)
{
    // The offset is the wanted time less the UTC time, in minutes: at 15:00 UTC, 18:00 gives 1080
    // - 900 = 180.
    const TimeZone zone = zoneAt(18, 0);
    gameInfo().setGameSertverTime(1'000'000'000);
    const double now = gameInfo().getGameServerTime(), midnight = gameInfo().getMidnightTime();
    // The zone is set to whole minutes, so the seconds already gone may take up to a minute off.
    EXPECT_NEAR(midnight - now, 6 * Hour, 60'000);
    EXPECT_TRUE(gameInfo().isToday(midnight - 1));
    // Midnight itself already belongs to the next day.
    EXPECT_FALSE(gameInfo().isToday(midnight));
    EXPECT_TRUE(gameInfo().isToday(midnight - 24 * Hour + 1));
    EXPECT_FALSE(gameInfo().isToday(midnight - 24 * Hour - 1));
}

TEST_F(Base, KeysAreRefilledWhenNoonHasComeSinceTheLastReply)
{
    const TimeZone zone = zoneAt(12, 0);
    std::vector<int> refills;
    gameInfo().keysReset.on(this, [&](int keys) { refills.push_back(keys); });
    EXPECT_FALSE(gameInfo().checkResetTime());

    for (const auto& [hoursAgo, reset] : {std::pair{0.5, true}, {-0.1, false}, {24.5, false}}) {
        // The server's time is set from the device's, which shows noon. Half an hour back is
        // 11:30, so noon lies between and the keys come; 0.1 hours ahead is 12:06, past noon
        // already. At 24.5 hours back there is no refill either.
        gameInfo().setGameSertverTime((loop.unixTime() - hoursAgo * Hour) / 1000);
        EXPECT_EQ(gameInfo().checkResetTime(), reset) << hoursAgo;
    }
    EXPECT_THAT(refills, ElementsAre(2));
}

TEST_F(Base, RadiansComeByWholeDegrees)
{
    // Halves go down to the whole degree, so -0.5 becomes 359. Adding 360 to -1e-20 gives exactly
    // 360 in a double, which must still come out as 0, and so must NaN.
    for (const auto& [degrees, whole] : {std::pair{-0.5, 359}, {720.5, 0}, {359.9, 359}, {-1e-20, 0}, {NAN, 0}})
        EXPECT_DOUBLE_EQ(getDeg2Rad(degrees), whole * std::numbers::pi / 180) << degrees;
}

TEST_F(Base, TheEnvironmentOverridesTheSettingsFile)
{
    folder.write("app/settings.json", R"({"server": "https://file.invalid/", "helpSite": "https://help.invalid", "pushSenderId": 42})");
    // Set before the settings are first asked for. It has no slash at its end; one is added, and
    // the address of the assets is built from the result.
    const Variable server("MORVANE_SERVER", "https://variable.invalid");
    const Settings& settings = Settings::getInstance();
    EXPECT_EQ(settings.server, "https://variable.invalid/");
    EXPECT_EQ(settings.cdn, "https://variable.invalid/mv/assets/");
    EXPECT_EQ(settings.helpSite, "https://help.invalid");
    // Written as a number in the file but kept as text.
    EXPECT_EQ(settings.pushSenderId, "42");
}

TEST_F(Base, ADamagedSettingsFileLeavesTheDefaults)
{
    folder.write("app/settings.json", R"({"server": "https://)");
    // Cleared, since a variable set on the machine would hide the default that is tested here.
    const Variable server("MORVANE_SERVER", nullptr);
    const engine::LogCapture log;
    EXPECT_THAT(Settings::getInstance().server, testing::StartsWith("http://127.0.0.1"));
    EXPECT_EQ(log.count("settings.json"), 1);
}

TEST_F(Base, SavingSomeFieldsKeepsTheOthersAcrossRuns)
{
    const LocalRecord login(LocalMemory::KEY_USER_INFO);
    login.save({{"guestId", "a"}, {"facebook", true}, {"nested", {{"old", 1}}}});
    // Fields are merged at the top level only: "facebook" stays, but "nested" is replaced as a
    // whole and loses "old".
    login.save({{"guestId", "b"}, {"nested", {{"new", 2}}}});
    // Forces the next load to come from storage and not from memory.
    Services::renew<engine::Records>();
    EXPECT_EQ(login.load(), json::parse(R"({"guestId": "b", "facebook": true, "nested": {"new": 2}})"));
}

TEST_F(Base, LeavingAnAccountForgetsOnlyItsOwnRecords)
{
    const auto ofAccount = {"invitedData", "recallChapterNumber", "newChapter", "chapterLevel", "pushKey", "lastChapter"};
    const auto others = {"userdata", "userInfo", "terms", "fileObject"};
    for (const auto& keys : {ofAccount, others})
        for (const char* key : keys) LocalRecord(key).save({{"field", 1}});
    LocalMemory::saveToken("token");
    EXPECT_EQ(LocalMemory::getToken(), "token");

    LocalMemory::resetGameUserData();
    // Read back by a new instance, so the deletion must have reached storage.
    Services::renew<engine::Records>();
    for (const char* key : ofAccount) EXPECT_TRUE(LocalRecord(key).load().empty()) << key;
    for (const char* key : others) EXPECT_FALSE(LocalRecord(key).load().empty()) << key;
    EXPECT_EQ(LocalMemory::getToken(), "");
}

TEST_F(Base, ScenesChangeAfterTheFrameInTheOrderAsked)
{
    std::vector<int> heard;
    Navigation::getInstance().changeScreen.on(this, [&](const SceneChangeParams& params) { heard.push_back(params.id); });
    loop.frame.on(this, [&] {
        changeScreen({.id = SceneInfo::SCENE_MAIN});
        changeScreen({.id = SceneInfo::SCENE_RESTART});
        // Asking within a frame must not change the scene at once, as the rest of the frame still
        // works with the old one.
        EXPECT_TRUE(heard.empty());
    });
    step();
    EXPECT_THAT(heard, ElementsAre(1, 9));
}

TEST_F(Base, TheSpinnerLiesAboveAllLayers)
{
    const Layers& all = layers();
    // Children are drawn in this order, so the last one lies on top.
    EXPECT_THAT(engine::stage().root->children(),
                ElementsAre(all.sceneSprite, all.popupSprite, all.tutorialSprite, all.movieSprite, all.spinnerSprite));
}

TEST_F(Base, ANumberPastTheLastChapterGivesTheLastCode)
{
    EXPECT_EQ(ChapterInfo::getCode(0), "");
    ChapterInfo::setCode(2, "A03A000");
    // Set after number 2, to show that codes may come in any order. Number 1 remains a gap and
    // gives no code, whereas 99 falls back to the last one.
    ChapterInfo::setCode(0, "A01A000");
    for (const auto& [number, code] : {std::pair{-1, ""}, {0, "A01A000"}, {1, ""}, {2, "A03A000"}, {99, "A03A000"}})
        EXPECT_EQ(ChapterInfo::getCode(number), code) << number;
}

TEST_F(Base, AnalyticsOpenWithTheStartAndAPeriodOfUse)
{
    using Report = AdbrixManager::Report;
    using enum AdbrixManager::Kind;
    std::vector<Report> reports;
    // Connected before the start, or the first two reports would go unheard.
    AdbrixManager::getInstance().reported.on(this, [&](const Report& report) { reports.push_back(report); });
    AdbrixManager::getInstance().startApplication();
    retention("chapter_enter");
    EXPECT_THAT(reports, ElementsAre(Report{ApplicationStart}, Report{SessionStart}, Report{Retention, "chapter_enter"}));
}

} // namespace
