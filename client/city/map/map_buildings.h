#pragma once

#include "client/city/building/build_item_view.h"
#include "client/rules/ground.h"

#include <map>

namespace qv
{

class GameUser;
class MapViewport;

/// The views of all that a record has on its map: buildings, chests, and plots that are being cleared.
class MapBuildings
{
public:
    /// `onMade`: for each new view, before it is shown.
    MapBuildings(MapViewport& map, std::string uid, std::function<void(BuildItemView&)> onMade);

    /// An empty record once a visit has ended.
    GameUser& owner() const;
    BuildItemView* find(const MapId& id) const;
    /// By map id.
    std::vector<BuildItemView*> all() const;
    /// The foremost one whose picture is seen at that point of the screen, else the one whose floor is there.
    BuildItemView* at(Point screen) const;
    static bool isHit(const BuildItemView& view, Point screen);
    /// Which tiles are taken, by the record.
    Ground ground() const;

    /// Gives that building of the record a view, unless it has one.
    void show(const MapId& id);
    /// Makes, moves and removes views until they are what the record holds. What is lifted stays in the air.
    void follow();
    /// For one that is not in the record yet.
    BuildItemView& addNew(int64_t buildingId);
    /// Takes a chest or plot out of the record and off this list; its view stays, for its last show.
    void forget(const MapId& id);

    /// Where a view stands on that tile.
    static Point placeFor(const BuildItemView& view, TileXY tile);
    static void put(BuildItemView& view, TileXY tile);
    /// The z of a view that is lifted starts here.
    static constexpr int inTheAir = 10000;

private:
    void addPlotsBeingCleared();
    TileXY tileOf(const BuildItemModel& model) const;

    MapViewport& map_;
    std::string uid_;
    std::function<void(BuildItemView&)> onMade_;
    std::map<MapId, Ref<BuildItemView>> views_;
};

Footprint footprintOf(const BuildItemView& view);
/// See MapBuildings::at().
BuildItemView* buildingAt(std::vector<BuildItemView*> views, Point screen);

} // namespace qv
