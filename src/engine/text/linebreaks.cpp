/*
 * Grades each letter of a text by how well it may begin a line. ICU's line rules say where a break
 * is allowed at all; for Japanese a second set of rules finds phrases, which `beginsPhrase`
 * corrects by looking at the letters on either side. `lineBreaks` joins the two in one walk from
 * the end, and there a phrase only decides between Good and InWord, as it cannot allow what the
 * strict rules forbid.
 */
#include "engine/text/linebreaks.h"
#include "engine/core/services.h"
#include <algorithm>
#include <unicode/brkiter.h>
#include <unicode/uscript.h>

namespace engine {
namespace {

bool isOfScript(char32_t letter, UScriptCode script)
{
    UErrorCode status = U_ZERO_ERROR;
    return uscript_getScript(UChar32(letter), &status) == script;
}

bool isHiragana(char32_t letter) { return isOfScript(letter, USCRIPT_HIRAGANA); }
bool isKatakana(char32_t letter) { return isOfScript(letter, USCRIPT_KATAKANA); }
bool isKanji(char32_t letter) { return isOfScript(letter, USCRIPT_HAN); }
bool isAnyOf(char32_t letter, std::u32string_view letters) { return letters.find(letter) != letters.npos; }

// Loading the rules takes far longer than using them, so they are kept.
class BreakRules : public Service<BreakRules> {
public:
    enum Kind { Words, Strict, Phrases };

    // For each letter, whether a line may begin with it.
    std::vector<bool> breaks(std::u32string_view letters, Kind kind)
    {
        std::vector<bool> breaks(letters.size());
        auto& rules = rules_[kind];
        UErrorCode status = U_ZERO_ERROR;
        // If this fails the slot stays empty: the text gets no breaks, and the next call tries
        // again.
        if (!rules) rules.reset(icu::BreakIterator::createLineInstance(Locales[kind], status));
        if (!rules) return breaks;

        const auto text = icu::UnicodeString::fromUTF32(reinterpret_cast<const UChar32*>(letters.data()), int(letters.size()));
        rules->setText(text);
        size_t i = 0;
        // ICU counts UTF-16 units and the result counts letters, so `i` moves on by code points:
        // in "a😀 b" the b is at unit 4 but is letter 3. The end of the text is a boundary too, yet
        // begins no line.
        for (int from = 0, to = rules->next(); to != icu::BreakIterator::DONE && to < text.length(); from = to, to = rules->next())
            breaks[i += text.countChar32(from, to - from)] = true;
        return breaks;
    }

private:
    static constexpr const char* Locales[] = {"en", "ja@lb=strict", "ja@lb=strict;lw=phrase"};
    std::unique_ptr<icu::BreakIterator> rules_[std::size(Locales)];
};

// The rules for phrases know words, not yet what hangs on them: 終わって|いません, 受け|取る, 能力|値, 三|枚, お|待ち.
bool beginsPhrase(std::u32string_view letters, size_t i, bool beginsWord)
{
    // Needs i >= 1. At the end of the text `second` is 0, which counts as no kanji.
    const char32_t before = letters[i - 1], next = letters[i], second = i + 1 < letters.size() ? letters[i + 1] : 0;
    const bool loneBefore = i < 2 || !isKanji(letters[i - 2]), afterKanji = isKanji(before);
    constexpr std::u32string_view Polite = U"おご", Digits = U"0123456789", Numbers = U"0123456789一二三四五六七八九十百千万";

    if (isAnyOf(next, Polite) && isKanji(second) && before != U'な') return true;
    if (!beginsWord) return false;

    if (isHiragana(next)) {
        if (!isHiragana(before)) return isAnyOf(before, U"、。！？…― \u3000"); // else it is a particle or an ending
        if (before == U'っ' || (isAnyOf(before, U"てで") && isAnyOf(next, U"いくおみ"))) return false;
        constexpr std::u32string_view Endings[] = {U"て", U"で", U"さい", U"しょ", U"ます", U"ませ", U"まし"};
        return std::ranges::none_of(Endings, [rest = letters.substr(i)](auto ending) { return rest.starts_with(ending); });
    }
    if (!isKanji(next)) return !isAnyOf(before, U"-～") && next != U'～' && !(afterKanji && isAnyOf(next, Digits));

    if (isAnyOf(before, Polite) || isAnyOf(before, Numbers)) return false;
    if (isAnyOf(before, U"きけしちびみり") && !loneBefore) return false; // a verb made of two
    // A lone kanji stays with the kanji behind it, and a last single kanji with the word before
    // it. 能力|値 is refused, as nothing follows 値; 能力|向上 is a phrase, as 向 has 上 after it.
    return !(afterKanji && loneBefore) && !((afterKanji || isKatakana(before)) && !isKanji(second));
}

} // namespace

bool isKana(char32_t letter) { return isHiragana(letter) || isKatakana(letter); }

std::vector<LineBreak> lineBreaks(std::u32string_view letters, bool japanese)
{
    auto& rules = BreakRules::getInstance();
    const auto allowed = rules.breaks(letters, japanese ? BreakRules::Strict : BreakRules::Words);
    const auto words = japanese ? rules.breaks(letters, BreakRules::Phrases) : allowed;

    std::vector<LineBreak> breaks(letters.size());
    int lettersAfter = 0;
    for (size_t i = letters.size(); i-- > 1;) {
        lettersAfter = letters[i] == '\n' ? 0 : lettersAfter + bool(u_isalnum(UChar32(letters[i])));
        // Counts letters and digits from here to the paragraph's end, without punctuation: in
        // 食べよう。 a break before う would leave one, before よ two. The other two conditions keep a
        // paragraph's first letter from standing alone on its line.
        const bool alone = lettersAfter < 2 || i == 1 || letters[i - 2] == '\n';
        // ICU's rules would also break between two Hangul syllables.
        const bool korean = isOfScript(letters[i - 1], USCRIPT_HANGUL) || isOfScript(letters[i], USCRIPT_HANGUL);
        if (!allowed[i] || alone || (korean && letters[i - 1] != ' ')) continue;
        breaks[i] = !japanese || beginsPhrase(letters, i, words[i]) ? LineBreak::Good : LineBreak::InWord;
    }
    return breaks;
}

} // namespace engine
