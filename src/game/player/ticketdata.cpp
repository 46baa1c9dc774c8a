/*
 * Counts the tickets and refills them by the server's clock. Once a period is over, getRemainTime
 * calls acquirTicket, which raises the count, decides whether the clock runs on and starts the
 * next period.
 */
#include "game/player/ticketdata.h"
#include "game/base/gameinfo.h"

void TicketData::currentTicket(int count)
{
    current_ = std::max(count, 0);
    update();
}

void TicketData::maxTicket(int capacity)
{
    max_ = capacity;
    update();
}

double TicketData::getResetTime() const { return useTicketRecentTime + gameInfo().TICKET_RESET_TIME; }

double TicketData::getRemainTime()
{
    const double left = getResetTime() - gameInfo().getGameServerTime();
    // While the start is unknown, left is NaN and fails both comparisons: no ticket is given and 0
    // comes back.
    if (left <= 0) acquirTicket(1);
    return left > 0 ? left : 0;
}

void TicketData::acquirTicket(int count)
{
    isTicketCount = false; // or a listener that shows the countdown would be handed the same ticket again
    if (current_ < max_) currentTicket(current_ + count);
    checkFlowTicketTime();
    // The new period starts when the old one ended, not now, so after two and a half periods two
    // calls give a ticket each and the half still counts.
    if (isTicketCount) useTicketRecentTime = getResetTime();
}
