/*
 * Turns an e-mail address and a password into an account, and carries a stored guest over into it.
 * The constructor looks for a guest and, if there is one, fetches its token by logging in with its
 * id alone. `submit` checks the input and calls `join` once the guest's state is known, fetching
 * again if it is not. A successful `join` passes the same id and password on to `login`, which
 * signs in and leaves the page.
 */
#include "game/title/titlejoinpage.h"
#include "game/base/adbrixmanager.h"
#include "game/guide/texts.h"
#include "game/menu/menuquestions.h"
#include "game/resources/pictures.h"
#include "game/server/tsmanager.h"

namespace {

constexpr ErrorText WrongEmailOrPassword{52};
constexpr MenuText EnterAddress{379}, NotAnAddress{380}, PasswordsDiffer{381}, RepeatPassword{411}, PasswordHint{412};
constexpr Rect TitleBand{141, 39, 998, 74};
constexpr double IdY = 168, RowHeight = 120, HintHeight = 36;

} // namespace

TitleJoinPage::TitleJoinPage() : TitleFormPage("login_txt8", IdY, RowHeight)
{
    add(at(TitleBand, image("popup_title_bg")));
    add(at(TitleBand.centre(), centred(image("login_txt1"))));
    confirmation_ = addPasswordField(RepeatPassword(), IdY + 2 * RowHeight);

    const TextStyle hint{.width = FieldWidth, .height = HintHeight, .size = 20, .colour = Palette::Text};
    for (const auto& [field, text] : {std::pair{id_, EnterAddress()}, {password_, PasswordHint()}, {confirmation_, RepeatPassword()}})
        add(at(FieldX, field->y + field->height(), make<Text>(hint, text)));

    // A stored member is not taken over: `guestId_` then stays empty, as on a device without an
    // account, and joining needs no token.
    if (const auto saved = UserInfoRecord::load(); !saved.isMember()) guestId_ = saved.guestId;
    if (!guestId_.empty()) fetchGuestToken({});
}

void TitleJoinPage::fetchGuestToken(Callback<> done)
{
    const auto answered = [this, done](const Reply& reply) {
        guestToken_ = json::text(reply.response, "userToken");
        guestGone_ = reply.code() == UNKNOWN_ID || reply.code() == ACCOUNT_WITHDRAWN;
        // This has to come before `done`, which may start `join`, and that disables the buttons
        // again.
        buttonsUsable(true);
        done();
    };
    buttonsUsable(false);
    transport().excute("zrLogin", {}, {{"userid", guestId_}}, {this, answered});
}

std::string TitleJoinPage::mistake() const
{
    // The first mistake found is the one told, from the top field down. The repeated password is
    // compared only after the password itself has passed.
    if (id_->text().empty()) return EnterAddress();
    if (!checkEmailId(id_->text())) return NotAnAddress();

    const std::string password = password_->text();
    if (const std::string text = passwordMistake(password); !text.empty()) return text;
    return password == confirmation_->text() ? "" : PasswordsDiffer();
}

void TitleJoinPage::submit()
{
    if (const std::string text = mistake(); !text.empty()) return notiPopup(text);
    const std::string id = id_->text(), password = password_->text();
    // Joining may go ahead if there is no guest, if the server no longer knows the guest, or if
    // its token is here.
    const auto mayJoin = [this] { return guestId_.empty() || guestGone_ || !guestToken_.empty(); };
    if (mayJoin()) return join(id, password);

    // Without the guest's token the server would make a new account, and that would replace the only key to the guest's.
    fetchGuestToken({this, [=, this] {
                         // The answer to the fetch may have changed `guestGone_` or `guestToken_`,
                         // so the question is asked again. If neither has, no account is made, and
                         // the buttons are already usable for another try.
                         if (mayJoin()) join(id, password);
                     }});
}

void TitleJoinPage::join(const std::string& id, const std::string& password)
{
    // The lambda copies `id` and `password`, because the caller's strings are gone when the reply
    // comes.
    const auto answered = [=, this](const Reply& reply) {
        transport().delSpUserToken();
        if (reply.code() == ERROR_NONE) return login(id, password, {this, [] { firstTimeExperience("SignUpNaturall_complete"); }});
        notiRefusal(reply,
                    {{ID_TAKEN, WrongEmailOrPassword()}, {MALFORMED_PASSWORD, WrongEmailOrPassword()}, {NO_EMAIL_ID, NotAnAddress()}});
        buttonsUsable(true);
    };
    buttonsUsable(false);
    // The guest's token goes along with this one call and is taken off as soon as the reply
    // arrives. Without a guest, a token left from earlier must not go out in its place.
    guestToken_.empty() ? transport().delSpUserToken() : transport().setSpUserToken(guestToken_);
    transport().excute("zrJoin", {}, {{"userid", id}, {"passwd", password}}, {this, answered});
}
