#pragma once
#include <string>

// A chapter has a number, by which the server knows it, and a code such as "B04B121": the part, the main chapter, the part again,
// the sub-chapter ("00" for the main one) and the level (0 normal, 1 hard).
namespace ChapterInfo {

constexpr int A01A000 = 0, A02A000 = 1, A03A000 = 2, A04A000 = 3, A05A000 = 4, A06A000 = 5, A07A000 = 6, A08A000 = 7, A09A000 = 8;
constexpr int A10A000 = 9, A11A000 = 10, A12A000 = 11, A13A000 = 12, A14A000 = 13, A15A000 = 14, A16A000 = 15, A17A000 = 16, A01A010 = 17;
constexpr int A01A020 = 18, A01A030 = 19, A01A040 = 20, A01A050 = 21, A01A060 = 22, A02A010 = 23, A02A020 = 24, A02A030 = 25, A02A040 = 26;
constexpr int A00A010 = 27, A00A020 = 28, A00A030 = 29;
constexpr int A01A001 = 30, A02A001 = 31, A03A001 = 32, A04A001 = 33, A05A001 = 34, A06A001 = 35, A07A001 = 36, A08A001 = 37, A09A001 = 38;
constexpr int A10A001 = 39, A11A001 = 40, A12A001 = 41, A13A001 = 42, A14A001 = 43, A15A001 = 44, A16A001 = 45, A17A001 = 46, A01A011 = 47;
constexpr int A01A021 = 48, A01A031 = 49, A01A041 = 50, A01A051 = 51, A01A061 = 52, A02A011 = 53, A02A021 = 54, A02A031 = 55, A02A041 = 56;
constexpr int A00A011 = 57, A00A021 = 58, A00A031 = 59;
constexpr int B01B000 = 60, B02B000 = 61, B03B000 = 62, B04B000 = 63, B05B000 = 64, B06B000 = 65, B07B000 = 66, B08B000 = 67, B09B000 = 68;
constexpr int B10B000 = 69, B11B000 = 70, B12B000 = 71, B13B000 = 72, B14B000 = 73, B15B000 = 74, B16B000 = 75, B03B110 = 76, B04B110 = 77;
constexpr int B04B120 = 78, B04B130 = 79, B14B110 = 80, B14B120 = 81, B14B130 = 82, B14B210 = 83, B14B220 = 84, B00B110 = 85, B00B120 = 86;
constexpr int B00B130 = 87, B00B210 = 88, B00B220 = 89, B00B230 = 90, B03B120 = 91;
constexpr int B01B001 = 92, B02B001 = 93, B03B001 = 94, B04B001 = 95, B05B001 = 96, B06B001 = 97, B07B001 = 98, B08B001 = 99, B09B001 = 100;
constexpr int B10B001 = 101, B11B001 = 102, B12B001 = 103, B13B001 = 104, B14B001 = 105, B15B001 = 106, B16B001 = 107, B03B111 = 108;
constexpr int B04B111 = 109, B04B121 = 110, B04B131 = 111, B14B111 = 112, B14B121 = 113, B14B131 = 114, B14B211 = 115, B14B221 = 116;
constexpr int B00B111 = 117, B00B121 = 118, B00B131 = 119, B00B211 = 120, B00B221 = 121, B00B231 = 122, B03B121 = 123;
constexpr int C01C000 = 124, C02C000 = 125, C03C000 = 126, C04C000 = 127, C05C000 = 128, C06C000 = 129, C07C000 = 130, C08C000 = 131;
constexpr int C09C000 = 132, C10C000 = 133, C11C000 = 134, C12C000 = 135, C00C110 = 136, C00C120 = 137, C00C210 = 138, C00C310 = 139;
constexpr int C00C320 = 140, C00C410 = 141, C00C420 = 142, C00C430 = 143;
constexpr int D01D000 = 144, D02D000 = 145, D03D000 = 146, D04D000 = 147, D05D000 = 148, D06D000 = 149, D07D000 = 150, D08D000 = 151;
constexpr int D09D000 = 152, D10D000 = 153, D00D110 = 154, D00D210 = 155, D00D310 = 156, D00D410 = 157, D00D510 = 158, D00D520 = 159;
constexpr int D00D530 = 160, D00D540 = 161, D00D610 = 162, D00D620 = 163;

// Kinds of objective.
constexpr int CATEGORY_STORY = 0, CATEGORY_CHAR = 1, CATEGORY_ADD = 2;
constexpr int ADD_ITEMCODE = 0, ADD_CHARCODE = 1, ADD_REPEAT = 2;

// The codes by number, as the chapter table gives them.
void setCode(int number, const std::string& code);
std::string getCode(int number); // past the end, the last code; empty where there is none
int getLength();

} // namespace ChapterInfo
