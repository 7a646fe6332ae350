/*
 * Checks the arithmetic of everything that runs on the server's clock: countdowns, mines,
 * workshops and barracks. The cases feed in fixed times and compare the seconds left, the end or
 * the finished pieces with figures worked out by hand. Several also send the state through its
 * `action` or entry and back, so that what is written and what is read must agree.
 */
#include "client/rules/countdown.h"
#include "client/rules/crafting.h"
#include "client/rules/production.h"
#include "client/rules/training.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

using namespace qv;

namespace
{

// `row` has to be valid JSON, since the parsed result is dereferenced at once.
Countdown countdownOf(std::string_view row)
{
    Countdown countdown;
    countdown.take(*parseJson(row));
    return countdown;
}

int64_t unitTime(int64_t soldierId) { return soldierId == 20001 ? 10 : 12; }

} // namespace

// At 5300, 300 of the 1000 seconds have passed. With a speed-up from 5100, 200 of them count four
// times, which adds 600 and leaves 100. The end follows likewise: 100 plain seconds, then the
// other 900 in 225, gives 5325. A credited second adds three, as the plain one is counted already,
// so 100 credited seconds bring 700 down to 400.
TEST_CASE_FIXTURE(ShippedTables, "a work line counts each sped-up second four times")
{
    const struct {
        const char* name;
        const char* more;
        SpeedUp workLine;
        int64_t left, end;
    } cases[] = {
        {"plain", "{}", {}, 700, 6000},
        {"a speed-up that runs", "{}", {5100, 3600}, 100, 5325},
        {"one that began before the work", "{}", {4000, 1050}, 550, 5850},
        {"one that has ended", "{}", {5100, 50}, 550, 5850},
        {"one that ended before the work", "{}", {1000, 3600}, 700, 6000},
        {"seconds already credited", R"({"speed_time_complete": 100})", {}, 400, 5700},
        {"an earlier one", R"({"build_last_speed_time": 5010, "build_last_speed_cd": 20})", {}, 640, 5940},
        {"the earlier one is the latest",
         R"({"build_last_speed_time": 5100, "build_last_speed_cd": 50})",
         {5100, 50},
         550,
         5850},
        {"never below 0", "{}", {5000, 3600}, 0, 5250},
    };
    for (const auto& c : cases) {
        CAPTURE(std::string(c.name));
        // The common start goes in first, and the case's fields are then merged into it by a
        // second take().
        Countdown countdown = countdownOf(R"({"build_start_time": 5000, "build_cd": 1000})");
        countdown.take(*parseJson(c.more));
        CHECK(countdown.secondsLeft(5300, c.workLine) == c.left);
        CHECK(countdown.end(c.workLine) == c.end);
    }
}

TEST_CASE_FIXTURE(ShippedTables, "what sped up one work does not shorten the next")
{
    Countdown countdown = countdownOf(R"({"build_start_time": 5000, "build_cd": 20000, "end_time": 9000,
        "build_speed_time_complete": 60, "build_last_speed_time": 5000, "build_last_speed_cd": 3600})");
    // A new start time marks new work: the credited seconds, the earlier speed-up and the old end
    // must all be dropped, though this row mentions none of them.
    countdown.take(*parseJson(R"({"build_start_time": 30000, "build_cd": 20000})"));
    CHECK(countdown.secondsLeft(30000, {}) == 20000);
    CHECK(countdown.build_end_time == 0);
}

TEST_CASE("of the names of a countdown's field the later one counts")
{
    // The winning name stands first in each pair, so letting the last field in the text win would
    // fail.
    Countdown countdown = countdownOf(R"({"start_time": 2, "build_start_time": 1, "box_cd": 4, "build_cd": 3,
                                          "worker_speed_time": 6, "end_time": 5})");
    // An end of 0 under the weaker name must not wipe out the 6.
    countdown.take(*parseJson(R"({"end_time": 0})"));
    CHECK(countdown.build_start_time == 2);
    CHECK(countdown.build_cd == 4);
    CHECK(countdown.build_end_time == 6);
}

TEST_CASE("a mine gathers up to its capacity")
{
    const Production mine{.startTime = 1000, .harvestNum = 50};
    CHECK(mine.uncollected(1600, 1200, 5000, false) == 250);
    CHECK(mine.uncollected(1600, 1200, 5000, true) == 450);
    CHECK(mine.uncollected(1600, 1200, 200, false) == 200);
    // Asked for a time before its start, the mine still holds the 50 from earlier.
    CHECK(mine.uncollected(900, 1200, 5000, false) == 50);
}

