/*
 * Checks settings, cage bands, training stages, costs and the hero list against rows held in this
 * file. TablesFixture supplies the tables, and Player supplies the facts about level, items and
 * heroes where a query needs them. Both work by being alive in the test's scope, so they stand
 * before the calls that depend on them. Much of the data sits on a border or leaves something out,
 * to fix what happens there.
 */
#include "client/tables/config_settings.h"

#include "client/tables/config_heroes.h"
#include "client/tables/player_facts.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::ConfigHelp;

namespace
{

// Some rows are odd on purpose: "both" fills number and list, hero_reborn_sandglass has an id
// without seconds or factor, and vip1_award_everyday names credits twice. Hidden hero 41001 has
// the lowest order, so it would lead its group if hiding failed.
const Value settingsRows = *parseJson(R"({
  "system": {
    "train_soldier_sandglass": {"value_int": 0, "value_array": [50000, 3600, 4, 10004]},
    "hero_reborn_sandglass": {"value_int": 0, "value_array": [50003]},
    "vip_award_everyday": {"value_int": 0, "value_array": [["credits", 50], ["items", [[59233, 2000]]]]},
    "vip1_award_everyday": {"value_int": 0, "value_array": [["credits", 20], ["credits", 30]]},
    "rate": {"value_int": 0.014, "value_array": []},
    "both": {"value_int": 3, "value_array": [1]}},
  "slaveBox": {"1": {"boxId": 1, "trophy_min": 0, "costCoin": 75, "slave_exp_max": 1000, "slave_key_max": 900},
               "2": {"boxId": 2, "trophy_min": 300, "costCoin": 200, "slave_exp_max": 2000, "slave_key_max": 950},
               "3": {"boxId": 3, "trophy_min": 600, "costCoin": 400, "slave_exp_max": 3500, "slave_key_max": 1000}},
  "slaveYield": {"1": {"exp": 0.04, "key": 0.5}, "3": {"exp": 0.29, "key": 0.5}},
  "train": {"1": {"armyId": 81000}},
  "task": {"5": {"num": 2}},
  "heroChange": {"0": {"credits": 0}, "1": {"credits": 10}, "2": {"credits": 150}},
  "soldier": {"20001": {"growth": {"up_need": [[[59200, 0], ["wood", 0]], [[59200, 5], ["wood", 90]]]}}},
  "hero": {"40001": {"id": 40001, "hide": 0, "order": 3, "growth": {"need": [[[51001, 10]], [[51001, 20]]]}},
           "40002": {"id": 40002, "hide": 0, "order": 2, "growth": {"need": [[[51002, 10]], [[51002, 20]]]}},
           "40003": {"id": 40003, "hide": 0, "order": 1, "growth": {"need": [[[51003, 10]]]}},
           "40004": {"id": 40004, "hide": 0, "order": 9, "growth": {"need": [[[51001, 15]]]}},
           "41001": {"id": 41001, "hide": 1, "order": 0}}
})");

// Registers itself as the source of player facts when made and withdraws when it ends. The
// registered function holds this object's address, so a copied or moved Player would not be the
// one that is asked.
struct Player : PlayerFacts {
    int64_t getLevel() const override { return 10; }
    int64_t HERO_MAX_LEVEL() const override { return 2; }
    // Twenty pieces of 51001 just cover the last cost of hero 40001 and exceed the 15 that 40004
    // needs; the player has nothing of the other items.
    int64_t getItemNum(const Value& id) const override { return id == 51001 ? 20 : 0; }
    // The player has 40001 and 40002; for other ids the empty result means that the hero is
    // missing.
    std::optional<Hero> hero(int64_t id) const override
    {
        if (id == 40001)
            return Hero{2, false}; // at the highest level: its last costs count
        return id == 40002 ? std::optional(Hero{1, true}) : std::nullopt;
    }

    Player()
    {
        setPlayerFacts([this] { return this; });
    }
    ~Player() override { setPlayerFacts(nullptr); }
};

// Puts the ids into one text, so a check covers both the members of a list and their order.
std::string idsOf(const Value::Items& heroes)
{
    std::string out;
    for (const Value& hero : heroes)
        out += hero["id"].toText() + " ";
    return out;
}

} // namespace

