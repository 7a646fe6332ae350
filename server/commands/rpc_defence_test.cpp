#include "client/tables/current.h"
#include "server/battle/troops.h"
#include "tests/server_fixture.h"

#include <set>

using namespace qv;
using namespace qv::server;

namespace
{

constexpr int setUp = ACT_SETUPDEFARMY;

std::string defence(std::string_view army, std::string_view buildings = "", std::string_view guild = "")
{
    return concat(R"({"auto_replenish": 1, "is_sociaty_auto_replenish": 1, "defence_army": [)", army,
                  R"(], "defence_building": [)", buildings, R"(], "sociaty_army": [)", guild, "]}");
}

struct DefenceFixture : ServerFixture {
    DefenceFixture() : ServerFixture("full")
    {
        set("soldiers", *parseJson(R"({"20001": 2, "20003": 1})"));
        set("defence_army", *parseJson("[20002, 40001]"));
        set("sociaty_soldier", *parseJson("[[20001, 2, 3]]"));
        set("heroes", *parseJson(R"([{"hid": 40001, "state": 1}, {"hid": 40003, "state": 0},
            {"hid": 40101, "state": 0, "end_time": 1900000000}, {"hid": 40102, "state": 3}])"));
        with([this](Player& me) { tower = me.buildings("troops").at(0).row().number; });
    }
    int64_t tower = 0;
};

} // namespace

TEST_CASE_FIXTURE(DefenceFixture, "a new defence frees the old one and takes its units from the stock")
{
    ask(setUp, defence("20001, 0, 40003", concat("0, ", tower), "0, [20001, 3]"));
    CHECK(number("soldiers.20001") == 1);
    CHECK(number("soldiers.20002") == 1);
    CHECK(me("heroes")[0]["state"] == 0);
    CHECK(me("heroes")[1]["state"] == 1);
    CHECK(writeJson(me("sociaty_soldier")) == "[[20001,1,3]]");
    CHECK(me("defence_building")[1] == tower);

    ask(setUp, defence(""));
    CHECK(number("soldiers.20001") == 2);
    CHECK(writeJson(me("sociaty_soldier")) == "[[20001,2,3]]");
}

TEST_CASE_FIXTURE(DefenceFixture, "a defence that could not stand so is refused")
{
    const std::pair<const char*, std::string> wrong[] = {
        {"more than he has", defence("20001, 20001, 20001")},
        {"on another", defence("20003, 20001")},
        {"over the edge", defence("0, 0, 0, 0, 0, 0, 0, 0, 0, 20003")},
        {"unknown", defence("29999")},
        {"a hero twice", defence("40001, 0, 40001")},
        {"a dead hero", defence("40101")},
        {"a sleeping hero", defence("40102")},
        {"another's hero", defence("40201")},
        {"a building twice", defence("", concat(tower, ", 0, ", tower))},
        {"a building in the top row", defence("", concat("0, 0, 0, 0, 0, 0, 0, ", tower))},
        {"no defence building", defence("", "10001")},
        {"a guild soldier of another level", defence("", "", "[20001, 4]")},
    };
    for (const auto& [why, data] : wrong) {
        CAPTURE(std::string(why));
        CHECK(refusalOf(setUp, data) == std::string(Refused::outOfDate));
    }
}

TEST_CASE_FIXTURE(DefenceFixture, "keys are made only while the defence is large enough, and those made stay")
{
    set("defend_produce", *parseJson(R"({"start_time": 1699990000, "produce_limit_num": 1000})"));
    ask(setUp, defence("20001"));
    CHECK(number("defend_produce.start_time") == 0);
    CHECK(number("defend_produce.box_key_num") > 0);

    set("soldiers.20001", 80);
    std::string full = "20001";
    for (int cell = 1; cell < 80; ++cell)
        full += ", 20001";
    ask(setUp, defence(full));
    CHECK(number("defend_produce.start_time") > 0);
}

