/*
 * Runs in two steps, the second started by the end of the first: the backdrop darkens for 0.2
 * seconds, then the icon and the number fade. The player's count is touched between them, and only
 * for an automatic ticket.
 */
#include "game/cards/useticketmotion.h"
#include "game/player/playerdatamanager.h"
#include "game/resources/pictures.h"
#include "game/ui/look.h"

namespace {

constexpr Point IconCentre{554, 43}, NumberPlace{628, 36};
constexpr double NumberEndY = 10, Darkness = 0.3;
const TextStyle Number{.width = 60, .height = 34, .size = 30, .colour = 0xC0F6FF};

} // namespace

UseTicketMotion::UseTicketMotion(int tickets, Callback<> done, bool autoTicket)
    : tickets_(tickets), done_(std::move(done)), autoTicket_(autoTicket)
{
    const auto backdrop = add(darkSheet(0));
    tween(*backdrop, 0.2, {{backdrop->alpha, Darkness}}, {.done = {this, &UseTicketMotion::spend}});
}

void UseTicketMotion::spend()
{
    const auto icon = add(at(IconCentre, centred(image("menu_icon_ticket"))));
    const auto number = add(at(NumberPlace, make<Text>(Number, concat("-", tickets_))));
    // The icon's tween is the longer one, 1 second against 0.8, so it is the one that ends the
    // effect.
    tween(*icon, 1, {{icon->scaleX, 2}, {icon->scaleY, 2}, {icon->alpha, 0}}, {.ease = Ease::In, .done = {this, &UseTicketMotion::finish}});
    tween(*number, 0.8, {{number->y, NumberEndY}, {number->alpha, 0}}, {.ease = Ease::InOut});

    // The tickets are taken as the fade starts, so removal during the fade does not give them
    // back, while removal before it leaves the count as it was.
    if (!autoTicket_) return;
    TicketData& held = player().ticketData;
    held.currentTicket(held.currentTicket() - tickets_);
    held.update();
}

void UseTicketMotion::finish()
{
    done_();
    remove();
}
