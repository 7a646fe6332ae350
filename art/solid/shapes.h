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
    Vec center;    // of a ball around it, in the axes of the camera
    float reach;   // its radius
    int painting;
    Outline outline;
    Drape drape;

    Vec own(Vec point) const { return toOwn * (point - at) / scale; }
    /// How far the point is outside the surface; never more than it really is.
    float distance(Vec own) const;
    /// Whether a point, in the axes of the camera, is at least this far outside. False when unsure.
    bool farFrom(Vec point, float distance) const
    {
        const Vec way = point - center;
        const float least = distance + reach;
        return least <= 0 || dot(way, way) >= least * least;
    }
};

/// Where the ray is within the box, as (from, to); from > to when it misses.
struct Span {
    float from, to;
};
Span within(Vec low, Vec high, Vec origin, Vec direction);

} // namespace qv
