/*
 * Blends, combines and nests poses. Nesting sends the child's two axes through both poses and
 * reads scale, rotation and skew back from where they end up.
 */
#include "engine/motion/pose.h"
#include "engine/core/geometry.h"
#include <cmath>

namespace engine {

Pose Pose::towards(const Pose& other, double progress) const
{
    Pose between;
    // Angles are blended as plain numbers, without seeking the shorter way: from 3 to -3 radians
    // the turn passes through 0.
    for (const auto number : {&Pose::x, &Pose::y, &Pose::scaleX, &Pose::scaleY, &Pose::rotation, &Pose::skew, &Pose::alpha})
        between.*number = std::lerp(this->*number, other.*number, progress);
    return between;
}

Pose Pose::changedBy(const Pose& c) const
{
    return {x + c.x, y + c.y, scaleX * c.scaleX, scaleY * c.scaleY, rotation + c.rotation, skew + c.skew, alpha * c.alpha};
}

// Where a direction of the pose's own space points outside it.
static Point turned(const Pose& pose, Point direction)
{
    const double across = direction.x * pose.scaleX, down = direction.y * pose.scaleY, lean = pose.rotation + pose.skew;
    return {across * std::cos(pose.rotation) - down * std::sin(lean), across * std::sin(pose.rotation) + down * std::cos(lean)};
}

Pose Pose::within(const Pose& parent) const
{
    const Point place = Point{parent.x, parent.y} + turned(parent, {x, y});
    const Point across = turned(parent, turned(*this, {1, 0})), down = turned(parent, turned(*this, {0, 1}));
    const double turn = std::atan2(across.y, across.x);
    // Lengths give the scales, so these are never negative. A mirrored child comes out as angles
    // instead: scaleX -1 under a neutral parent becomes scale 1, rotation pi and skew -pi, which
    // draws the same.
    return {place.x,
            place.y,
            std::hypot(across.x, across.y),
            std::hypot(down.x, down.y),
            turn,
            std::atan2(-down.x, down.y) - turn,
            alpha * parent.alpha};
}

} // namespace engine
