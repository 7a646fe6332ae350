/*
 * Works out the colour and the bumpy normal of one spot on a solid from its material's pattern.
 * spotAt first settles gems, whose flat faces are computed directly, and plain materials, which
 * keep their normal. For the rest chartAt lays flat coordinates on the surface, reliefAt reads a
 * tint and a height from the pattern there, and two more readings a small step away give the
 * slopes that tilt the normal. No state is kept between calls, so neighbouring spots fit together
 * just because they reach the same cells and hashes.
 */
#include "art/solid/surface.h"

#include "art/noise.h"

#include <algorithm>
#include <numbers>

namespace qv
{

namespace
{

using Pattern = Material::Pattern;

/// A place on the surface: `u` runs around or along it, `v` up; `at` is the place in space.
struct Chart {
    float u, v;
    Vec at;
    // Unit directions in space in which u and v grow. If they disagree with u and v, bumps are lit
    // from the wrong side.
    Vec alongU, alongV;

    // Steps u, v and the place together, so flat patterns and those that read `at` see the same
    // small move.
    Chart moved(float du, float dv) const
    {
        return {u + du, v + dv, at + alongU * du + alongV * dv, alongU, alongV};
    }
};

// The height matters by its differences alone; a constant added to it changes nothing.
struct Relief {
    float tint = 1;
    float height = 0; // in units
};

// Eases from 0 to 1 with no kink at either end: smooth(0, 0.3f, 0.15f) is 0.5. The two bounds must
// differ, as their distance is divided by.
float smooth(float from, float to, float x)
{
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

// Rounds down below zero too: -0.5 gives -1. A bare cast would give 0 and make the cell around
// zero twice as wide.
int whole(float x) { return static_cast<int>(std::floor(x)); }

// Makes noise in space from flat noise by blending two layers along z. At z = 2.25 it takes layers
// 2 and 3 and is about 0.16 of the way to the upper one. At a whole z both sides meet in the same
// layer, so no step shows.
float noiseIn(Vec p, int seed)
{
    const int layer = whole(p.z);
    const float part = smooth(0, 1, p.z - static_cast<float>(layer));
    const float below = noise(p.x, p.y, seed + layer * 131),
                above = noise(p.x, p.y, seed + (layer + 1) * 131);
    return below + (above - below) * part;
}

Cell cellIn(Vec p, int seed)
{
    Cell cell;
    for (int z = whole(p.z) - 1; z <= whole(p.z) + 1; ++z)
        for (int y = whole(p.y) - 1; y <= whole(p.y) + 1; ++y)
            for (int x = whole(p.x) - 1; x <= whole(p.x) + 1; ++x) {
                // Layers lie 17 apart and the offsets below stay under that, so no two hashes of
                // neighbouring layers share a seed.
                const int layer = seed + z * 17;
                const Vec at{static_cast<float>(x) + 0.15f + 0.7f * hashed(x, y, layer),
                             static_cast<float>(y) + 0.15f + 0.7f * hashed(x, y, layer + 5),
                             static_cast<float>(z) + 0.15f + 0.7f * hashed(x, y, layer + 9)};
                cell.meet(length(at - p), hashed(x, y, layer + 13));
            }
    return cell;
}

// With the default, a chance of 0 gives 0.87, 0.5 gives 1 and 1 gives 1.13.
float varied(float chance, float by = 0.13f) { return 1 + (2 * chance - 1) * by; }

Relief bricks(float u, float v)
{
    constexpr float high = 0.15f, wide = 0.29f, joint = 0.016f;
    const int row = whole(v / high);
    // Odd rows move by half a brick, and a hash per row adds a little more, so that joints do not
    // line up. The & 1 also works for negative rows.
    const float shifted = u / wide + 0.5f * static_cast<float>(row & 1) + 0.25f * hashed(row, 0, 3);
    const int column = whole(shifted);
    const float x = (shifted - static_cast<float>(column)) * wide, y = v - static_cast<float>(row) * high;
    // Distance to the nearest side of this brick. At v = 0.4 the row is 2 and y is 0.1, so the
    // upper side is the nearer one, 0.05 away.
    const float edge = std::min({x, wide - x, y, high - y});
    const float chance = hashed(column, row, 7);
    const float stone = smooth(joint * 0.3f, joint * 2, edge);
    return {varied(chance) * (0.62f + 0.38f * smooth(0, joint * 1.5f, edge)),
            stone * (0.012f + 0.008f * chance) + 0.004f * noise(u * 22, v * 22, 5)};
}

Relief cobbles(float u, float v)
{
    constexpr float size = 0.25f;
    const Cell cell = cellAt(u / size, v / size, 11);
    const float stone = smooth(0.02f, 0.16f, cell.fromEdge());
    return {varied(cell.chance) * (0.66f + 0.34f * smooth(0.01f, 0.1f, cell.fromEdge())),
            stone * 0.016f + 0.004f * noise(u * 18, v * 18, 5)};
}

/// Rows that overlap the one below with round lower edges.
Relief roofTiles(float u, float v)
{
    constexpr float high = 0.17f, wide = 0.2f;
    // x runs from -1 to 1 across a tile. In the middle the edge lies at the row's base, at the
    // sides 0.336 of a row higher. The 0.96 keeps the curve from becoming vertical there.
    const auto lowerEdge = [&](int row, int& column) {
        const float shifted = u / wide + 0.5f * static_cast<float>(row & 1);
        column = whole(shifted);
        const float x = 2 * (shifted - static_cast<float>(column)) - 1;
        return (static_cast<float>(row) + 0.42f * (1 - std::sqrt(std::max(0.0f, 1 - x * x * 0.96f)))) * high;
    };
    int row = whole(v / high), column = 0;
    float edge = lowerEdge(row, column);
    // Below the round edge one sees the tile of the row beneath. One step down is enough, since
    // that row's edge ends at 0.336 of its height. The column must be found anew, because the rows
    // are shifted.
    if (v < edge)
        edge = lowerEdge(--row, column);
    int above = 0;
    const float up = v - edge, free = lowerEdge(row + 1, above) - v;
    const float shade = 0.6f + 0.4f * smooth(0, 0.035f, free); // under the next row
    // A tile is thickest at its lower edge. `up` reaches at most 1.336 rows before the next row
    // covers it, so dividing by 1.4 keeps the height above zero.
    return {varied(hashed(column, row, 17), 0.11f) * shade, 0.03f * (1 - up / (1.4f * high))};
}

Relief planks(float u, float v)
{
    constexpr float wide = 0.17f, longest = 1.3f, joint = 0.012f;
    const int board = whole(u / wide);
    const float x = u - static_cast<float>(board) * wide;
    // Each board is cut at its own offset, so the ends of neighbouring boards do not form one
    // line.
    const float along = v / longest + hashed(board, 0, 23);
    const int piece = whole(along);
    const float y = (along - static_cast<float>(piece)) * longest;
    const float edge = std::min({x, wide - x, y, longest - y});
    // Fine across and long along the board. The shift by piece stops the grain from running on
    // through a joint.
    const float grain = noise(u * 42, v * 3.5f + 9 * hashed(board, piece, 29), 31);
    return {varied(hashed(board, piece, 37)) * (0.55f + 0.45f * smooth(0, joint * 1.6f, edge)) *
                (0.93f + 0.14f * grain),
            0.014f * smooth(0, joint * 2, edge) + 0.004f * grain};
}

Relief grained(float u, float v)
{
    const float grain = noise(u * 34, v * 3, 41), knots = noise(u * 7, v * 4, 43);
    return {0.86f + 0.2f * grain + 0.08f * knots, 0.006f * grain};
}

Relief leaves(Vec at)
{
    // The noise pushes the point about before the cells are sought, which bends their straight
    // borders.
    const Cell cell = cellIn(at / 0.15f + Vec(1, 1, 1) * (0.5f * noiseIn(at * 9, 47)), 53);
    const float fine = noiseIn(at * 17, 57);
    return {varied(cell.chance, 0.07f) * (0.82f + 0.14f * smooth(0, 0.3f, cell.fromEdge()) + 0.12f * fine),
            0.03f * (1 - cell.nearest) + 0.018f * fine};
}

Relief furry(float u, float v, Vec at)
{
    const float strand = noise(u * 26 + 2 * noiseIn(at * 5, 59), v * 4, 61);
    return {0.8f + 0.36f * strand, 0.016f * strand};
}

Relief rocky(Vec at)
{
    const Cell cell = cellIn(at / 0.42f + Vec(1, 1, 1) * (0.35f * noiseIn(at * 3, 67)), 71);
    const float rough = noiseIn(at * 9, 73);
    return {varied(cell.chance, 0.09f) * (0.9f + 0.16f * rough),
            0.05f * smooth(0, 0.25f, cell.fromEdge()) + 0.02f * rough};
}

Relief hides(float u, float v, Vec at)
{
    const Cell patch = cellAt(u / 0.55f, v / 0.55f, 79);
    const float seam = smooth(0.015f, 0.05f, patch.fromEdge());
    const float worn = noiseIn(at * 4, 83);
    return {varied(patch.chance, 0.1f) * (0.66f + 0.34f * seam) * (0.88f + 0.24f * worn),
            0.014f * seam + 0.012f * worn};
}

Relief reliefAt(const Material& material, const Chart& chart)
{
    const float u = (material.across ? chart.v : chart.u) / material.size;
    const float v = (material.across ? chart.u : chart.v) / material.size;
    const Vec at = chart.at / material.size;
    // Patterns are computed at size 1. Dividing the place and multiplying the height by the same
    // size keeps the slopes: bricks twice as large are also twice as deep.
    const auto in = [&](Relief relief) { return Relief{relief.tint, relief.height * material.size}; };
    switch (material.pattern) {
    case Pattern::Brick:
        return in(bricks(u, v));
    case Pattern::Cobble:
        return in(cobbles(u, v));
    case Pattern::Tile:
        return in(roofTiles(u, v));
    case Pattern::Plank:
        return in(planks(u, v));
    case Pattern::Wood:
        return in(grained(u, v));
    case Pattern::Plaster:
        return in({0.93f + 0.13f * noiseIn(at * 3, 89), 0.012f * noiseIn(at * 8, 97)});
    case Pattern::Hide:
        return in(hides(u, v, at));
    case Pattern::Cloth:
        return in({0.94f + 0.1f * noiseIn(at * 5, 101), 0.016f * noiseIn(at * 5, 101)});
    case Pattern::Leaf:
        return in(leaves(at));
    case Pattern::Fur:
        return in(furry(u, v, at));
    case Pattern::Rock:
        return in(rocky(at));
    case Pattern::Smooth:
    case Pattern::Gem:
    case Pattern::Metal:
    case Pattern::Glow:
    case Pattern::Skin:
        break;
    }
    return {};
}

Chart chartAt(const Part& part, Vec own, Vec normal, Vec up)
{
    // Within about 11 degrees of level, `up` has hardly any part left along the surface to give a
    // direction.
    const bool slanted = std::abs(dot(normal, up)) < 0.98f && part.shape != Solid::Shape::Cone;
    if (part.material.pattern == Pattern::Tile &&
        slanted) { // rows of tiles lie level, however the roof is built
        // `ahead` is the steepest way up the surface and `along` is level. The qv:: is needed
        // because the parameter hides the function.
        const Vec ahead = qv::normal(up - normal * dot(normal, up)), along = cross(ahead, normal);
        return {dot(own, along), dot(own, ahead), own, along, ahead};
    }
    const bool round = part.shape == Solid::Shape::Cone || part.shape == Solid::Shape::Limb ||
                       part.shape == Solid::Shape::Ball;
    // Has to come before the round case, so that the flat ends of cones and limbs are charted from
    // above.
    if (std::abs(normal.z) > 0.9f && part.shape != Solid::Shape::Ball) // from above
        return {own.x, own.y, own, {1, 0, 0}, {0, 1, 0}};
    if (round) {
        const float radius = std::max(part.size.x, part.size.y);
        const Vec around = qv::normal(Vec(-own.y, own.x, 0));
        // The angle times the radius is a length along the curve. Dividing z by the level part of
        // the normal gives the length up the slope; the 0.3 keeps it finite near a pole.
        return {std::atan2(own.y, own.x) * radius, own.z / std::max(0.3f, length({normal.x, normal.y, 0})),
                own, around, cross(normal, around)};
    }
    const bool facesX = std::abs(normal.x) > std::abs(normal.y);
    const Vec along = facesX ? Vec(0, 1, 0) : Vec(1, 0, 0);
    // With a normal of (0.6, 0, 0.8), a height of 0.3 becomes 0.5 along the slope.
    const float steep = std::max(0.2f, facesX ? std::abs(normal.x) : std::abs(normal.y));
    const Vec ahead = facesX ? cross(normal, along) * (normal.x > 0 ? 1 : -1)
                             : cross(along, normal) * (normal.y > 0 ? -1 : 1);
    // Whatever sign came out above, `ahead` is turned upward here to agree with v, which grows
    // with z.
    return {facesX ? own.y : own.x, own.z / steep, own, along, ahead.z < 0 ? -ahead : ahead};
}

/// Cut gems: eight flat faces in each row around the axis, some of which catch the light.
Spot facetAt(Vec color, Vec normal)
{
    constexpr float rows = 2.5f, step = std::numbers::pi_v<float> / 4;
    // Odd rows are turned by half a face. The abs is needed because fmod keeps the sign, which
    // would turn rows below the middle the other way.
    const float row = std::round(normal.z * rows), shift = std::fmod(std::abs(row), 2.0f) / 2;
    const float face = std::floor(std::atan2(normal.y, normal.x) / step + shift);
    // The middle of the face: in row 1, 50 degrees falls in face 1, whose middle is at 45.
    const float angle = (face + 0.5f - shift) * step;
    const float high = std::clamp(row / rows, -1.0f, 1.0f), wide = std::sqrt(1 - high * high);
    const float chance = hashed(static_cast<int>(face), static_cast<int>(row), 113);
    const Vec bright = mix(color, {1, 1, 1}, 0.65f * smooth(0.6f, 1, chance));
    return {bright * (0.6f + 0.8f * chance), {std::cos(angle) * wide, std::sin(angle) * wide, high}};
}

} // namespace

Vec toLight(Color color)
{
    const auto light = [](uint8_t channel) {
        const float value = static_cast<float>(channel) / 255;
        // A channel of 128 becomes about 0.22, not 0.5. Tints are multiplied onto this value, so
        // the change has to come first.
        return std::pow(value, 2.2f);
    };
    return {light(color.r), light(color.g), light(color.b)};
}

Spot spotAt(const Part& part, Vec own, Vec normal, Vec up)
{
    const Material& material = part.material;
    const Vec color = toLight(material.color);
    if (material.pattern == Pattern::Gem)
        return facetAt(color, normal);
    if (material.pattern == Pattern::Smooth || material.pattern == Pattern::Metal ||
        material.pattern == Pattern::Glow || material.pattern == Pattern::Skin)
        return {color, normal};
    constexpr float step = 0.006f;
    const Chart chart = chartAt(part, own, normal, up);
    const Relief here = reliefAt(material, chart);
    // Both slopes compare with the same chart, moved rather than made anew, so a change of case in
    // chartAt cannot look like a bump.
    const float du = (reliefAt(material, chart.moved(step, 0)).height - here.height) / step;
    const float dv = (reliefAt(material, chart.moved(0, step)).height - here.height) / step;
    // Heights jump at the edge of a roof tile: 0.03 within one step is a slope of 5. The limit
    // holds the tilt from one slope to about 42 degrees.
    constexpr float steepest = 0.9f;
    // Where the height grows along u the normal leans back against u, hence the minus.
    return {color * here.tint, qv::normal(normal - chart.alongU * std::clamp(du, -steepest, steepest) -
                                          chart.alongV * std::clamp(dv, -steepest, steepest))};
}

} // namespace qv
