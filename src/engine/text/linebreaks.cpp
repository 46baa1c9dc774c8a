#include "engine/text/linebreaks.h"
#include "engine/core/services.h"
#include <unicode/brkiter.h>
#include <unicode/uscript.h>

namespace engine {
namespace {

bool isOfScript(char32_t letter, UScriptCode script)
{
    UErrorCode status = U_ZERO_ERROR;
    return uscript_getScript(UChar32(letter), &status) == script;
}

// Loading the rules takes far longer than using them, so they are kept.
class BreakRules : public Service<BreakRules> {
public:
    icu::BreakIterator* of(bool japanese)
    {
        auto& rules = rules_[japanese];
        UErrorCode status = U_ZERO_ERROR;
        if (!rules) rules.reset(icu::BreakIterator::createLineInstance(japanese ? "ja@lb=strict" : "en", status));
        return rules.get();
    }

private:
    std::unique_ptr<icu::BreakIterator> rules_[2];
};

} // namespace

bool isKana(char32_t letter) { return isOfScript(letter, USCRIPT_HIRAGANA) || isOfScript(letter, USCRIPT_KATAKANA); }

std::vector<bool> lineBreaks(std::u32string_view letters, bool japanese)
{
    std::vector<bool> breaks(letters.size());
    icu::BreakIterator* rules = BreakRules::getInstance().of(japanese);
    if (!rules) return breaks;
    const auto text = icu::UnicodeString::fromUTF32(reinterpret_cast<const UChar32*>(letters.data()), int(letters.size()));
    rules->setText(text);

    size_t i = 0;
    for (int from = 0, to = rules->next(); to != icu::BreakIterator::DONE && to < text.length(); from = to, to = rules->next()) {
        i += text.countChar32(from, to - from);
        const bool korean = isOfScript(letters[i - 1], USCRIPT_HANGUL) || isOfScript(letters[i], USCRIPT_HANGUL);
        breaks[i] = !korean || letters[i - 1] == ' ';
    }
    return breaks;
}

} // namespace engine
