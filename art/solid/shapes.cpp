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

float roundedMax(float a, float b, float round)
{
    const float near = std::max(round - std::abs(a - b), 0.0f);
    return std::max(a, b) + (round > 0 ? near * near / (4 * round) : 0);
}

float box(Vec p, Vec size, float round)
{
    const float r = std::min({round, size.x * 0.49f, size.y * 0.49f, size.z * 0.49f});
    const Vec q{std::abs(p.x) - size.x / 2 + r, std::abs(p.y) - size.y / 2 + r,
                std::abs(p.z - size.z / 2) - size.z / 2 + r};
    const Vec out{std::max(q.x, 0.0f), std::max(q.y, 0.0f), std::max(q.z, 0.0f)};
    return length(out) + std::min(std::max({q.x, q.y, q.z}), 0.0f) - r;
}

float cone(Vec p, float radius, float top, float height, float round)
{
    const float r = std::min({round, height * 0.49f, std::max(radius, top) * 0.49f});
    const float half = height / 2 - r, low = std::max(radius - r, 0.0f), high = std::max(top - r, 0.0f);
    const Flat q{around(p), p.z - height / 2};
    const Flat cap{q.x - std::min(q.x, q.y < 0 ? low : high), std::abs(q.y) - half};
    const Flat slope{high - low, 2 * half};
    const Flat down{high - q.x, half - q.y};
    const float along = std::clamp(dot(down, slope) / dot(slope, slope), 0.0f, 1.0f);
    const Flat side{slope.x * along - down.x, slope.y * along - down.y};
    const float inside = side.x < 0 && cap.y < 0 ? -1 : 1;
    return inside * std::sqrt(std::min(dot(cap, cap), dot(side, side))) - r;
}

float block(Vec p, Vec size, Vec top, float round)
{
    const auto side = [&](float at, float low, float high) {
        const float slope = (low - high) / 2;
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
    return steep > 0 ? k * (k - 1) / steep : -std::min({radii.x, radii.y, radii.z});
}

float limb(Vec p, float radius, float end, float height)
{
    const Flat q{around(p), p.z};
    const float b = height > 0 ? (radius - end) / height : 2;
    if (std::abs(b) >= 1) // one end swallows the other
        return radius > end ? length(q) - radius : length({q.x, q.y - height}) - end;
    const float a = std::sqrt(1 - b * b);
    const float k = q.y * a - q.x * b;
    if (k < 0)
        return length(q) - radius;
    if (k > a * height)
        return length({q.x, q.y - height}) - end;
    return q.x * a + q.y * b - radius;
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
    case Solid::Shape::Ring:
        break;
    }
    return length({around(own) - size.x, own.z}) - size.y;
}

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
