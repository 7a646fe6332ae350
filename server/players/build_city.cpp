#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "server/players/parts.h"
#include "server/players/tile_mask.h"
#include "server/players/town_plan.h"

#include <algorithm>

namespace qv::server
{

namespace
{

/// Band by band, and in each from the front corner to both sides, so that the land stays even.
std::vector<int64_t> plotsOf(int mainLevel)
{
    // The last that he may buy is left for him to do.
    const int64_t allowed = ConfigHelp::getOpenLand(mainLevel).toInt();
    const int64_t count = mainLevel == BuildRow::highestMain ? allowed : std::max<int64_t>(allowed - 1, 0);
    std::vector<int64_t> plots;
    for (int64_t plot = 1; plot <= plotCount; ++plot)
        plots.push_back(plot);
    std::ranges::stable_sort(plots, {}, [](int64_t plot) {
        const Footprint area = plotFootprint(plot);
        const int aside = std::abs(area.x - area.y); // a corner can only be bought after a plot beside it
        return std::pair(std::max(area.x, area.y), aside == 0 ? plotSide + 1 : aside);
    });
    plots.resize(static_cast<size_t>(count));
    std::ranges::sort(plots);
    return plots;
}

int64_t countOf(const BuildRow& row, int mainLevel)
{
    if (row.buildtype == "city")
        return 1;
    if (row.cd != 1)
        return 0;
    if (mainLevel == 1) { // what the tutorial has him build
        const bool isBuilt =
            row.buildtype == "storage" || row.buildtype == "soldier" || row.buildtype == "troops";
        return isBuilt ? row.highestCount(1) : 0;
    }
    // Something is left in the store for all but the greatest.
    const bool leavesOne = row.buildtype == "build" && mainLevel < BuildRow::highestMain;
    return row.highestCount(mainLevel) - (leavesOne ? 1 : 0);
}

std::vector<const BuildRow*> buildingsOf(const Player& player, int mainLevel)
{
    std::vector<const BuildRow*> wanted;
    for (const BuildRow& row : tableOf<BuildRow>())
        if (row.faction.empty() || row.faction == player.faction())
            wanted.insert(wanted.end(), static_cast<size_t>(std::max<int64_t>(countOf(row, mainLevel), 0)),
                          &row);
    return wanted;
}

/// The first of a kind is as high as it can be, later ones lag behind.
int64_t levelOf(const BuildRow& row, int64_t which, int mainLevel)
{
    if (row.buildtype == "city")
        return mainLevel;
    return mainLevel == 1 ? 1 : std::max<int64_t>(row.highestLevel(mainLevel) - which % 3, 1);
}

} // namespace

void buildCity(Player& player, const Profile& profile)
{
    const std::vector<int64_t> plots = plotsOf(profile.mainLevel);
    const bool isEven = std::ranges::all_of(plots, [&](int64_t plot) {
        const Footprint area = plotFootprint(plot);
        return TileMask(plots).isFree({area.y, area.x, area.height, area.width});
    });
    const bool mirrored = isEven && profile.variant % 2 == 1;

    // Neighbours in age and nation build differently, and none of them as the player's own city begins.
    const size_t style = profile.variant == 0 ? 0 : 1 + static_cast<size_t>(profile.variant / 3 % 3);

    Value rows = Value::map(), layout = Value::map();
    std::map<int64_t, int64_t> counts;
    for (const auto& [row, x, y] : planTown(buildingsOf(player, profile.mainLevel), plots, style)) {
        const int64_t which = counts[row->number]++;
        const MapId id(row->number, which);
        // Some mines have a harvest waiting, and some have only just been emptied.
        const int64_t lastHarvest = player.now() - (which % 3 == 2 ? 0 : 1800 * (which + 1));
        rows.set(id.text(), newBuildingRow(id, levelOf(*row, which, profile.mainLevel), lastHarvest));
        layout.set(id.text(), mirrored ? Value::list({y, x}) : Value::list({x, y}));
    }
    for (const BuildRow& row : tableOf<BuildRow>())
        if (const MapId id(row.number, 0); row.buildtype == "sociaty" && row.faction == player.faction()) {
            Value hall = newBuildingRow(id, 1, player.now()); // it has a fixed place
            if (profile.mainLevel > 1)
                hall.set("action", Value::map({{"locked", 0}}));
            rows.set(id.text(), hall);
        }

    player.set("buildings", rows);
    player.set("buildings_csys1", layout);
    player.set("land_list", Value::list(Value::Items(plots.begin(), plots.end())));
}

} // namespace qv::server
