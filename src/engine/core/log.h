#pragma once
#include "engine/core/strings.h"

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };

// One line of the one log, from any thread: "warning AssetManager: menuui.xml is damaged". Never hand it a token or a password.
// Lines below the level that MORVANE_LOG names (debug, info, warning, error; warning if unset) are left out.
void writeLog(LogLevel, std::string_view who, std::string_view message);

template <class... A> void logDebug(std::string_view who, const A&... a) { writeLog(LogLevel::Debug, who, concat(a...)); }
template <class... A> void logInfo(std::string_view who, const A&... a) { writeLog(LogLevel::Info, who, concat(a...)); }
template <class... A> void logWarning(std::string_view who, const A&... a) { writeLog(LogLevel::Warning, who, concat(a...)); }
template <class... A> void logError(std::string_view who, const A&... a) { writeLog(LogLevel::Error, who, concat(a...)); }

// While it lives, the lines of every level come here instead of to the terminal.
class LogCapture {
public:
    LogCapture();
    ~LogCapture();
    LogCapture(const LogCapture&) = delete;
    LogCapture& operator=(const LogCapture&) = delete;

    std::vector<std::string> lines() const;
    int count(std::string_view part) const; // of the lines that contain it

private:
    friend void writeLog(LogLevel, std::string_view, std::string_view);
    std::vector<std::string> lines_;
    LogCapture* outer_;
};

} // namespace engine
