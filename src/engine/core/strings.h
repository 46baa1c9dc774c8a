#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

// Raw data: a file's content, a reply's body.
using Bytes = std::string;

// The shortest text that reads back as the same number; whole values have no fraction. "NaN" and "Infinity" for those.
std::string toText(double);
// A decimal number, or a hexadecimal one after "0x", with blanks around it at most. The empty text is 0, all else not-a-number.
double toNumber(std::string_view);
// The fraction dropped, wrapped into signed 32 bits; 0 for not-a-number and infinity.
int toInt(double);
inline int toInt(std::string_view text) { return toInt(toNumber(text)); }

// "a,,b" gives "a", "", "b"; the empty text gives one empty piece.
std::vector<std::string> split(std::string_view text, std::string_view separator);
// The pieces in a row with the separator between them; empty ones at the start leave no trace.
template <class Pieces> std::string joined(const Pieces& pieces, std::string_view separator)
{
    std::string text;
    for (const auto& piece : pieces) text.append(text.empty() ? "" : separator).append(piece);
    return text;
}
std::string replaceFirst(std::string text, std::string_view what, std::string_view with);
std::string replaceAll(std::string text, std::string_view what, std::string_view with);
std::string_view trim(std::string_view);
std::string lowerCase(std::string); // of ASCII letters
std::string upperCase(std::string);

// All texts are UTF-8. Bytes that are not become U+FFFD.
std::u32string decodeUtf8(std::string_view);
std::string encodeUtf8(std::u32string_view);

// Texts and numbers in a row: concat("user/chars/", charNo, "/join/post").
template <class... A> std::string concat(const A&... pieces)
{
    std::string text;
    [[maybe_unused]] const auto append = [&text]<class T>(const T& piece) {
        if constexpr (std::is_same_v<T, bool>)
            text += piece ? "true" : "false";
        else if constexpr (std::is_floating_point_v<T>)
            text += toText(piece);
        else if constexpr (std::is_integral_v<T> && !std::is_same_v<T, char>)
            text += std::to_string(piece);
        else
            text += piece;
    };
    (append(pieces), ...);
    return text;
}

} // namespace engine
