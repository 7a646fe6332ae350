/*
 * Plays the tutorial in a running game and checks that a player is always given something to
 * follow. The fixture logs a player in at a stored step, with changes made on the server in
 * between if wanted. The cases then drag, tap or make the server fail, wait longer than
 * MapTutorial's patience, and ask which step is awaited or whether a sign is shown.
 */
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

struct TutorialGame : GameFixture {
    TutorialGame() : GameFixture("first") {}

    /// He stopped at that step, and comes back.
    void returnAt(std::string_view step, std::string_view changedSince = {})
    {
        play({concat("player step-", step)});
        // The change is a bare JSON member, such as "is_name": 1, which is wrapped here; the
        // player then logs in again to receive it.
        if (!changedSince.empty())
            play({concat(R"(server {"set": {)", changedSince, "}}"), "player again"});
        play({"until GameWorldController", "gone LoadingView", "wait 4"});
    }
    int64_t awaited() { return ask("guide")["awaited"].toInt(); }
    bool isPointedAt() { return ask("guide").has("hole") || count("slant/sign") > 0; }
};

} // namespace

TEST_CASE_FIXTURE(TutorialGame, "who comes back finds the tutorial where he can go on")
{
    // Stored and awaited differ where the thread is taken up elsewhere: 18 goes back to 15, while
    // 5 goes on to 7 once the building has ended.
    const struct {
        const char* name;
        const char* stored;
        const char* changedSince;
        int64_t awaited;
    } cases[] = {
        {"the work is still going on", "5", "", 5},
        {"it has ended meanwhile", "5", R"("buildings.10017_0.build_end_time": 1)", 7},
        {"nothing was placed yet", "8", "", 8},
        {"too few soldiers", "18", "", 15},
        {"the city has its name, but no gift came", "27", R"("is_name": 1)", 30},
        {"no upgrade was begun", "34", "", 32},
    };
    for (const auto& each : cases) {
        CAPTURE(each.name);
        returnAt(each.stored, each.changedSince);
        CHECK(awaited() == each.awaited);
    }
}

TEST_CASE_FIXTURE(TutorialGame, "a player whom nothing leads any more is led again")
{
    SUBCASE("the arrow has left the screen")
    {
        returnAt("300");
        // Eight seconds cover the 6 of patience and the glide of 0.3 before the new arrow.
        play({"drag 640 360 640 700 0.3", "drag 640 100 640 700 0.3", "drag 640 100 640 700 0.3", "wait 8"});
    }
    SUBCASE("the server refused what he was to do")
    {
        returnAt("5");
        play({R"(server {"fail": ["ACT_CLEAN_ONE_WORK_LINE_CODE", "fcec0190"]})", "tap 640 80", "wait 8"});
    }
    // Runs after each subcase, as each one goes through the whole case anew.
    CHECK(isPointedAt());
}

TEST_CASE_FIXTURE(TutorialGame, "a window makes way that waits for what the server has done already")
{
    returnAt("27");
    play({R"(server {"cut": "ACT_SET_NAME_BATTLE"})", "tap GuideSetNameView/btn_sure", "until AlertYesNo",
          "wait 1", "tap \"OK\"", "gone GuideSetNameView 6", "until RewardView 6"});
    CHECK(awaited() == 30);
}

TEST_CASE_FIXTURE(TutorialGame, "the arrow comes when the map stands, so that a tap on it does not miss")
{
    play({"player step-13", "follow 300 60", "until slant/sign"});
    const Value pointedAt = ask("find 10009_0");
    // As long as a whole glide: had the arrow come too early, the building would have moved by
    // now.
    play({"wait 0.3"});
    CHECK(ask("find 10009_0") == pointedAt);
}
