/*
 * Builds the mailbox and keeps it in step with the three mail lists. `init` lays out the frame and
 * the tabs and asks for the mail data, and `initContent` is the callback that fills the rows. From
 * then on a change to a list refills its rows, and `refresh` works out the marks, the empty view
 * and the button for all mails. The trays, the enum and the tab labels share one order, so an
 * index means the same in each of them.
 */
#include "game/mail/mailpopup.h"
#include "game/base/adbrixmanager.h"
#include "game/base/gameinfo.h"
#include "game/mail/mailslot.h"
#include "game/menu/tutorial/menuchecktutorial.h"
#include "game/menu/tutorial/tutorialmanager.h"
#include "game/progress/maildatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"
#include "game/ui/label.h"

namespace {

constexpr MenuText TicketsTab{32}, DrawsTab{167}, GiftsTab{168}, Title{368}, NoMail{418};
constexpr ButtonText GetAllLabel{21};
constexpr MenuText TabLabels[] = {TicketsTab, DrawsTab, GiftsTab};
enum { Tickets, Draws, Gifts };
constexpr int Tutorial = 8;

constexpr Point Size{1241, 681}, FirstTab{54, 105}, GetAllPlace{1014, 105}, ListPlace{18, 171};
constexpr ScrollLayout Rows{MailSlot::Width, 487, MailSlot::Width, MailSlot::Height};
constexpr ButtonLook GetAllMailButton{ButtonType::GET_ALLMAIL_BUTTON, {"login_bt1"}};

} // namespace

void MailPopup::init()
{
    setBg(Size.x, Size.y);
    setPopupTitle(Title());
    usableCloseButton(true);
    getAll_ = attachContainer(onBus(make<BaseButton>(GetAllMailButton)), GetAllPlace.x, GetAllPlace.y);
    getAll_->add(at(26, 21, image("menu_icon_download")));
    getAll_->add(label({50, 18, 110, 26}, 18, Palette::Text, GetAllLabel()));
    emptyView_ = attachContainer(untouchable(make<Container>()), 0, 0);
    emptyView_->add(at(GameInfo::GAME_WIDTH / 2, 234, image("mail_bg_1")))->alignPivot(0.5, 0);
    emptyView_->add(label({0, 376, GameInfo::GAME_WIDTH, 48}, 27, 0x615749, NoMail()));
    emptyView_->visible = false;

    auto& mailbox = MailDataManager::getInstance();
    for (int i = 0; const auto& mails : {mailbox.getTicketMailList(), mailbox.getGachaMailList(), mailbox.getGiftMailList()}) {
        trays_[i] = {mails, attachContainer(make<MailMenuTab>(TabLabels[i]()), FirstTab.x + i * MenuTab::Width, FirstTab.y)};
        ++i;
    }
    // Stays off until the first `refresh`, which gives the button the list it has to carry.
    getAll_->btnDisable();
    mailbox.loadMailData({this, &MailPopup::initContent});
    mailbox.mailPopup = {this, &MailPopup::remove};
    tutorials().systemShow(Tutorial);
}

void MailPopup::initContent()
{
    std::vector<Ref<MenuPageTab>> tabs;
    std::vector<Ref<MenuPageContent>> contents;
    for (Tray& tray : trays_) {
        tabs.push_back(tray.tab);
        tray.rows = contents.emplace_back(attachContainer(make<MenuPageContent>(), ListPlace.x, ListPlace.y))->add(make<ScrollView>(Rows));
        fill(tray);
        // Keeps the address of the tray, which holds because `trays_` is a member array and the
        // loop runs by reference.
        tray.mails->change.on(this, [this, &tray] {
            fill(tray);
            refresh();
        });
    }
    tabs_.init(tabs, contents);
    // Set only after `init`: as long as `chosen` is empty, `selectContent` does not apply its
    // tutorial rule.
    tabs_.chosen = {this, &MailPopup::choose};
    refresh();
    // The flag is cleared as it is read, so a return from making room opens the stored tab just
    // once.
    if (auto& mailbox = MailDataManager::getInstance(); std::exchange(mailbox.needToPopup, false)) tabs_.selectContent(mailbox.tabNum);
}

void MailPopup::fill(Tray& tray)
{
    std::vector<Ref<MailSlot>> rows;
    for (int i = 0; i < tray.mails->getLength(); ++i) rows.push_back(make<MailSlot>(tray.mails->getMailData(i)));
    tray.rows->setScrollItemList(rows);
}

// A forced tutorial leads to the gifts, and nowhere else.
void MailPopup::Tabs::selectContent(int index)
{
    if (!has(index) || (chosen && forcedTutorial().isTutorial() && index != Gifts)) return;
    MenuPageContentMgr::selectContent(index);
    chosen(index);
}

void MailPopup::choose(int tab)
{
    // Must be set before `refresh`, which picks the list by it.
    current_ = tab;
    if (tab != Tickets) retention(tab == Draws ? "mail_draw_enter" : "mail_gift_enter");
    forcedTutorial().advance();
    refresh();
}

void MailPopup::refresh()
{
    for (const Tray& tray : trays_) tray.tab->newMark(tray.mails->getLength() > 0);
    newMarks().set(NewMark::bMailButton, std::ranges::any_of(trays_, [](const Tray& tray) { return tray.mails->getLength() > 0; }));
    // The button carries the list of the current tab, so `GetAllMailHandler` works on what the
    // player sees.
    const auto& mails = getAll_->data.mailDataList = trays_[current_].mails;
    emptyView_->visible = mails->getLength() == 0;
    // Off for an empty list, during a forced tutorial, and on the tab of draws, whose mails are
    // taken one by one.
    current_ == Draws || emptyView_->visible || forcedTutorial().isTutorial() ? getAll_->btnDisable() : getAll_->btnEnable();
}
