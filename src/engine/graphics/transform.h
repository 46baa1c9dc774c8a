#pragma once
#include "engine/core/geometry.h"

namespace engine {

// Takes (x, y) to (a x + c y + tx, b x + d y + ty), divided by the depth (p x + q y + w), which is 1 without perspective.
struct Transform {
    double a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    double p = 0, q = 0, w = 1;

    bool flat() const { return p == 0 && q == 0 && w == 1; }
    Point operator()(Point) const;
    Rect operator()(Rect) const; // the upright bounds of its corners
    // What was scaled to nothing has no inverse: that takes every point to one that no rectangle contains.
    Transform inverse() const;

    // First `inner`, then this one.
    Transform operator*(const Transform& inner) const
    {
        const Transform& i = inner;
        if (flat() && i.flat())
            return {a * i.a + c * i.b, b * i.a + d * i.b,        a * i.c + c * i.d,
                    b * i.c + d * i.d, a * i.tx + c * i.ty + tx, b * i.tx + d * i.ty + ty};
        return {a * i.a + c * i.b + tx * i.p, b * i.a + d * i.b + ty * i.p,   a * i.c + c * i.d + tx * i.q,
                b * i.c + d * i.d + ty * i.q, a * i.tx + c * i.ty + tx * i.w, b * i.tx + d * i.ty + ty * i.w,
                p * i.a + q * i.b + w * i.p,  p * i.c + q * i.d + w * i.q,    p * i.tx + q * i.ty + w * i.w};
    }
};

} // namespace engine
