/*
 * Plays taps on the activities map and in the stage window, and checks both what the player reads
 * and that no request went out. The first test replaces the schedule for each reason to refuse;
 * the second opens a sample whose condition is out of reach.
 */
#include "client/channel/codec/command_codes.h"
#include "client/player/game_user.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_help.h"
#include "tests/game_fixture.h"

using namespace qv;

TEST_CASE_FIXTURE(GameFixture, "a combat that is not open says why, and nothing is asked of the server")
{
    play({"open activities_map", "wait 0.5"});
    // In turn: not begun yet, over by the time of the tap, and running but above the player's
    // level.
    const struct {
        int64_t level, start, end; // times from now
        const char* refusal;
        size_t locks;
    } cases[] = {{1, 100, 500, "activity_1006", 0},
                 {1, -10, 1, "activity_1006", 0},
                 {9, -10, 500, "build_popup_1005", 1}};
    for (const auto& [level, start, end, refusal, locks] : cases) {
        const Value schedule = Value::map({{"main_city_level_limit", level},
                                           {"start_time", SERVERTIME() + start},
                                           {"end_time", SERVERTIME() + end}});
        ownPlayer().setChallengeActivity(Value::map({{"exploration", schedule}}));
        // The wait of 3 seconds outlasts the second case, whose end is only 1 second ahead.
        play({"wait 3", "tap active_3", concat("until \"", ConfigHelp::getTipStr(refusal), "\" 1")});
        CHECK(count("active_3/lock") == locks);
        // A schedule exists and the combat is not open, so the time label must stay hidden in each
        // case.
        CHECK(count("active_3/time") == 0);
    }
    CHECK(sent(ACT_TIME_LIMITED_COMBAT_INFO).empty());
}

TEST_CASE_FIXTURE(GameFixture, "only the next stage offers a battle, and not before the training hall allows")
{
    play({"open combat_stages_too_early", "wait 0.5"});
    // One stage is cleared, so only stage 2 has the button; it stays visible although the
    // condition isn't met.
    CHECK(count(R"("Fight!")") == 1);
    play({R"(tap "Fight!")", "wait 0.3"});
    CHECK(count(R"("Clear stage 99 of the training hall.")") == 2); // on the card, and as a toast
    CHECK(sent(RpcCode::ACT_GET_ACTIVE_BATTLE_DATA).empty());
}
