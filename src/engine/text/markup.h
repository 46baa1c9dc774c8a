#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace engine {

// How markup sets a letter apart from the style of its text.
struct Look {
    std::optional<uint32_t> colour;
    double size = 0;   // 0 is the style's own
    double larger = 0; // added to that
    bool bold = false;

    bool operator==(const Look&) const = default;
};

// Letters, each with its look. Every line end is one '\n'.
struct RichText {
    std::u32string letters;
    std::vector<Look> looks;
};

// Knows <font color="#RRGGBB" size="24"> (also size="+2"), <b> and <br> in any letter case, and &lt; &gt; &amp; &quot; &apos; &nbsp;
// &#65; &#x41;. Other tags draw nothing, nor does a tag or entity that the end of the text cuts off, as a typewriter effect will.
// Such an effect cuts between letters (`decodeUtf8`), not between bytes.
RichText parseMarkup(std::string_view);
RichText withoutMarkup(std::string_view); // every sign stands for itself

// For words from outside, such as a nickname, that are put into markup: they show as they are.
std::string escapeMarkup(std::string_view);

} // namespace engine
