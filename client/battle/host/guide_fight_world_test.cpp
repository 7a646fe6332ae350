/*
 * Tests the tutorial's two battles with a scripted player and a tutor whose dialogs close by
 * themselves after half a second. The fixture notes each step she speaks in `said`; await()
 * empties that list and sets the guide to a step, so it comes before the start of the battle. The
 * first case plays both battles through, the second breaks them off, and the third plays them out
 * by the rules alone, for each nation and two seeds.
 */
#include "client/battle/battle.h"
#include "client/battle/host/fight_world.h"
#include "client/battle/models/line_up.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/battle.h"
#include "client/channel/codec/command_codes.h"
#include "client/guide/models/guide_controller.h"
#include "client/player/game_user.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

/// A newcomer with four defenders and a tower, and a tutor who is quick with her words.
struct FirstBattles : GameFixture {
    FirstBattles() : GameFixture("new", {.stepsPerSecond = 10}) { settle(); }

    // Needed again for every new player, since the armies are his and their ids depend on his
    // nation.
    void settle()
    {
        // Ids move by 100 for each nation: for nation 2 the soldier is 20001 + 200 = 20201 and the
        // tower 10022 + 200 = 10222.
        const int64_t nation = 100 * ownPlayer().getNationId(), soldier = 20001 + nation;
        ownPlayer().setDefArmy({{9, soldier}, {29, soldier}, {49, soldier}, {69, soldier}});
        ownPlayer().setBuildDefArmy({{3, 10022 + nation}});
        guideController().views.dialog = [this](const GuideItemModel& step, Callback<> onClose) {
            said.push_back(step.getStep());
            auto words = create<Node>();
            words->after(0.5, [onClose] { onClose(); });
            return words;
        };
    }
    void await(int64_t step)
    {
        said.clear();
        guideController().setStep(step);
        guideController().reset(step);
    }
    // The cast throws while the stage is something else, so the tests wait for the battle to be on
    // the screen first.
    static FightWorld& world() { return dynamic_cast<FightWorld&>(*battleHost()->stage()); }

    std::vector<int64_t> said; // by steps
};

} // namespace

TEST_CASE_FIXTURE(FirstBattles, "the city falls and is free again while the tutor tells of it")
{
    await(GuideType::enterDefence);
    onStartGuideBattleHandle();
    play({"until btn_goon 150"});
    // The screen doesn't speak of a defeat, although the outcome checked below is one.
    CHECK(count("\"Defeat\"") == 0);
    CHECK(said.front() == GuideType::enterDefence);
    CHECK(said.back() == GuideType::gateBroke);
    CHECK_FALSE(world().battle().outcome()->fightResult);
    play({"tap btn_goon", "gone FighterViewBase", "wait 1"});
    CHECK(said.back() == GuideType::occupied);

    await(GuideType::pressRevolt);
    onStartGuideBattleResisHandle();
    play({R"(until "Victory" 150)", "gone FighterViewBase 10", "wait 1"});
    // The whole list is compared, so a step that is left out or told twice fails here.
    CHECK(said == std::vector{GuideType::pressRevolt, GuideType::enterRevolt, GuideType::beginRevolt,
                              GuideType::freed});
    CHECK(sent(RpcCode::ACT_START).empty());
}

TEST_CASE_FIXTURE(FirstBattles, "a battle that ends otherwise leads on, too")
{
    for (const bool isDefence : {true, false}) {
        await(isDefence ? GuideType::enterDefence : GuideType::pressRevolt);
        isDefence ? onStartGuideBattleHandle() : onStartGuideBattleResisHandle();
        play({"until GuideFightWorld"});
        // Until the tutor's opening words are over and the battle has begun.
        while (!world().isStart())
            play({"wait 0.5"});
        // The city has not fallen at this point, so cityFell() has not spoken and reportEnd() must
        // lead the guide on by itself.
        world().give(battle::Leave{});
        if (isDefence)
            play({"until btn_goon 10", "tap btn_goon"});
        play({"gone FighterViewBase 10", "wait 1"});
        CHECK(said.back() == (isDefence ? GuideType::occupied : GuideType::freed));
    }
}

TEST_CASE_FIXTURE(FirstBattles, "no nation's newcomer holds his city, and each wins it back")
{
    for (const char* nation : {"human", "elf", "orc"}) {
        // A newcomer of nation 0 already serves as the human; otherwise a new player is made, who
        // needs his armies again.
        if (ownPlayer().getNationId() != 0 || nation != std::string_view("human")) {
            play({concat("player new ", nation), "until GameWorldController", "gone LoadingView"});
            settle();
        }
        for (const bool isDefence : {true, false}) {
            isDefence ? onStartGuideBattleHandle() : onStartGuideBattleResisHandle();
            play({"until GuideFightWorld"});
            for (uint64_t seed = 1; seed <= 2; ++seed) {
                CAPTURE(nation);
                CAPTURE(seed);
                // Played apart from the screen, whose battle lends only its setup.
                battle::Battle battle(lineUp(world().setup(), seed));
                const battle::Outcome outcome = playOut(battle);
                CHECK(outcome.reason == battle::EndReason::cityFell);
                // The attacker is the enemy in the defence and the player in the revolt, so one
                // check serves both.
                CHECK(outcome.winner == battle::Side::attacker);
                CHECK(battle.clock() < 70);
            }
            battleHost()->leave();
            play({"gone FighterViewBase"});
        }
    }
}
