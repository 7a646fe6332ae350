/*
 * Makes every resident through the game itself and holds the result against the rules that bind a
 * real player. checkCity rebuilds the ground from the record and places the buildings one by one;
 * checkArmy adds up the population and compares the formation with the soldiers owned. The
 * residents stand in for all levels, which the last check of the test confirms.
 */
#include "client/rules/ground.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/rows/soldier_row.h"
#include "server/players/residents.h"
#include "tests/server_fixture.h"

#include <set>

using namespace qv;
using namespace qv::server;

namespace
{

void checkCity(Player& player)
{
    const int mainLevel = static_cast<int>(player.getMainCityBuildLevel());
    std::vector<int64_t> plots;
    for (const Value& plot : player["land_list"].items())
        plots.push_back(plot.toInt());
    CHECK(std::ssize(plots) <= ConfigHelp::getOpenLand(mainLevel).toInt());
    // Each plot is tested against the full list, itself included.
    for (const int64_t plot : plots)
        CHECK(checkLandCanExpand(plot, plots));

    Ground ground(plots);
    std::map<int64_t, int64_t> counts;
    for (const Building& building : player.buildings()) {
        CAPTURE(building.id().text());
        // This one is left out of both the placing and the limits; the city below is placed but
        // not counted.
        if (building.is("sociaty"))
            continue;
        const Value& tile = player["buildings_csys1"][building.id().text()];
        const Footprint place{int(tile[0].toInt()), int(tile[1].toInt()), building.row().numTileX,
                              building.row().numTileY};
        REQUIRE(tile.size() == 2);
        // Must precede put: the ground then holds only earlier buildings, so an overlap shows up
        // at the second of the two.
        REQUIRE(ground.checkBuildingArea(place));
        ground.put(building.id().text(), place);
        if (building.is("city"))
            continue;
        CHECK(++counts[building.row().number] <= building.row().highestCount(mainLevel));
        CHECK(building.level() <= building.row().highestLevel(mainLevel));
    }
}

void checkArmy(Player& player)
{
    int64_t population = 0;
    const auto house = [&](const std::string& id, int64_t count) {
        // Ids without a soldier row add nothing, which passes over heroes and empty cells in
        // defence_army.
        if (const SoldierRow* soldier = tableOf<SoldierRow>().find(id))
            population += soldier->population * count;
    };
    for (const auto& [id, count] : player["soldiers"].entries())
        house(id, count.toInt());
    for (const auto& [id, count] : player["medical_building_action"]["soldier"].entries())
        house(id, count.toInt());
    for (const Value& unit : player["defence_army"].items())
        house(unit.toText(), 1);
    // Strictly less, so that some room is left to train.
    CHECK(population < player.sumOf(&BuildRow::Growth::person));

    std::map<int64_t, int64_t> fielded;
    // A hero ends the condition early and is not counted, so the check after the loop demands at
    // least one soldier.
    for (const auto& [cell, unit] : player["cust_army_list"]["list"]["4"]["army"].entries())
        CHECK((player.hero(unit.toInt()) || ++fielded[unit.toInt()] <= player.count(unit)));
    CHECK(!fielded.empty());
}

} // namespace

TEST_CASE("at every level, a player made by rule has only what the tables allow, and room for it")
{
    ServerFixture server("new");
    std::set<int64_t> levels;
    for (const std::string& resident : residentIds()) {
        CAPTURE(resident);
        CHECK(server.game.run(resident, [&](Call& call) {
            levels.insert(call.me().getMainCityBuildLevel());
            checkCity(call.me());
            checkArmy(call.me());
        }) == "");
    }
    // Fails if the residents are too few or too unevenly spread to reach each main level.
    CHECK(levels.size() == BuildRow::highestMain);
}
