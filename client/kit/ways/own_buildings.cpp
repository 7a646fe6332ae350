/*
 * Answers questions about the player's buildings from his own list and from the building tables.
 * Ids are written for the first nation and moved to his by inOwnNation, so callers get ids that
 * fit him. Other ways to a building rely on the order that ownBuildings gives.
 */
#include "client/kit/ways/own_buildings.h"

#include "client/player/game_user.h"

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
    // An entry with an empty job fits whatever job is asked; the others need an exact match. For
    // nation 1, "collect" with "wood" gives 10002 + 100 = 10102, while "make" without a job gives
    // nothing.
    for (const auto& kind : kinds)
        if (kind.type == type && (kind.job.empty() || kind.job == job))
            return inOwnNation(kind.id);
    return {};
}

// Whatever is not "coin" is taken for wood.
int64_t storageIdFor(std::string_view resource) { return inOwnNation(resource == "coin" ? 10017 : 10018); }

int64_t levelToMake(int64_t buildingId, int64_t id)
{
    const BuildingValues building(buildingId);
    const auto& growth = building.getConfig().growth;
    // Goes up from level 1, so the first hit is the lowest level, whether the id is among the
    // soldiers or the items.
    for (int64_t level = 1; level <= building.getLevelLimit(); ++level)
        for (const auto* made : {&growth.soldierUnlock, &growth.productItems})
            if (std::ranges::count(atLevel(*made, level, Outside::Nothing), id) > 0)
                return level;
    return 0;
}

int64_t barracksLevelFor(int64_t soldierId)
{
    // The result is read without a test: "soldier" is in the table above with an empty job, so
    // there is always an id.
    return levelToMake(*getBuildIdByTypeJob("soldier"), soldierId);
}

bool isBuiltOut(int64_t buildingId)
{
    const auto owned = ownPlayer().getBuildByID(buildingId);
    const auto isAtTop = [](const auto& each) { // not while it is only being raised to it
        return each->getLevel() >= each->getLevelLimit();
    };
    // The test for an empty list is needed because `all_of` is true for no buildings at all.
    return !owned.empty() && !ownPlayer().isSuggestBuild(buildingId) && std::ranges::all_of(owned, isAtTop);
}

std::vector<std::shared_ptr<BuildItemModel>> ownBuildings(std::string_view type, std::string_view job)
{
    auto buildings = ownPlayer().getBuildByType(type, job);
    // Stable, so buildings of equal level keep the order of the player's list.
    std::ranges::stable_sort(buildings, std::greater(), &BuildItemModel::getLevel);
    return buildings;
}

} // namespace qv
