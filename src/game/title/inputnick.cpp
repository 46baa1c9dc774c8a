#include "game/title/inputnick.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"

namespace {

constexpr MenuText NicknameTitle{341};
constexpr PopupText AskNickname{15};
constexpr double TextY = 96, TextHeight = 110, InputY = 222, InputWidth = 440;
constexpr Point IdFrame{600, 412};

constexpr auto KanaAndIdeographs = "\u3041-\u3093\u30FC\u30A1-\u30F6\uF900-\uFAFF"; // the other ideographs are among the account's letters
constexpr auto Forbidden = "_[]^";
constexpr size_t FewestLetters = 2, MostLetters = 20, MostBytes = 14;

// As the server counts, in EUC-KR.
size_t byteCount(const std::u32string& letters)
{
    return letters.size() + std::ranges::count_if(letters, [](char32_t letter) { return letter >= 0x80; });
}

} // namespace

void InputNick::init()
{
    setBg();
    setPopupTitle(NicknameTitle());
    addText({.height = TextHeight, .size = 26, .leading = 6}, TextY, AskNickname());
    const auto input = inputField(InputWidth, {.allowed = AccountLetters + KanaAndIdeographs, .maxLength = MostLetters});
    input_ = attachContainer(input, (frameSize().x - InputWidth) / 2, InputY);
    input_->changed.on(this, &InputNick::applyRules);
    okButton_ = addButton(OKButton, Place::Middle, {this, [this](const ButtonClickData& click) { button_click.emit(click); }});
    applyRules();
}

void InputNick::applyRules()
{
    const std::string text = input_->text();
    const std::u32string letters = engine::decodeUtf8(text);
    if (text.find_first_of(Forbidden) != text.npos || byteCount(letters) > MostBytes) return input_->text(accepted_);
    accepted_ = text;
    letters.size() >= FewestLetters ? okButton_->btnEnable() : okButton_->btnDisable();
}

void InputId::init()
{
    setBg(IdFrame.x, IdFrame.y);
    addText({.height = TextHeight, .size = 30}, TextY, phrase(Phrases::EnterId));
    input_ = attachContainer(inputField(InputWidth, {.maxLength = MostLetters}), (IdFrame.x - InputWidth) / 2, InputY);
    input_->text(player().yappoId());
    addButton(OKButton, Place::Middle, {this, &InputId::ok});
}

void InputId::ok(const ButtonClickData& click)
{
    if (input_->text().empty()) return;
    player().yappoId(input_->text());
    button_click.emit(click);
    close();
}
