/*
 * Maps points and boxes through a 3 by 3 matrix, and inverts it. A box goes corner by corner
 * through the mapping of points, unless it is only scaled and shifted.
 */
#include "engine/graphics/transform.h"

namespace engine {

Point Transform::operator()(Point at) const
{
    const double depth = p * at.x + q * at.y + w;
    return {(a * at.x + c * at.y + tx) / depth, (b * at.x + d * at.y + ty) / depth};
}

Rect Transform::operator()(Rect box) const
{
    // Upright things keep their size to the last digit, wherever they stand.
    if (flat() && b == 0 && c == 0 && a >= 0 && d >= 0) return {a * box.x + tx, d * box.y + ty, a * box.width, d * box.height};

    const auto corner = [this](double x, double y) {
        const Point at = (*this)(Point{x, y});
        return Rect{at.x, at.y};
    };
    // Any corner may end up outermost: with a = d = 0, b = 1 and c = -1, (2, 1) goes to (-1, 2).
    const Rect top = corner(box.x, box.y).united(corner(box.right(), box.y));
    return top.united(corner(box.x, box.bottom())).united(corner(box.right(), box.bottom()));
}

Transform Transform::inverse() const
{
    constexpr double FarAway = -1e30;
    const double determinant = a * (d * w - ty * q) - c * (b * w - ty * p) + tx * (b * q - d * p);
    if (determinant == 0) return {0, 0, 0, 0, FarAway, FarAway};

    const auto part = [determinant](double minor) { return minor / determinant; };
    // Cofactors in the order of the members: scaling by 2 has determinant 4, so a becomes 2 / 4 =
    // 0.5.
    return {part(d * w - ty * q),  part(ty * p - b * w), part(tx * q - c * w), part(a * w - tx * p), part(c * ty - tx * d),
            part(tx * b - a * ty), part(b * q - d * p),  part(c * p - a * q),  part(a * d - c * b)};
}

} // namespace engine
