/*
 * Shows the stored account and three buttons: start, log in and join. Start disables the buttons
 * and asks the scene to begin the login, and they stay so until `buttonAble` is called from
 * outside. The other two only ask for the popup that offers Facebook or e-mail, each with its own
 * purpose.
 */
#include "game/title/titlestartpage.h"
#include "game/guide/texts.h"
#include "game/resources/pictures.h"
#include "game/title/anesnsmanager.h"
#include "game/title/userinforecord.h"

using Purpose = TitleSceneEvent::Purpose;

namespace {

constexpr ButtonText LogInLabel{39}, JoinLabel{72};
constexpr auto GuestMode = "Guest Mode";
constexpr Rect AccountLine{330, 550, 620, 40};
constexpr double AccountMargin = 16;
constexpr Point StartPlace{470, 604}, LoginPlace{224, 611}, JoinPlace{826, 611};

constexpr auto LoginStartButton = ButtonType_Image.as("login_start_button").skinned({"login_bt_start"}).withIcon("kr_txt_login_start");
constexpr auto DefaultButton1_2 = ButtonTypeA.as("defaultButton1").sized(230, 74);

} // namespace

TitleStartPage::TitleStartPage()
{
    showAccount();
    const auto addButton = [this](Point place, const ButtonLook& look) {
        // The vector keeps each button for `start` and `buttonAble`. The lambda returns a copy of
        // the reference, so the vector may grow without harm to it.
        return buttons_.emplace_back(add(at(place, make<BaseButton>(look))));
    };
    addButton(StartPlace, LoginStartButton)->button_click.on(this, &TitleStartPage::start);
    addButton(LoginPlace, DefaultButton1_2.labelled(LogInLabel, 28))->button_click.on(this, [] {
        titleEvents().popupJoin.emit(Purpose::Login);
    });
    addButton(JoinPlace, DefaultButton1_2.labelled(JoinLabel, 28))->button_click.on(this, [] {
        titleEvents().popupJoin.emit(Purpose::Join);
    });
}

void TitleStartPage::showAccount()
{
    const auto account = UserInfoRecord::load();
    // A member is shown by address, a guest as "Guest Mode" with the masked id in brackets, and a
    // device without an account as plain "Guest Mode".
    std::string line = account.isMember() ? account.guestId : GuestMode;
    if (account.guestId.empty())
        socialLogin().logoutFacebook();
    else if (!account.isMember())
        line += concat(" (", maskGuestId(account.guestId), ")");

    add(at(AccountLine, image("login_main_id_bg")));
    const TextStyle style{
        .width = AccountLine.width - 2 * AccountMargin, .height = AccountLine.height, .size = 22, .colour = Palette::Text};
    add(at(AccountLine.x + AccountMargin, AccountLine.y, make<Text>(style, line)));
    if (account.isMember() && account.facebook) add(at(AccountLine.x, AccountLine.y, image("fb_symbol")))->alignPivot(1, 0);
}

void TitleStartPage::start()
{
    // The buttons are disabled first because the scene acts inside `emit`. If it calls
    // `buttonAble` there, disabling them afterwards would undo that.
    for (const auto& button : buttons_) button->btnDisable();
    titleEvents().startLogin.emit();
}

void TitleStartPage::buttonAble()
{
    for (const auto& button : buttons_) button->btnEnable();
}
