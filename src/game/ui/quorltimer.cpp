/*
 * Counts down by a repeating engine timer whose owner, `running_`, doubles as the running flag;
 * emptying it stops the ticks.
 */
#include "game/ui/quorltimer.h"
#include "game/base/formatting.h"

void QuorlTimer::resetTime(int seconds)
{
    seconds_ = seconds;
    if (seconds == 0) complete();
}

void QuorlTimer::startTimer()
{
    if (!running_) engine::repeatTimer(1000, {&running_.emplace(), [this] { tick(); }});
}

void QuorlTimer::tick()
{
    // Raising to 1 first keeps the count from falling below zero.
    const int left = seconds_ = std::max(seconds_, 1) - 1;
    // For example, 90061 seconds give 01, 01, 01 and 01.
    hhmmss = {insertZero(left / 86400), insertZero(left % 86400 / 3600), insertZero(left % 3600 / 60), insertZero(left % 60)};
    const Callback<> finish{&*running_, [this] { complete(); }}; // dropped if a listener stops the timer or ends it
    timeChanged.emit();
    if (left == 0) finish();
}

void QuorlTimer::complete()
{
    stopTimer();
    timeComplete.emit();
}
