/*
 * Shows three masked fields and sends their contents to the server once the new password has
 * passed two checks made here. init() builds the fields, submit() runs the checks and the call,
 * and the reply either explains the refusal or confirms the change and removes the popup.
 */
#include "game/title/settings/passwordchangepopup.h"
#include "game/api/userdataserver.h"
#include "game/guide/texts.h"
#include "game/menu/menuquestions.h"
#include "game/title/userinforecord.h"

namespace {

constexpr MenuText ChangePassword{309}, CurrentPassword{371}, NewPassword{372}, ConfirmPassword{373}, PasswordsDoNotMatch{374},
    PasswordNotUsable{375}, PasswordChanged{376}, RepeatPasswordHint{411}, PasswordHint{412};
constexpr Point Frame{766, 570};
constexpr Rect Panel{29, 100, 708, 340};
constexpr double PanelAlpha = 0.4; // so that the fields, which wear the same skin, stand out
// The step to the last field is 114 instead of 94, since the hint under the new password needs
// room of its own.
constexpr double OldY = 124, NewY = 218, ConfirmationY = 332;
constexpr double LabelX = 50, LabelWidth = 230, FieldX = 300, FieldWidth = 410, HintHeight = 36;
constexpr uint32_t HintColour = 0xE2625A;

constexpr size_t MostLetters = 16;
constexpr int NewPasswordRefused = -5;

} // namespace

void PasswordChangePopup::init()
{
    setBg(Frame.x, Frame.y);
    setPopupTitle(ChangePassword());
    usableCloseButton(true);
    popupContainer_->add(at(Panel, scale9(Skins::Inset)))->alpha = PanelAlpha;
    oldPassword_ = addField(OldY, CurrentPassword());
    newPassword_ = addField(NewY, NewPassword(), PasswordHint());
    confirmation_ = addField(ConfirmationY, ConfirmPassword(), RepeatPasswordHint());
    addButton(OKButton, Place::Middle, {this, &PasswordChangePopup::submit});
}

Ref<TextInput> PasswordChangePopup::addField(double y, const std::string& label, const std::string& hint)
{
    // All three fields take the same letters and at most 16 of them, the current password
    // included.
    const auto field = inputField(FieldWidth, {.allowed = AccountLetters, .maxLength = MostLetters, .masked = true});
    const TextStyle labelStyle{.width = LabelWidth, .height = field->height(), .size = 24, .colour = Palette::Text, .align = Align::Right};
    const TextStyle hintStyle{.width = FieldWidth, .height = HintHeight, .size = 19, .colour = HintColour};
    attachContainer(make<Text>(labelStyle, label), LabelX, y);
    // Sits directly beneath the field. The current password passes no hint, which leaves this text
    // empty.
    attachContainer(make<Text>(hintStyle, hint), FieldX, y + field->height());
    return attachContainer(field, FieldX, y);
}

void PasswordChangePopup::submit()
{
    // The rules for a password come first, then the comparison, and the first failure ends the
    // method with nothing sent. The current password is not checked here; the server judges it.
    if (const std::string mistake = passwordMistake(newPassword_->text()); !mistake.empty()) return notiPopup(mistake);
    if (newPassword_->text() != confirmation_->text()) return notiPopup(PasswordsDoNotMatch());

    // Also a player who has closed the dialog meanwhile must learn which password holds now.
    const auto tell = [changed = Callback<>{this, &PasswordChangePopup::remove}](const Reply& reply) {
        // Two codes get a text of their own: -5 says that the new password cannot be used,
        // WRONG_PASSWORD that the passwords do not match. The fields keep their contents for
        // another try.
        if (!reply.ok()) return notiRefusal(reply, {{NewPasswordRefused, PasswordNotUsable()}, {WRONG_PASSWORD, PasswordsDoNotMatch()}});
        notiPopup(PasswordChanged());
        changed();
    };
    // There are two owners on purpose: the answer belongs to api(), so that its message does not
    // depend on this popup, while the removal inside it belongs to the popup.
    api().changePassword(oldPassword_->text(), newPassword_->text(), confirmation_->text(), {&api(), tell});
}
