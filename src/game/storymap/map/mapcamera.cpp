/*
 * Turns finger moves into the place and scale of the map. press, move and release keep a table of
 * fingers, and move just notes where a finger is; follow then applies all that has gathered as one
 * drag or one pinch. Each change ends in checkPos, which keeps the map's edges outside the screen.
 * The distance moved is summed up along the way, so that release can tell a tap from a drag.
 */
#include "game/storymap/map/mapcamera.h"
#include "game/base/gameinfo.h"

namespace {

constexpr Point Screen{GameInfo::GAME_WIDTH, GameInfo::GAME_HEIGHT};
constexpr Point FocusPlace{406, 215};
constexpr double Overshoot = 0.3; // a pinch that would pass a limit by more in one step is a slip

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }
Point midpoint(Point a, Point b) { return {(a.x + b.x) / 2, (a.y + b.y) / 2}; }

} // namespace

double MapCamera::minScale() const { return Screen.y / size_.y; }

// With pivot.x 100, position.x 50 and scale 2, screen x 250 is map x 100 + 200 / 2 = 200.
Point MapCamera::toMap(Point screen) const { return pivot + Point{(screen.x - position.x) / scale, (screen.y - position.y) / scale}; }

void MapCamera::focusOn(Point nodePlace)
{
    scale = 1;
    pivot = {};
    // With the pivot at zero the position is where the map's corner lies. A node at (1000, 800)
    // gives (-594, -585), which checkPos then pulls in if the node is near an edge.
    position = FocusPlace - nodePlace;
    checkPos();
}

void MapCamera::press(int finger, Point place)
{
    // Moves made so far belong to the old set of fingers, and must be applied before a new one
    // turns a drag into a pinch.
    follow();
    fingers_[finger] = {place, place};
    touching_ = true;
    moved_ = 0;
}

bool MapCamera::move(int finger, Point to)
{
    if (!fingers_.contains(finger)) return false;
    fingers_[finger].to = to;
    return touching_ && fingers_.size() <= 2;
}

bool MapCamera::release(int finger)
{
    follow();
    if (!fingers_.erase(finger)) return false;
    // A finger that stays down after a pinch no longer drags the map; that takes a new press.
    touching_ = false;
    checkPos();
    checkSize();
    return moved_ < TOUCH_MOVE_DISTANCE;
}

void MapCamera::follow()
{
    if (touching_ && fingers_.size() == 1) drag(fingers_.begin()->second);
    if (touching_ && fingers_.size() == 2) pinch(fingers_.begin()->second, fingers_.rbegin()->second);
    // This runs also with three fingers, which move nothing, so the map doesn't jump when the
    // gesture goes on.
    for (auto& [id, finger] : fingers_) finger.from = finger.to;
}

void MapCamera::drag(const Finger& finger)
{
    const Point by = finger.to - finger.from;
    position = position + by;
    moved_ += std::abs(by.x) + std::abs(by.y);
    checkPos();
}

void MapCamera::pinch(const Finger& one, const Finger& other)
{
    if (one.from == one.to && other.from == other.to) return;
    // Whatever its length, a pinch must not end as a tap.
    moved_ = TOUCH_MOVE_DISTANCE + 1;
    const double before = distance(one.from, other.from);
    // Two fingers on one spot give no ratio to scale by.
    if (before == 0) return;
    // Fingers going from 100 to 150 apart turn scale 1 into 1.5. A result above 2.6 is dropped
    // whole; one between 2 and 2.6 is cut to 2 by checkSize.
    const double wanted = scale * distance(one.to, other.to) / before;
    if (wanted > MaxScale * (1 + Overshoot) || wanted < minScale() * (1 - Overshoot)) return;

    // This needs the old scale, so it comes before the new one is set. The map point that was
    // between the fingers then stays between them.
    pivot = toMap(midpoint(one.from, other.from));
    scale = wanted;
    position = midpoint(one.to, other.to);
    // The scale is settled first, because the limits of the position depend on it.
    checkSize();
    checkPos();
}

void MapCamera::checkPos()
{
    const Point spare = Point{size_.x * scale, size_.y * scale} - Screen;
    if (spare.x < 0 || spare.y < 0) {
        position = {pivot.x * minScale(), pivot.y * minScale()};
        return;
    }
    const Point corner{pivot.x * scale, pivot.y * scale}; // the position at which the map's corner is the screen's
    // With pivot.x 500 and scale 2 the corner is 1000: a larger position.x would bare the left
    // edge, and one below 1000 - spare.x the right.
    position = {std::clamp(position.x, corner.x - spare.x, corner.x), std::clamp(position.y, corner.y - spare.y, corner.y)};
}

void MapCamera::checkSize() { scale = std::max(std::min(scale, MaxScale), minScale()); }
