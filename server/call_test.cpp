/*
 * Tests that a long absence leaves a player with the same results as looking in would have. The
 * fixture moves the game's clock to chosen moments around midnight, starts work that ends on
 * either side of it, and gathers the parts of the record that this work touches. One test compares
 * two such runs, the other lets an absence stretch over several seasons.
 */
#include "base/time_spans.h"
#include "client/tables/current.h"
#include "client/tables/rows/goal_row.h"
#include "server/battle/cages.h"
#include "server/city/work.h"
#include "server/events/scores.h"
#include "server/goals/season.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;

namespace
{

struct AbsenceFixture : ServerFixture {
    void waitUntil(int64_t time) { wait(static_cast<double>(time - game.world().time())); }

    /// Of an event that pays for each building.
    int64_t nextBeginning()
    {
        // Rounds up to the next midnight, and from midnight itself to the following one: two and a
        // half days give day 3. The search then only asks about later days and leaves the clock
        // alone.
        int64_t midnight = (game.world().time() / day + 1) * day;
        with([&](Player&) {
            const auto paysForBuildings = [](const Activity::Task& task) {
                return task.row->action_type == "construct" && task.row->action_num == 1;
            };
            const auto begins = [&](const Activity& activity) {
                return activity.start == midnight && std::ranges::any_of(activity.tasks, paysForBuildings);
            };
            while (std::ranges::none_of(activitiesAt(midnight), begins))
                midnight += day;
        });
        return midnight;
    }

    void upgrade(const char* building, int64_t seconds)
    {
        with([&](Player& player) {
            player.set("worker_line", Value::list());
            // The level is raised before the job starts, because the record holds the level that a
            // building will have while it is worked on. Emptying worker_line first takes away
            // earlier jobs.
            player.building(MapId(building)).set("level", player.building(MapId(building)).level() + 1);
            Job(player, MapId(building)).start(seconds);
        });
    }

    /// What an evening's work has brought by the next morning.
    Value morningAfter(int64_t midnight, bool looksIn)
    {
        // The evening begins at 21:00, the upgrade ends at 02:00 and the result is read at 08:00,
        // so the work crosses midnight.
        waitUntil(midnight - 3 * hour);
        set("soldiers", Value::map()); // room for new ones
        set("wood", 100'000);
        set("secret.mail", Value::list());
        ask(ACT_CREATE_SOLDIER_CODE, R"({"bid": "10004_0", "soldierList": [[20001, 50]]})");
        upgrade("10003_0", 5 * hour);
        REQUIRE(game.run(uid, [](Call& call) { captureNow(call, 2); }) == "");
        if (looksIn)
            waitUntil(midnight - 1);
        waitUntil(midnight + 8 * hour);

        const Value mail = me("secret.mail");
        Value letters = Value::map();
        for (const Value& letter : mail.items())
            letters.set(letter["kind"].toText(), letter["arawds"]);
        Value brought = Value::map({{"letters", letters}});
        for (const char* part : {"exp", "soldiers", "taskScore", "curTask", "achievement", "levelTask",
                                 "player_slave", "secret.deeds", "secret.activities"})
            brought.set(part, me(part));
        return brought;
    }
};

} // namespace

TEST_CASE("what ends while he is away counts as if he had looked in before midnight")
{
    AbsenceFixture looksIn, isAway;
    // One midnight serves both fixtures, so that their steps fall on the same moments.
    const int64_t midnight = isAway.nextBeginning();
    const Value brought = isAway.morningAfter(midnight, false);
    CHECK(writeJson(brought) == writeJson(looksIn.morningAfter(midnight, true)));

    isAway.with([&](Player& player) {
        CHECK(brought["letters"]["unclaimed_day"]["wood"] == tableOf<TaskRow>().at(13004).awardWood);
        int64_t points = 0; // for the upgrade, which ended at night
        for (const Activity& activity : activitiesAt(midnight))
            if (activity.start == midnight)
                points += scoreOf(player, activity);
        // Without this, the comparison above would also hold if neither run had scored for the
        // upgrade.
        CHECK(points > 0);
    });
}

TEST_CASE_FIXTURE(AbsenceFixture,
                  "whoever misses some seasons loses one stage of trophies, whatever he had begun")
{
    // changeTrophies() takes a difference, so the present number is subtracted to arrive at 3500.
    with([](Player& player) { changeTrophies(player, 3500 - player["trophy_num"].toInt()); });
    waitUntil(number("activity_slave.activity_end_time") - day);
    // Begun one day before activity_end_time, five days of work are still under way for four days
    // after it. The long wait then covers both the time with work running and the idle rest, and
    // the trophies must drop only once.
    upgrade("10003_0", 5 * day);
    wait(84.0 * day);
    CHECK(number("trophy_num") == 1800);
}
