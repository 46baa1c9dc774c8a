#pragma once
#include "game/base/display.h"
#include "game/result/rewardentry.h"

// One box, about its centre. It drops in and waits. Picked, it shakes and bursts open for good; passed over, it dims behind what it
// held, and may close again.
class RewardBox : public Container {
public:
    explicit RewardBox(Point rest);

    Signal<> button_click; // only while it is closed

    // These do nothing once it has been picked.
    void boxOpen(RewardEntry, bool picked);
    void boxClose(Point rest); // it drops in anew, there

    bool picked() const { return picked_; }

private:
    enum State { STATE_APPEAR, STATE_WAIT, STATE_GACHA_ING, STATE_GACHA_AFTER, STATE_BOX_OPENED };

    void enter(State);
    void update();
    void shake(int row);
    void burst();
    void boxOpened();

    const Ref<Image> box_;
    Ref<Image> burst_, halo_;
    Point rest_;
    RewardEntry item_;
    State state_ = STATE_APPEAR;
    int frame_ = 0; // of that state
    bool picked_ = false;
};
