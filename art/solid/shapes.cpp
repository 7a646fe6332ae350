/*
 * Measures how far a point lies from the surface of a solid: below zero inside, zero on the
 * surface, above zero outside. Part::distance takes the point in the solid's own axes and picks
 * the formula for its shape. Some formulas are exact and others, such as those for stretched balls
 * and cloth, are estimates. Separately, within() finds the stretch of a ray that lies inside a
 * box.
 */
#include "art/solid/shapes.h"

#include <algorithm>

namespace qv
{

namespace
{

struct Flat {
    float x, y;
};
float dot(Flat a, Flat b) { return a.x * b.x + a.y * b.y; }
float length(Flat v) { return std::sqrt(dot(v, v)); }
float around(Vec p) { return std::sqrt(p.x * p.x + p.y * p.y); }

// The larger of both, raised where they are closer than `round`, which wears off the edge where
// two surfaces meet. The most it adds is a quarter of `round`, when both are equal: 0.01 for 0.04.
float roundedMax(float a, float b, float round)
{
    const float near = std::max(round - std::abs(a - b), 0.0f);
    return std::max(a, b) + (round > 0 ? near * near / (4 * round) : 0);
}

float box(Vec p, Vec size, float round)
{
    // Below half of each side, so that a core remains to be rounded: a board 0.01 thick gets
    // 0.0049 instead of 0.015.
    const float r = std::min({round, size.x * 0.49f, size.y * 0.49f, size.z * 0.49f});
    const Vec q{std::abs(p.x) - size.x / 2 + r, std::abs(p.y) - size.y / 2 + r,
                std::abs(p.z - size.z / 2) - size.z / 2 + r};
    const Vec out{std::max(q.x, 0.0f), std::max(q.y, 0.0f), std::max(q.z, 0.0f)};
    // Outside, the length to the shrunken core counts; inside, the nearest face. Taking off r
    // grows the core back to full size.
    return length(out) + std::min(std::max({q.x, q.y, q.z}), 0.0f) - r;
}

float cone(Vec p, float radius, float top, float height, float round)
{
    // Shrinks the profile by r, to be grown back at the end. The limit by height also keeps
    // `slope` from having no length, which would divide by zero below.
    const float r = std::min({round, height * 0.49f, std::max(radius, top) * 0.49f});
    const float half = height / 2 - r, low = std::max(radius - r, 0.0f), high = std::max(top - r, 0.0f);
    const Flat q{around(p), p.z - height / 2};
    const Flat cap{q.x - std::min(q.x, q.y < 0 ? low : high), std::abs(q.y) - half};
    const Flat slope{high - low, 2 * half};
    const Flat down{high - q.x, half - q.y};
    // 0 at the upper end of the slanted side, 1 at the lower.
    const float along = std::clamp(dot(down, slope) / dot(slope, slope), 0.0f, 1.0f);
    const Flat side{slope.x * along - down.x, slope.y * along - down.y};
    const float inside = side.x < 0 && cap.y < 0 ? -1 : 1;
    return inside * std::sqrt(std::min(dot(cap, cap), dot(side, side))) - r;
}

float block(Vec p, Vec size, Vec top, float round)
{
    const auto side = [&](float at, float low, float high) {
        const float slope = (low - high) / 2;
        // Distance to a slanted face, negative within. With low 2, high 0 and height 1, the middle
        // gives 0 at the top, where the faces meet, and -0.71 at the foot.
        return ((std::abs(at) - low / 2) * size.z + p.z * slope) / std::sqrt(size.z * size.z + slope * slope);
    };
    const float sides = roundedMax(side(p.x, size.x, top.x), side(p.y, size.y, top.y), round);
    return roundedMax(sides, std::abs(p.z - size.z / 2) - size.z / 2, round);
}

float ball(Vec p, Vec radii)
{
    const Vec near{p.x / radii.x, p.y / radii.y, p.z / radii.z};
    const float k = length(near);
    const float steep = length(Vec(near.x / radii.x, near.y / radii.y, near.z / radii.z));
    // Exact for equal radii: radius 2 and a point 3 away give 1.5 * 0.5 / 0.75 = 1. At the very
    // centre this would be 0 / 0, so the smallest radius answers.
    return steep > 0 ? k * (k - 1) / steep : -std::min({radii.x, radii.y, radii.z});
}

float limb(Vec p, float radius, float end, float height)
{
    const Flat q{around(p), p.z};
    // Sine of the slope of the side. Without height the 2 forces the branch for a single ball,
    // which also keeps the root below from a negative number.
    const float b = height > 0 ? (radius - end) / height : 2;
    if (std::abs(b) >= 1) // one end swallows the other
        return radius > end ? length(q) - radius : length({q.x, q.y - height}) - end;
    const float a = std::sqrt(1 - b * b);
    // Tells which part is nearest: below 0 the lower ball, beyond a * height the upper one, else
    // the side between them. With equal radii it is simply the height.
    const float k = q.y * a - q.x * b;
    if (k < 0)
        return length(q) - radius;
    if (k > a * height)
        return length({q.x, q.y - height}) - end;
    return q.x * a + q.y * b - radius;
}

float polygon(Flat p, const Outline& corners)
{
    float nearest = 1e9f;
    bool inside = false;
    // Starting at the last corner closes the outline, which therefore must not be empty.
    Point from = corners.back();
    for (const Point to : corners) {
        const Flat edge{to.x - from.x, to.y - from.y}, way{p.x - from.x, p.y - from.y};
        // The tiny addend avoids 0 / 0 at corners that stand twice.
        const float along = std::clamp(dot(way, edge) / (dot(edge, edge) + 1e-12f), 0.0f, 1.0f);
        const Flat gap{way.x - edge.x * along, way.y - edge.y * along};
        nearest = std::min(nearest, dot(gap, gap));
        // Each edge that crosses the height of the point on one side of it flips the answer. Only
        // one end counts as above, so a shared corner is not counted twice.
        if ((from.y > p.y) != (to.y > p.y) && (way.x * edge.y < edge.x * way.y) == (edge.y > 0))
            inside = !inside;
        from = to;
    }
    return inside ? -std::sqrt(nearest) : std::sqrt(nearest);
}

float plate(Vec p, const Part& part)
{
    // Far away the box will do, and spares the walk around the outline.
    const Vec size = part.high - part.low;
    // Relies on `low` and `high` enclosing the plate, with y centred on 0; then the plate is at
    // least this far away.
    if (const float far = box(p - Vec(part.low.x + size.x / 2, 0, part.low.z), size, 0); far > 0.12f)
        return far;
    const float edge = polygon({p.x, p.z}, part.outline), half = part.size.y / 2, bevel = part.size.x;
    float side = std::abs(p.y) - half;
    if (bevel > 0) {
        // Leaves a fifth of the thickness at the rim: half 0.05 and bevel 0.1 give 0.4, so the
        // side stands at 0.01 on the outline and at 0.05 from 0.1 inwards.
        const float slope = 0.8f * half / bevel;
        side =
            roundedMax(side, (side + slope * (edge + bevel)) / std::sqrt(1 + slope * slope), part.round / 2);
    }
    return roundedMax(edge, side, part.round);
}

float drape(Vec p, const Drape& cloth)
{
    const auto f = [](double value) { return static_cast<float>(value); };
    const float length = f(cloth.length), down = std::clamp(-p.z / length, 0.0f, 1.0f);
    // 0 at the back, as x is forward.
    const float angle = std::atan2(p.y, -p.x), out = around(p);
    const float fold = std::cos(angle * f(cloth.folds)) * f(cloth.deep);
    // Widens faster near the top: halfway down, 0.59 of the widening is done. Folds grow from
    // nothing to full depth at the hem.
    const float radius =
        f(cloth.top) + f(cloth.bottom - cloth.top) * down * (1.35f - 0.35f * down) + fold * down;
    const float steep = 1 + 0.5f * f(std::abs(cloth.bottom - cloth.top) / cloth.length) +
                        0.5f * down * f(cloth.deep * cloth.folds) / radius;
    // Divided by the steepness, as the gap measured sideways overstates the distance to a slanted,
    // folded sheet.
    const float sheet = (std::abs(out - radius) - f(cloth.thick) / 2) / steep;
    const float hem = -p.z - length + f(cloth.deep) * 0.5f - fold * 0.5f;
    // With `from` 0.8 only the lowest fifth remains, and its upper edge follows the wave of the
    // hem.
    const float ends = std::max(hem, cloth.from > 0 ? -hem - length * f(1 - cloth.from) : p.z);
    // Half of `around` to each side, in radians: 180 gives 1.57.
    const float sides = std::min(std::abs(angle) - f(cloth.around) * 0.00872665f, 1.0f) * out;
    // A whole round skips the sides, or a seam would open at the front, where the angle jumps.
    return roundedMax(sheet, cloth.around < 360 ? std::max(ends, sides) : ends, 0.006f);
}

} // namespace

float Part::distance(Vec own) const
{
    switch (shape) {
    case Solid::Shape::Box:
        return box(own, size, round);
    case Solid::Shape::Cone:
        return cone(own, size.x, size.y, size.z, round);
    case Solid::Shape::Block:
        return block(own, size, top, round);
    case Solid::Shape::Ball:
        return ball(own, size);
    case Solid::Shape::Limb:
        return limb(own, size.x, size.y, size.z);
    case Solid::Shape::Plate:
        return plate(own, *this);
    case Solid::Shape::Drape:
        // Qualified because the member of the same name hides the function.
        return qv::drape(own, drape);
    case Solid::Shape::Ring:
        break;
    }
    // Distance to the circle in the middle of the tube, less the tube's radius.
    return length({around(own) - size.x, own.z}) - size.y;
}

// Cuts the ray by three pairs of planes and keeps the overlap, in lengths of `direction`. The ray
// misses when `from` ends up above `to`.
Span within(Vec low, Vec high, Vec origin, Vec direction)
{
    float from = -1e9f, to = 1e9f;
    const auto slab = [&](float least, float most, float at, float way) {
        if (std::abs(way) < 1e-6f) {
            if (at < least || at > most)
                to = -2e9f;
            return;
        }
        const float a = (least - at) / way, b = (most - at) / way;
        from = std::max(from, std::min(a, b));
        to = std::min(to, std::max(a, b));
    };
    slab(low.x, high.x, origin.x, direction.x);
    slab(low.y, high.y, origin.y, direction.y);
    slab(low.z, high.z, origin.z, direction.z);
    return {from, to};
}

} // namespace qv
