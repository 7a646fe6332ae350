/*
 * Turns shapes and lines into convex facets in pixels and cuts polygons to them, which gives
 * smooth edges without help from the driver. A facet is either solid or a strip one pixel wide,
 * over which the cover falls from 1 to 0 across the true edge. Both facetsOf() build solid cores
 * and put such strips around them, with shared corners so that no gap opens. cutTo() then clips a
 * polygon to one facet and fades its vertex colours by the cover there. It relies on corners that
 * run counterclockwise.
 */
#include "engine/draw/facets.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

// Also added before casts to whole numbers, which cut off, so that they round to the nearest.
constexpr float half = 0.5f; // of the pixel over which an edge fades

float dot(Point a, Point b) { return a.x * b.x + a.y * b.y; }

/// To the right of the way from a to b, one pixel long.
Point aside(Point a, Point b)
{
    const float length = a.distance(b);
    return length > 0 ? Point{(b.y - a.y) / length, (a.x - b.x) / length} : Point{};
}

/// Where two sides meet: the way to the corner of what lies a pixel aside of both. In sharp corners that
/// would be far away.
Point mitre(Point first, Point second)
{
    // At a right angle the sum is divided by 1, which gives (1, 1) for (1, 0) and (0, 1). The
    // limit keeps the result below about 3.2 pixels and avoids a division by 0 when a line turns
    // straight back.
    constexpr float sharpest = 0.2f;
    return (first + second) * (1 / std::max(sharpest, 1 + dot(first, second)));
}

/// The strip over which the edge through `from`, which looks towards `outward`, fades.
Facet fading(Point from, Point outward, std::vector<Point> corners)
{
    // The cover is 0.5 on the edge itself. For an edge at x = 10 that looks right it is 10.5 - x:
    // 1 at 9.5 and 0 at 10.5.
    return {std::move(corners), half + dot(outward, from), outward * -1};
}

Vertex between(const Vertex& a, const Vertex& b, float share)
{
    Vertex mixed{std::lerp(a.x, b.x, share),
                 std::lerp(a.y, b.y, share),
                 std::lerp(a.u, b.u, share),
                 std::lerp(a.v, b.v, share),
                 {}};
    for (size_t i = 0; i < mixed.color.size(); ++i)
        mixed.color[i] = static_cast<uint8_t>(
            std::lerp(static_cast<float>(a.color[i]), static_cast<float>(b.color[i]), share) + half);
    return mixed;
}

} // namespace

// Clamped, as the slope goes on beyond the strip.
float Facet::coverAt(Point point) const { return std::clamp(cover + dot(slope, point), 0.0f, 1.0f); }

std::vector<Facet> facetsOf(const Polygon& shape, const Transform& toPixels)
{
    // In a mirror the corners run clockwise.
    const bool mirrored = toPixels.a * toPixels.d < toPixels.b * toPixels.c;
    std::vector<Facet> facets;
    // Brings the corners back to counterclockwise in a mirror, then drops facets without area and
    // those that shrinking has turned inside out.
    const auto add = [&](Facet facet) {
        if (mirrored)
            std::reverse(facet.corners.begin(), facet.corners.end());
        if (areaOf(facet.corners) > 0)
            facets.push_back(std::move(facet));
    };
    Outline cores; // of all outlines
    for (const Outline& outline : shape.outlines()) {
        const size_t count = outline.size();
        Outline at, inner, outer;
        for (const Point corner : outline)
            at.push_back(toPixels.apply(corner));
        // A hole runs the other way round, so the same rule points into the hole, away from what
        // is filled. The index wraps, so the side before the first is asked for as count - 1.
        const auto outward = [&](size_t side) {
            const Point a = at[side % count], b = at[(side + 1) % count];
            return mirrored ? aside(b, a) : aside(a, b);
        };
        for (size_t i = 0; i < count; ++i) {
            const Point out = mitre(outward(i + count - 1), outward(i)) * half;
            inner.push_back(at[i] - out);
            outer.push_back(at[i] + out);
        }
        // The parts count corners through all outlines in turn, so even an outline skipped below
        // must leave its corners here, or later indices would miss theirs.
        cores.insert(cores.end(), inner.begin(), inner.end());
        // Shrinking has turned it over: a bar of 10 by 0.6 becomes 9 by -0.4. The product works
        // for holes too, whose area is negative both before and after.
        if (areaOf(inner) * areaOf(at) <= 0)
            continue; // thinner than a pixel
        for (size_t i = 0; i < count; ++i) {
            const size_t next = (i + 1) % count;
            add(fading(at[i], outward(i), {inner[i], outer[i], outer[next], inner[next]}));
        }
    }
    for (const Polygon::Part& part : shape.parts()) {
        Facet core;
        for (const uint16_t corner : part)
            core.corners.push_back(cores[corner]);
        add(std::move(core));
    }
    return facets;
}

