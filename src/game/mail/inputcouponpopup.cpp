/*
 * Builds the coupon dialog and keeps its OK button in step with the length of the typed text.
 */
#include "game/mail/inputcouponpopup.h"

namespace {

constexpr ButtonText Title{28};
constexpr PopupText EnterTheCode{13}, OnlyOnce{14};
// The field takes more than is accepted, so a text of 15 to 20 characters can be typed but not
// sent.
constexpr size_t MostTyped = 20, LongestCode = 14;
const TextStyle Code{.width = 458, .height = 62, .size = 30};

} // namespace

void InputCouponPopup::init()
{
    setBg();
    setPopupTitle(Title());
    usableCloseButton(true);
    addText({.height = 80, .size = 30, .colour = 0xBA974C}, 112, EnterTheCode());
    addText({.height = 24, .size = 18, .colour = Palette::Red}, 190, OnlyOnce());
    const InputOptions options{.allowed = "A-z0-9", .maxLength = MostTyped, .padding = 10};
    input_ = attachContainer(make<TextInput>(Code, options, scale9(Skins::Inset)), 154, 223);

    const auto ok = addButton(OKButton, Place::Middle, {this, [this](const ButtonClickData& click) { button_click.emit(click); }});
    at(231, 328, ok)->btnDisable();
    // OK starts disabled, and a change judges the length anew: 14 characters enable it, 15 disable
    // it.
    input_->changed.on(this, [this, ok] { getCoupon().size() <= LongestCode ? ok->btnEnable() : ok->btnDisable(); });
}
