#pragma once

namespace engine {

// How a bone stands. Angles are radians; `skew` leans the vertical axis.
struct Pose {
    double x = 0, y = 0, scaleX = 1, scaleY = 1, rotation = 0, skew = 0, alpha = 1;

    Pose towards(const Pose& other, double progress) const;
    Pose changedBy(const Pose& change) const; // places and angles add, scales and alpha multiply
    Pose within(const Pose& parent) const;    // as it is seen by whoever holds that parent
};

} // namespace engine
