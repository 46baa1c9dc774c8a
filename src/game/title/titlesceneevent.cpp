/*
 * Checks a new password against the rules and returns the text of the first one broken.
 */
#include "game/title/titlesceneevent.h"
#include "game/guide/texts.h"

namespace {

constexpr MenuText PasswordLengthRule{377}, PasswordNeedsLetterAndDigit{378};
constexpr size_t ShortestPassword = 8, LongestPassword = 16;

bool isDigit(char c) { return c >= '0' && c <= '9'; }
bool isLetter(char c) { return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z'); }

} // namespace

std::string passwordMistake(std::string_view password)
{
    const size_t digits = std::ranges::count_if(password, isDigit), letters = std::ranges::count_if(password, isLetter);
    const size_t length = password.size();
    // Any character that is neither digit nor letter makes the sum fall short: "abc-12345" has 9
    // characters but counts 3 + 5 = 8. "abcdefgh" passes here and fails below for want of a digit.
    if (length < ShortestPassword || length > LongestPassword || digits + letters != length) return PasswordLengthRule();
    return digits == 0 || letters == 0 ? PasswordNeedsLetterAndDigit() : "";
}
