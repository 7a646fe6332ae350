/*
 * Checks the limit tables against a small set of rows held in this file. A TablesFixture puts
 * those rows in place, and the queries must run while it lives. The first case compares single
 * numbers, the second the lists that a level opens, the third order and added marks. The last one
 * looks at places of chests, with places in the table and with none.
 */
#include "client/tables/config_limits.h"

#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::ConfigHelp;

namespace
{

// Keys such as "10", "2", "1" stand out of numeric order, so a query that took rows as they come,
// or sorted them as text, would give wrong answers. For b10021 the levels 1, 2 and 10 allow 0, 2
// and 4, which makes 2 the first level above 0.
const Value limitsRows = *parseJson(R"({
  "buildNumLimit": {
    "1": {"b10001": 3, "b10005": 0, "b10012": 0, "10854": -1, "expandLand": 0},
    "2": {"b10001": 4, "b10005": 0, "b10012": 1, "10854": -1, "10013": 5, "expandLand": 5},
    "3": {"b10001": 4, "b10005": 2, "b10012": 1, "10854": -1, "10801": -1, "expandLand": 11}},
  "mainBuildLevelLimit": {"1": {"level_limit": 2}},
  "buildLevelLimit": {"10": {"b10021": 4}, "2": {"b10002": 4, "b10021": 2}, "1": {"b10002": 2, "b10021": 0}},
  "soldierLevelLimit": {"1": {"20001": 3, "20003": 1}, "2": {"20001": 5}, "10": {"20001": 7, "20003": 6}, "11": {}},
  "soldier": {"20001": {"lv": 1, "faction": "human"}, "20101": {"lv": 1, "faction": "elf"},
              "20002": {"lv": "2", "faction": "human"}},
  "build": {"10112": {"buildtype": "lvUp"}, "10013": {"buildtype": "dec"}, "10801": {"buildtype": "box"},
            "10104": {"buildtype": "soldier", "faction": "elf", "bt": 2},
            "10131": {"buildtype": "soldier", "faction": "elf", "bt": 1},
            "10004": {"buildtype": "soldier", "faction": "human"}},
  "expandLand": {"2": {"wood": 200}},
  "mapBoxPos": {"101": {"pos": [11, 48]}, "103": {"pos": [-4, 2]}},
  "playerLevel": {"10": {"exp": 9}, "9": {"exp": 8}}
})");

} // namespace

TEST_CASE("limits of buildings and soldiers, and -1 where there is none")
{
    // Must come before the array below, because its initialisers already run the queries.
    const TablesFixture fixture(limitsRows);
    const struct {
        const char* what;
        int64_t found;
        int64_t expected;
    } cases[] = {
        {"houses", getBuildNumLimit(1, "b10001"), 3},
        {"level as text", getBuildNumLimit("2", "b10001"), 4},
        {"not yet available", getBuildNumLimit(1, "b10005"), 0},
        {"unlimited", getBuildNumLimit(1, 10854), -1},
        {"unknown building", getBuildNumLimit(1, "b1"), -1},
        {"unknown level", getBuildNumLimit(99, "b10001"), -1},
        {"level of a building", getBuildLevelLimit(1, "b10002"), 2},
        {"without its letter", getBuildLevelLimit(1, 10002), -1},
        {"of no level", getBuildLevelLimit(99, "b10002"), -1},
        {"first level above 0", getBuildCanBuildLevel("b10021"), 2},
        {"never", getBuildCanBuildLevel("b1"), -1},
        {"no key", getBuildCanBuildLevel(), -1},
        {"soldier", getBuildSoldierLevelLimit(1, 20001), 3},
        {"soldier as text", getBuildSoldierLevelLimit(1, "20001"), 3},
        {"unknown soldier", getBuildSoldierLevelLimit(1, 1), -1},
        {"soldier at the end", getBuildSoldierMaxLevel(20001), 7},
        {"unknown at the end", getBuildSoldierMaxLevel(1), -1},
        {"next level of a soldier", getSoldierLevelBuildLevel(1, 20001, 3), 2},
        {"rows without him are passed over", getSoldierLevelBuildLevel(1, 20003, 1), 10},
        {"already at his highest", getSoldierLevelBuildLevel(1, 20001, 7), 0},
        {"land at level 0", getOpenLand(0).toInt(), 0},
        {"land", getOpenLand(3).toInt(), 11},
    };
    for (const auto& c : cases) {
        CAPTURE(c.what);
        CHECK(c.found == c.expected);
    }
    // A missing row shows in two ways: no value here, but an empty map from
    // getMainBuildLevelLimit.
    CHECK(getOpenLand(99).isNone());
    CHECK(getCanBuildWithId(99).isNone());
    CHECK(getBuildNumLimit().size() == 3);
    CHECK(getMainBuildLevelLimit(1)["level_limit"] == 2);
    CHECK(getMainBuildLevelLimit(99) == Value::map());
    CHECK(getBuildLevelLimit().size() == 3);
}

