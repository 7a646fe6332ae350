/*
 * Plays the bounty board through the commands a client sends, against a player whose board holds
 * tasks with known demands. The fixture opens the board and then writes its own tasks into the
 * player's record, so the tests know the term, the award and the demands beforehand. The tests
 * send a hero out, let the clock run and look at three things: the hero's state, the credits and
 * whether a command is refused.
 */
#include "server/hero_state.h"
#include "tests/server_fixture.h"

namespace qv::server
{

using namespace RpcCode;

namespace
{

struct BoardFixture : ServerFixture {
    BoardFixture() : ServerFixture("full")
    {
        // The board is opened first; the two posts then write their tasks under ids 1 and 2, over
        // whatever stood there.
        ask(ACT_ENTER_REWARD_OFFER_CODE);
        post("1", R"({"task_type": 1, "need": ["all", 1], "need_num": 1})");
        post("2", R"({"task_type": 2, "need": 1, "need_num": 1, "soldier_num": 5})");
    }
    // The common fields fix what the tests count on: an open task, a term of 3600 seconds and an
    // award of 7 credits.
    void post(const std::string& id, std::string_view fields)
    {
        Value task = *parseJson(fields);
        task.set("task_state", 0);
        task.set("cd_time", 3600);
        task.set("awards", Value::map({{"credits", 7}}));
        set("secret.bounties.tasks." + id, task);
    }
    // A hero on the altar with an end time does not count as free. Without a free one the answer
    // is an empty id.
    std::string freeHero()
    {
        const Value heroes = me("heroes");
        for (const Value& hero : heroes.items())
            if (hero["state"] == onAltar && hero["end_time"].toInt() == 0)
                return hero["hid"].toText();
        return {};
    }
    // -1 means that the player has no hero of this id.
    int64_t stateOf(const std::string& id)
    {
        const Value heroes = me("heroes");
        for (const Value& hero : heroes.items())
            if (hero["hid"].toText() == id)
                return hero["state"].toInt();
        return -1;
    }
};

} // namespace

TEST_CASE_FIXTURE(BoardFixture, "a hero is away for his bounty, pays once, and rests for the day")
{
    const std::string hero = freeHero();
    const std::string send = concat(R"({"taskId": "1", "need": {")", hero, R"(": 1}})");
    CHECK(ask(ACT_ACCEPT_REWARD_TASK_CODE, send)["ret"] == 1);
    CHECK(stateOf(hero) == onBounty);
    // The term has not run out yet, so the awards are still withheld.
    CHECK(refusalOf(ACT_GET_REWARD_TASK_AWARDS_CODE, R"({"taskId": "1"})") != "");

    // One second past the 3600 of the task. The hero is back on the altar before the awards are
    // claimed.
    wait(3601);
    CHECK(stateOf(hero) == onAltar);
    const int64_t diamonds = number("credits");
    const Value paid = ask(ACT_GET_REWARD_TASK_AWARDS_CODE, R"({"taskId": "1"})");
    CHECK(number("credits") == diamonds + 7);
    CHECK(paid["newTask"].size() == 1);
    CHECK(refusalOf(ACT_GET_REWARD_TASK_AWARDS_CODE, R"({"taskId": "1"})") != "");

    // Task 3 asks for exactly what task 1 asked, which this hero met, so his earlier errand is
    // what keeps him back.
    post("3", R"({"task_type": 1, "need": ["all", 1], "need_num": 1})");
    CHECK(refusalOf(ACT_ACCEPT_REWARD_TASK_CODE,
                    concat(R"({"taskId": "3", "need": {")", hero, R"(": 1}})")) != "");
}

TEST_CASE_FIXTURE(BoardFixture, "nobody is sent who does not meet what a bounty asks for")
{
    post("4", R"({"task_type": 1, "need": ["all", 99], "need_num": 1})");
    post("5", R"({"task_type": 2, "need": {"20001": 1}, "need_num": 1, "soldier_num": 5})");
    // The free hero satisfies task 1, as the first test shows; against task 4 he fails because it
    // asks for 99 in place of 1.
    const std::string hero = freeHero();
    const std::pair<const char*, std::string> cases[] = {
        {"too weak", concat(R"({"taskId": "4", "need": {")", hero, R"(": 1}})")},
        {"too few", R"({"taskId": "1", "need": {}})"},
        {"not his hero", R"({"taskId": "1", "need": {"49999": 1}})"},
        {"soldiers that he lacks", R"({"taskId": "2", "need": {"20399": 5}})"},
        {"another kind", R"({"taskId": "5", "need": {"20002": 5}})"},
        {"no such task", R"({"taskId": "99", "need": {"20001": 5}})"},
    };
    for (const auto& [name, send] : cases) {
        CAPTURE(name);
        CHECK(refusalOf(ACT_ACCEPT_REWARD_TASK_CODE, send) != "");
    }
}

TEST_CASE_FIXTURE(BoardFixture, "a new list is paid for, and a new day brings one for nothing")
{
    const int64_t diamonds = number("credits");
    // Task 1 is accepted before the refresh, to show that a paid refresh replaces the open tasks
    // and keeps the one under way.
    const std::string send = concat(R"({"taskId": "1", "need": {")", freeHero(), R"(": 1}})");
    ask(ACT_ACCEPT_REWARD_TASK_CODE, send);
    const Value tasks = ask(ACT_REWARD_TASK_REFRESH_CODE)["taskInfo"];
    CHECK(number("credits") == diamonds - 100);
    CHECK(tasks.size() == 6);
    CHECK(tasks.has("1")); // it is under way
    CHECK(!tasks.has("2"));

    // The ids are read back from the record because the refresh has chosen new ones. Each task
    // gets state 1 where post writes 0.
    const Value now = me("secret.bounties.tasks");
    for (const auto& [id, task] : now.entries())
        set(concat("secret.bounties.tasks.", id, ".task_state"), 1);
    CHECK(refusalOf(ACT_REWARD_TASK_REFRESH_CODE) != ""); // none is left to replace

    // A full day crosses midnight at whatever hour the test began. A hero was sent before it, so
    // the zero and the empty list show that the day's counts were cleared.
    wait(86400);
    const Value board = ask(ACT_ENTER_REWARD_OFFER_CODE);
    CHECK(board["dailyTaskNum"] == 0);
    CHECK(board["dailyHeros"].size() == 0);
}

} // namespace qv::server
