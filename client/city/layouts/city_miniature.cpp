/*
 * Builds a whole map as a still picture: ground, plots, then the buildings of one layout at their
 * stored places. The constructor works at the map's full size, and `fitInto` afterwards scales and
 * shifts the result, measuring the player's land in tiles. Everything is read from the player's
 * data once, so a changed layout needs a new miniature.
 */
#include "client/city/layouts/city_miniature.h"

#include "client/city/building/building_picture.h"
#include "client/city/layouts/layout_draft.h"
#include "client/city/map/land_plots.h"
#include "client/city/map/map_viewport.h"
#include "client/player/game_user.h"
#include "client/runtime/assets/global_fun.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr int floorZ = 1, standingZ = 1000; // as the woods of the plots have it
constexpr int firstLandSide = 24;

void addBuilding(Node& map, const BuildItemModel& building, TileXY tile)
{
    const int side = building.getNumTileX();
    Sprite& floor = map.add(create<Sprite>(concat("d_kb_", side, ".png")), floorZ);
    floor.setAnchor(0.5f, 1);
    // The floor hangs by its top middle from the upper corner of the building's topmost tile.
    floor.setPosition(MapViewport::gridConverToBgMap(tile));

    std::vector<BuildingLayer> layers = layersOf(building, ownPlayer());
    std::erase_if(layers, [](const BuildingLayer& layer) {
        return layer.kind == BuildingLayer::Kind::Decoration || layer.kind == BuildingLayer::Kind::Job;
    });
    // The sum x + y + side grows down the screen with the middle of the ground, so nearer
    // buildings cover those behind. At tile (3, 4) with side 2 it gives 1009.
    auto& picture = map.add(create<BuildingPicture>(), standingZ + tile.x + tile.y + side);
    picture.show(layers);
    // The picture's origin is the lower corner of its ground, hence the step by `side` on both
    // axes: from (3, 4) with side 2 to (5, 6).
    picture.setPosition(MapViewport::gridConverToBgMap({tile.x + side, tile.y + side}) +
                        building.getBuildOffset());
}

} // namespace

CityMiniature::CityMiniature(int index)
{
    for (const char* sheet : MapViewport::sheets)
        GlobalFun::load(*this, sheet);
    setSize(MapViewport::mapSize);
    MapViewport::addGround(*this, ownPlayer().faction());
    LandPlots(*this).setLand(ownPlayer(), LandPlots::BeingCleared::Signs);
    // Entries whose building no longer exists are passed over.
    for (const auto& [id, tile] : ownPlayer().getBuildingsCsys(index))
        if (const auto building = ownPlayer().getBuildByBid(id); building && takesPartInLayouts(*building))
            addBuilding(*this, *building, tile);
}

void CityMiniature::fitInto(Size frame)
{
    // Grows to the farthest tile edges of the plots owned, and is never smaller than the first
    // land.
    TileXY end{firstLandSide, firstLandSide};
    for (const int64_t plot : ownPlayer().getLandList()) {
        const Footprint place = plotFootprint(plot);
        end = {std::max(end.x, place.x + place.width), std::max(end.y, place.y + place.height)};
    }
    const Point left = MapViewport::gridConverToBgMap({0, end.y}),
                right = MapViewport::gridConverToBgMap({end.x, 0});
    constexpr float cornersCut = 0.86f; // little stands in them
    // The larger scale wins, so that the land fills the width and the map is at least as high as
    // the frame.
    setScale(std::max(frame.width / ((right.x - left.x) * cornersCut), frame.height / height()));

    const Point corner = Point{frame.width / 2, frame.height / 2} - (left + right) * (scale() / 2);
    // Keeps the map's upper and lower edges from coming inside the frame. The inner `min` guards
    // `clamp`, whose lower bound must not exceed the upper one, should rounding make the
    // difference slightly positive.
    setPosition(corner.x, std::clamp(corner.y, std::min(frame.height - height() * scale(), 0.0f), 0.0f));
}

} // namespace qv
