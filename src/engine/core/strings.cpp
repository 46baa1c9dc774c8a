/*
 * Converts between numbers, text and characters, and cuts, replaces, trims and recases strings.
 * Bad input gives a value, not an exception: NaN for an unreadable number, U+FFFD for broken
 * UTF-8. The functions share no state, but `trim` returns a view into the caller's text, which
 * must outlive it.
 */
#include "engine/core/strings.h"
#include <charconv>
#include <cmath>

namespace engine {

std::string toText(double value)
{
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // Catches negative zero as well, which would come out as "-0".
    if (value == 0) return "0";
    char digits[64];
    // 0.5 and 1e20 are written out in full, while 1e21 becomes "1e+21".
    const bool plain = std::abs(value) >= 1e-6 && std::abs(value) < 1e21;
    return {digits, std::to_chars(digits, std::end(digits), value, plain ? std::chars_format::fixed : std::chars_format::scientific).ptr};
}

double toNumber(std::string_view text)
{
    text = trim(text);
    if (text.empty()) return 0;
    // The sign is taken by hand because `from_chars` accepts neither a plus nor a prefix such as
    // "0x".
    const double sign = text.front() == '-' ? -1 : 1;
    if (text.front() == '-' || text.front() == '+') text.remove_prefix(1);
    const bool hexadecimal = text.starts_with("0x") || text.starts_with("0X");
    if (hexadecimal) text.remove_prefix(2);
    // Turns away a second minus, as in "--5", and words such as "inf" and "nan", which
    // `from_chars` would read as numbers.
    if (text.starts_with('-') || text.find_first_not_of(hexadecimal ? "0123456789abcdefABCDEF" : "0123456789.eE+-") != text.npos)
        return NAN;

    double value = 0;
    const char* end = text.data() + text.size();
    const auto read = std::from_chars(text.data(), end, value, hexadecimal ? std::chars_format::hex : std::chars_format::general);
    // The whole text must be used up: "1.2.3" stops at the second point and gives NaN.
    return read.ec == std::errc{} && read.ptr == end ? sign * value : NAN;
}

// Wraps round at 32 bits: 4294967297 gives 1 and 3000000000 gives -1294967296. The remainder is
// taken first because a value like 1e300 would not fit the 64-bit cast.
int toInt(double value) { return std::isfinite(value) ? int32_t(int64_t(std::fmod(value, 0x1p32))) : 0; }

std::vector<std::string> split(std::string_view text, std::string_view separator)
{
    std::vector<std::string> pieces;
    // Empty pieces are kept, so "a,,b" gives three. An empty separator gives the whole text as one
    // piece, where searching for it would never end.
    for (size_t at; !separator.empty() && (at = text.find(separator)) != text.npos; text.remove_prefix(at + separator.size()))
        pieces.emplace_back(text.substr(0, at));
    pieces.emplace_back(text);
    return pieces;
}

std::string replaceFirst(std::string text, std::string_view what, std::string_view with)
{
    if (const size_t at = text.find(what); at != text.npos) text.replace(at, what.size(), with);
    return text;
}

std::string replaceAll(std::string text, std::string_view what, std::string_view with)
{
    // Goes on behind what was put in, so replacing "a" with "aa" ends.
    for (size_t at = 0; !what.empty() && (at = text.find(what, at)) != text.npos; at += with.size()) text.replace(at, what.size(), with);
    return text;
}

std::string_view trim(std::string_view text)
{
    constexpr std::string_view Blanks = " \t\r\n";
    const size_t first = text.find_first_not_of(Blanks);
    return first == text.npos ? std::string_view{} : text.substr(first, text.find_last_not_of(Blanks) - first + 1);
}

std::string lowerCase(std::string text)
{
    // Touches ASCII letters only, which leaves the bytes of longer UTF-8 characters whole.
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return text;
}

std::string upperCase(std::string text)
{
    for (char& c : text)
        if (c >= 'a' && c <= 'z') c -= 'a' - 'A';
    return text;
}

std::u32string decodeUtf8(std::string_view text)
{
    constexpr char32_t Least[] = {0, 0x80, 0x800, 0x10000}; // a longer form of a smaller character is not UTF-8
    std::u32string characters;
    for (size_t i = 0; i < text.size();) {
        const unsigned char lead = text[i++];
        if (lead < 0x80) {
            characters += lead;
            continue;
        }
        // A stray continuation byte (0x80 to 0xBF) or a lead from 0xF8 up has none following and
        // becomes U+FFFD.
        const int following = lead >= 0xF8 ? 0 : lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
        // Strips the length marker from the lead. For E2 82 AC this leaves 2, and the next bytes
        // make it 0x82 and then 0x20AC.
        char32_t c = lead & (0x3F >> following);
        int read = 0;
        // Stops before a byte that does not continue the character, so C3 41 gives U+FFFD and then
        // "A".
        for (; read < following && i < text.size() && (text[i] & 0xC0) == 0x80; ++read) c = c << 6 | (text[i++] & 0x3F);
        const bool sound = following && read == following && c >= Least[following] && c <= 0x10FFFF && (c < 0xD800 || c > 0xDFFF);
        characters += sound ? c : U'\uFFFD';
    }
    return characters;
}

std::string encodeUtf8(std::u32string_view characters)
{
    constexpr unsigned Lead[] = {0, 0xC0, 0xE0, 0xF0};
    std::string text;
    for (const char32_t c : characters) {
        // The number of bytes after the lead: 0x20AC passes two of the limits, so E2 is followed
        // by 82 and AC.
        const int following = (c >= 0x80) + (c >= 0x800) + (c >= 0x10000);
        text += char(Lead[following] | c >> 6 * following);
        for (int i = following - 1; i >= 0; --i) text += char(0x80 | (c >> 6 * i & 0x3F));
    }
    return text;
}

} // namespace engine
