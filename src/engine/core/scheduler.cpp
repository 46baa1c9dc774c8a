/*
 * Holds delayed calls in three agendas, and runs the due ones each time the loop emits `frame`.
 * The timers follow the loop's clock and run first, even while `stop` is held. The counts of
 * frames and seconds move on only when it is not, and `tick` comes last.
 */
#include "engine/core/scheduler.h"

namespace engine {

void Agenda::add(double due, double period, Callback<> call)
{
    // Empty calls are kept out, as `run` marks finished entries by emptying their call.
    if (call) entries_.push_back({due, period, std::move(call)});
}

void Agenda::run(double reached)
{
    constexpr double Rounding = 1e-6; // three frames of 1/30 s are 0.1 s, whatever their sum in binary
    // Due calls are copied here and run last, because a call may add entries and so move the
    // vector.
    std::vector<Entry> due;
    for (auto& entry : entries_) {
        if (entry.due > reached + Rounding) continue;
        due.push_back(entry);
        if (entry.period <= 0) entry.call = nullptr;
        entry.due += entry.period;
        // With a period of 10, a beat due at 20 and 57 reached, the next is due at 67, not 30.
        if (entry.due <= reached) entry.due = reached + entry.period; // beats that were missed are not made up for
    }
    std::erase_if(entries_, [](const Entry& entry) { return !entry.call; });
    // Stable, so calls due at the same moment run in the order they were added.
    std::ranges::stable_sort(due, {}, &Entry::due);
    for (auto& entry : due) entry.call();
}

Scheduler::Scheduler() { Loop::getInstance().frame.on(this, &Scheduler::advance); }

void Scheduler::advance(double seconds)
{
    timers_.run(now());
    const bool resumed = std::exchange(wasStopped_, stop.held());
    // Asked after the timers have run, since one of them may take or let go a hold.
    if (stop.held()) return;

    // Most of the gap before the first step after a stop was spent stopped.
    seconds = std::min(seconds, resumed ? 1 / Loop::getInstance().frameRate : 1);
    seconds_ += seconds;
    ++frames_;
    byFrames_.run(frames_);
    bySeconds_.run(seconds_);
    tick.emit(seconds);
}

void after(double seconds, Callback<> call)
{
    auto& scheduler = Scheduler::getInstance();
    scheduler.bySeconds_.add(scheduler.seconds_ + seconds, 0, std::move(call));
}

void afterFrames(int frames, Callback<> call)
{
    auto& scheduler = Scheduler::getInstance();
    scheduler.byFrames_.add(scheduler.frames_ + frames, 0, std::move(call));
}

void setTimer(double milliseconds, Callback<> call) { Scheduler::getInstance().timers_.add(now() + milliseconds, 0, std::move(call)); }

void repeatTimer(double milliseconds, Callback<> call)
{
    // At least 1, because a period of 0 would mean once.
    Scheduler::getInstance().timers_.add(now() + milliseconds, std::max(milliseconds, 1.), std::move(call));
}

} // namespace engine
