#pragma once
#include "engine/core/latch.h"
#include "engine/core/loop.h"

namespace engine {

// Calls that wait for a point on some scale: seconds or frames.
class Agenda {
public:
    void add(double due, double period, Callback<>); // a period of 0 is once
    void run(double reached);                        // the earliest first; what is added meanwhile waits for the next run

private:
    struct Entry {
        double due, period;
        Callback<> call;
    };
    std::vector<Entry> entries_;
};

// The time of the display list: delayed calls, tweens, flipbooks and frame events all stand still while anybody keeps it stopped.
class Scheduler : public Service<Scheduler> {
public:
    Scheduler();

    Signal<double> tick; // once a step while it runs, with the seconds since the last; a long gap counts as one second
    Latch stop;

private:
    friend void after(double, Callback<>);
    friend void afterFrames(int, Callback<>);
    friend void setTimer(double, Callback<>);
    friend void repeatTimer(double, Callback<>);
    void advance(double seconds);

    Agenda bySeconds_, byFrames_, timers_;
    double seconds_ = 0, frames_ = 0;
    bool wasStopped_ = false;
};

// Delayed calls on the scheduler. To cancel one, end or renew its owner.
void after(double seconds, Callback<>);
void afterFrames(int frames, Callback<>);

// Timers of the platform, which go on while the display list is stopped.
void setTimer(double milliseconds, Callback<>);
void repeatTimer(double milliseconds, Callback<>);

} // namespace engine
