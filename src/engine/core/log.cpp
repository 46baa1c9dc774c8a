/*
 * Cleans each message into a single line and gives it to the innermost `LogCapture`, or to stderr
 * if there is none. One mutex guards the capture pointer, the captured lines and the printing.
 * Captures nest: each remembers the one it displaced and puts it back, so they must end in reverse
 * order.
 */
#include "engine/core/log.h"
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <utility>

namespace engine {

// In the order of `LogLevel`, as the index serves as the level and the level as the index.
static constexpr std::string_view LevelNames[] = {"debug", "info", "warning", "error"};
static std::mutex mutex;
static LogCapture* capture = nullptr;

static LogLevel lowestShown()
{
    const char* wish = std::getenv("MORVANE_LOG");
    const auto named = std::ranges::find(LevelNames, wish ? wish : "");
    // A name that is not in the list counts as warning.
    return named == std::end(LevelNames) ? LogLevel::Warning : LogLevel(named - LevelNames);
}

void writeLog(LogLevel level, std::string_view who, std::string_view message)
{
    // Read once, at the first line logged; changing the variable later has no effect.
    static const LogLevel lowest = lowestShown();
    std::string line = concat(LevelNames[int(level)], ' ', who, ": ", message);
    std::ranges::replace_if(
        line, [](unsigned char c) { return c < ' '; }, ' '); // a name from outside cannot forge a second line

    const std::lock_guard lock(mutex);
    if (capture)
        capture->lines_.push_back(std::move(line));
    else if (level >= lowest)
        std::fprintf(stderr, "%s\n", line.c_str());
}

LogCapture::LogCapture()
{
    const std::lock_guard lock(mutex);
    outer_ = std::exchange(capture, this);
}

LogCapture::~LogCapture()
{
    const std::lock_guard lock(mutex);
    capture = outer_;
}

std::vector<std::string> LogCapture::lines() const
{
    const std::lock_guard lock(mutex);
    return lines_;
}

int LogCapture::count(std::string_view part) const
{
    // `lines()` locks and copies, so the search itself runs without the mutex.
    return int(std::ranges::count_if(lines(), [&](const std::string& line) { return line.find(part) != line.npos; }));
}

} // namespace engine
