/*
 * Lays out the form that login and joining share, and runs the login call for both. A click on the
 * right button goes to the derived page's `submit`, which checks what was typed and may then call
 * `login`. That disables both buttons until the reply, hands the reply to `signIn`, and on success
 * leads back to the start page. Cancel only asks the title scene for the previous page.
 */
#include "game/title/titleformpage.h"
#include "game/guide/texts.h"
#include "game/server/tsmanager.h"
#include "game/title/anesnsmanager.h"

namespace {

constexpr MenuText EmailLabel{269}, PasswordLabel{270};
constexpr Rect Frame{130, 30, 1020, 660};
constexpr double LabelWidth = 220, LabelGap = 22;
constexpr Point CancelPlace{288, 560}, SubmitPlace{657, 560};

constexpr auto DefaultButton3 = ButtonTypeB.as("title_submit_button").sized(335, 95);
constexpr auto CancelButton = DefaultButton3.as("title_cancel_button").withIcon("login_txt7");

} // namespace

TitleFormPage::TitleFormPage(const char* action, double idY, double rowHeight)
{
    add(darkSheet());
    add(at(Frame, scale9(Skins::Frame)));
    id_ = addField(EmailLabel(), idY, {.allowed = AccountLetters + "@.", .maxLength = 64});
    password_ = addPasswordField(PasswordLabel(), idY + rowHeight);

    cancelButton_ = add(at(CancelPlace, make<BaseButton>(CancelButton)));
    cancelButton_->button_click.on(this, [] { titleEvents().prevPage.emit(); });
    submitButton_ = add(at(SubmitPlace, make<BaseButton>(DefaultButton3.withIcon(action))));
    // `submit` is pure virtual here, but it is called only on a click, when the derived page is
    // complete.
    submitButton_->button_click.on(this, &TitleFormPage::submit);
}

Ref<TextInput> TitleFormPage::addPasswordField(const std::string& label, double y)
{
    // The field takes up to 32 characters, more than `passwordMistake` accepts, so a new
    // password's length still has to be checked.
    return addField(label, y, {.allowed = AccountLetters, .maxLength = 32, .masked = true});
}

Ref<TextInput> TitleFormPage::addField(const std::string& label, double y, const InputOptions& options)
{
    const auto field = add(at(FieldX, y, inputField(FieldWidth, options)));
    const TextStyle style{.width = LabelWidth, .height = field->height(), .size = 26, .colour = Palette::Text, .align = Align::Right};
    add(at(FieldX - LabelGap - LabelWidth, y, make<Text>(style, label)));
    return field;
}

void TitleFormPage::buttonsUsable(bool usable)
{
    for (const auto& button : {cancelButton_, submitButton_}) usable ? button->btnEnable() : button->btnDisable();
}

void TitleFormPage::login(const std::string& id, const std::string& password, Callback<> signedIn)
{
    const auto answered = [this, id, signedIn](const Reply& reply) {
        buttonsUsable(true);
        const SignIn outcome = signIn({.guestId = id}, reply);
        // `signIn` has already told the player, so a second message would be one too many.
        if (outcome == SignIn::NotStored) return;
        if (outcome == SignIn::Refused) return notiLoginRefusal(reply);
        signedIn();
        socialLogin().logoutFacebook();
        // This must stay last: the scene removes this page before `emit` returns.
        titleEvents().firstPage.emit();
    };
    buttonsUsable(false);
    transport().excute("zrLogin", {}, {{"userid", id}, {"passwd", password}}, {this, answered});
}