TEST_CASE_FIXTURE(DefenceFixture,
                  "a city that has grown stores more keys, and keeps those of the smaller one")
{
    const int64_t level = number("buildings.10009_0.level");
    set("buildings.10009_0.level", 1);
    set("defend_produce.produce_limit_num", 12);
    wait(30 * 3600);
    set("buildings.10009_0.level", level);
    CHECK(number("defend_produce.box_key_num") == 12);
    const int64_t limit = number("defend_produce.produce_limit_num");
    CHECK(limit > 12);
    wait(30 * 3600);
    const int64_t keys = number("box_key");
    CHECK(ask(ACT_YIELD_KEY_CODE)["box_key"] == keys + limit);
}

TEST_CASE_FIXTURE(ServerFixture, "walls, towers, guild soldiers and slaves strengthen a defence")
{
    const auto strength = [this] {
        double found = 0;
        with([&](Player& player) { found = defenceStrength(player); });
        return found;
    };
    const double usual = strength();
    double army = 0;
    with([&](Player& player) {
        for (const auto& [unit, count] : unitsIn(player["defence_army"]))
            army += static_cast<double>(count) * strengthOf(unit, levelOf(player, unit));
    });
    CHECK(usual / army == doctest::Approx(usualWorthOfCity).epsilon(0.1));

    set("defence_sociaty_army", *parseJson("[0, [20001, 3]]"));
    const double helped = strength();
    CHECK(helped > usual);
    const Value slave = Value::map({{"uid", 1001}, {"end_time", 2'000'000'000}});
    set("player_slave.slave", Value::list({slave, slave, slave, Value::map()}));
    const double served = strength();
    CHECK(served > helped);
    with([](Player& player) { CHECK(defenceOf(player)["buff"][0] == Value::list({62001, 3, 0})); });
    with([](Player& player) {
        for (Building tower : player.buildings("troops"))
            tower.set("level", 1);
    });
    CHECK(strength() < served);
    for (const int drumOrShrine : {10026, 10027}) {
        const double before = strength();
        with([&](Player& player) { player.addBuilding(tableOf<BuildRow>().at(drumOrShrine)); });
        CHECK(strength() > before * 1.01);
    }
}

TEST_CASE_FIXTURE(DefenceFixture, "a garrison that he has paid for holds for all towers of the kind")
{
    const auto choices = [this] {
        std::set<int64_t> found;
        with([&](Player& me) {
            for (const Building& one : me.buildings("troops"))
                if (one.row().number == tower)
                    found.insert(one["action"]["disId"].toInt());
        });
        return found;
    };
    const auto change = [this] {
        set("coin", 20'000);
        return ask(CHANGE_SOLDIERS_COOE, concat(R"({"bid": ")", tower, R"(_0"})"))["action"].size();
    };
    CHECK(change() > 1);
    CHECK(choices() == std::set<int64_t>{1});
    with(
        [this](Player& me) { CHECK(me.addBuilding(tableOf<BuildRow>().at(tower))["action"]["disId"] == 1); });
    set(concat("buildings.", tower, "_0.action.disId"), 0); // as older cities have it
    CHECK(choices() == std::set<int64_t>{1});
    change();
    CHECK(choices() == std::set<int64_t>{0});
}

TEST_CASE_FIXTURE(DefenceFixture, "attackers meet the highest tower of a kind, and of equals the first")
{
    with([this](Player& me) {
        std::vector<Building> towers = me.buildings("troops");
        std::erase_if(towers, [this](const Building& one) { return one.row().number != tower; });
        REQUIRE(towers.size() > 2);
        for (size_t i = 0; i < towers.size(); ++i) {
            towers[i].set("level", i == 0 ? 2 : 7);
            towers[i].setAction("disId", i == 1 ? 1 : 0);
        }
        CHECK(defenceOf(me)["buildingInfo"][0] == Value::list({tower, 7, 1}));
        for (Building& one : towers) { // still being built for the first time
            one.set("level", 1);
            one.set("build_end_time", me.now() + 60);
        }
        CHECK(defenceOf(me)["buildingInfo"][0][0] != tower);
    });
}
