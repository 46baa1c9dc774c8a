#pragma once
#include "game/base/display.h"

// Shows tickets being spent: the screen darkens, and a ticket and their number fade away over the top bar. No touch gets past it.
// After 1.2 seconds it calls `done` and removes itself; removed earlier, it calls nothing.
class UseTicketMotion : public Container {
public:
    // With `autoTicket` it also takes them off the player's count, without asking the server.
    UseTicketMotion(int tickets, Callback<> done, bool autoTicket = false);

private:
    void spend();
    void finish();

    const int tickets_;
    const Callback<> done_;
    const bool autoTicket_;
};
