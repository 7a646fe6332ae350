/*
 * These are the rules on what may be built and how high, answered from the tables of limits, the
 * level of the main city or the player, and his means. The tables name a building by a column that
 * is the same for all nations, so ids are converted with columnOf() on the way in and
 * getCityNewBuildOpen() on the way back.
 */
#include "client/player/record/buildings.h"

#include "base/text.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/rules/limits.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/rows/build_row.h"

#include <algorithm>

namespace qv::record
{

namespace
{
constexpr int64_t OPENED_MAX_LEVEL = 50;
constexpr int64_t idsOfNation = 100;

/// What the tables of limits call a building of that nation.
std::string columnOf(int64_t buildingId, int nation)
{
    // Building 10217 of nation 2 gives 10217 - 200, so "b10017".
    return concat("b", buildingId - idsOfNation * nation);
}
} // namespace

bool Buildings::hasRoomFor(const BuildRow& row) const
{
    // noLimit has to be tested by itself, as it is a marker and not a count to compare with.
    const int64_t most = row.highestCount(static_cast<int>(getMainCityBuildLevel()));
    return most == ConfigHelp::noLimit || buildOnGrid(row.number) < most;
}

// Only the first obstacle is reported: room comes before credits, then coin, then wood. An id that
// the table lacks counts as a reached limit.
std::optional<Buildings::Obstacle> Buildings::canBuildReason(int64_t buildingId) const
{
    const BuildRow* row = tableOf<BuildRow>().find(buildingId);
    if (!row)
        return Obstacle{Reason::buildLimit};
    if (!hasRoomFor(*row)) {
        const int64_t count = buildOnGrid(buildingId);
        // Looks for the first level that allows more than there are. With 2 standing and limits of
        // 2, 2 and 3 at levels 5, 6 and 7, the answer is 7; if no level allows more, the limit is
        // final.
        for (int64_t level = getMainCityBuildLevel(); level <= topMainCityLevel(); ++level)
            if (ConfigHelp::getBuildNumLimit(level, row->limitKey()) > count)
                return Obstacle{Reason::needLevel, level};
        return Obstacle{Reason::buildLimit};
    }
    if (row->credits > user().getCredits())
        return Obstacle{Reason::needGold};
    if (row->growth.upgradePrice.at(1) > user().getCoin())
        return Obstacle{Reason::needMoney};
    if (row->growth.upgradeWood.at(1) > user().getWood())
        return Obstacle{Reason::needWood};
    return {};
}

bool Buildings::isSuggestBuild(int64_t buildingId) const
{
    // Prices are held against what the storages can hold, not what is in them, and anything that
    // costs credits is never suggested.
    const BuildRow* row = tableOf<BuildRow>().find(buildingId);
    return row && hasRoomFor(*row) && row->credits <= 0 &&
           row->growth.upgradePrice.at(1) <= user().getGoldLimit() &&
           row->growth.upgradeWood.at(1) <= user().getWoodLimit();
}

bool Buildings::isBuildOpen(int64_t buildingId) const
{
    // The player's level counts here, not that of the main city; above OPENED_MAX_LEVEL it is
    // looked up as that level.
    const int64_t level = std::min(OPENED_MAX_LEVEL, user().getLevel());
    return ConfigHelp::getBuildNumLimit(level, columnOf(buildingId, user().nation_id)) > 0;
}

int64_t Buildings::getCityNewBuildOpen(std::string_view column) const
{
    // The reverse of columnOf(): "b10017" for nation 2 gives 10017 + 200 = 10217. The leading b
    // may be absent.
    return checkint(column.substr(column.starts_with('b') ? 1 : 0)) + idsOfNation * user().nation_id;
}

int64_t Buildings::getBuildLevelLimit(const BuildItemModel& building) const
{
    // The main city is bound by the player's level, all other buildings by the level of the main
    // city.
    if (building.isCity())
        return checkint(ConfigHelp::getMainBuildLevelLimit(user().getLevel())["level_limit"]);
    const std::string column = columnOf(building.getBid(), user().nation_id);
    return std::max<int64_t>(ConfigHelp::getBuildLevelLimit(getMainCityBuildLevel(), column), 0);
}

std::vector<int64_t> Buildings::getLockSoldierList() const
{
    const std::vector<Building> barracks = getBuildByType("soldier");
    // std::ranges::max needs at least one element, so an empty list must return first.
    if (barracks.empty())
        return {};
    return std::ranges::max(barracks, {}, &BuildItemModel::getLevel)->getBuildLockSoldierList();
}

std::vector<int64_t> Buildings::getAllSoldierListData() const
{
    // The first matching row of the table decides, whether or not the player has such a building.
    for (const BuildRow& row : tableOf<BuildRow>())
        if (row.buildtype == "soldier" && row.faction == user().faction())
            return row.soldiers;
    return {};
}

void Buildings::setBuyBuildings(const Value& pairs)
{
    buy_buildings_.clear();
    // Entries that are not lists are skipped; the pair is the count, then how many are unplaced.
    for (const auto& [id, pair] : entriesOf(pairs))
        if (pair.isList())
            buy_buildings_[checkint(id)] = {checkint(pair[0]), checkint(pair[1])};
}

} // namespace qv::record
