/*
 * Offers Facebook or e-mail and passes the choice to the title scene as an event, then closes. The
 * purpose, set from outside, decides the title and the page that e-mail leads to.
 */
#include "game/title/titlejoinselectpopup.h"
#include "game/guide/texts.h"

namespace {

constexpr ButtonText LogInTitle{71}, JoinLabel{72};
constexpr MenuText LogInAgain{370};
constexpr double ButtonX = 153, FacebookY = 130, EmailY = 262;
constexpr ButtonLook FacebookButton{"login_facebook_button", {"login_bt_facebook"}}, EmailButton{"login_email_button", {"login_bt_quorl"}};

} // namespace

void TitleJoinSelectPopup::init()
{
    setBg();
    usableCloseButton(true);
    attachContainer(make<BaseButton>(FacebookButton), ButtonX, FacebookY)->button_click.on(this, &TitleJoinSelectPopup::chooseFacebook);
    attachContainer(make<BaseButton>(EmailButton), ButtonX, EmailY)->button_click.on(this, &TitleJoinSelectPopup::chooseEmail);
}

void TitleJoinSelectPopup::setPurpose(Purpose purpose)
{
    purpose_ = purpose;
    setPopupTitle(purpose == Purpose::Login ? LogInTitle() : purpose == Purpose::Join ? JoinLabel() : LogInAgain());
}

void TitleJoinSelectPopup::chooseFacebook()
{
    titleEvents().facebookLogin.emit();
    close();
}

void TitleJoinSelectPopup::chooseEmail()
{
    // Login and ReLogin both lead to the login page; they differ in the title alone.
    const auto page = purpose_ == Purpose::Join ? TitleSceneEvent::PAGE_JOIN : TitleSceneEvent::PAGE_LOGIN;
    // `true` asks for the saved id, which the login page fills in if it is a member's.
    titleEvents().movePage.emit(page, true);
    close();
}
