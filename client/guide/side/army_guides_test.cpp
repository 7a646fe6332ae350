/*
 * Plays the guides to the first hero and to better soldiers through the game's own screens. Each
 * case starts from a city that the fixture has stocked, then mixes the player's own orders with
 * followTo(), which does whatever the guide asks until a given text shows. In the end the cases
 * look at the counters in the player's record, which also have to outlast a new entry into the
 * city.
 */
#include "client/guide/models/hole_step.h"
#include "client/kit/ways/city_ways.h"
#include "client/player/game_user.h"
#include "client/player/record/short_guides.h"
#include "tests/game_fixture.h"

#include <cmath>

using namespace qv;

namespace
{

/// A beginner whose city has what its third level takes.
struct Beginner : GameFixture {
    Beginner() : GameFixture("step-201")
    {
        play({"follow 50 200",
              R"(server {"set": {"level": 5, "coin": 18000, "wood": 18000, "credits": 500}})"});
        returnToCity();
    }

    void returnToCity() { play({"player again", "until btn_battle 20", "wait 2"}); }
    // Needs a running job whose speed-up button is on screen or about to come. The press raises a
    // question, which is confirmed here too.
    void hurry()
    {
        play({"until btn_speed_up_all", "wait 0.5", "tap btn_speed_up_all", "until AlertYesNo", "wait 0.5",
              "tap btn_sure"});
    }
    void raiseCity()
    {
        play({"tap 10009_0", "until btn_upgroup", "wait 0.5", "tap btn_upgroup", "until btn_addspeed",
              "wait 0.5", "tap btn_addspeed", "wait 1"});
        hurry();
    }

    // The name goes into the orders as it stands, so a text brings its own quotes, as in
    // "\"Academy\"". It returns once the place is confirmed and does not wait for the building to
    // be finished.
    void build(const char* name)
    {
        play({"tap btn_build", "until tab_army", "wait 0.5", "tap tab_army", concat("until ", name),
              "wait 0.5", concat("tap ", name), "until build_sure", "wait 0.5", "tap build_sure"});
    }

    /// Touches what the guide points at, and the ways on of what opens, until this can be seen.
    void followTo(const char* query)
    {
        // At one second a round, a guide that stalls ends the loop after about a minute, and the
        // order behind the loop then decides.
        for (int touches = 0; touches < 60 && count(query) == 0; ++touches) {
            const std::optional<Rect> hole = shownHole();
            if (const char* way = wayOn())
                play({concat("tap ", way)});
            else if (hole)
                play({concat("tap ", std::lround(hole->center().x), " ", std::lround(hole->center().y))});
            play({"wait 1"});
        }
        play({concat("until ", query, " 1")});
    }
    const char* wayOn()
    {
        // The first one on screen wins, so the order counts: the guide's own button comes before
        // those of the windows.
        for (const char* way :
             {"HoleOverlay/btn", "AlertYesNo/btn_sure", "RewardView/btn", "CommonGemBoxView", "ttf_next"})
            if (count(way) > 0)
                return way;
        return nullptr;
    }
};

} // namespace

TEST_CASE_FIXTURE(Beginner, "the city's third level leads to the first hero, also after a break")
{
    raiseCity();
    followTo("\"Golden keys! With enough of them, a golden chest opens.\"");
    returnToCity();
    followTo("\"Stands on this altar, ready to fight.\"");
    CHECK(ownPlayer().getHeroLevel(40001) == 1);
    // countedMask leaves step + 1 behind a touched step, so 14 is what step 13 leaves.
    CHECK(ownPlayer().newPlayerHeroSummonGuideStep == 14);
}

TEST_CASE_FIXTURE(Beginner, "who builds his altar without the guide is led to no second one")
{
    raiseCity();
    followTo("\"Heroes come to an altar. Build one!\"");
    play({"key back", "wait 0.5"});
    build("\"Hero Altar\"");
    play({"wait 1", "tap btn_new_player_task", "until NewPlayerTaskView", "wait 0.5", "tap btn_title_2",
          "wait 0.5", "tap btn_award", "until RewardView", "wait 1", "key back", "gone RewardView",
          "wait 1"});
    CHECK_FALSE(shownHole());
    play({"tap btn_sure#2", "until \"Finish now\"", "wait 0.5"});      // to the altar that he is building
    // Opening the store at this step asks for its mask. heroGuideMask then finds the altar in the
    // player's list, gives no mask and sets the counter to 0.
    ownPlayer().newPlayerHeroSummonGuideStep = HeroGuide::chooseAltar; // he had left the store instead
    goStore("army", ownPlayer().getBuildByType("hero").front()->getBid());
    play({"until BuildStoreView", "wait 1"});
    CHECK_FALSE(shownHole());
    CHECK(ownPlayer().newPlayerHeroSummonGuideStep == 0);
}

TEST_CASE_FIXTURE(Beginner, "the first academy leads to better soldiers")
{
    play({R"(server {"set": {"guide_info.1017": 1, "buildings.10009_0.level": 3}})"});
    returnToCity();
    build("\"Academy\"");
    hurry();
    const char* invitation = "until \"Make your soldiers stronger! The Academy is ready.\" 15";
    play({invitation});
    // Coming back must bring the invitation again, as he has not followed it yet.
    returnToCity();
    play({invitation, "tap btn_new_player_task"});
    followTo("\"Upgrade to level 2\"");
    CHECK(ownPlayer().newPlayerSoldierUpGuideStep == 8);
}