TEST_CASE("what a level opens")
{
    const TablesFixture fixture(limitsRows);
    CHECK(getOpenSoldier(1, 0) == std::vector<int64_t>{20001});
    // Soldier 20002 has its "lv" as text in the rows, and the level is text here too.
    CHECK(getOpenSoldier("2", 0) == std::vector<int64_t>{20002});
    CHECK(getOpenSoldier(1, 9).empty());
    CHECK(getOpenPlaying(15).size() == 3);
    CHECK(getOpenPlaying(9).empty());
    // In the rows b10005 stays at 0 for levels 1 and 2 and rises to 2 at level 3.
    CHECK(getOpenHeroAltaeLvList() == std::vector<int64_t>{3, 100});

    // Joins ids and counts into one text, so that a single check covers members, order and
    // numbers.
    const auto opened = [](int level) {
        std::string out;
        for (const NewBuilding& building : getOpenBuild(level, 1))
            out += std::to_string(building.id) + "x" + std::to_string(building.count) + " ";
        return out;
    };
    // b10001 goes from 3 to 4, and b10012 from 0 to 1, which nation 1 gets as 10112. The key
    // expandLand rises as well but is no building.
    CHECK(opened(2) == "10001x4 10112x1 "); // without the decoration 10013, and 10854 is no news
    // 10801 is absent at level 2 and -1 at level 3: becoming unlimited counts as more, and the
    // count stays -1.
    CHECK(opened(3) == "10005x2 10801x-1 ");
    CHECK(opened(99) == "");
}

TEST_CASE("rows come in order, marked, and the tables stay as they are")
{
    const TablesFixture fixture(limitsRows);
    const Value::Items barracks = getAllTroopsBuilds("elf");
    REQUIRE(barracks.size() == 2);
    // 10131 has "bt" 1 and 10104 has 2, so the higher id comes first.
    CHECK(barracks[0]["buildID_"] == 10131);
    CHECK(getPlayerLevelInfo()[0]["lv"] == 9);
    CHECK(getLevelInfoByLv(10) == *parseJson(R"({"exp":9})"));
    CHECK(getLevelInfoByLv(99).isNone());
    CHECK(getExpandLandByLevel("2")["land"] == "2");
    CHECK(getExpandLandByLevel(99) == Value::map());
    CHECK(getExpandLandByLevel() == Value::map());
    // Runs after the queries above: "buildID_", "lv" and "land" must have gone into copies, not
    // into the stored rows.
    for (const char* table : {"build", "playerLevel", "expandLand", "buildLevelLimit"})
        CHECK(tables().requireConfig(table) == limitsRows[table]);
}

TEST_CASE("a chest on the map has a place, and keeps it")
{
    {
        const TablesFixture fixture(limitsRows);
        CHECK(getMapBoxPos("101") == Point{11, 48});
        // The id as number and as text must lead to the same borrowed place.
        CHECK(getMapBoxPos(102) == getMapBoxPos("102"));
        CHECK(getMapBoxPos(102) != getMapBoxPos(105)); // they spread over the places there are
        // Without an id the answer still comes from the table, not from the fixed point used when
        // the table is empty.
        CHECK(getMapBoxPos() != Point{-5, 32});
    }
    const TablesFixture empty(*parseJson(R"({"mapBoxPos":{}})"));
    CHECK(getMapBoxPos(101) == Point{-5, 32});
}
