/*
 * Works out from formulas and fixed plots, without state, how far a place lies within water, roads
 * and fields, and how thick the wood is there. Margins are positive inside and negative outside,
 * so the largest one joins shapes. woodAt turns the signs round and takes the smallest, which
 * keeps trees clear of everything else.
 */
#include "art/nature/country.h"

#include "art/nature/soil.h"
#include "art/noise.h"

#include <algorithm>

namespace qv
{

namespace
{

struct Plot {
    float left, top, right, bottom;

    // Past a corner this is the larger of the two shortfalls, not the diagonal distance.
    float inside(Point p) const { return std::min({p.x - left, p.y - top, right - p.x, bottom - p.y}); }
};

constexpr Plot cages{9.4f, -7.6f, 31.6f, -2.4f}, guildHall{-6.6f, 20.4f, -0.4f, 26.6f};

constexpr struct {
    Plot plot;
    Crop crop;
} fields[] = {{{9, 71, 18.5f, 79}, Crop::Wheat},  {{10, 80.5f, 22, 87}, Crop::Cabbages},
              {{28, 71, 37, 78}, Crop::Cabbages}, {{28, 79.5f, 37, 87}, Crop::Wheat},
              {{-25, 27, -14, 34}, Crop::Wheat},  {{-25, 13, -14, 20}, Crop::Cabbages},
              {{26, -27, 35, -18}, Crop::Wheat}};

/// Wanders more and more once it has left the land.
float swaying(float along, float since)
{
    // Nothing up to 0, half at 4 tiles and full from 8, so a road starts out straight.
    return 0.8f * std::sin(along * 0.2f) * std::clamp(since / 8, 0.0f, 1.0f);
}

} // namespace

float outside(Point p) { return std::max({-p.x, -p.y, p.x - landTiles, p.y - landTiles}); }

float riverMiddle(float x) { return 62.5f + 2.2f * std::sin(x * 0.13f) + 1.2f * std::sin(x * 0.31f + 1); }

float depthAt(Point p)
{
    const float river = 2.6f + 0.5f * std::sin(p.x * 0.21f) - std::abs(p.y - riverMiddle(p.x)) * 0.93f;
    const float dx = p.x - 79, dy = (p.y - 17) * 1.15f, angle = std::atan2(dy, dx);
    // Whole multiples of the angle let the shore meet itself where atan2 jumps from pi to -pi.
    const float lake =
        13 + 1.8f * std::sin(angle * 3 + 1) + 1.1f * std::sin(angle * 5) - std::sqrt(dx * dx + dy * dy);
    return std::max(river, lake);
}

float bridgeRoad(float y) { return 24 + swaying(y, y - landTiles); }

float roadAt(Point p)
{
    const auto road = [](float from, float half) { return half - std::abs(from); };
    // Covers 0.15 to 1.35 tiles outside the land.
    float inside = road(outside(p) - 0.75f, 0.6f); // around the land
    if (p.y > landTiles)
        inside = std::max(inside, road(p.x - bridgeRoad(p.y), 0.9f));
    // Tested on its own side only, or the road would run on across the land. It sways from 7 tiles
    // out, so it is nearly straight through the cages, which end at 7.6.
    if (p.y < 0)
        inside = std::max(inside, road(p.x - 21 - swaying(p.y, -p.y - 7), 0.9f));
    if (p.x < 0)
        inside = std::max(inside, road(p.y - 23.5f - swaying(p.x, -p.x - 6), 0.9f));
    if (p.x > landTiles && p.x < 66) // to the lake
        inside = std::max(inside, road(p.y - 24 - swaying(p.x, p.x - landTiles), 0.9f));
    return std::max({inside, cages.inside(p), guildHall.inside(p)});
}

Field fieldAt(Point p)
{
    // Starts at -9, so a place further than that from every field reads as -9 and Wheat.
    Field nearest;
    for (const auto& [plot, crop] : fields)
        if (const float inside = plot.inside(p); inside > nearest.inside)
            nearest = {inside, crop};
    return nearest;
}

float woodAt(Point p)
{
    const bool lower = p.x > landTiles || p.y > landTiles; // treasure lies there
    const float far = outside(p) - (lower ? 8 : 5);
    float room = std::min({far, -depthAt(p) - 1.2f, -cages.inside(p) - 2.5f, -guildHall.inside(p) - 2.5f});
    // The second point lies straight up the screen, where a tree at `p` would cover it.
    for (const Point at : {p, p - Point{1.6f, 1.6f}}) // nor does it hide what lies behind it
        room = std::min({room, -roadAt(at) - 1, -fieldAt(at).inside - 1});
    for (const Point farm : farms)
        room = std::min(room, p.distance(farm + Point{1, 1}) - 4);
    if (room <= 0)
        return 0;
    // Ten tiles out, `far` is 5 on an upper side and 2 on a lower one, which limits the thickness
    // to 5/7 and 2/7.
    return std::min(far / 7, 1.0f) * eased(0, 1.2f, room) *
           eased(0.3f, 0.6f, clouds(p.x / 8, p.y / 8, 331, 2) + far * 0.006f);
}

} // namespace qv
