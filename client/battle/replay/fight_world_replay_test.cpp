/*
 * Checks that a replay reproduces its battle and leaves the player's own state alone. Battles are
 * either computed directly and recorded, or fought on screen and saved; the replay is then worked
 * through its buttons, and its hit points, losses and outcome are compared with the original's.
 * Other cases cover the ways out of a replay and records that are missing or damaged. The
 * fixture's helpers wait for the stage to run and tap through the result, so that each replay
 * starts with no battle open.
 */
#include "client/battle/replay/fight_world_replay.h"

#include "client/battle/host/fight_world.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rpc_fight.h"
#include "client/battle/rules/replay/sample_replay.h"
#include "client/battle/rules/sample_armies.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"
#include "tests/damaged_record.h"
#include "tests/game_fixture.h"

using namespace qv;
using battle::Side;

namespace
{

/// Of all who stand, and of both cities.
std::map<std::pair<Side, int>, int> hitPoints(const battle::Field& field)
{
    // The fallen are left out, so comparing two of these maps also compares who survived. A wall's
    // hit points are read from its city.
    std::map<std::pair<Side, int>, int> all;
    for (const battle::Unit* unit : field.units())
        if (unit->isLive())
            all[{unit->trueAward, unit->index}] = unit->isWall() ? field.city(unit->trueAward).hp : unit->hp;
    return all;
}

/// It is over within some twenty seconds.
battle::BattleStart shortBattle()
{
    // Two defenders of level 1, a city of 200 hit points and no defences keep it short.
    battle::BattleStart start = battle::sampleOccupation(4, 2);
    start.defender = battle::sampleArmy({.nation = 1, .units = 2, .level = 1});
    start.defender.cityHp = 200;
    start.defences = {};
    return start;
}

struct ReplayFixture : GameFixture {
    ReplayFixture() : GameFixture("grown", {.stepsPerSecond = 10}) {}

    template <class Stage = FightWorldReplay>
    static Stage& stage()
    {
        // The cast is to a reference, so it throws when another kind of stage is up, and the test
        // fails there. A battle has to be open, as the host is not checked.
        return dynamic_cast<Stage&>(*battleHost()->stage());
    }
    static const battle::Playback& playback() { return stage().playback(); }

    template <class Condition>
    void waitUntil(Condition holds)
    {
        // Gives up after 1200 waits of 0.2, which is 240 seconds of play. `REQUIRE` then calls the
        // condition once more even if it has already held, so a condition must bear being
        // repeated.
        for (int turn = 0; turn < 1200 && !holds(); ++turn)
            play({"wait 0.2"});
        REQUIRE(holds());
    }
    void untilItRuns()
    {
        // The stage has to exist before `stage()` may be asked whether it has started.
        play({"until FightWorldReplay"});
        waitUntil([] { return stage().isStart(); });
    }
    void watch(const Value& record)
    {
        watchReplay(record);
        untilItRuns();
    }
    void goOnThroughTheResult()
    {
        // The condition itself taps, again and again until the battle is gone, so the number of
        // taps that the result needs does not matter.
        waitUntil([this] {
            driver.order("tap btn_goon");
            return !battleHost();
        });
        play({"wait 1"});
    }
    bool isRefusalShown()
    {
        return count(concat("\"", ConfigHelp::getTipStr("replay_unavailable"), "\"")) > 0;
    }
};

} // namespace

TEST_CASE_FIXTURE(ReplayFixture, "a replay ends as its battle did, at all four speeds and after a pause")
{
    battle::Battle fought(shortBattle());
    const Value record = battle::recordSample(fought);
    // Without any losses, the comparisons below could pass on empty lists.
    REQUIRE_FALSE(fought.outcome()->defender.losses.empty());

    // The speed button steps through the speeds in this order. `presses` gives 0, 1, 2 and 3 taps
    // in the four rounds, which works only because each replay starts at speed 1 again.
    for (int presses = 0; const double speed : {1.0, 2.0, 4.0, 0.5}) {
        CAPTURE(speed);
        watch(record);
        play({"wait 0.5", "tap btn_auto", "wait 0.5"});
        const double held = playback().clock();
        for (int left = presses++; left > 0; --left)
            play({"tap btn_speed", "wait 0.5"});
        play({"wait 0.5"});
        // The taps on the speed button fell into the pause and must not have moved the clock.
        CHECK(playback().clock() == held);

        play({"tap btn_auto", "wait 0.2"});
        const double before = playback().clock();
        play({"wait 1"});
        // One second of play has to move the clock by `speed`. doctest adds 1 to the larger value
        // before it applies the 0.05, so about 0.25 is allowed at speed 4 and 0.075 at speed 0.5.
        CHECK(playback().clock() - before == doctest::Approx(speed).epsilon(0.05));
        play({"until FightResultSlaveFirstView 120"});

        CHECK(hitPoints(playback()) == hitPoints(fought));
        CHECK(playback().outcome()->attacker.losses == fought.outcome()->attacker.losses);
        CHECK(playback().outcome()->defender.losses == fought.outcome()->defender.losses);
        CHECK(battleModel().getFightSpeed() == 1);
        goOnThroughTheResult();
    }
    play({"expect errors 0"});
}