TEST_CASE("the item in progress gains from speed-ups and help")
{
    const struct {
        const char* name;
        SpeedUp speedUp;
        std::vector<SpeedUp> earlier;
        int64_t help;
        double left;
    } cases[] = {
        {"plain", {}, {}, 0, 540},
        {"helped", {}, {}, 100, 440},
        {"sped up since before it began", {900, 3600}, {}, 0, 360},
        {"sped up midway", {1040, 3600}, {}, 0, 480},
        {"a speed-up that ended in its first seconds", {900, 110}, {}, 0, 510},
        {"an earlier speed-up", {}, {{1010, 50}}, 0, 390},
    };
    for (const auto& c : cases) {
        CAPTURE(std::string(c.name));
        const Crafting made{
            .itemNum = 3, .cd = 600, .startTime = 1000, .assist_time = c.help, .speedComplete = c.earlier};
        // The figures are checked on the copy read back, so a field lost in action() shows up as a
        // wrong time.
        const Crafting sent = Crafting::of(made.action());
        // Sped up midway, 40 plain seconds and 20 fourfold ones make 120 of 600, which leaves 480.
        CHECK(sent.secondsLeft(1060, {c.speedUp, 4}) == c.left);
        // The two items still waiting add their full 600 seconds each; speed-ups and help touch
        // the first alone.
        CHECK(sent.secondsLeftOfAll(1060, {c.speedUp, 4}) == c.left + 1200);
    }
}

TEST_CASE("a workshop comes to the same whether it is watched or not, and stops with its last item")
{
    const Crafting::Pace pace{{1500, 200}, 4};
    Crafting watched{.itemNum = 5, .cd = 600, .startTime = 1000, .assist_time = 30};
    Crafting left = watched;
    // Catching up second by second must lose nothing to rounding or at the border between items.
    for (int64_t now = 1000; now <= 2400; ++now)
        watched.catchUp(now, pace);
    // 1400 seconds, 600 extra from the speed-up and 30 of help make 2030: three items of 600, and
    // 230 towards the fourth.
    CHECK(left.catchUp(2400, pace) == 3);
    CHECK(left.action() == watched.action());

    CHECK(left.catchUp(9000, pace) == 2);
    CHECK(left.harvestNum == 5);
    CHECK(left.secondsLeftOfAll(9000, pace) == 0);
    CHECK(left.catchUp(99000, pace) == 0);
}

TEST_CASE("a barracks trains one soldier after the other")
{
    Training training;
    training.add({20001, 1}, unitTime);
    training.add({20001, 2}, unitTime);
    training.add({20002, 2}, unitTime);
    // Neighbouring batches of the same soldier merge; another soldier opens a batch of its own.
    CHECK(training.queue == Batches{{20001, 3}, {20002, 2}});

    CHECK(training.train(9, unitTime).empty());
    // With the 9 seconds before, 26 are spent: two soldiers of 10, and 6 on the third. So 4
    // seconds and two soldiers of 12 remain, 28 in all.
    CHECK(training.train(17, unitTime) == Batches{{20001, 2}});
    CHECK(training.secondsLeftOfAll(unitTime) == 28);
    CHECK(training.train(1000, unitTime) == Batches{{20001, 1}, {20002, 2}});
    CHECK(training.secondsLeftOfAll(unitTime) == 0);

    // The bonus is added to the factor, not multiplied with it: 1.05 before the speed-up and 4.05
    // during it.
    CHECK(trainingBetween(100, 120, {115, 3600}, 0.05) == doctest::Approx(15 * 1.05 + 5 * 4.05));
}

TEST_CASE("a queue travels with the time at which its first soldier began")
{
    const UnitTime slow = [](int64_t) { return 30; };
    const struct {
        SpeedUp speedUp;
        double left;
    } cases[] = {{{}, 25}, {{900, 3600}, 10}};
    // Both rows began 5 seconds ago: 30 less 25 is 5 plain seconds, and 30 less 10 is 20, done in
    // 5 at fourfold speed.
    for (const auto& c : cases) {
        const Value entry = Training{{{20001, 2}}, c.left}.entry(1005, c.speedUp, slow);
        CHECK(entry["startTime"] == 1000);
        // of() is handed no speed-up, so the entry itself must carry what is needed to find the
        // same rest.
        CHECK(Training::of(entry, 1005, slow).headLeft == c.left);
    }
}
