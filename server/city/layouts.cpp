/*
 * Checks a layout by placing its buildings one after another on a ground made of the player's
 * cleared plots. Each building that fits is put down before the next one is checked, so an overlap
 * shows at the later of the two. Layouts are separate numbered fields of the record, and a
 * building has to leave them all.
 */
#include "server/city/layouts.h"

#include "server/call.h"

namespace qv::server
{

std::string layoutField(const Player& player, int64_t layout)
{
    // Layout 2 is held in `buildings_csys2`; with 0 the number comes from `cur_buildings_csys`.
    return concat("buildings_csys", layout > 0 ? layout : player["cur_buildings_csys"].toInt());
}

std::vector<int64_t> clearedPlots(const Player& player)
{
    std::vector<int64_t> plots;
    for (const Value& plot : player["land_list"].items())
        if (!player["land_expanding"].has(plot.toText()))
            plots.push_back(plot.toInt());
    return plots;
}

void checkLayout(Player& player, const Value& layout, bool inForce)
{
    Ground ground(clearedPlots(player));
    for (const Building& building : player.buildings()) {
        const Value& tile = layout[building.id().text()];
        // A missing tile is excused only in a layout that is not in force; `sociaty` is left out
        // of the check in both cases.
        if (building.is("sociaty") || (tile.isNone() && !inForce))
            continue;
        const Footprint place{static_cast<int>(numberIn(tile[0], -100, 100)),
                              static_cast<int>(numberIn(tile[1], -100, 100)), building.row().numTileX,
                              building.row().numTileY};
        require(ground.checkBuildingArea(place), Refused::noRoom);
        ground.put(building.id().text(), place);
    }
}

void removeBuilding(Building building)
{
    Player& owner = building.owner();
    owner.setIn({"buildings", building.id().text()}, {});
    for (int layout = 1; layout <= layoutCount; ++layout)
        owner.setIn({layoutField(owner, layout), building.id().text()}, {});
}

} // namespace qv::server
