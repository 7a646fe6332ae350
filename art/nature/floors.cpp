#include "art/book.h"
#include "art/nature/soil.h"

#include <algorithm>
#include <array>

namespace qv
{

namespace
{

constexpr float tile = 122.8f;

struct Floor {
    int tiles;

    Size size() const { return {tile * static_cast<float>(tiles), tile / 2 * static_cast<float>(tiles)}; }
    /// From 0 to `tiles` along both sides, for a point of the picture.
    Point placeOf(Point at) const
    {
        const float across = (at.x - size().width / 2) / tile, down = at.y / tile * 2;
        return {down + across, down - across};
    }
    /// Tiles to the nearest side.
    float inside(Point place) const
    {
        const float far = static_cast<float>(tiles);
        return std::min({place.x, place.y, far - place.x, far - place.y});
    }
    /// The same with round corners.
    float insideRound(Point place) const
    {
        const float half = static_cast<float>(tiles) / 2, corner = half * 0.55f;
        const float x = std::abs(place.x - half) - half + corner,
                    y = std::abs(place.y - half) - half + corner;
        return corner - std::hypot(std::max(x, 0.0f), std::max(y, 0.0f)) - std::min(std::max(x, y), 0.0f);
    }
};

/// What lies under and around a building: trodden earth with a few flags, which frays into the grass.
void trodden(Drawing& d, const Floor& floor)
{
    paintGround(d, [&](Point at) {
        const Point place = floor.placeOf(at);
        if (floor.inside(place) <= 0)
            return Layer{};
        Layer layer = earthAt(place, at, [&](Point spot) { return floor.insideRound(spot) - 0.2f; });
        layer.cover *= eased(0, 0.06f, floor.inside(place));
        return layer;
    });
}

/// Shows whether the building may stand here.
void tinted(Drawing& d, const Floor& floor, Color light, Color deep)
{
    const Size size = floor.size();
    const auto at = [&](float x, float y) {
        return Point{size.width / 2 + (x - y) * tile / 2, (x + y) * tile / 4};
    };
    const float far = static_cast<float>(floor.tiles);
    const auto diamond = [&](float in) {
        return polygon({at(in, in), at(far - in, in), at(far - in, far - in), at(in, far - in)});
    };
    // Nearly opaque: red that lets the grass through is brown.
    d.fill(diamond(0.04f),
           Brush::down(0, size.height, {faded(mix(light, deep, 0.6f), 0.93f), faded(deep, 0.93f)}));
    for (int i = 1; i < floor.tiles; ++i) {
        const float along = static_cast<float>(i);
        d.stroke(line({at(along, 0.08f), at(along, far - 0.08f)}), 2, faded(light, 0.8f));
        d.stroke(line({at(0.08f, along), at(far - 0.08f, along)}), 2, faded(light, 0.8f));
    }
    d.stroke(diamond(0.07f), 7, deep);
    d.stroke(diamond(0.07f), 3, light);
}

const Chapter floors([](Book& book) {
    for (int tiles = 1; tiles <= 6; ++tiles) {
        const Floor floor{tiles};
        const std::string number = std::to_string(tiles);
        book.add("build_floor", "d_kb_" + number + ".png",
                 {floor.size(), [=](Drawing& d) { trodden(d, floor); }});
        book.add("build_floor", "dk_jl_" + number + "_0.png",
                 {floor.size(), [=](Drawing& d) { tinted(d, floor, rgb(0xFFB0B0), rgb(0xF01E32)); }});
        book.add("build_floor", "dk_jl_" + number + "_1.png",
                 {floor.size(), [=](Drawing& d) { tinted(d, floor, rgb(0xC8FFDC), rgb(0x14BE64)); }});
    }
});

} // namespace

} // namespace qv
