#pragma once
#include "engine/core/latch.h"
#include "game/base/prelude.h"
#include <optional>

// What nearly every screen needs to know: sizes, versions, the language, the server's clock and limits, the player's options.
// It only holds values and saves nothing itself.
class GameInfo : public Service<GameInfo> {
public:
    GameInfo();

    static constexpr int GAME_WIDTH = 1280, GAME_HEIGHT = 720;
    bool BUILD_OPTION_USESKILL = false, BUILD_OPTION_USECHAPTERKEY = false; // only tests and scenarios turn them on

    // The screen and the 16:9 area in it, in the screen's pixels. They follow the window.
    double NATIVE_WIDTH = 0, NATIVE_HEIGHT = 0;
    double MOVIE_WIDTH = 0, MOVIE_HEIGHT = 0, MOVIE_START_POSITION_Y = 0;
    int SCREEN_WIDTH = GAME_WIDTH, SCREEN_HEIGHT = GAME_HEIGHT;
    double START_POSITION_X = 0, START_POSITION_Y = 0;
    double VIDEO_RATE_WIDTH = 1, VIDEO_RATE_HEIGHT = 1; // the area's share of the screen

    std::string language; // "ko", "ja" or "en"
    bool isIos() const;
    bool isAndroid() const;

    std::string BUILD_VER; // "key=number"
    std::string ASSET_VER, API_VER, PAPI_VER = "v1";
    std::string GUIDE_VER; // seconds since 1970, from the version check
    std::optional<int> buildNumber() const;
    std::string getVersion() const; // as the settings show it; empty without a build number

    std::string outputDirMain() const { return outputDir_.empty() ? "assets/" : "file://" + outputDir_; }
    void outputDirMain(std::string folder) { outputDir_ = std::move(folder); }

    bool CONNECT_NETWORK = false, WIFI_STATE = false;
    Latch IS_BLOCK_HARDWARE_BACK;       // the back key is ignored while anybody holds it
    bool IS_VIEW_WAITING_SCREEN = true; // the next return from the background waits a second behind the waiting image
    bool IS_SEND_TO_BACKGROUND = false; // a video is playing

    // Set by the login reply; times in milliseconds.
    int TICKET_RESET_TIME = 0, TICKET_DEFAULT_COUNT = 5;
    int CHAR_MAX_SLOT_COUNT = 100, ITEM_MAX_SLOT_COUNT = 100, TICKET_MAX_SLOT_COUNT = 100;
    double rankResetMiniGame1 = 0;

    // The server's clock runs on between replies, whatever the player does to the device's.
    void setGameSertverTime(double seconds);
    double getGameServerTime() const; // milliseconds since 1970; not-a-number before the first reply
    double getMidnightTime() const;   // the device's next midnight, on the server's clock
    bool isToday(double serverTime) const;
    // Whether noon has come since the last reply. Then the player's keys are refilled: `keysReset` tells to how many.
    bool checkResetTime() const;
    Signal<int> keysReset;

    bool isBgmSound() const { return isBgmSound_; }
    bool isEffectSound() const { return isEffectSound_; }
    void isBgmSound(bool on);
    void isEffectSound(bool on);
    Signal<bool> bgmSoundChanged, effectSoundChanged;
    bool isVibration = true, isPushMessage = true, isYappoMessage = true, isSleepMode = true, isSaveBattery = true;
    bool isMovieFullSize = false, isMovieSound = true, isSkipExit = true, isViewCaption = true, isIntroView = false;

private:
    void measureScreen();
    double midnight(int daysAhead) const;

    std::string outputDir_;
    double serverTime_ = NAN, serverTimeSetAt_ = 0;
    bool isBgmSound_ = true, isEffectSound_ = true;
};

inline GameInfo& gameInfo() { return GameInfo::getInstance(); }
// Keeps the back key still until it is let go.
[[nodiscard]] inline Hold blockBackKey() { return gameInfo().IS_BLOCK_HARDWARE_BACK.hold(); }

// The family of a device maker's text: "ios", "pc", "and", or empty. Without an argument, this device's.
std::string getOS(const std::string& maker);
std::string getOS();

// In radians, of whole degrees only: what is left of a degree is dropped.
double getDeg2Rad(double degrees);
