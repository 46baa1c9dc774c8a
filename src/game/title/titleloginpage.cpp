/*
 * Signs in an existing member through the shared form, and sends requests for help with a
 * forgotten password. Both ways begin with `checkId`, which shows its own message, so the callers
 * just return when it fails.
 */
#include "game/title/titleloginpage.h"
#include "game/api/userdataserver.h"
#include "game/base/localmemory.h"
#include "game/guide/texts.h"
#include "game/menu/menuquestions.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/resourcemanager.h"
#include "game/server/tsmanager.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr ErrorText InvalidEmail{53}, EnterEmail{60}, EnterPassword{61};
constexpr MenuText PasswordHelp{391};
constexpr ButtonText ForgotIt{41};
constexpr Point LogoCentre{640, 170};
constexpr double LogoScale = 0.8, IdY = 324, RowHeight = 90, FindGap = 18;

constexpr auto FindPasswordButton =
    ButtonLook{ButtonType::FIND_PASSWORD_BUTTON, {"login_bt1", {15, 15, 142, 31}}}.sized(220, 60).labelled(ForgotIt, 22);

} // namespace

TitleLoginPage::TitleLoginPage(bool withSavedId) : TitleFormPage("login_txt6", IdY, RowHeight)
{
    add(at(LogoCentre, centred(make<Image>(resources().getLoginMainTitle()))))->scale(LogoScale);

    const auto saved = UserInfoRecord::load();
    // A guest's id is no e-mail address and would be refused by `checkId`, so the field then stays
    // empty.
    if (withSavedId && saved.isSaved() && saved.isMember()) id_->text(saved.guestId);
    // The button is left out if the saved account came through Facebook. Otherwise it stands to
    // the right of the password, at x = 400 + 480 + 18 = 898.
    if (!saved.facebook)
        add(at(FieldX + FieldWidth + FindGap, password_->y, make<BaseButton>(FindPasswordButton)))
            ->button_click.on(this, &TitleLoginPage::findPassword);
}

bool TitleLoginPage::checkId() const
{
    if (checkEmailId(id_->text())) return true;
    notiPopup(id_->text().empty() ? EnterEmail() : InvalidEmail());
    return false;
}

void TitleLoginPage::submit()
{
    if (!checkId()) return;
    // Only an empty password is stopped here; whether it is the right one is for the server to
    // say.
    if (password_->text().empty()) return notiPopup(EnterPassword());
    const auto signedIn = [] {
        // `login` runs this after `signIn` has admitted the member, so `serverToken` is already
        // the new one.
        transport().setSpUserToken(player().serverToken);
        LocalRecord(LocalMemory::KEY_RANK_RESET).save({{"time", 0}}); // this member has claimed nothing on this device yet
    };
    login(id_->text(), password_->text(), {this, signedIn});
}

void TitleLoginPage::findPassword()
{
    if (!checkId()) return;
    // The answer comes later, when the field may hold something else, so the message names the
    // address that was sent.
    const std::string email = id_->text();
    api().findPassword(email, {this, [email] { popups().showMessagePopup(concat(email, "\n", PasswordHelp())); }});
}
