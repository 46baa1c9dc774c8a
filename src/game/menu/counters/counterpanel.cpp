/*
 * Builds the counters from small records: each `Kind` gives the button type, the icon, offsets, a
 * function that makes the sparkle and one that reads the amount as text. The constructor adds
 * these parts and shows the amount once; after that a change signal of the player's records calls
 * `show` again. The ticket counter reuses all this and adds a countdown, which a frame callback
 * rewrites.
 */
#include "game/menu/counters/counterpanel.h"
#include "game/base/formatting.h"
#include "game/cards/topmotions.h"
#include "game/guide/phrases.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/buttonmanager.h"

using namespace ButtonType;
using Kind = CounterPanel::Kind;

namespace {

constexpr ButtonLook Frame{.skin = {"menu_btn_top_01_01"}};
constexpr Rect AmountBox{62, 13, 158, 36}, TicketCountBox{58, 13, 86, 36}, TimerBox{148, 16, 78, 30};
const TextStyle Amount{.size = 26, .colour = Palette::Cream, .align = Align::Right};
const TextStyle Timer{.size = 20, .colour = Palette::Amber};

template <class Motion> Ref<DisplayObject> sparkle() { return make<Motion>(); }
// The member is a template argument, not a capture, so that each instance is a plain function and
// fits the pointer `Kind::amount`.
template <double (UserData::*amount)() const> std::string purse() { return insertComma((player().userData.*amount)()); }
std::string tickets() { return concat(player().ticketData.currentTicket(), "/", player().ticketData.maxTicket()); }

const Kind Tickets{TICKET_PANEL, "menu_icon_slate", 13, sparkle<TopTicketMotion>, {13, 10}, tickets};

} // namespace

const Kind GoldPanel{GOLD_PANEL, "menu_icon_gold", 16, sparkle<TopCoinMotion>, {1, 0}, purse<&UserData::gold>};
const Kind CashPanel{CUBIC_PANEL, "menu_icon_cubic", 12, sparkle<TopCubicMotion>, {-3, 0}, purse<&UserData::cash>};
const Kind PvpPointPanel{PVP_PANEL, "menu_icon_rank", 10, sparkle<TopCubicMotion>, {10, 0}, purse<&UserData::pvp>};

CounterPanel::CounterPanel(const Kind& kind) : BaseButton(Frame.as(kind.type)), kind_(kind)
{
    add(at(kind.iconX, height() / 2, image(kind.icon)))->alignPivot(0, 0.5);
    amount_ = add(at(AmountBox, make<Text>(Amount)));
    add(at(kind.sparklePlace, kind.sparkle()));
    button_click.on(this, sendClick);
    player().userData.change.on(this, &CounterPanel::show);
    show();
}

TicketPanel::TicketPanel() : CounterPanel(Tickets)
{
    // The base has put the amount into its wider box, aligned right. Here it moves to one that
    // ends at 144, which leaves room for the timer from 148 on.
    at(TicketCountBox, amount_)->style.align = Align::Centre;
    timerBackground_ = add(at(TimerBox, image("menu_bg_ticket_time")));
    timer_ = add(at(TimerBox, make<Text>(Timer, "20:00")));
    // The base listens to `userData` only, while the text of this kind comes from `ticketData`.
    player().ticketData.change.on(this, &TicketPanel::show);
    onFrame({this, &TicketPanel::runTimer});
    // Run once by hand, or the placeholder 20:00 could be seen until the first frame.
    runTimer();
}

void TicketPanel::runTimer()
{
    TicketData& held = player().ticketData;
    timerBackground_->visible = held.isTicketCount;
    if (!held.isTicketCount)
        timer_->text(phrase(Phrases::Max));
    else if (const double left = held.getRemainTime(); left > 0)
        timer_->text(minutesAndSeconds(engine::toInt(left / 1000)));
}
