#pragma once

#include "engine/draw/gpu.h"
#include "engine/draw/polygon.h"

#include <span>
#include <vector>

namespace qv
{

/// A convex piece of a shape with smooth edges, in pixels of the target, anticlockwise. Next to an edge the
/// shape covers pixels only in part: `cover` at the origin, changing by `slope` with each pixel.
struct Facet {
    std::vector<Point> corners;
    float cover = 1;
    Point slope;

    float coverAt(Point point) const;
};

std::vector<Facet> facetsOf(const Polygon& shape, const Transform& toPixels);
/// A line through points of the target, `width` pixels wide. One that is closed also joins its ends.
std::vector<Facet> facetsOf(std::vector<Point> line, float width, bool closed);

/// A premultiplied colour of which only a share shows.
std::array<uint8_t, 4> faded(std::array<uint8_t, 4> color, float share);

/// What a facet leaves of a convex polygon: its corners, paler where the facet covers pixels only in part.
std::vector<Vertex> cutTo(const Facet& facet, std::span<const Vertex> polygon);

} // namespace qv
