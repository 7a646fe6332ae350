/*
 * Checks the tasks of the camp from the deed that completes them to the claim that pays them.
 * Deeds are reported through did, as the server's own commands report them, or a task's pair of
 * progress and state is written directly to skip the work. Moving the clock opens the days and at
 * last ends the camp. In the pair, state 0 is open, 1 complete and 2 claimed.
 */
#include "base/time_spans.h"
#include "server/goals/deeds.h"
#include "tests/server_fixture.h"

using namespace qv;
using namespace qv::server;
using namespace qv::RpcCode;

namespace
{

struct CampFixture : ServerFixture {
    CampFixture() : ServerFixture("new") {}

    // The factor narrows the deed, for example to the chest that was opened.
    void does(std::string_view kind, int64_t times = 1, std::string_view factor = {})
    {
        with([&](Player& player) { did(player, kind, times, factor); });
    }
    int64_t stateOf(int task) { return me(concat("trainingCamp.campTask.", task))[1].toInt(); }
    std::string refusalOfTask(int64_t task)
    {
        return refusalOf(ACT_NEW_PLAYER_GET_AWARD_CODE, concat(R"({"taskId": )", task, "}"));
    }
};

} // namespace

TEST_CASE_FIXTURE(CampFixture, "a task of the camp pays once, and only after the one before it")
{
    constexpr int openPurpleChest = 12, raiseToFour = 14;
    // The task exists but is not complete yet; the next id, 999, has no task at all.
    CHECK(refusalOfTask(openPurpleChest) != "");
    CHECK(refusalOfTask(999) != "");
    does("openbox", 1, "59952");
    const int64_t coin = number("coin");
    const Value result = ask(ACT_NEW_PLAYER_GET_AWARD_CODE, R"({"taskId": 12})");
    // One chest was opened, so the progress is 1, and the claim has moved the state from 1 to 2.
    CHECK(result["trainingCampTask"]["12"] == Value::list({1, 2}));
    CHECK(number("coin") > coin);
    CHECK(refusalOfTask(openPurpleChest) != "");

    set("soldier_level.20001", 4);
    // Setting the soldier's level completes the task by itself, without a deed. Being complete
    // does not yet make it claimable.
    CHECK(stateOf(raiseToFour) == 1);
    CHECK(refusalOfTask(raiseToFour) != ""); // the task of level 2 is not claimed
    set("trainingCamp.campTask.13", Value::list({2, 2}));
    CHECK(refusalOfTask(raiseToFour) == "");
}

TEST_CASE_FIXTURE(CampFixture,
                  "a day of the camp opens each midnight and takes what was done before; then it ends")
{
    constexpr int trainHundred = 29;
    // The hundred are trained on day 1, while the task belongs to a later day and stays at 0. Once
    // that day has opened, the same hundred complete it without further training.
    does("trained", 100);
    CHECK(stateOf(trainHundred) == 0);
    CHECK(number("trainingCamp.dayNum") == 1);
    // Two midnights take the camp from day 1 to day 3.
    wait(2 * day);
    ask(ACT_REFRESH_SERVER_TIME);
    CHECK(number("trainingCamp.dayNum") == 3);
    CHECK(stateOf(trainHundred) == 1);
    // Three more midnights would make it day 6, but the count stops at 5 and no further reset is
    // set.
    wait(3 * day);
    CHECK(number("trainingCamp.dayNum") == 5);
    CHECK(number("trainingCamp.resetTime") == 0);
    wait(3 * day);
    // With the camp's record gone, even the task that was complete and unclaimed can no longer be
    // claimed.
    CHECK(record()["trainingCamp"].empty());
    CHECK(refusalOfTask(trainHundred) != "");
}

TEST_CASE_FIXTURE(CampFixture, "a chest of the camp needs its number of finished tasks")
{
    const auto refusal = [this] {
        return refusalOf(ACT_NEW_PLAYER_GET_TOTAL_TASK_AWARD_CODE, R"({"id": 1})");
    };
    // These three and the first login fall one short of the number. Task 18 makes it up although
    // it is complete and not claimed, so both states count as finished.
    for (const int task : {15, 16, 17}) // beside the first login
        set(concat("trainingCamp.campTask.", task), Value::list({1, 2}));
    const int64_t keys = number("box_key_purple");
    CHECK(refusal() != "");
    set("trainingCamp.campTask.18", Value::list({1, 1}));
    CHECK(refusal() == "");
    CHECK(number("box_key_purple") == keys + 10);
    // The number is still reached; the refusal comes from the stage having been paid.
    CHECK(refusal() != "");
}

TEST_CASE_FIXTURE(CampFixture, "full stores lose nothing of the gifts to which the short guides lead")
{
    set("box_key", 50);
    set("achievement.64", Value::list({2, 3, 1}));
    for (const int task : {8, 11, 12})
        set(concat("trainingCamp.campTask.", task), Value::list({1, 1}));
    // Each store is given just as much as it has room for, so every gain measured below lies above
    // the full mark.
    with([](Player& player) {
        for (const char* resource : {"coin", "wood"})
            player.give(resource, player.roomFor(resource));
    });
    const std::pair<int, const char*> claims[] = {{ACT_OPEN_SLAVE_BOX_CODE, R"({"count": 1})"},
                                                  {ACT_ACHI_TASK_CODE, R"({"classifyId": 64})"},
                                                  {ACT_NEW_PLAYER_GET_AWARD_CODE, R"({"taskId": 8})"},
                                                  {ACT_NEW_PLAYER_GET_AWARD_CODE, R"({"taskId": 11})"},
                                                  {ACT_NEW_PLAYER_GET_AWARD_CODE, R"({"taskId": 12})"}};
    for (const auto& [command, data] : claims) {
        CAPTURE(std::string(data));
        // Coin and wood are added up because a gift may bring either of them.
        const int64_t before = number("coin") + number("wood");
        ask(command, data);
        CHECK(number("coin") + number("wood") > before);
    }
}