std::vector<Facet> facetsOf(std::vector<Point> line, float width, bool closed)
{
    const auto isSame = [](Point a, Point b) { return a.distance(b) < 1e-3f; };
    // Points at the same place would make a side without direction, for which aside() gives
    // nothing. A closed line also drops an end that repeats its start, as its last side leads back
    // anyway.
    line.erase(std::unique(line.begin(), line.end(), isSame), line.end());
    while (closed && line.size() > 1 && isSame(line.front(), line.back()))
        line.pop_back();
    std::vector<Facet> facets;
    const size_t count = line.size();
    if (count < 2)
        return facets;

    const size_t sides = closed ? count : count - 1;
    const auto right = [&](size_t side) { return aside(line[side % count], line[(side + 1) % count]); };
    const float core = (width - 1) / 2, rim = (width + 1) / 2;
    for (size_t i = 0; i < sides; ++i) {
        const size_t next = (i + 1) % count;
        // `along` is `out` turned a quarter to the left, and so the direction of the side.
        const Point out = right(i), along{-out.y, out.x};
        const bool starts = !closed && i == 0, ends = !closed && i + 1 == sides;
        // Neighbouring sides compute the same mitre at their common point, so their strips meet
        // there. An open end is cut straight instead.
        const Point first = starts ? out : mitre(right(i + count - 1), out);
        const Point last = ends ? out : mitre(out, right(i + 1));
        // Half a pixel short at an open end, because the fading piece put there reaches half a
        // pixel to either side of it.
        const Point from = line[i] + (starts ? along * half : Point{});
        const Point to = line[next] - (ends ? along * half : Point{});
        const auto strip = [&](float left, float right) {
            return std::vector<Point>{from + first * left, from + first * right, to + last * right,
                                      to + last * left};
        };
        if (core > 0)
            facets.push_back({strip(-core, core), 1, {}});
        facets.push_back(fading(line[i] + out * (width / 2), out, strip(core, rim)));
        facets.push_back(fading(line[i] - out * (width / 2), out * -1, strip(-rim, -core)));
        const auto end = [&](Point at, Point outward) {
            const Point side{-outward.y * core, outward.x * core}, beyond = outward * half;
            facets.push_back(
                fading(at, outward,
                       {at - beyond - side, at + beyond - side, at + beyond + side, at - beyond + side}));
        };
        if (starts)
            end(line[i], along * -1);
        if (ends)
            end(line[next], along);
    }
    return facets;
}

// Fades alpha together with the colours. The share must lie between 0 and 1, or the cast could
// overflow.
std::array<uint8_t, 4> faded(std::array<uint8_t, 4> color, float share)
{
    for (uint8_t& channel : color)
        channel = static_cast<uint8_t>(static_cast<float>(channel) * share + half);
    return color;
}

std::vector<Vertex> cutTo(const Facet& facet, std::span<const Vertex> polygon)
{
    const size_t sides = facet.corners.size();
    /// Above 0 within the facet.
    const auto depth = [&](size_t side, const Vertex& vertex) {
        return turn(facet.corners[side], facet.corners[(side + 1) % sides], {vertex.x, vertex.y});
    };
    std::vector<size_t> crossed;
    for (size_t side = 0; side < sides; ++side) {
        // A polygon wholly outside one side is given up at once, and sides that have all of it
        // inside need no cut. Vertices on the side count as inside.
        const auto inside = std::count_if(polygon.begin(), polygon.end(),
                                          [&](const Vertex& vertex) { return depth(side, vertex) >= 0; });
        if (inside == 0)
            return {};
        if (inside < std::ssize(polygon))
            crossed.push_back(side);
    }

    std::vector<Vertex> left(polygon.begin(), polygon.end()), cut;
    for (const size_t side : crossed) {
        cut.clear();
        // Keeps the vertices inside and adds one where an edge crosses the side. With depths of 3
        // and -1 that is 3 / 4 of the way; the length of the side, which scales both depths,
        // cancels out.
        for (size_t i = 0; i < left.size(); ++i) {
            const Vertex &from = left[i], &to = left[(i + 1) % left.size()];
            const float fromDepth = depth(side, from), toDepth = depth(side, to);
            if (fromDepth >= 0)
                cut.push_back(from);
            // Always from the inside outwards: so neighbours with a common side get the same corner there.
            if (fromDepth >= 0 && toDepth < 0)
                cut.push_back(between(from, to, fromDepth / (fromDepth - toDepth)));
            else if (fromDepth < 0 && toDepth >= 0)
                cut.push_back(between(to, from, toDepth / (toDepth - fromDepth)));
        }
        std::swap(left, cut);
    }
    // The cover is linear across the strip, so setting it at the vertices is enough: the driver
    // blends the colours between them.
    if (facet.slope != Point{})
        for (Vertex& vertex : left)
            vertex.color = faded(vertex.color, facet.coverAt({vertex.x, vertex.y}));
    return left;
}

} // namespace qv
