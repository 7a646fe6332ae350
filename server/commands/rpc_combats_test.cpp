#include "base/time_spans.h"
#include "server/battle/troops.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

constexpr int trial = 10, exploration = 11;

struct CombatFixture : ServerFixture {
    CombatFixture() { set("soldiers.20001", 5); }

    std::string startReport(int type, int stage) const
    {
        return concat(R"({"army": [20001], "status": )", type, R"(, "uid": )", stage, "}");
    }
    Value finish(const Value& battle, bool isWon)
    {
        return ask(ACT_END,
                   writeJson(Value::map(
                       {{"battleId", battle}, {"result", isWon}, {"attarmy", Value::list({20001})}})));
    }
    Value fight(int type, int stage, bool isWon)
    {
        return finish(ask(ACT_START, startReport(type, stage)), isWon);
    }
    bool mayStart(int type, int stage) { return refusalOf(ACT_START, startReport(type, stage)).empty(); }
    Value explorationStages()
    {
        return ask(ACT_TIME_LIMITED_COMBAT_INFO, R"({"activity_type": "exploration"})")["stage_info"];
    }
};

} // namespace

TEST_CASE_FIXTURE(CombatFixture, "the stages of a combat are won in order, and pay once what they promise")
{
    set("coin", 0);
    CHECK(!mayStart(exploration, 2));
    CHECK(fight(exploration, 1, false)["awards"].empty());
    const Value promised = explorationStages()["1"]["awards"], given = fight(exploration, 1, true)["awards"];
    REQUIRE(promised.size() == 2);
    for (const Value& award : promised.items())
        CHECK(given[award[0].toText()] == award[1]);
    CHECK(number("coin") == given["coin"].toInt());
    CHECK(explorationStages()["1"]["state"] == 1);
    CHECK(!mayStart(exploration, 1));
    CHECK(!mayStart(trial, 2));

    fight(exploration, 2, true);
    fight(exploration, 3, true);
    CHECK(!mayStart(exploration, 4)); // he has not come that far in the training hall
}

TEST_CASE_FIXTURE(CombatFixture, "a combat rests for a day and begins anew; a battle may outlast its end")
{
    int64_t left = number("challenge_activity.exploration.end_time");
    with([&](Player& player) { left -= player.now(); });
    wait(static_cast<double>(left - 10));
    const Value battle = ask(ACT_START, startReport(exploration, 1));
    wait(20);
    CHECK(!finish(battle, true)["awards"].empty());
    CHECK(me("challenge_activity.exploration").empty());
    CHECK(!mayStart(exploration, 2));

    wait(day);
    CHECK(explorationStages()["1"]["state"] == 0);
    CHECK(mayStart(exploration, 1));
}

TEST_CASE_FIXTURE(CombatFixture, "the hero whom a stage shows leads its army, which stays the same")
{
    const Value stages =
        ask(ACT_TIME_LIMITED_COMBAT_INFO, R"({"activity_type": "summoner_trial"})")["stage_info"];
    for (int stage = 1; stage <= 3; ++stage) {
        const std::string which = concat(R"({"activity_type": "summoner_trial", "tid": )", stage, "}");
        const Value army = ask(ACT_GET_ACTIVE_BATTLE_DATA, which)["army"];
        CHECK(unitsIn(army["army"][0]).contains(stages[std::to_string(stage)]["state_figure"].toInt()));
        CHECK(ask(ACT_GET_ACTIVE_BATTLE_DATA, which)["army"] == army);
        fight(trial, stage, true);
    }
}
