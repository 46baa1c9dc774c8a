/*
 * Writes spans of seconds as a number and a unit, always rounding down. The unit words come from
 * the menu table at each call, so that table must be loaded first.
 */
#include "game/guide/timetexts.h"
#include "game/base/formatting.h"
#include "game/guide/texts.h"

namespace TimeStringUtil {
namespace {

constexpr MenuText DayUnit{160}, HourUnit{161}, MinuteUnit{162};
constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;

std::tm today() { return localDate(engine::Loop::getInstance().unixTime()); }
// The seconds of the clock are left out: at 23:59:30 this gives 60, so the last minute does not
// show as 0. At 00:00 it gives a full day.
int untilMidnight(const std::tm& now) { return Day - now.tm_hour * Hour - now.tm_min * Minute; }

} // namespace

std::string getTimeStringBySecond(int seconds)
{
    if (seconds < Hour) return concat(seconds / Minute, MinuteUnit());
    if (seconds < Day) return concat(seconds / Hour, HourUnit());
    return concat(seconds / Day, DayUnit());
}

std::string getTimeStringBySecond_detailed(int seconds)
{
    if (seconds < Hour) return getTimeStringBySecond(seconds);
    // The rest is below an hour and so comes out in minutes: 5400 gives 1 hour and 30 minutes.
    if (seconds < Day) return concat(getTimeStringBySecond(seconds), " ", getTimeStringBySecond(seconds % Hour));

    const int days = seconds / Day, hours = seconds % Day / Hour;
    const std::string text = concat(days, " ", DayUnit());
    // 90000 seconds give just 1 day, while 180000 give 2 days and 2 hours.
    return days > 1 && hours > 0 ? concat(text, " ", hours, " ", HourUnit()) : text;
}

std::string getRemain_today() { return getTimeStringBySecond(untilMidnight(today())); }

std::string getRemain_week()
{
    const std::tm now = today();
    return getTimeStringBySecond((7 - now.tm_wday) * Day + untilMidnight(now) + 6 * Hour);
}

} // namespace TimeStringUtil
