#pragma once
#include "game/base/prelude.h"

// The tickets that chapters, recalls and bonus games cost. Below the capacity one comes back each period; the server has the last
// word, and between its replies the refill runs here.
class TicketData {
public:
    Signal<> change; // the count or the capacity was set

    double useTicketRecentTime = NAN; // when this period began, in milliseconds on the server's clock; unknown before the login
    bool isTicketCount = false;       // the refill clock is running

    int currentTicket() const { return current_; } // gifts may take it above the capacity
    int maxTicket() const { return max_; }
    void currentTicket(int);
    void maxTicket(int);
    void update() const { change.emit(); }

    double getResetTime() const; // when the next ticket is due
    // Milliseconds until then; 0 if that is unknown. Asking is what drives the refill: each call hands out one ticket that is due.
    double getRemainTime();
    void acquirTicket(int count); // ends this period with that many tickets

    // After a reply has set the tickets: the clock runs exactly while some are missing.
    void checkFlowTicketTime() { isTicketCount = current_ < max_; }

private:
    int current_ = 5, max_ = 5;
};
