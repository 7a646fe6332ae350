#pragma once

#include "art/solid/scene.h"

namespace qv
{

/// A solid ready to be measured: in its own axes, z upward.
struct Part {
    Solid::Shape shape;
    Vec size, top;
    float round;
    Material material;
    Matrix toOwn; // from the axes of the camera
    Vec at;
    float scale;
    Vec low, high; // the box around it

    Vec own(Vec point) const { return toOwn * (point - at) / scale; }
    /// How far the point is outside the surface; never more than it really is.
    float distance(Vec own) const;
};

/// Where the ray is within the box, as (from, to); from > to when it misses.
struct Span {
    float from, to;
};
Span within(Vec low, Vec high, Vec origin, Vec direction);

} // namespace qv
