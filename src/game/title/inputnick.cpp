/*
 * Two dialogs that each read one line of text. The nickname dialog rechecks its OK button when the
 * input accepts a change, and leaves storing and closing to its listener; the account dialog
 * checks on OK, stores the entry itself and closes.
 */
#include "game/title/inputnick.h"
#include "game/guide/phrases.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"

namespace {

constexpr MenuText NicknameTitle{341};
constexpr PopupText AskNickname{15};
constexpr double TextY = 96, TextHeight = 110, InputY = 222, InputWidth = 440;
constexpr Point IdFrame{600, 412};

constexpr size_t MostLetters = 20;

} // namespace

void InputNick::init()
{
    setBg();
    setPopupTitle(NicknameTitle());
    addText({.height = TextHeight, .size = 26, .leading = 6}, TextY, AskNickname());
    const auto input = make<NicknameInput>(inputStyle(InputWidth), scale9(Skins::Inset));
    input_ = attachContainer(input, (frameSize().x - InputWidth) / 2, InputY);
    input_->accepted.on(this, &InputNick::applyRules);
    okButton_ = addButton(OKButton, Place::Middle, {this, [this](const ButtonClickData& click) { button_click.emit(click); }});
    // Needed once by hand to set the button's first state, and last, because it uses both the
    // field and the button.
    applyRules();
}

void InputNick::applyRules() { input_->isLongEnough() ? okButton_->btnEnable() : okButton_->btnDisable(); }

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
    // With nothing typed the dialog stays open and no one is told.
    if (input_->text().empty()) return;
    // Stored before the signal, so that listeners already find the new index.
    player().yappoId(input_->text());
    button_click.emit(click);
    close();
}
