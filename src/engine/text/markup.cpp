/*
 * Turns markup into letters that each carry a look, and plain text into the same form. `Parser`
 * does all its work in its constructor: it tries a tag, then an entity, then plain words at the
 * front of what is left, until nothing is. Tags only change the current font and the depth of
 * bold, which `append` stamps on the letters that follow. Words and numbered entities pass through
 * `withoutMarkup`, so line ends and control characters are treated alike everywhere.
 */
#include "engine/text/markup.h"
#include "engine/core/strings.h"
#include <algorithm>
#include <charconv>

namespace engine {
namespace {

constexpr std::string_view Blanks = " \t\r\n";
constexpr std::pair<std::string_view, char32_t> Entities[] = {{"&lt;", '<'},   {"&gt;", '>'},    {"&amp;", '&'},
                                                              {"&quot;", '"'}, {"&apos;", '\''}, {"&nbsp;", 0xA0}};

std::optional<uint32_t> wholeNumber(std::string_view digits, int base)
{
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), value, base);
    // The whole of it must be a number: "12px", an empty text and what exceeds 32 bits all give
    // nothing.
    if (error != std::errc{} || end != digits.end()) return {};
    return value;
}

// The value behind `name=`, in either kind of quotes or in none.
std::string_view attribute(std::string_view tag, std::string_view name)
{
    const size_t at = tag.find(name);
    if (at == tag.npos) return {};
    const size_t begin = tag.find_first_not_of(" =\"'", at + name.size());
    // Without a closing sign the length is huge, and `substr` then stops at the end of the tag.
    return begin == tag.npos ? "" : tag.substr(begin, tag.find_first_of(" \"'", begin) - begin);
}

void applyFont(Look& look, std::string_view tag)
{
    auto colour = attribute(tag, "color");
    for (const std::string_view prefix : {"#", "0x"})
        if (colour.starts_with(prefix)) colour.remove_prefix(prefix.size());
    if (const auto rgb = wholeNumber(colour, 16)) look.colour = *rgb & 0xFFFFFF;

    const auto size = attribute(tag, "size");
    const int sign = size.starts_with('+') ? 1 : size.starts_with('-') ? -1 : 0;
    const double amount = toNumber(size.substr(sign != 0));
    // Put this way round, the test also turns away NaN. A colour read above is kept.
    if (!(amount > 0 && amount < 1000)) return;
    if (sign) {
        // Relative sizes add up through nested fonts: "+2" within "+2" makes 4. An absolute size
        // starts again from 0.
        look.larger += sign * amount;
    } else {
        look.size = amount;
        look.larger = 0;
    }
}

// Each `read` takes something off the front of what is left.
class Parser {
public:
    explicit Parser(std::string_view markup) : rest_(markup)
    {
        // Each round takes at least one letter, so this ends: `readWords` looks for the next sign
        // only from the second letter on, and thereby shows a '<' or '&' that the other two
        // refused.
        while (!rest_.empty())
            if (!readTag() && !readEntity()) readWords();
    }

    RichText text;

private:
    void append(std::u32string_view letters)
    {
        // Bold is counted apart from the fonts, so `</font>` does not end it. Only the new letters
        // get this look, and both lists stay equally long.
        Look look = fonts_.back();
        look.bold = bold_ > 0;
        text.letters += letters;
        text.looks.resize(text.letters.size(), look);
    }

    // Takes `npos` as well, for everything that is left.
    void skip(size_t count) { rest_.remove_prefix(std::min(count, rest_.size())); }

    void readWords()
    {
        const size_t end = rest_.find_first_of("<&", 1);
        append(withoutMarkup(rest_.substr(0, end)).letters);
        skip(end);
    }

    bool readTag()
    {
        if (rest_[0] != '<') return false;
        if (rest_.size() > 1 && rest_[1] != '/' && !std::isalpha(uint8_t(rest_[1]))) return false; // "1 < 2"
        const size_t end = rest_.find('>');
        if (end != rest_.npos) apply(lowerCase(std::string(rest_.substr(1, end - 1))));
        skip(end == rest_.npos ? end : end + 1);
        return true;
    }

    void apply(std::string_view tag)
    {
        const auto name = tag.substr(0, tag.find_first_of(Blanks));
        if (name == "br" || name == "br/") append(U"\n");
        if (name == "b") ++bold_;
        if (name == "/b" && bold_ > 0) --bold_;
        // The copy lets an inner font keep what it does not set itself. The first entry is never
        // popped, so `fonts_.back()` always exists.
        if (name == "font") applyFont(fonts_.emplace_back(Look(fonts_.back())), tag);
        if (name == "/font" && fonts_.size() > 1) fonts_.pop_back();
    }

    bool readEntity()
    {
        if (rest_.starts_with("&#")) return readCodePoint();
        for (const auto& [name, letter] : Entities) {
            const bool whole = rest_.starts_with(name);
            // True also for an entity cut off by the end of the text: "&am" is dropped, while the
            // sign in "a & b" matches no name and is shown.
            if (!whole && !name.starts_with(rest_)) continue;
            if (whole) append({&letter, 1});
            skip(name.size());
            return true;
        }
        return false;
    }

    bool readCodePoint()
    {
        const bool hex = rest_.starts_with("&#x");
        const size_t begin = hex ? 3 : 2, end = rest_.find_first_not_of("0123456789abcdefABCDEF", begin);
        // Nothing but digits up to the end: the entity is cut off and draws nothing.
        if (end == rest_.npos) {
            rest_ = {};
            return true;
        }
        const auto code = wholeNumber(rest_.substr(begin, end - begin), hex ? 16 : 10);
        if (!code || *code > 0x10FFFF || rest_[end] != ';') return false;
        // As a letter, not as markup: `&#60;` shows a '<' and opens no tag, `&#10;` is a line end
        // and `&#7;` vanishes.
        append(withoutMarkup(encodeUtf8(std::u32string(1, *code))).letters);
        skip(end + 1);
        return true;
    }

    std::string_view rest_;
    std::vector<Look> fonts_{Look{}};
    int bold_ = 0;
};

} // namespace

RichText parseMarkup(std::string_view markup) { return Parser(markup).text; }

RichText withoutMarkup(std::string_view text)
{
    RichText plain;
    char32_t before = 0;
    for (const char32_t letter : decodeUtf8(text)) {
        // "\r\n" gives one line end: the '\r' writes it, and the '\n' after it falls through every
        // branch.
        if (letter == '\r' || (letter == '\n' && before != '\r'))
            plain.letters += '\n';
        else if (letter == '\t')
            plain.letters += ' ';
        else if (letter >= ' ')
            plain.letters += letter;
        before = letter;
    }
    plain.looks.resize(plain.letters.size());
    return plain;
}

std::string escapeMarkup(std::string_view text)
{
    // The '&' has to come first, or the "&lt;" made from a '<' would become "&amp;lt;".
    return replaceAll(replaceAll(replaceAll(std::string(text), "&", "&amp;"), "<", "&lt;"), ">", "&gt;");
}

} // namespace engine
