/*
 * Answers questions about the player's buildings, from their current facts and the "build" table.
 * Ids are written down for the first nation and shifted to the player's own.
 */
#include "client/runtime/navigation/own_buildings.h"

#include "client/tables/current.h"
#include "client/tables/rows/build_row.h"

#include <algorithm>

namespace qv
{

namespace
{
/// From the id that a building has in the first nation.
int64_t inOwnNation(int64_t buildingId) { return buildingId + 100 * ownPlayer().getNationId(); }
} // namespace

std::optional<int64_t> getBuildIdByTypeJob(std::string_view type, std::string_view job)
{
    constexpr struct {
        std::string_view type, job;
        int64_t id;
    } kinds[] = {
        {"lvUp", "", 10012},    {"make", "soldierItem", 10020}, {"make", "battleItem", 10019},
        {"soldier", "", 10004}, {"collect", "coin", 10003},     {"collect", "wood", 10002},
        {"cure", "", 10021},
    };
    for (const auto& kind : kinds)
        if (kind.type == type && (kind.job.empty() || kind.job == job))
            return inOwnNation(kind.id);
    return {};
}

// Anything but "coin" counts as wood.
int64_t storageIdFor(std::string_view resource) { return inOwnNation(resource == "coin" ? 10017 : 10018); }

std::vector<BuildingFacts> ownBuildings(std::string_view type, std::string_view job)
{
    std::vector<BuildingFacts> buildings = ownPlayer().buildingFacts();
    std::erase_if(buildings, [&](const BuildingFacts& building) {
        const BuildRow* row = tableOf<BuildRow>().find(building.mapId.buildingId());
        // A building without a row in the table is dropped, and an empty `job` accepts all jobs of
        // the type.
        return !row || row->buildtype != type || (!job.empty() && row->job != job);
    });
    // Highest level first, so front() is the best one if there is any; equal levels keep the order
    // of the record.
    std::ranges::stable_sort(buildings, std::greater(), &BuildingFacts::level);
    return buildings;
}

std::optional<BuildingFacts> ownBuilding(const MapId& mapId)
{
    for (const BuildingFacts& building : ownPlayer().buildingFacts())
        if (building.mapId == mapId)
            return building;
    return {};
}

} // namespace qv
