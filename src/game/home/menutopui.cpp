/*
 * Builds all the parts of the top bar once, then shows, hides and moves them as the page changes.
 * `layOut` chooses between the home bar, the titled bar and a bare one. Locks and tutorials don't
 * hide anything: they work through the `touchable` flags of the controls. `layOut` writes that
 * flag for the back button too, so whichever call comes last decides.
 */
#include "game/home/menutopui.h"
#include "game/home/systembuffslotlist.h"
#include "game/home/userinfopanel.h"
#include "game/home/userlevelinfo.h"
#include "game/menu/counters/counterpanel.h"
#include "game/menu/scenestatuspanel.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/popupmanager.h"

namespace {

constexpr double Top = 11;
constexpr Rect Shade{0, 0, 1280, 120};
constexpr Point PlayerPlace{16, 8}, GaugePlace{16, 60}, BuffPlace{72, 90}, MailPlace{1111, Top}, OptionPlace{1192, Top};
constexpr Point BackPlace{18, Top}, TitlePlace{100, Top};
constexpr Point TicketPlace{359, Top}, GoldPlace{609, Top}, CashPlace{860, Top};
constexpr double CountersShift = 162; // into the room that mail and settings leave
// The first and the last are places on the bar, but `HelpAfterTitle` is an offset from the title's
// top right corner.
constexpr Point HelpAtHome{12, 86}, HelpAfterTitle{4, 5}, HelpInCamera{1176, 550};

} // namespace

MenuTopUI::MenuTopUI()
{
    shade_ = add(at(Shade, untouchable(image("menu_bg_top"))));

    homeOnly_ = add(make<Container>());
    const auto playerPanel = make<UserInfoPanel>();
    playerPanel->select_ui_panel.on(this, [](int) { popups().getPopup(PopupType::USER_LEVELUP_INFO_POPUP); });
    player_ = homeOnly_->add(at(PlayerPlace, playerPanel));
    gauge_ = homeOnly_->add(at(GaugePlace, make<UserLevelInfo>()));
    mail_ = homeOnly_->add(at(MailPlace, buttons().getButton(ButtonType::MAIL_BUTTON)));
    option_ = homeOnly_->add(at(OptionPlace, buttons().getButton(ButtonType::OPTION_BUTTON)));
    homeOnly_->add(at(BuffPlace, make<SystemBuffSlotList>()));

    title_ = add(at(TitlePlace, make<SceneStatusPanel>()));
    back_ = add(at(BackPlace, buttons().getButton(ButtonType::MENU_BACK_PAGE_BUTTON)));
    // Has no place yet: `layOut` gives it one for each kind of bar.
    help_ = add(buttons().getButton(ButtonType::MENU_HELP_BUTTON));

    // A container of their own lets one change of x or of visibility act on all three counters.
    counters_ = add(make<Container>());
    ticket_ = counters_->add(at(TicketPlace, make<TicketPanel>()));
    gold_ = counters_->add(at(GoldPlace, make<CounterPanel>(GoldPanel)));
    cash_ = counters_->add(at(CashPlace, make<CounterPanel>(CashPanel)));

    player().lockChanged.on(this, &MenuTopUI::followLock);
}

void MenuTopUI::layOut(const PageLayout& layout)
{
    using enum TopBarLayout;
    const bool home = layout.topBar == InfoPanel;
    // A layout that is neither home nor titled gives a third state: shade, counters and title are
    // gone, and just the help button may remain.
    const bool titled = layout.topBar == StatusPanel || layout.topBar == StoryMap || layout.topBar == StartChapter;

    homeOnly_->visible = home;
    title_->visible = back_->visible = back_->touchable = titled;
    shade_->visible = counters_->visible = home || titled;
    // On a titled page the cash counter stands at 860 + 162 = 1022. At home it must stay at 860,
    // clear of the mail button at 1111.
    counters_->x = titled ? CountersShift : 0;
    help_->visible = layout.helpVisible;

    if (titled) {
        // Must come before the help button is placed, since that place depends on the width of the
        // title just set.
        title_->setMenuStatus(layout.page);
        placeHelpAfterTitle();
    } else
        at(home ? HelpAtHome : HelpInCamera, help_);
    // Comes last because mode 2 overrides the place that the help button was given above.
    setStatusPanelMode(layout.statusPanelMode);
}

void MenuTopUI::setStatusPanelMode(int mode)
{
    if (mode == 2) placeHelpAfterTitle();
}

// With the title at 100, 11 and a width of 200, the help button goes to 100 + 200 + 4 = 304 and 11
// + 5 = 16. It doesn't follow by itself when the title changes later.
void MenuTopUI::placeHelpAfterTitle() { at(title_->x + title_->width() + HelpAfterTitle.x, title_->y + HelpAfterTitle.y, help_); }

void MenuTopUI::followLock(TopBarLock control, bool locked)
{
    switch (control) {
    case TopBarLock::preventBack: back_->touchable = !locked; break;
    case TopBarLock::preventGold: gold_->touchable = !locked; break;
    case TopBarLock::preventCash: cash_->touchable = !locked; break;
    case TopBarLock::preventTicket: ticket_->touchable = !locked; break;
    case TopBarLock::preventHome: break; // the bar has no such button
    }
}

void MenuTopUI::takeTouches(bool on)
{
    // Hidden controls are set as well, so the state holds when a page change brings them into
    // view. The buff icons and the title aren't in the list and keep their own state.
    for (const auto& control : {player_, gauge_, mail_, option_, back_, help_, ticket_, gold_, cash_}) control->touchable = on;
}

void MenuTopUI::tutorialMail()
{
    // Everything goes off first; in the other order this call would undo the two exceptions.
    allDisable();
    back_->touchable = mail_->touchable = true;
}
