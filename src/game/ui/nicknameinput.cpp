/*
 * Checks a nickname after each change and puts back the last good text when a rule is broken.
 * `accepted_` holds that text, empty at first, and is replaced only by one that passes.
 */
#include "game/ui/nicknameinput.h"

namespace {

constexpr auto KanaAndIdeographs = "\u3041-\u3093\u30FC\u30A1-\u30F6\uF900-\uFAFF"; // the other ideographs are among the account's letters
// These lie between Z and a, so the allowed range A-z lets them in.
constexpr auto Forbidden = "_[]^";
constexpr size_t FewestLetters = 2, MostLetters = 20, MostBytes = 14;

// As the server counts, in EUC-KR.
size_t byteCount(const std::u32string& letters)
{
    // A letter from 0x80 up counts twice: two Hangul letters and two Latin ones make 6 bytes.
    // Seven Hangul letters fill the 14, and an eighth is refused.
    return letters.size() + std::ranges::count_if(letters, [](char32_t letter) { return letter >= 0x80; });
}

} // namespace

NicknameInput::NicknameInput(TextStyle style, Ref<DisplayObject> background, std::string prompt)
    : TextInput(std::move(style),
                {.allowed = AccountLetters + KanaAndIdeographs,
                 .maxLength = MostLetters,
                 .prompt = std::move(prompt),
                 .padding = 10,
                 .promptSize = 16,
                 .promptColour = 0x9C968D},
                std::move(background))
{
    changed.on(this, &NicknameInput::applyRules);
}

// Counts letters, not bytes, so a single Hangul letter is too short.
bool NicknameInput::isLongEnough() const { return engine::decodeUtf8(text()).size() >= FewestLetters; }

void NicknameInput::applyRules()
{
    const std::string typed = text();
    if (typed.find_first_of(Forbidden) != typed.npos || byteCount(engine::decodeUtf8(typed)) > MostBytes) return text(accepted_);
    accepted_ = typed;
    accepted.emit();
}
