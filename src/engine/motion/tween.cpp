/*
 * Moves all running tweens from a single listener on the scheduler's tick. A new tween first takes
 * its numbers away from older ones, then joins the list. Ending one merely clears `alive`; the
 * list is tidied after all have moved, so callbacks may start or stop tweens at any point.
 */
#include "engine/motion/tween.h"
#include "engine/core/scheduler.h"
#include <cmath>
#include <numbers>

namespace engine {
namespace {

class Tweens : public Service<Tweens> {
public:
    Tweens() { Scheduler::getInstance().tick.on(this, &Tweens::advance); }

    struct Tween {
        Callback<> alive; // waits in the target's name, so it tells when that has ended
        double seconds;
        std::vector<Change> changes;
        TweenOptions options;
        double elapsed = 0;
    };
    std::vector<Ref<Tween>> running;

    void letGo(const void* number)
    {
        // Changes made with a setter carry no number, so they are not taken over.
        for (const auto& tween : running)
            for (Change& change : tween->changes)
                if (change.number == number) change.set = nullptr;
    }

private:
    void advance(double seconds)
    {
        // Walks a copy, because a callback may start a tween and so grow the list. The new one
        // first moves at the next tick.
        for (const auto& tween : std::vector(running)) move(*tween, seconds);
        std::erase_if(running, [](auto& tween) { return !tween->alive; });
    }

    static void move(Tween& tween, double seconds)
    {
        tween.elapsed += seconds;
        // The tolerance absorbs rounding in the sum of many ticks. A duration of 0 is over at
        // once, before anything is divided by it.
        const bool over = tween.elapsed >= tween.seconds - 1e-6;
        const double part = over ? 1 : eased(tween.options.ease, tween.elapsed / tween.seconds);
        // Asked again for each change, since a setter may end the target or stop its tweens.
        for (const auto& change : tween.changes)
            if (tween.alive && change.set) change.set(std::lerp(change.from, change.to, part));
        if (tween.alive) tween.options.step();
        if (!over || !tween.alive) return;
        tween.alive = nullptr;
        tween.options.done();
    }
};

} // namespace

double eased(Ease ease, double t)
{
    switch (ease) {
    case Ease::Linear: break;
    case Ease::In: return t * t * t;
    // The mirror image of In: at 0.5 it gives 1 - 0.125 = 0.875. InOut joins both halves, so 0.75
    // gives (1 + 0.875) / 2 = 0.9375.
    case Ease::Out: return 1 - eased(Ease::In, 1 - t);
    case Ease::InOut: return t < 0.5 ? eased(Ease::In, 2 * t) / 2 : (1 + eased(Ease::Out, 2 * t - 1)) / 2;
    case Ease::ElasticOut:
        constexpr double Period = 0.3;
        // Overshoots on the way, to about 1.35 at t = 0.15. The ends are left out because the
        // formula gives about 1.0005 at 1.
        if (t > 0 && t < 1) return 1 - std::exp2(-10 * t) * std::cos(2 * std::numbers::pi * t / Period);
    }
    return t;
}

void tween(const Owner& target, double seconds, std::vector<Change> changes, TweenOptions options)
{
    if (target.ended()) return;
    Tweens& tweens = Tweens::getInstance();
    // Must come before the new tween joins the list, or it would lose its own numbers.
    for (const Change& change : changes)
        if (change.number) tweens.letGo(change.number);
    Tweens::Tween tween{{&target, [] {}}, seconds, std::move(changes), std::move(options)};
    tweens.running.push_back(make<Tweens::Tween>(std::move(tween)));
}

void stopTweens(const Owner& target)
{
    if (auto* tweens = Services::find<Tweens>())
        for (auto& tween : tweens->running)
            if (tween->alive.owner() == &target) tween->alive = nullptr;
}

} // namespace engine
