/*
 * Points and rectangles as plain values, with y growing downwards from top to bottom; operations
 * return new values and change nothing in place.
 */
#pragma once
#include <algorithm>
#include <cmath>

namespace engine {

struct Point {
    double x = 0, y = 0;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    bool operator==(const Point&) const = default;
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    double right() const { return x + width; }
    double bottom() const { return y + height; }
    Point centre() const { return {x + width / 2, y + height / 2}; }
    bool empty() const { return width <= 0 || height <= 0; }
    // The right and bottom edges lie outside, so a point on the border of two adjoining rectangles
    // belongs to one only.
    bool contains(Point p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < bottom(); }
    bool operator==(const Rect&) const = default;

    static Rect between(double left, double top, double right, double bottom) { return {left, top, right - left, bottom - top}; }
    // Edges are rounded, not the size, so adjoining rectangles still adjoin: x 0.4 with width 1.2
    // becomes 0 to 2.
    Rect rounded() const { return between(std::round(x), std::round(y), std::round(right()), std::round(bottom())); }
    // Empty rectangles count too: uniting with Rect{} stretches the result to the origin.
    Rect united(Rect o) const
    {
        return between(std::min(x, o.x), std::min(y, o.y), std::max(right(), o.right()), std::max(bottom(), o.bottom()));
    }
    Rect intersected(Rect o) const
    {
        const Rect both = between(std::max(x, o.x), std::max(y, o.y), std::min(right(), o.right()), std::min(bottom(), o.bottom()));
        // Ranges 0 to 10 and 20 to 30 give a width of -10, which becomes the plain empty
        // rectangle.
        return both.empty() ? Rect{} : both;
    }
};

} // namespace engine
