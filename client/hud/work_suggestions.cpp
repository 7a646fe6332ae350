/*
 * Gathers the rows that tell what the builders do and what they could do next. workRows() reads
 * the player's state afresh with each call and joins three sections, from working(), buildable()
 * and upgradable(), in that order. Each section yields plain rows without a header, and nothing is
 * kept between calls.
 */
#include "client/hud/work_suggestions.h"

#include "client/city/models/build_store_model.h"
#include "client/player/game_user.h"
#include "client/tables/config_help.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv
{
namespace
{

using Rows = std::vector<WorkRow>;
using ConfigHelp::getTipStr;

/// A row shows one price.
Award costOf(const BuildItemModel& building, bool next)
{
    // Wood goes before coin: a building that costs both shows its wood alone.
    const int64_t wood = building.getUpgradeWood(next);
    return wood > 0 ? Award{"wood", wood} : Award{"coin", building.getUpgradeCoin(next)};
}

Rows working(const GameUser& player)
{
    Rows rows;
    for (const record::WorkLine& line : player.getWorkerLine()) {
        const MapId id = line.mapId();
        // A line whose time has run out is no longer work and gets no row.
        if (player.getWorkerTime(id) <= 0)
            continue;
        // Land gets its name from a text of its own, not from a building model.
        const bool isLand = id.buildingId() == LandBuildId;
        const std::string name = isLand ? getTipStr(1639) : BuildItemModel(id.buildingId(), 1).getName();
        rows.push_back({WorkRow::Kind::working, name, id.buildingId(), {id}});
    }
    return rows;
}

Rows buildable(const GameUser& player)
{
    Rows rows;
    const auto suggest = [&](int64_t id, std::vector<MapId> place) {
        const BuildItemModel building(id, 1);
        rows.push_back(
            {WorkRow::Kind::build, building.getName(), id, std::move(place), costOf(building, false)});
    };
    for (const char* page : {"build", "army", "mt", "attack"})
        for (const int64_t id : BuildStoreModel::getNewBuildList(page))
            if (player.isSuggestBuild(id))
                suggest(id, {});
    // The hall already stands on the map, so its row carries its place and a tap leads there; the
    // other rows here have no place and lead to the store.
    if (const record::Building hall = player.getCountryBuild(); hall && hall->isCountryAndNotOpened())
        suggest(hall->getBid(), {hall->mapId()});
    std::ranges::sort(rows, {}, &WorkRow::buildingId);
    return rows;
}

bool canUpgrade(const GameUser& player, const BuildItemModel& building)
{
    if (!building.isBuildCanUp() || building.isBusy() || building.isLevelLimit() ||
        building.isCountryAndNotOpened())
        return false;
    const int64_t need = building.getBuildUpNeed(building.getConfig().nation());
    // The need is read in two ways. For the city it is the least player level; for other buildings
    // it is the highest level allowed: with a need of 8, a getBuildLevel(true) of 8 passes and 9
    // doesn't.
    const bool isAllowed =
        building.isCity() ? player.getLevel() >= need : need >= building.getBuildLevel(true);
    // The cost is held against the player's limits, not his stock, so an upgrade he must still
    // save for is listed too.
    return isAllowed && building.getUpgradeCoin(true) <= player.getGoldLimit() &&
           building.getUpgradeWood(true) <= player.getWoodLimit();
}

Rows upgradable(const GameUser& player)
{
    std::map<std::pair<int64_t, int64_t>, WorkRow> groups; // by kind, and the higher level first
    for (const auto& [id, building] : player.getAllbuildings()) {
        if (!canUpgrade(player, *building))
            continue;
        const WorkRow first{
            WorkRow::Kind::upgrade, building->getName(), building->getBid(), {}, costOf(*building, true)};
        // Only the first building of a group makes the row; later ones just add their id. Levels
        // 3, 4 and 3 of one kind give two rows: level 4 with one id, then level 3 with two.
        groups.try_emplace({building->getBid(), -building->getRealLevel()}, first)
            .first->second.buildings.push_back(id);
    }
    Rows rows;
    for (auto& [kind, row] : groups)
        rows.push_back(std::move(row));
    return rows;
}

} // namespace

std::vector<WorkRow> workRows()
{
    const GameUser& player = ownPlayer();
    const std::pair<int, Rows> sections[] = {
        {3168, working(player)}, {3169, buildable(player)}, {3170, upgradable(player)}};
    Rows all;
    for (const auto& [header, rows] : sections) {
        // An empty section leaves no header behind.
        if (!rows.empty())
            all.push_back({.name = getTipStr(header)});
        all.insert(all.end(), rows.begin(), rows.end());
    }
    return all;
}

} // namespace qv
