#pragma once
#include "game/base/prelude.h"

// A span of time; each field has two digits at least.
struct HHMMSS {
    std::string day, hour, min, sec;
    bool operator==(const HHMMSS&) const = default;
};

// Counts seconds down to zero, also while the display list stands still.
class QuorlTimer {
public:
    Signal<> timeChanged, timeComplete;
    std::optional<HHMMSS> hhmmss; // what was left at the last tick

    void resetTime(int seconds); // does not start it, nor change its rhythm; 0 completes it at once
    void startTimer();           // the first tick comes a second later
    void stopTimer() { running_.reset(); }

private:
    void tick();
    void complete();

    int seconds_ = 0;
    std::optional<Owner> running_;
};
