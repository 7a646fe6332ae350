/*
 * Finds the free place for a new building where it is best seen and hides least, close to a wanted
 * tile. It tries each tile of the ground as the corner of the footprint, skips those that are
 * taken, and adds up a badness measured in tiles of distance. The lowest sum wins; without a free
 * place the result is empty.
 */
#include "client/city/map/place_in_sight.h"

#include "client/city/map/map_buildings.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

// What makes a place worse, as if it were so many tiles further away.
constexpr float isHidden = 160, hidesOthers = 60, hidesCity = 400, noFreeGround = 24;
constexpr int around = 2; // tiles that should be free

/// As it stands on the map: as wide as its floor, and as high as it is.
Rect pictureOf(const BuildItemView& view, Point place)
{
    // The place is the middle of the floor, so the picture starts half a floor below it and may
    // rise beyond the floor's upper edge.
    return {place.x - view.width() / 2, place.y - view.height() / 2, view.width(), view.pictureHeight()};
}

float sharedArea(const Rect& one, const Rect& other)
{
    const float width = std::min(one.right(), other.right()) - std::max(one.x, other.x);
    const float height = std::min(one.top(), other.top()) - std::max(one.y, other.y);
    // Each side is cut off at zero by itself, or two negative ones would multiply to a positive
    // area.
    return std::max(width, 0.0f) * std::max(height, 0.0f);
}

/// Of the tiles around it.
float shareTaken(const Ground& ground, const Footprint& place)
{
    int taken = 0, count = 0;
    for (int x = place.x - around; x < place.x + place.width + around; ++x)
        for (int y = place.y - around; y < place.y + place.height + around; ++y, ++count)
            taken += !ground.checkBuildingArea({x, y});
    // The place itself must be free already, so only the ring is counted as taken: 3 by 3 tiles
    // have 49 - 9 = 40 around them.
    return static_cast<float>(taken) / static_cast<float>(count - place.width * place.height);
}

} // namespace

std::optional<TileXY> placeInSight(const MapBuildings& map, const BuildItemView& building, TileXY near)
{
    const Ground ground = map.ground();
    const std::vector<BuildItemView*> others = map.all();
    const auto badnessOf = [&](const Footprint& place) {
        const Rect picture = pictureOf(building, MapBuildings::placeFor(building, {place.x, place.y}));
        float sum = std::hypot(static_cast<float>(place.x - near.x), static_cast<float>(place.y - near.y)) +
                    noFreeGround * shareTaken(ground, place);
        for (const BuildItemView* other : others) {
            const TileXY tile = other->tile();
            // The sum compares how far down the middles of both floors lie; at equal depth the
            // other one counts as behind.
            const bool isInFront = tile.x + tile.y + other->numTiles() > place.x + place.y + place.width;
            const float worst = other->model().isCity() ? hidesCity : isInFront ? isHidden : hidesOthers;
            // Weighted by the covered share of the new picture: half of it behind a building in
            // front costs 80 tiles.
            sum += worst * sharedArea(picture, pictureOf(*other, other->position())) /
                   (picture.width * picture.height);
        }
        return sum;
    };
    std::optional<TileXY> best;
    float least = 0;
    for (int x = 0; x < Ground::side; ++x)
        for (int y = 0; y < Ground::side; ++y) {
            const Footprint place{x, y, building.numTiles(), building.numTiles()};
            if (!ground.checkBuildingArea(place))
                continue;
            // An equal sum does not replace the earlier find, so ties go to the smaller x, then
            // the smaller y.
            if (const float badness = badnessOf(place); !best || badness < least) {
                best = {x, y};
                least = badness;
            }
        }
    return best;
}

} // namespace qv
