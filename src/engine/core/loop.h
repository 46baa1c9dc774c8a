#pragma once
#include "engine/core/services.h"
#include "engine/core/signal.h"
#include <chrono>
#include <deque>
#include <optional>
#include <stop_token>

namespace engine {

// The heartbeat of the game's one thread, and its clock. A step is: answers from other threads and what was put off with `later`,
// then `frame`, then what waits `betweenFrames`, then the memory of what has ended is freed.
class Loop : public Service<Loop> {
public:
    Loop();
    ~Loop() override;

    Signal<double> frame; // every step, with the seconds since the last; also while the display list is stopped
    double frameRate = 30;

    // From now on time passes only by steps, each exactly one frame long: two minutes of a test go by in a blink.
    // The calendar is set to `SteppedStart`, so that no test meets a midnight by chance.
    void useSteppedClock();
    static constexpr double SteppedStart = 1'781'082'300'000; // Wednesday, 10 June 2026, 09:05 UTC
    bool stepped() const { return steppedNow_.has_value(); }
    double now() const;      // milliseconds since the start; never runs backwards, and stands still while the device sleeps
    double slept() const;    // how long the device has slept since the start, in milliseconds
    double unixTime() const; // the device's calendar clock, in milliseconds since 1970

    void step();
    void sleep(double milliseconds) { steppedSleep_ += milliseconds; } // the device does, on the stepped clock

    // Waits, for at most `limit` of real time, until no other thread is working for the game. Stepped runs do so before each step,
    // which makes them play the same on a slow machine as on a fast one.
    bool settle(std::chrono::milliseconds limit);

    void exit(int code) { exitCode_ = exitCode_.value_or(code); }
    std::optional<int> exitCode() const { return exitCode_; }
    // Is stopped when the game ends, before the workers are waited for and before any service goes: work that may take long listens.
    std::stop_token ending() const { return ending_.get_token(); }

private:
    friend class Services;
    friend class Errand;
    friend void later(Callback<>);
    friend void betweenFrames(Callback<>);
    friend void retire(Ref<const void>);
    friend void runJob(std::function<void()>, std::function<void()>);
    void finish();
    void releaseRetired();
    static double measureSleep(); // since the device was switched on

    Ref<struct Inbox> inbox_;
    std::unique_ptr<class Workers> workers_;
    std::vector<Callback<>> later_;
    std::deque<Callback<>> between_;
    std::vector<Ref<const void>> retired_;
    std::chrono::steady_clock::time_point start_ = std::chrono::steady_clock::now();
    std::optional<double> steppedNow_;
    double lastStep_ = 0, steppedEpoch_ = 0, steppedSleep_ = 0, sleptBefore_ = measureSleep();
    std::optional<int> exitCode_;
    std::stop_source ending_;
};

inline double now() { return Loop::getInstance().now(); }

// At the start of the next step: how an answer that is already at hand is given, never before the asking call has returned.
void later(Callback<>);
template <class... A> void answerLater(Callback<A...> done, std::type_identity_t<std::decay_t<A>>... values)
{
    later({&Loop::getInstance(), [=] { done(values...); }});
}
// At the end of this step, in the order asked, when no handler is running: the place for scene changes.
void betweenFrames(Callback<>);
// Keeps a thing's memory until the end of the step, so that it may be let go from inside its own handler.
void retire(Ref<const void>);
// Ends the game after this step.
inline void exitGame(int code = 0) { Loop::getInstance().exit(code); }

// Work under way on a thread that somebody runs for themselves. The loop counts as busy until the last copy is gone.
// Made on the game thread; copied, used and dropped on any.
class Errand {
public:
    Errand();
    // Runs `news` on the game thread at the start of a step, in the order posted. Dropped if the game has ended.
    void post(std::function<void()> news) const;

private:
    Ref<struct ErrandTicket> ticket_;
};

// Runs `work` on a worker, then `then` on the game thread; both are also destroyed there.
void runJob(std::function<void()> work, std::function<void()> then);

// Runs `work` on another thread and hands its result to `done` at the start of a step. `work` must not throw, and touches
// nothing but what it has captured by value: no service, no display object.
template <class Work, class Result> void inBackground(Work work, Callback<Result> done)
{
    auto result = make<std::optional<std::decay_t<Result>>>();
    runJob([result, work = std::move(work)]() mutable { result->emplace(work()); }, [result, done] { done(std::move(**result)); });
}

} // namespace engine