TEST_CASE_FIXTURE(ReplayFixture, "back shows the result of a running replay, and closes one that is paused")
{
    battle::Battle fought(shortBattle());
    const Value record = battle::recordSample(fought);
    watch(record);
    // Together with the next two lines this brackets the delay of 1.5 seconds: no result after 1
    // second, but one within the second that follows.
    play({"key back", "wait 1"});
    CHECK(count("FightResultSlaveFirstView") == 0);
    play({"until FightResultSlaveFirstView 1"});
    CHECK(playback().outcome()->defender.losses == fought.outcome()->defender.losses);
    goOnThroughTheResult();

    for (const char* way : {"key back", "tap btn_home/btn"}) {
        watch(record);
        // The speed is raised first, so that finding it at 1 afterwards proves a reset. Both ways
        // must close the paused replay without a result.
        play({"tap btn_speed", "tap btn_auto", way, "gone FighterViewBase 0.5", "wait 1"});
        CHECK(battleModel().getFightSpeed() == 1);
    }
    play({"expect errors 0"});
}

TEST_CASE_FIXTURE(ReplayFixture, "a fought battle is saved and can be watched, which changes nothing")
{
    const int64_t hero = ownPlayer().getCanUseHeroInfo().begin()->first;
    ownPlayer().setEmbattleAndBuff(GameUser::battleFormation, {.army = {{39, 20010}, {8, hero}}});
    play({"wait 0.2", R"(server {"opponent": "robot"})"});
    std::shared_ptr<setFightWorld> setup;
    RpcCode::onRequestSearchSlaveHandle(withSession([&](const Value& found) {
        // A single soldier and a city of 100 hit points replace the army of the opponent that was
        // found; only his uid is kept.
        setup = std::make_shared<setFightWorld>(
            TYPE_OCCUPY,
            Opponent{.uid = found["oppUid"].toText(), .cityHp = 100, .isRobot = true, .army = {{39, 20001}}});
        app()->enterQvFightScene({.setup = setup});
    }));
    play({"until FighterViewBase"});
    battleHost()->loaded(setup);
    play({"until FightResultSlave 220"});
    // Copied now, because the stage they are read from is gone once the result has been left.
    const battle::Outcome outcome = *stage<FightWorld>().battle().outcome();
    const auto left = hitPoints(stage<FightWorld>().battle());
    const std::string battleId = stage<FightWorld>().battleId();
    goOnThroughTheResult();
    play({"expect sent ACT_SAVE_REPLAY_BATTLE_DATA 1"});

    // Counted only from here on, when the real battle is over, so whatever arrives comes from the
    // replay.
    int battlesEnded = 0;
    for (const auto name : {GameEvent::EVENT_QV_BATTLE_END, GameEvent::EVENT_QV_BATTLE_GAME_END})
        GameEvent::addEventListener(name, withSession([&](const Event&) { ++battlesEnded; }));
    onReplayHandle(battleId);
    untilItRuns();
    // Taken once the replay runs, so that requests made to open it do not count.
    const auto sentBefore = run.server()->sent();
    play({"tap btn_speed", "wait 0.5", "tap btn_speed", "until FightResultSlaveFirstView 60"});
    CHECK(hitPoints(playback()) == left);
    CHECK(playback().outcome()->fightResult == outcome.fightResult);
    CHECK(playback().outcome()->attacker.survivors == outcome.attacker.survivors);
    CHECK(playback().outcome()->defender.losses == outcome.defender.losses);
    play({"wait 1", "tap btn_goon", "wait 5"});
    CHECK(count("share/btn") == 0);
    CHECK(run.server()->sent() == sentBefore);
    goOnThroughTheResult();
    CHECK(battlesEnded == 0);
    play({"expect mirror", "expect errors 0"});

    onReplayHandle("unknown");
    play({"wait 0.6"});
    CHECK((isRefusalShown() && !battleHost()));
}

TEST_CASE_FIXTURE(ReplayFixture, "a damaged record is refused in a toast, or shown without an error")
{
    watchReplay(Value::map());
    play({"wait 0.3"});
    CHECK((isRefusalShown() && !battleHost()));

    battle::Battle fought(shortBattle());
    const Value sound = battle::recordSample(fought);
    Random random;
    // Only records that can still be read count towards the four; the others are skipped and a new
    // one is damaged.
    for (int shown = 0; shown < 4;) {
        Value record = damaged(sound, 0.08, random);
        if (!battle::readReplay(record))
            continue;
        // The end time is put back, so that damage to it cannot decide how long the replay runs.
        record.set("gameEndTime", sound["gameEndTime"]);
        ++shown;
        CAPTURE(shown);
        watch(record);
        battleModel().setSpeedFourth();
        play({"until FightResultSlaveFirstView"});
        goOnThroughTheResult();
        play({"expect errors 0"});
    }
}
