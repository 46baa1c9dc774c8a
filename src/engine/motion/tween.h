#pragma once
#include "engine/display/displayobject.h"

namespace engine {

// In, Out and InOut are cubic.
enum class Ease { Linear, In, Out, InOut, ElasticOut };
double eased(Ease, double progress);

// One number of the target and where it is to go: `{card->x, 100}`, `{card->alpha, 0}`. It must last as long as the target does:
// a child that may be removed earlier is the target of its own tween.
struct Change {
    template <class Number>
    Change(Number& value, double to) : from(value), to(to), set([&value](double now) { value = Number(now); }), number(&value)
    {
    }
    // For a property with a setter: `{bar->width(), 200, [bar](double now) { bar->width(now); }}`.
    Change(double from, double to, std::function<void(double)> set) : from(from), to(to), set(std::move(set)) { }

    double from, to;
    std::function<void(double)> set;
    const void* number = nullptr;
};

struct TweenOptions {
    Ease ease = Ease::Linear;
    Callback<> step; // after each change of the values
    Callback<> done; // after they have exactly their end values
};

// Moves numbers of the target on the scheduler's time: `tween(*card, 0.3, {{card->alpha, 1}}, {.done = {this, &Page::shown}})`.
// It is dropped when the target ends. A later tween takes a number over for good; the earlier one goes on with its other numbers.
void tween(const Owner& target, double seconds, std::vector<Change>, TweenOptions = {});
// Leaves the numbers where they are; `done` is not called.
void stopTweens(const Owner& target);

} // namespace engine