TEST_CASE("settings, by number and by list")
{
    const TablesFixture fixture(settingsRows);
    CHECK(getSystemConfig("rate") == 0.014);
    CHECK(getSystemConfig("hero_reborn_sandglass").size() == 1);
    // Compares addresses, so the answer has to be the stored table itself and not an equal copy.
    for (const char* key : {"both", "no such", ""})
        CHECK(&getSystemConfig(key) == &tables().requireConfig("system"));
    CHECK(getSystemVIPConfig()["vipAward"]["credits"] == 30); // the later of two
    CHECK(getSystemVIPConfig(true)["vipAward"]["items"][0][1] == 2000);

    // A match without seconds and factor gives 0 and 0, as for 50003, while an item that is no
    // hourglass keeps the default factor 1.
    const struct {
        Value item;
        int64_t seconds, factor;
    } glasses[] = {{50000, 3600, 4}, {"50000", 3600, 4}, {50003, 0, 0},
                   {50017, 0, 1},    {"", 0, 1},         {{}, 0, 1}};
    for (const auto& c : glasses) {
        CAPTURE(c.item);
        CHECK(getHourglassEffect(c.item).seconds == c.seconds);
        CHECK(getHourglassEffect(c.item).factor == c.factor);
    }
}

TEST_CASE("slave cages by trophies and level")
{
    const TablesFixture fixture(settingsRows);
    // 299 and "300" lie on the two sides of a band's minimum. With no trophies given the stage is
    // still 1, but the coins are 0 instead of 75.
    const struct {
        Value trophies;
        int64_t stage, coins;
    } cases[] = {{0, 1, 75}, {299, 1, 75}, {"300", 2, 200}, {5000, 3, 400}, {-1, 1, 75}, {{}, 1, 0}};
    for (const auto& c : cases) {
        CAPTURE(c.trophies);
        CHECK(getStageLevelConfig(c.trophies) == c.stage);
        CHECK(getCageMatchingSpend(c.trophies) == c.coins);
    }
    CHECK(getSlaveExpMaxConfig(300) == 2000);
    CHECK(getSlaveKeyMaxConfig(300) == 950);

    // From here on the yield needs the player's level, which is 10.
    const Player player;
    CHECK(getSlaveYieldByBoxIndex(1).exp == 24);
    CHECK(getSlaveYieldByBoxIndex("1").keys == 30);
    // 10 * 60 * 0.29 = 174; a product slightly below 174 must not be cut to 173.
    CHECK(getSlaveYieldByBoxIndex(3).exp == 174);
    CHECK(getSlaveYieldByBoxIndex(9).exp == 0);
    CHECK(getSlaveYieldByBoxIndex({}).keys == 0);
}

TEST_CASE("rows of stages and tasks")
{
    const TablesFixture fixture(settingsRows);
    CHECK(getRewardTrainingHall(1)["armyId"] == 81000);
    // A missing row gives no value, but a missing id gives an empty map.
    CHECK(getRewardTrainingHall(2).isNone());
    CHECK(getRewardTrainingHall() == Value::map());
    CHECK(getTaskConfigById("5")["num"] == 2);
    CHECK(getTaskConfigById({}).isNone());
}

TEST_CASE("costs of heroes and soldiers")
{
    const TablesFixture fixture(settingsRows);
    CHECK(getHeroChangeNeed(0) == 0);
    CHECK(getHeroChangeNeed("1") == 10);
    // Past the last row, which is 2, the price stays at that row's 150.
    CHECK(getHeroChangeNeed(20) == 150);
    // Levels count from 1, and the first item of a level's cost is the one read: level 2 of 20001
    // needs 5 of 59200, not the 90 wood. Levels 0 and 9, unknown ids and other tables give 0.
    const struct {
        Value id;
        const char* table;
        Value level;
        int64_t expected;
    } cases[] = {{20001, "soldier", 2, 5}, {"40001", "hero", "1", 10}, {20001, "soldier", 9, 0},
                 {20001, "soldier", 0, 0}, {20099, "soldier", 1, 0},   {20001, "hero", 1, 0},
                 {20001, "item", 1, 0},    {{}, "hero", {}, 0}};
    for (const auto& c : cases) {
        CAPTURE(c.id);
        CHECK(getUpNeedNumById(c.id, c.table, c.level) == c.expected);
    }
}

TEST_CASE("heroes that can be raised come first, and hidden ones never")
{
    const TablesFixture fixture(settingsRows);
    const Player player;
    const HeroList list = getHeroList();
    // 40001 and 40004 can be paid for and lead, by their order 3 and 9. The two that cannot
    // follow, by their order 1 and 2, even though those numbers are lower.
    CHECK(idsOf(list.all) == "40001 40004 40003 40002 ");
    CHECK(idsOf(list.awake) == "40001 ");
    CHECK(idsOf(list.asleep) == "40002 ");
    CHECK(idsOf(list.missing) == "40004 40003 ");
    CHECK(list.all[0]["isCan"] == 1);
    // The mark is 2 for a hero whose cost is not covered, not 0.
    CHECK(list.all[3]["isCan"] == 2);
}
