/*
 * Converts numbers, digit lists, strings and times for display and parsing. Many of the number
 * helpers first write the value out with the engine's `toText` and then work on its characters, so
 * their result follows that spelling. Times are doubles in milliseconds since the epoch, while
 * calendar fields are in the device's local zone.
 */
#include "game/base/formatting.h"
#include "engine/core/random.h"
#include <numeric>

using engine::toText;

namespace {

constexpr std::string_view Whitespace = " \t\r\n\f";

bool isDigit(char c) { return c >= '0' && c <= '9'; }
std::string filled(const std::string& text, size_t width, char with)
{
    // The `min` keeps the unsigned subtraction from wrapping when the text is already wider; it is
    // then returned whole.
    return std::string(width - std::min(width, text.size()), with) + text;
}

} // namespace

namespace CNumberPlus {

std::string insertComma(double number)
{
    std::string text = toText(number);
    const size_t first = text.starts_with('-');
    // Only the leading digits are grouped, so a fraction stays as it is. Working from the right
    // keeps the remaining positions valid: for -1234567, `end` goes from 8 to 5 to 2, giving
    // -1,234,567.
    for (size_t end = std::min(text.find_first_not_of("0123456789", first), text.size()); end > first + 3;) text.insert(end -= 3, ",");
    return text;
}

std::string insertZero(double number) { return concat(number < 10 ? "0" : "", number); }
std::string zeroFilledStr(double number, size_t width) { return filled(toText(number), width, '0'); }
std::string spaceFilledStr(double number, size_t width) { return filled(toText(number), width, ' '); }

double stripCharacter(std::string text, char character)
{
    std::erase(text, character);
    return engine::toNumber(text);
}

std::string getRefinedNumStr(std::string text)
{
    std::erase_if(text, std::not_fn(isDigit));
    return text;
}

double checkZero(double number)
{
    const std::string text = toText(number);
    // Text of nothing but zeros has no match, and the `min` turns that `npos` into an empty rest
    // instead of an exception.
    return engine::toNumber(text.substr(std::min(text.find_first_not_of('0'), text.size())));
}

double round(double number, int decimals)
{
    const double scale = std::pow(10, decimals);
    // Halves go upwards, also below zero: with no decimals 2.5 gives 3 and -2.5 gives -2.
    return std::floor(number * scale + 0.5) / scale;
}

double randomPos(double min, double max) { return min + engine::randomUnit() * (max - min); }

} // namespace CNumberPlus

namespace Numberic {

std::vector<int> intToArray(int number)
{
    std::vector<int> digits;
    // The lowest digit comes first, as `arrayToInt` expects: 120 becomes 0, 2, 1. A minus sign
    // turns into a last 0, so the sign is lost.
    for (const char c : std::to_string(number)) digits.insert(digits.begin(), isDigit(c) ? c - '0' : 0);
    return digits;
}

int arrayToInt(const std::vector<int>& digits)
{
    return engine::toInt(std::accumulate(digits.rbegin(), digits.rend(), 0., [](double sum, int digit) { return sum * 10 + digit; }));
}

double sumArray(const std::vector<double>& values) { return std::accumulate(values.begin(), values.end(), 0.); }

double numPoint(double number, int decimals)
{
    const double scale = std::pow(10, decimals);
    return engine::toInt(number * scale) / scale;
}

} // namespace Numberic

namespace StringUtil {

std::string deleteLength(const std::string& text, size_t length, const char* ending)
{
    const std::u32string characters = engine::decodeUtf8(text);
    for (size_t i = 0, units = 0; i < characters.size(); ++i) {
        // Length counts in UTF-16 units, so a character above 0xFFFF takes two and is kept or
        // dropped whole. The ending is not counted.
        units += characters[i] > 0xFFFF ? 2 : 1;
        if (units > length) return engine::encodeUtf8(characters.substr(0, i)) + ending;
    }
    return text;
}

std::string addPlus(double number) { return concat(number > 0 ? "+" : "", number); }

std::string trim(std::string text)
{
    // Spaces inside the text go too, while tabs and line breaks stay.
    std::erase(text, ' ');
    return text;
}

bool isWhitespace(char c) { return Whitespace.find(c) != Whitespace.npos; }
std::string trimFront(const std::string& text) { return text.substr(std::min(text.find_first_not_of(Whitespace), text.size())); }
// Without a match `npos` + 1 wraps to 0, so blank text becomes empty.
std::string trimBack(const std::string& text) { return text.substr(0, text.find_last_not_of(Whitespace) + 1); }

} // namespace StringUtil

std::string getTimeStringConvert(std::string_view kind, int total)
{
    const int hours = total / 3600, minutes = total / 60 % 60, seconds = total % 60;
    if (kind == "type1") return concat(insertZero(hours), ":", insertZero(minutes), ":", insertZero(seconds));
    // Cut to four characters, not rounded: 4000 seconds show as 1.11.
    if (kind == "hour") return toText(total / 3600.).substr(0, 4) + " hour(s)";
    if (kind != "normal") return {};

    std::string text;
    if (hours > 0) text += concat(hours, hours > 1 ? "Hrs" : "Hr");
    if (minutes > 0) text += concat(minutes, " Mins ");
    // Keeps the minutes between hours and seconds, as for 3605.
    if (minutes == 0 && hours > 0 && seconds > 0) text += "0 Mins";
    if (seconds > 0) text += concat(seconds, " Secs ");
    return text;
}

std::tm localDate(double time)
{
    constexpr double Limit = 8.64e15; // some 270,000 years: anything beyond is no date
    // NaN fails the comparison as well and becomes the epoch. `floor` puts times before 1970 into
    // the second they belong to.
    const auto seconds = std::time_t(std::abs(time) <= Limit ? std::floor(time / 1000) : 0);
    std::tm date{};
    localtime_r(&seconds, &date);
    return date;
}

double localTime(std::tm date)
{
    // Lets `mktime` decide whether summer time applies on that date.
    date.tm_isdst = -1;
    return double(std::mktime(&date)) * 1000;
}

double TimeStringUtil::trasnTimeStamp(const std::string& text)
{
    std::tm d{};
    if (std::sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &d.tm_year, &d.tm_mon, &d.tm_mday, &d.tm_hour, &d.tm_min, &d.tm_sec) != 6)
        return 0;
    // `tm` counts years from 1900 and months from 0, so March 2024 is 124 and 2.
    d.tm_year -= 1900;
    d.tm_mon -= 1;
    return localTime(d);
}
