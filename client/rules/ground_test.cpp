/*
 * Checks Ground and the plot rules on small cities, comparing each answer with places or names
 * worked out by hand. Tests that build a Ground use the fixture, as its constructor looks up the
 * locked plots in a table; the last one needs none, because neighbours come from a fixed array.
 */
#include "client/rules/ground.h"

#include "tests/process_fixture.h"

using namespace qv;

using Plots = std::vector<int64_t>;
using Names = std::vector<std::string>;

TEST_CASE_FIXTURE(ProcessFixture, "a building stands only on cleared tiles that are free or its own")
{
    // With only plot 1 cleared, the last two cases find its edge: from 22, 0 the tiles end at y =
    // 5, from 22, 1 they reach y = 6.
    Ground ground(Plots{1});
    ground.put("10009_0", {2, 2, 6, 6});
    // Moves the same building, which frees the tiles around 2, 2 for the first case.
    ground.put("10009_0", {10, 10, 6, 6});
    ground.put("11001_1", {10, -1, 4, 4});
    const struct {
        const char* name;
        Footprint place;
        Names lifted;
        bool isValid;
    } cases[] = {
        {"where another stood before", {2, 2, 6, 6}, {}, true},
        {"on the corner of another", {15, 15, 2, 2}, {}, false},
        {"over its own old tiles", {11, 10, 6, 6}, {"10009_0"}, true},
        {"beside a cage, which takes no tile", {10, 0, 2, 2}, {}, true},
        {"over the edge", {-1, 0, 2, 2}, {}, false},
        {"reaching into a cleared plot", {22, 0, 6, 6}, {}, true},
        {"reaching into a locked one", {22, 1, 6, 6}, {}, false},
    };
    for (const auto& each : cases)
        CHECK_MESSAGE(ground.checkBuildingArea(each.place, each.lifted) == each.isValid, each.name);
}

TEST_CASE_FIXTURE(ProcessFixture, "a free place is sought in rings, wherever the last one is")
{
    Ground ground(Plots{});
    CHECK(ground.getCanBuildingTile({10, 10, 2, 2}) == Footprint{9, 9, 2, 2});
    // These two fill the 24 by 24 tiles of the first land except for 2 by 2 at 0, 0.
    ground.put("10001_0", {0, 2, 24, 22});
    ground.put("10001_1", {2, 0, 22, 2});
    CHECK(ground.getCanBuildingTile({60, 60, 2, 2}) == Footprint{0, 0, 2, 2});
    // Here the only room is the wanted place itself, which is tried after all rings have failed.
    CHECK(ground.getCanBuildingTile({0, 0, 2, 2}) == Footprint{0, 0, 2, 2});
    CHECK_FALSE(ground.getCanBuildingTile({10, 10, 3, 3}));
}

TEST_CASE_FIXTURE(ProcessFixture, "the next piece goes on in the line, and turns where that ends")
{
    Ground ground(Plots{});
    ground.put("10013_0", {4, 4, 2, 2});
    ground.put("10013_1", {4, 6, 2, 2});
    CHECK(ground.placeAfter({4, 6, 2, 2}, {4, 4, 2, 2}) == Footprint{4, 8, 2, 2});
    // An empty footprint before it makes the way 4, 6, which matches no step, so the first in the
    // list, 2, 0, is taken.
    CHECK(ground.placeAfter({4, 6, 2, 2}, {}) == Footprint{6, 6, 2, 2});
    ground.put("10009_0", {2, 8, 6, 6});
    CHECK(ground.placeAfter({4, 6, 2, 2}, {4, 4, 2, 2}) == Footprint{6, 6, 2, 2});
}

TEST_CASE_FIXTURE(ProcessFixture, "walls make a row when they touch end to end")
{
    Ground ground(Plots{});
    // The wall at 4, 4 belongs to a line along y and to one along x. The one at 5, 8 touches 4, 6
    // but is shifted by a tile.
    const std::pair<int, int> walls[] = {{4, 2}, {4, 4}, {4, 6}, {6, 4}, {8, 4}, {5, 8}};
    int number = 0;
    for (const auto& [x, y] : walls)
        ground.put("10013_" + std::to_string(number++), {x, y, 2, 2});
    // Stands right above the first wall but has another id, so it must not join the row.
    ground.put("10857_0", {4, 0, 2, 2});

    CHECK(ground.wallRowThrough({4, 4, 2, 2}) == Names{"10013_0", "10013_1", "10013_2"});
    CHECK(ground.wallRowThrough({8, 4, 2, 2}) == Names{"10013_1", "10013_3", "10013_4"});
    CHECK(ground.wallRowThrough({5, 8, 2, 2}).empty());
}

TEST_CASE("a plot can be bought beside the first land, or beside a cleared plot")
{
    CHECK(getNeighborLand(5) == Plots{4, 14, 6, 16});
    // 41 is the corner of the outermost band and stands there once, with a gap inward.
    CHECK(getNeighborLand(41) == Plots{42, 40});
    CHECK(checkLandCanExpand(9, Plots{}));
    CHECK_FALSE(checkLandCanExpand(5, Plots{1, 2, 3}));
    CHECK(checkLandCanExpand(5, Plots{14}));
    CHECK_FALSE(checkLandCanExpand(0, Plots{5}));
}
