/*
 * Checks the network sign and the notice for minors in a running game, with network events sent
 * from the test and pushes from the server.
 */
#include "client/kit/network_sign.h"
#include "client/runtime/events/game_event.h"
#include "engine/engine.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "a network that stays away is shown, and one that flickers is not")
{
    const auto report = [](int state) {
        GameEvent::dispatchEvent(GameEvent::NETWORK_STATE_UPDATE,
                                 Value::map({{"params", Value::map({{"networkState", state}})}}));
    };
    // An absence of 0.8 seconds is too short to count as a lost connection.
    report(0);
    play({"wait 0.8"});
    report(1);
    play({"wait 0.5"});
    CHECK(getConnect());

    report(0);
    play({"wait 15"});
    CHECK_FALSE(getConnect());
    // After 15 seconds the connection counts as lost, yet the dialog comes only later.
    CHECK(count("AlertYesNo") == 0);
    play({"until AlertYesNo 2"});
    report(1);
    play({"gone AlertYesNo 2"});
    CHECK(getConnect());
}

TEST_CASE_FIXTURE(GameFixture, "a minor whose time is over gets one notice, and ten seconds")
{
    // The push carries the same message twice, and a single notice must result. Six seconds later
    // the game still runs; after twelve the ten are over.
    play({R"(server {"push": [200, [[50, [20000, 3]], [50, [20000, 3]]]]})", "wait 6"});
    CHECK(count("AlertYesNo") == 1);
    CHECK_FALSE(theEngine().ended());
    driver.order("wait 6");
    CHECK(theEngine().ended());
}
