/*
 * Holds what the game reads about itself and its surroundings, and derives clock times and version
 * text from it on request. The constructor reads the version files and the language, measures the
 * screen, and measures again whenever the stage is resized. A server time is stored together with
 * a reading of a clock that counts sleep, and later times are that time plus what has elapsed
 * since. The midnights, and with them the test for today, are built on that running clock.
 */
#include "game/base/gameinfo.h"
#include "engine/display/stage.h"
#include "engine/system/device.h"
#include "engine/system/files.h"
#include "game/base/formatting.h"
#include <numbers>

namespace {

constexpr int NoonKeys = 2;

// One line, "key=value", installed with the program.
std::string versionText(const char* name)
{
    return std::string(engine::trim(engine::readFile(engine::Files::getInstance().application / name).value_or("")));
}

// "apiVer=12" gives "12"; a line without "=", or with nothing after it, gives no value.
std::optional<std::string> valueOf(const std::string& line)
{
    const auto pieces = engine::split(line, "=");
    if (pieces.size() < 2 || pieces[1].empty()) return {};
    return pieces[1];
}

// A file may hold the bare value without a key, so "12" and "apiVer=12" both give "12".
std::string valueOrAll(const std::string& line) { return valueOf(line).value_or(line); }

const std::string& maker() { return engine::Device::getInstance().maker; }
// Counts the device's sleep, which a recall and the tickets do too.
double elapsed() { return engine::now() + engine::Loop::getInstance().slept(); }
double deviceTime() { return engine::Loop::getInstance().unixTime(); }

} // namespace

GameInfo::GameInfo()
    : BUILD_VER(versionText("properties")), ASSET_VER(valueOrAll(versionText("assetVer"))), API_VER(valueOrAll(versionText("apiVer")))
{
    language = engine::Device::getInstance().language;
    if (language != "ko" && language != "ja") language = "en";

    measureScreen();
    engine::stage().resized.on(this, &GameInfo::measureScreen);
}

void GameInfo::measureScreen()
{
    const Rect view = engine::stage().viewport();
    const Point screen = engine::stage().screenSize();
    NATIVE_WIDTH = SCREEN_WIDTH = int(screen.x);
    NATIVE_HEIGHT = SCREEN_HEIGHT = int(screen.y);
    MOVIE_WIDTH = view.width;
    MOVIE_HEIGHT = view.height;
    START_POSITION_X = view.x;
    START_POSITION_Y = MOVIE_START_POSITION_Y = view.y;
    // On a screen of 1280 by 800 with an area of 1280 by 720, the shares are 1 and 0.9.
    VIDEO_RATE_WIDTH = view.width / screen.x;
    VIDEO_RATE_HEIGHT = view.height / screen.y;
}

bool GameInfo::isIos() const { return maker().find("iOS") != std::string::npos; }
bool GameInfo::isAndroid() const { return maker().find("Android") != std::string::npos; }

std::optional<int> GameInfo::buildNumber() const
{
    const auto value = valueOf(BUILD_VER);
    return value ? std::optional(engine::toInt(*value)) : std::nullopt;
}

std::string GameInfo::getVersion() const
{
    const auto build = buildNumber();
    if (!build) return {};
    // GUIDE_VER counts seconds and `localDate` takes milliseconds. In the result, years count from
    // 1900 and months from 0, hence the two additions below.
    const std::tm date = localDate(engine::toNumber(GUIDE_VER) * 1000);
    return concat("1.0.", *build, "  ( ", date.tm_year + 1900, "-", insertZero(date.tm_mon + 1), "-", insertZero(date.tm_mday), " )");
}

void GameInfo::setGameSertverTime(double seconds)
{
    serverTime_ = seconds * 1000;
    serverTimeSetAt_ = elapsed();
}

double GameInfo::getGameServerTime() const { return serverTime_ + (elapsed() - serverTimeSetAt_); }

double GameInfo::midnight(int daysAhead) const
{
    // The day is reckoned in the device's calendar. On 31 January one day ahead is the 32nd, which
    // `localTime` carries over to 1 February.
    std::tm day = localDate(deviceTime());
    day.tm_mday += daysAhead;
    day.tm_hour = day.tm_min = day.tm_sec = 0;
    // The second term moves the device's midnight onto the server's clock: if that runs five
    // minutes ahead, the result is five minutes larger.
    return localTime(day) + (getGameServerTime() - deviceTime());
}

double GameInfo::getMidnightTime() const { return midnight(1); }
// Before the first reply both midnights are not-a-number, so the comparisons fail and no time is
// today.
bool GameInfo::isToday(double serverTime) const { return serverTime > midnight(0) && serverTime < midnight(1); }

bool GameInfo::checkResetTime() const
{
    if (std::isnan(serverTime_)) return false;
    const std::tm lastReply = localDate(serverTime_), now = localDate(deviceTime());
    // A last reply at 11:50 and a device time of 12:05 on the same day pass; a last reply at 12:10
    // does not. Nothing is remembered here, so a further call emits again until a new reply moves
    // `serverTime_` on.
    if (lastReply.tm_mday != now.tm_mday || lastReply.tm_hour >= 12 || now.tm_hour < 12) return false;
    keysReset.emit(NoonKeys);
    return true;
}

void GameInfo::isBgmSound(bool on)
{
    // The new value is stored before the signal goes out, so a listener that asks for it gets the
    // new one. Setting the same value again is silent.
    if (std::exchange(isBgmSound_, on) != on) bgmSoundChanged.emit(on);
}

void GameInfo::isEffectSound(bool on)
{
    if (std::exchange(isEffectSound_, on) != on) effectSoundChanged.emit(on);
}

std::string getOS(const std::string& maker)
{
    static constexpr std::pair<const char*, const char*> Families[] = {
        {"ios", "ios"}, {"windows", "pc"}, {"macintosh", "pc"}, {"android", "and"}, {"linux", "pc"}};
    const std::string text = engine::lowerCase(maker);
    for (const auto& [word, family] : Families)
        if (text.find(word) != std::string::npos) return family;
    return {};
}

std::string getOS() { return getOS(maker()); }

double getDeg2Rad(double degrees)
{
    const double turned = std::fmod(degrees, 360);
    // -90.5 becomes 269.5 and then 269 degrees. The remainder is needed for tiny negatives, which
    // adding 360 rounds to exactly 360; it turns them into 0.
    return engine::toInt(turned < 0 ? turned + 360 : turned) % 360 * std::numbers::pi / 180;
}
