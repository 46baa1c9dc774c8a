#pragma once
#include "game/base/prelude.h"
#include <ctime>

// Numbers and times as the screens show them. Times with a unit word are in game/guide/timetexts.h.

namespace CNumberPlus {
std::string insertComma(double); // "-1,000.25"
std::string insertZero(double);  // "07"
std::string zeroFilledStr(double, size_t width);
std::string spaceFilledStr(double, size_t width);
double stripCharacter(std::string text, char); // the number that is left without it
inline double stripComma(std::string text) { return stripCharacter(std::move(text), ','); }
std::string getRefinedNumStr(std::string text); // its digits only
inline double getRefinedNumber(std::string text) { return engine::toNumber(getRefinedNumStr(std::move(text))); }
double checkZero(double);           // as it reads back without leading zeros
double round(double, int decimals); // a half goes up
double randomPos(double min, double max);
} // namespace CNumberPlus
using CNumberPlus::insertComma, CNumberPlus::insertZero;

namespace Numberic {
std::vector<int> intToArray(int); // its digits, the least significant first
int arrayToInt(const std::vector<int>& digits);
inline int aa(int power) { return engine::toInt(std::pow(10, power)); }
inline std::string digitNumber(int number, size_t width) { return CNumberPlus::zeroFilledStr(number, width); }
inline double timePos(double a, double b, double c, double d, double t) { return (d - c) / (b - a) * (t - a) + c; } // a..b onto c..d
double sumArray(const std::vector<double>&);
double numPoint(double, int decimals); // cut, not rounded
} // namespace Numberic

namespace StringUtil {
// At most `length` 16-bit units of it, and the ending if there was more. A character is never cut in half.
std::string deleteLength(const std::string& text, size_t length, const char* ending = "...");
std::string addPlus(double);
std::string trim(std::string); // without any of its blanks
bool isWhitespace(char);
std::string trimFront(const std::string&);
std::string trimBack(const std::string&);
inline std::string trimBoth(const std::string& text) { return trimFront(trimBack(text)); }
} // namespace StringUtil

inline std::string minutesAndSeconds(int seconds) { return concat(insertZero(seconds / 60), ":", insertZero(seconds % 60)); } // "09:58"

// "type1" is "01:02:05", "normal" is "1Hr2 Mins 5 Secs ", "hour" is "1.03 hour(s)"; empty for another kind.
std::string getTimeStringConvert(std::string_view kind, int seconds);

// Between milliseconds since 1970 and the calendar of the device's time zone. Fields out of range carry over.
std::tm localDate(double time);
double localTime(std::tm date);

namespace TimeStringUtil {
double trasnTimeStamp(const std::string& text); // of a local "2015-3-1 0:00:00"; 0 if it is unreadable
}
