#pragma once
#include <string>

// Spans of time in the player's language.
namespace TimeStringUtil {

std::string getTimeStringBySecond(int seconds);          // in its largest unit: minutes, hours or days
std::string getTimeStringBySecond_detailed(int seconds); // with the next smaller unit too, save on the first day
std::string getRemain_today();                           // until the device's midnight
std::string getRemain_week();                            // until six on Monday morning

} // namespace TimeStringUtil
