/*
 * Builds the account tab once, in the constructor: three lines of text at the top and two rows of
 * buttons beneath. Each button gets one of the free functions above the constructor as its action.
 * Some act directly, by opening a browser page or a popup or by signing out; others send a click
 * with a button type and leave the work to whoever answers it. The values are read while building,
 * so a later change shows only in a new instance.
 */
#include "game/title/settings/infooptionmenucontent.h"
#include "engine/net/http.h"
#include "engine/system/device.h"
#include "game/api/userdataserver.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/base/scenes.h"
#include "game/base/settings.h"
#include "game/guide/texts.h"
#include "game/player/playerdatamanager.h"
#include "game/title/settings/passwordchangepopup.h"
#include "game/title/termsmanager.h"
#include "game/title/userinforecord.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr PopupText VersionLabel{38}, AccountLabel{39}, CreditsLabel{40}, HelpLabel{42};
constexpr MenuText ChangePassword{309}, TermsOfService{310}, PlayerNumber{311};
constexpr ButtonText DeleteAccount{69};
constexpr Rect Panel{29, 183, 767, 216};
constexpr Rect FirstLabel{55, 201, 220, 60}, FirstValue{285, 201, 485, 60};
constexpr Rect UpperRow{29, 420, 767, 82}, LowerRow{29, 516, 767, 82};
constexpr double ButtonGap = 14;

// Those that are shown share the row evenly.
void spread(Rect row, std::vector<Ref<BaseButton>> buttons)
{
    // Hidden buttons must go before the count is taken, or they would leave a hole in the row.
    std::erase_if(buttons, [](const auto& button) { return !button->visible; });
    // The gap is added once to the width because the last button has none after it. Three buttons
    // in 767 give 781 / 3, rounded to a pitch of 260 and a width of 246, at x 29, 289 and 549. Two
    // give a pitch of 391 and a width of 377. Rounding keeps the edges on whole pixels, at the
    // cost of a pixel at the right end.
    const double pitch = std::round((row.width + ButtonGap) / buttons.size());
    for (int i = 0; const auto& button : buttons) at(row.x + pitch * i++, row.y, button)->setSizeButton(pitch - ButtonGap, row.height);
}

void openHelpPage()
{
    using engine::percentEncode;
    retention("configure_info_cafe");
    auto& device = engine::Device::getInstance();
    const GameInfo& game = gameInfo();
    const char* os = game.isAndroid() ? "Android" : game.isIos() ? "iOS" : "PC";
    // The model and the player's number may hold characters that would break the query, so both
    // are encoded. An empty model is sent as "pc".
    device.openBrowser(concat(Settings::getInstance().helpSite, "/?gameCode=mv&lang=", game.language,
                              "&deviceModel=", percentEncode(device.model.empty() ? "pc" : device.model), "&os=", os,
                              "&userid=", percentEncode(player().yappoId())));
}

void logOut()
{
    // Switches that were not yet applied are lost here, since the popup writes them only in its
    // close button's handler.
    popups().removePopup(PopupType::OPTION_POPUP);
    api().signOut(SceneInfo::SCENE_TITLE);
}

void showCredits() { sendClick({.buttonType = ButtonType::DEVELOP_INFO_BUTTON}); }

void changePassword() { popups().getPopup<PasswordChangePopup>(); }

void openTerms() { engine::Device::getInstance().openBrowser(TermsManager::termsMsUrl()); }

// Only the main menu answers: inside a chapter nobody can withdraw.
void withdraw() { sendClick({.buttonType = ButtonType::DROP_OUT_BUTTON}); }

} // namespace

InfoOptionMenuContent::InfoOptionMenuContent()
{
    add(at(Panel, scale9(Skins::Inset)));
    addLine(0, VersionLabel(), gameInfo().getVersion());
    addLine(1, AccountLabel(), maskGuestId(player().userData.name));
    addLine(2, PlayerNumber(), player().yappoId());

    const auto credits = addButton(ButtonType::DEVELOP_INFO_BUTTON, CreditsLabel(), showCredits);
    // Has to be hidden before spread() runs, which then divides the row between the other two.
    credits->visible = false;
    spread(UpperRow,
           {credits, addButton(ButtonType::CAFE_LINK_BUTTON, HelpLabel(), openHelpPage),
            addButton(ButtonType::CSCENTER_BUTTON, LogOutLabel(), logOut)});

    const auto password = addButton("", ChangePassword(), changePassword);
    // A disabled button stays visible and so keeps its third of the row.
    if (api().isGuestMode || UserInfoRecord::load().facebook) password->btnDisable(); // they have none
    // The empty types mark buttons that work through their action alone.
    spread(LowerRow, {password, addButton("", TermsOfService(), openTerms), addButton("", DeleteAccount(), withdraw)});
}

void InfoOptionMenuContent::addLine(int line, const std::string& label, const std::string& value)
{
    // Lines are as high as the first label: 0, 1 and 2 start at y 201, 261 and 321, and the last
    // ends at 381, within the panel's 399.
    const double y = FirstLabel.y + line * FirstLabel.height;
    addLabel({FirstLabel.x, y, FirstLabel.width, FirstLabel.height}, label);
    const TextStyle style{
        .width = FirstValue.width, .height = FirstValue.height, .size = 24, .colour = Palette::Quiet, .align = Align::Left};
    add(at(FirstValue.x, y, make<Text>(style, value)));
}

// `action` is a plain function pointer, so it can carry no state; what an action needs it must
// fetch itself when tapped.
Ref<BaseButton> InfoOptionMenuContent::addButton(const char* type, const std::string& label, void (*action)())
{
    const auto button = add(make<BaseButton>(OptionInfoButton.as(type)));
    button->setText(label);
    button->button_click.on(this, action);
    return button;
}
