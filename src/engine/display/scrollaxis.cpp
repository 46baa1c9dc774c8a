#include "engine/display/scrollaxis.h"
#include <algorithm>
#include <cmath>

namespace engine {
namespace {

constexpr double DragThreshold = 5;
constexpr double Rubber = 0.2;                  // of the finger's move, beyond the ends
constexpr double Friction = 0.8, Slowest = 0.1; // what is left of the speed after a frame, and where it ends
constexpr double Spring = 0.2, Snap = 1;        // of the way back in a frame, and the rest that is done at once

} // namespace

double ScrollAxis::withinEnds() const { return std::clamp(position, 0., std::max(maximum, 0.)); }

void ScrollAxis::press(double finger)
{
    state_ = State::Pressed;
    finger_ = finger;
    speed_ = lastMove_ = 0;
}

void ScrollAxis::move(double finger)
{
    if (state_ == State::Pressed && std::abs(finger - finger_) > DragThreshold) {
        state_ = State::Dragging; // the next move catches up the whole way
    } else if (dragging() && maximum > 0) {
        lastMove_ = finger_ - finger;
        if (lastMove_ < 0 ? position + lastMove_ < 0 : position + lastMove_ > maximum) lastMove_ *= Rubber;
        position += lastMove_;
        finger_ = finger;
    }
}

void ScrollAxis::release()
{
    const bool flicked = dragging() && maximum > 0;
    state_ = flicked ? State::Coasting : State::Resting;
    if (!flicked)
        speed_ = 0;
    else if (speed_ == 0)
        speed_ = lastMove_; // all of it happened within a frame
}

void ScrollAxis::step()
{
    if (state_ == State::Pressed || dragging()) {
        speed_ = lastMove_;
        return;
    }
    if (speed_ != 0) {
        if (position != withinEnds()) speed_ = 0;
        position += speed_;
        speed_ = std::abs(speed_ * Friction) < Slowest ? 0 : speed_ * Friction;
        return;
    }
    // Also without a drag: a tap may have caught it beyond an end, or the list has become shorter.
    position += (withinEnds() - position) * Spring;
    if (std::abs(withinEnds() - position) < Snap) stop();
}

void ScrollAxis::stop()
{
    state_ = State::Resting;
    speed_ = 0;
    position = withinEnds();
}

} // namespace engine
