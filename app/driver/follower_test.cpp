/*
 * Takes the tutorial forward in short "follow" orders and upsets the game between them, by a
 * restart or by a lost answer, to see that it still reaches the goal. The helper follow() calls
 * trouble after each order that falls short of the goal, and fails the test after 1000 of them.
 */
#include "tests/game_fixture.h"

#include <set>

using namespace qv;

namespace
{

/// Follows the tutorial thing by thing, from one step to another, and lets `trouble` happen after each.
void follow(GameFixture& game, int64_t goal,
            const std::function<void(int64_t step, const Value& orders)>& trouble)
{
    constexpr int mostThings = 1000;
    for (int things = 0; things < mostThings; ++things) {
        // Read before the order, which may move the tutorial on, so that trouble gets the step at
        // which the orders began.
        const int64_t step = game.ask("guide")["awaited"].toInt();
        const Value answer =
            game.driver.order(concat("follow ", goal, " 0.4")); // in which he touches one thing
        if (answer["ok"].toBool())
            return;
        trouble(step, answer["orders"]);
    }
    FAIL("the tutorial stays at step ", game.ask("guide")["awaited"]);
}

} // namespace

TEST_CASE("the tutorial goes on wherever the game was ended")
{
    struct {
        const char* player;
        int64_t goal;
    } const parts[] = {{"step-4", 13}, {"step-16", 21}, {"step-201", 50}};
    for (const auto& [player, goal] : parts) {
        CAPTURE(player);
        GameFixture game(player);
        std::set<std::string> touched;
        follow(game, goal, [&](int64_t step, const Value& orders) {
            // The game restarts once for each pair of step and touch. Without the set the same
            // touch would bring a restart each time, and the tutorial might never get past it.
            for (const Value& order : orders.items())
                if (!order.textView().starts_with("wait") && touched.insert(concat(step, order)).second)
                    return game.play({"player again"});
        });
        game.play({"expect errors 0", "expect mirror"});
    }
}

TEST_CASE("the tutorial goes on when the answers to its reports are lost")
{
    GameFixture game("step-14");
    std::set<int64_t> lost;
    follow(game, 27, [&](int64_t step, const Value&) {
        if (lost.insert(step).second)
            game.play({R"(server {"lose": "ACT_GUIDE_NEXT_CODE"})"});
    });
    game.play({"expect mirror", "expect user soldiers.20005 16"});
}
