/*
 * Plays whole battles through the real screens, against a server that can be told to refuse, delay
 * or lose what it is sent. The checks compare the rules' battle, the requests that went out and
 * the player's own data. BattleFixture holds the common path: choose an army, attack, wait for the
 * clock and for the outcome, click through the result and arrive home. Each stage waits for what
 * the one before it sets going, so their order matters. Two tests build the fixture themselves to
 * choose its options, and the last one needs only the engine.
 */
#include "client/battle/host/fight_world.h"
#include "client/channel/codec/command_codes.h"

#include "client/battle/host/shake.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rpc_fight.h"
#include "client/battle/rules/battle.h"
#include "client/player/game_user.h"
#include "client/runtime/events/game_event.h"
#include "client/tables/config_help.h"
#include "engine/census.h"
#include "engine/draw/screen.h"
#include "engine/store/disk_watch.h"
#include "engine/store/key_value_store.h"
#include "tests/engine_fixture.h"
#include "tests/game_fixture.h"

using namespace qv;

namespace
{

std::string quoted(const Value& textKey) { return concat("\"", ConfigHelp::getTipStr(textKey), "\""); }

// Everything but the uid falls back to its default, so no army stands in the way, and one hit
// point is all the city has. The uid stays because it names the opponent that the server found.
void defenceless(Opponent& robot) { robot = {.uid = robot.uid, .cityHp = 1, .isRobot = true}; }

/// Whoever walks into these is the first to fall.
void overwhelming(Opponent& robot)
{
    robot = {.uid = robot.uid, .cityHp = 100'000, .isRobot = true, .soldierLevels = {{20010, 20}}};
    // The last cell of each of eight rows: 0 * 10 + 9 = 9, then 19, and so on to 79.
    for (const int row : {0, 1, 2, 3, 4, 5, 6, 7})
        robot.army[row * 10 + 9] = 20010;
}

/// Battles of a few soldiers against robots that the server has found, changed as a test needs them.
struct BattleFixture : GameFixture {
    explicit BattleFixture(Options options = {.stepsPerSecond = 10}) : GameFixture("grown", options)
    {
        // One soldier is the usual army. His loss ends the battle, so a test that needs a fight
        // after the first loss fields more.
        fieldOnly({{39, 20010}});
        // heard gathers these events for the life of the fixture. A test that runs several battles
        // and counts them must clear it.
        for (const std::string_view name :
             {GameEvent::EVENT_QV_BATTLE_GAME_END, GameEvent::EVENT_QV_BATTLE_NORMAL_EXIT})
            GameEvent::addEventListener(name,
                                        withSession([this](const Event& event) { heard.push_back(event); }));
    }

    void fieldOnly(Army army)
    {
        ownPlayer().setEmbattleAndBuff(GameUser::battleFormation, {.army = std::move(army)});
        play({"wait 0.2"});
    }

    /// Up to the moment when the start is sent.
    void attack(void (*change)(Opponent&))
    {
        // The server has to be told before the search, which then finds a robot. Only its uid and
        // the stake are kept, and change makes the rest.
        play({R"(server {"opponent": "robot"})"});
        std::shared_ptr<setFightWorld> setup;
        RpcCode::onRequestSearchSlaveHandle(withSession([&](const Value& found) {
                                                Opponent robot{.uid = found["oppUid"].toText()};
                                                stake = found["army"]["slave_arards"];
                                                change(robot);
                                                setup = std::make_shared<setFightWorld>(TYPE_OCCUPY, robot);
                                                app()->enterQvFightScene({.setup = setup});
                                            }),
                                            true);
        // The search's callback writes to setup and reads change by reference, so this function
        // must not return before it has run. The wait for the battle's screen sees to that, and
        // loaded then gets a setup that is filled.
        play({"until FighterViewBase"});
        battleHost()->loaded(setup);
    }

    // The cast throws if another stage is shown, so this may be called only between attack and the
    // way home.
    static FightWorld& world() { return dynamic_cast<FightWorld&>(*battleHost()->stage()); }

    template <class Condition>
    void waitUntil(Condition holds)
    {
        // Gives up after 400 turns of 0.2 seconds, which is 80 seconds of waiting. The condition
        // is asked once more below, so it must stand being called again after it has held.
        for (int turn = 0; turn < 400 && !holds(); ++turn)
            play({"wait 0.2"});
        REQUIRE(holds());
    }
    void untilItRuns()
    {
        waitUntil([] { return world().isStart(); });
    }
    void untilItEnds()
    {
        waitUntil([] { return world().battle().outcome().has_value(); });
    }

    void goOnThroughTheResult()
    {
        // The condition does the work itself: it taps on every turn, whether or not the button is
        // there yet, until the host is gone.
        waitUntil([this] {
            driver.order("tap btn_goon");
            return !battleHost();
        });
    }

    void expectHome()
    {
        play({"gone FighterViewBase", "until GameWorldController", "wait 1", "expect mirror",
              "expect errors 0"});
        // Leaving must be the last thing heard, after any announcement of the result.
        CHECK(heard.back().name == GameEvent::EVENT_QV_BATTLE_NORMAL_EXIT);
    }

    std::vector<Value> ends() { return sent(RpcCode::ACT_END); }

    static void reportNetwork(int state)
    {
        // The tests send 0 for a lost network and 1 for one that is back.
        GameEvent::dispatchEvent(GameEvent::NETWORK_STATE_UPDATE,
                                 Value::map({{"params", Value::map({{"networkState", state}})}}));
    }

    std::vector<Event> heard;
    Value stake; // of the last search
};

} // namespace

// Four ways to an end go through the same checks. The act of each case runs once the clock does,
// and the flags say what the report must hold: a battle left before a blow is invalid, and one
// that timed out is valid but not won.
TEST_CASE_FIXTURE(BattleFixture,
                  "however a battle ends, the server hears of it once, and the player gets home")
{
    const struct {
        const char* name;
        void (*opponent)(Opponent&);
        std::function<void()> act;
        battle::EndReason reason;
        bool isWon = false;
        bool isInvalid = false;
    } cases[] = {
        {"won", defenceless, [] {}, battle::EndReason::cityFell, true},
        {"lost", overwhelming, [] {}, battle::EndReason::armyLost},
        {"away until the time is over", overwhelming, [this] { play({"pause 215"}); },
         battle::EndReason::timeOut},
        {"left before a blow", overwhelming, [this] { play({"key back"}); }, battle::EndReason::left, false,
         true},
    };
    for (const auto& [name, opponent, act, reason, isWon, isInvalid] : cases) {
        CAPTURE(name);
        // The cases share one session, so requests from earlier cases are still in the list. Only
        // the growth by one counts.
        const size_t endsBefore = ends().size();
        const int64_t soldiers = ownPlayer().getSoldierNum(20010);
        heard.clear();
        attack(opponent);
        untilItRuns();
        act();
        untilItEnds();
        CHECK(world().battle().outcome()->reason == reason);
        goOnThroughTheResult();
        expectHome();

        REQUIRE(ends().size() == endsBefore + 1);
        CHECK(ends().back()["result"] == isWon);
        CHECK(ends().back()["invalid"] == int{isInvalid});
        // The comparison counts as 1 or 0. Only the case that loses its army is one soldier
        // poorer; after the time ran out he is still there.
        CHECK(ownPlayer().getSoldierNum(20010) == soldiers - (reason == battle::EndReason::armyLost));
        // A valid battle is heard of twice, with its result and then with the exit. One that was
        // called off has no result to announce, so only the exit remains.
        REQUIRE(heard.size() == (isInvalid ? 1 : 2));
        if (!isInvalid)
            CHECK(heard.front()["isWin"] == isWon);
    }
}

TEST_CASE_FIXTURE(BattleFixture, "a retreat after the first loss is asked about, and none follows the end")
{
    // With two in the army the first loss does not end the battle, which leaves time for the
    // question.
    fieldOnly({{39, 20010}, {30, 40003}});
    attack(overwhelming);
    untilItRuns();
    waitUntil([] { return !world().battle().isUntouched(); });
    // Cancelling must leave the battle running, so no end may have been sent by now.
    play({"tap btn_back", concat("until ", quoted(3219)), "wait 0.4", "tap btn_cancel", "wait 1.6"});
    REQUIRE(ends().empty());

    // The late answer keeps the battle on the screen after its end. That leaves room to see that
    // the open question goes away by itself, and that the back key brings no new one.
    play({R"(server {"delay": ["ACT_END", 10]})", "tap btn_back", "until btn_sure"});
    untilItEnds(); // while he makes up his mind
    play({"gone btn_sure 1", "wait 3", "key back", "wait 1"});
    CHECK(count("btn_sure") == 0);
    goOnThroughTheResult();
    expectHome();
    CHECK(ends().size() == 1);
    CHECK_FALSE(ownPlayer().getHeroInfo(40003)->checkIsLive());
}

TEST_CASE_FIXTURE(BattleFixture, "a start that fails leads home with a message")
{
    // A refusal shows the code it came with. A lost answer and a server that is down look alike
    // from here, and both give the words for silence.
    const std::pair<const char*, const char*> cases[] = {
        {R"(server {"fail": ["ACT_START", "fcec0027"]})", "fcec0027"},
        {R"(server {"lose": "ACT_START"})", "network_error_reconnect"},
        {R"(server {"down": true})", "network_error_reconnect"},
    };
    for (const auto& [fault, message] : cases) {
        CAPTURE(fault);
        attack(defenceless);
        // The fault is set after attack, so the search still succeeds and the start is the first
        // to meet it.
        play({fault, "gone FighterViewBase 37", concat("until ", quoted(message), " 1"),
              R"(server {"calm": true})"});
        expectHome();
    }
    // No battle began, so there is none to end.
    CHECK(ends().empty());
}

TEST_CASE_FIXTURE(BattleFixture, "an opponent who was paid for is met, also when the record is not refreshed")
{
    // Only the refresh of the player's record is refused. The battle's screen must open all the
    // same.
    play({R"(server {"fail": ["ACT_REQUEST_UPDATE_USERDATA_CODE", "fcec0027"]})"});
    RpcCode::onFightOccupyHandle();
    play({"until FighterViewBase 3"});
}

TEST_CASE_FIXTURE(BattleFixture, "a lost answer to the use of an item leaves the stock right")
{
    ownPlayer().setEmbattleAndBuff(GameUser::battleFormation, {.army = {{30, 20010}}, .buff = {56003}});
    play({R"(server {"set": {"items.56003": 5}})"});
    attack(overwhelming);
    untilItRuns();
    // The server has booked the use, but the player's side never hears so. Booking it again or
    // giving it back would leave the two sides with different stocks.
    play({R"(server {"lose": "ACT_ITEM_USE"})", "tap item1", "wait 37", "expect mirror"});
}

// Everything the fight can show must have been loaded beforehand. The test uses each tool once
// while the disk is watched, and any file it reads is a failure.
TEST_CASE("nothing is read from disk while the clock runs")
{
    BattleFixture game({.frame = {640, 360}, .stepsPerSecond = 10});
    // One picture is drawn after each group of orders, since a texture that is needed but never
    // drawn would not be noticed.
    const auto watch = [&](std::initializer_list<std::string_view> orders) {
        game.play(orders);
        theScreen().draw(theStage()); // pictures are read when they are drawn
    };
    const auto castOnField = [&](std::string_view tool) {
        const Value box = game.ask(concat("find ", tool))["found"][0];
        // Grabs the tool 30 units inside its corner: a box at 100, 20 gives a drag from 130, 50.
        return concat("drag ", box["x"].toInt() + 30, " ", box["y"].toInt() + 30, " 760 330");
    };
    ownPlayer().setEmbattleAndBuff(
        GameUser::battleFormation,
        {.army = {{38, 40003}, {59, 20010}, {29, 20010}, {57, 20002}}, .buff = {56003, 56201}});
    watch({R"(server {"set": {"items.56003": 5, "items.56201": 1}})"});
    game.attack([](Opponent& robot) {
        // The strong city keeps the battle from ending before all tools have had their turn.
        robot = {.uid = robot.uid,
                 .cityHp = 100'000,
                 .army = {{37, 40201}, {39, 20201}, {49, 20202}, {29, 20201}},
                 .builds = {{2, 10022}}};
        robot.heroes.emplace(40201, HeroValues(40201, 14, Value::map({{"30011", 3}})));
    });
    watch({"until FightStartView", "gone FightStartView", "wait 0.9"}); // the bars drop in
    // The watch must begin before the clock does, so that the first step is covered too.
    REQUIRE_FALSE(game.world().isStart());
    const battle::Battle& fight = game.world().battle();

    // Counts from here, so what was read while loading is left out.
    const DiskWatch disk;
    game.untilItRuns();
    watch({"tap item1", "wait 0.5"});
    watch({castOnField("buff1"), "wait 0.6"});
    watch({"tap buff1", "until plate 1", "wait 0.3"}); // a toast: it is spent
    watch({"tap head_bg2/sign_wall", "until CommonTipView 1"});
    watch({"tap head_bg2/sign_wall", "wait 0.3", "hold item1 1.2"});
    // A card that is not lit cannot be played yet. The cooldown checked below proves that the cast
    // really took place, as otherwise the watch would have had nothing to see.
    game.waitUntil([&] { return fight.hand().cards[0].isLit; });
    watch({castOnField("hero1"), "wait 1.4"});
    REQUIRE(fight.hand().cards[0].cooldown > 0);
    // An untouched battle is left without a question, and the question's pictures are to be
    // watched as well. So this waits for the first blow.
    while (fight.isUntouched())
        watch({"wait 3"});
    watch({"tap btn_back", "until btn_cancel", "wait 0.4"});
    watch({"tap btn_cancel", "wait 0.4"});
    REQUIRE_FALSE(fight.outcome());
    for (const std::string& file : disk.files())
        FAIL_CHECK("read: ", file);
}

TEST_CASE_FIXTURE(BattleFixture, "without a network the armies stand while the time runs")
{
    attack(defenceless);
    untilItRuns();
    reportNetwork(0);
    play({"wait 1.2"});
    // Looks the soldier up afresh on each call instead of keeping a pointer into the rules' units.
    const auto walker = [] {
        return *std::ranges::find(world().battle().units(), true, &battle::Unit::isInArmy);
    };
    const float x = walker()->position.x;
    const double timeLeft = world().battle().timeLeft();
    play({"wait 3"});
    // Compared exactly, since a soldier who is held does not move at all. The time is a sum of
    // many small steps, so it is only compared closely.
    CHECK(walker()->position.x == x);
    CHECK(world().battle().timeLeft() == doctest::Approx(timeLeft - 3));

    reportNetwork(1);
    goOnThroughTheResult();
    expectHome();
    CHECK(ends().at(0)["result"] == true);
}

// Losses are reported while the server is down. The clock must stop until it answers, and the
// tries in between must not book a loss twice.
TEST_CASE_FIXTURE(BattleFixture, "a battle whose losses reach nobody stands still until the server answers")
{
    // Ten soldiers in cells 30 to 39 meet a single strong one, so the battle goes on after the
    // first losses.
    Army column;
    for (int cell = 30; cell < 40; ++cell)
        column[cell] = 20010;
    fieldOnly(column);
    attack([](Opponent& robot) {
        robot = {.uid = robot.uid, .army = {{39, 20010}}, .soldierLevels = {{20010, 20}}};
    });
    untilItRuns();
    const int64_t soldiers = ownPlayer().getSoldierNum(20010);
    play({R"(server {"down": true})", concat("until ", quoted(2440), " 100"), "wait 2"});
    const double clock = world().battle().clock();
    // With three seconds between tries, this leaves room for about seven, and the clock may not
    // move through any of them.
    play({"wait 22"});
    CHECK(world().battle().clock() == clock);
    play({R"(server {"down": false})", concat("gone ", quoted(2440), " 5"), "wait 1"});
    CHECK(world().battle().clock() > clock);
    untilItEnds();
    const int64_t fallen = world().battle().outcome()->attacker.losses.at(0).lossSoldier;
    goOnThroughTheResult();
    expectHome();
    // The tries carry no losses of their own, so the stock falls by those who fell and by no more.
    CHECK(ownPlayer().getSoldierNum(20010) == soldiers - fallen); // each booked once
}

TEST_CASE_FIXTURE(BattleFixture, "the guild's soldiers come once, and a won revolt frees the city")
{
    play({R"(server {"raid": "falls"})",
          R"(server {"set": {"is_revolt": 1, "sociaty_soldier": [[20317, 2, 1]]}})"});
    ownPlayer().setEmbattleAndBuff(GameUser::battleFormation,
                                   {.army = {{39, 20010}}, .sociaty_army = {{3, {20317, 1}}}});
    play({"wait 0.5"});
    // A revolt needs a city that is taken. Without this check the last one could pass although
    // nothing was freed.
    REQUIRE(ownPlayer().checkCityNotMine());
    onAntiFight();
    play({"until FighterViewBase"});
    battleHost()->loaded(
        std::make_shared<setFightWorld>(TYPE_RESIST, Opponent{.uid = ownPlayer().getOwnerId(), .cityHp = 1}));
    play({"until btn_country_help", "tap btn_country_help", "gone btn_country_help 1", "until ttf_click 80",
          "tap 640 200"});
    expectHome();
    CHECK(ownPlayer().checkCityIsMine());
    CHECK(sent(RpcCode::ACT_USE_COUNTRY_HELP_ARMY).size() == 1);
    CHECK(ends().at(0)["isAtkHelpArmy"] == 1);
    // Two were there and one was called. The request went out once, and the end report tells of
    // the help as well.
    CHECK(ownPlayer().getCountryBuildHelperAction().at(0).count == 1);
}

// A won battle meets every kind of trouble with its end report. In each case the trophies must
// rise by the stake exactly once, and one replay must be saved.
TEST_CASE_FIXTURE(BattleFixture,
                  "whatever becomes of its report, a victory counts once, and he sees what it brought")
{
    constexpr const char* away = R"(server {"down": true})";
    constexpr const char* back = R"(server {"down": false})";
    const struct {
        const char* name;
        std::vector<std::string_view> fault, afterwards;
        // Marks the cases where the program starts again: the result is then shown after the next
        // login, not on the battle's own screen.
        bool isSeenLater = false;
    } cases[] = {
        {"the server is away", {away}, {"wait 12", "expect text Telling", back}},
        {"the answer is lost", {R"(server {"lose": "ACT_END"})"}, {}},
        {"it is refused once", {R"(server {"fail": ["ACT_END", "fcec0300"]})"}, {}},
        {"the program is killed", {away}, {"wait 3", back, "player again"}, true},
        {"killed, and the answer was lost",
         {R"(server {"lose": "ACT_END"})"},
         {"wait 1", "player again"},
         true},
        {"the login has ended",
         {R"(server {"fail": ["ACT_END", "fcec0076"]})"},
         {"wait 3", "player again"},
         true},
        {"the login ends on the way", {R"(server {"elsewhere": true})", "wait 1"}, {"player again"}, true},
    };
    size_t replays = 0;
    for (const auto& each : cases) {
        CAPTURE(std::string(each.name));
        const int64_t trophies = ownPlayer().getTropyNum();
        attack(defenceless);
        untilItRuns();
        // The faults come after the start was answered, so they strike the end report, or the
        // login while the battle still runs.
        for (const std::string_view order : each.fault)
            play({order});
        untilItEnds();
        for (const std::string_view order : each.afterwards)
            play({order});
        if (each.isSeenLater)
            play({"until GameWorldController", "until RewardView", "expect text Victory: ", "wait 1",
                  "key back", "gone RewardView", "wait 2", "expect mirror"});
        else
            goOnThroughTheResult();
        play({"gone FighterViewBase", "wait 1", "expect mirror"});
        CHECK(ownPlayer().getTropyNum() == trophies + stake["trophyNum"].toInt());
        // The count goes up by one per case, so a replay sent twice fails here as surely as one
        // that was never sent.
        CHECK(sent(RpcCode::ACT_SAVE_REPLAY_BATTLE_DATA).size() == ++replays);
    }
}

TEST_CASE("a battle on the screen ends as it does without one, at any pace and in any shape")
{
    // The rules step 30 times a second. At 7 frames a second several steps fall into one frame,
    // and at 45 some frames have none. Neither may change the outcome.
    for (const Options& options :
         {Options{.stepsPerSecond = 7}, Options{.frame = {1024, 768}, .stepsPerSecond = 45}}) {
        BattleFixture game(options);
        game.fieldOnly({{39, 20010}, {49, 20010}, {37, 20002}});
        game.attack(overwhelming);
        game.untilItEnds();
        // The second battle begins from the first one's start, so the two differ only in that one
        // of them was shown.
        battle::Battle unseen(game.world().battle().start());
        CHECK(battle::playOut(unseen) == *game.world().battle().outcome());
    }
}

TEST_CASE_FIXTURE(
    BattleFixture,
    "the server takes what is used and called; of a battle that is called off, it gives it back")
{
    // Five of one item and none of the other: the first may be used three times in a battle, and
    // the second does not appear at all.
    play({R"(server {"set": {"items.56003": 5, "items.56201": 0, "sociaty_soldier": [[20317, 2, 1]]}})",
          "expect mirror"});
    ownPlayer().setEmbattleAndBuff(
        GameUser::battleFormation,
        {.army = {{30, 20010}}, .buff = {56003, 56201}, .sociaty_army = {{3, {20317, 1}}}});
    attack(overwhelming);
    untilItRuns();
    CHECK(textOf("item1/ttf_num") == "x3"); // the most for one battle
    CHECK(count("buff1") + count("btn_auto") == 0);
    play({"tap item1", "wait 0.5", "expect sent ACT_ITEM_USE 1", "expect user items.56003 4",
          "tap btn_country_help", "wait 0.5", "expect mirror"});
    CHECK(ownPlayer().getCountryBuildHelperAction().at(0).count == 1);
    // No blow has fallen yet, so the back key calls the battle off without a question. The item
    // goes from 4 back to 5, the guild's soldiers from 1 back to 2.
    play({"key back"});
    expectHome();
    play({"expect user items.56003 5"});
    CHECK(ownPlayer().getCountryBuildHelperAction().at(0).count == 2);
}

TEST_CASE_FIXTURE(BattleFixture,
                  "automatic play at double speed takes half the time, and ends as at single speed")
{
    fieldOnly({{38, 40003}, {59, 20010}, {29, 20010}});
    // Must be set before the battle opens, since automatic play is taken up after a step of the
    // rules.
    theStore().setFlag("isAutoBattle", true);
    Opponent guard{
        .cityHp = 500, .army = {{37, 40201}, {39, 20010}, {49, 20010}}, .soldierLevels = {{20010, 5}}};
    guard.heroes.emplace(40201, HeroValues(40201, 14, Value::map({{"30011", 3}})));
    const auto setup = std::make_shared<setFightWorld>(TYPE_ACTIVE_2, guard);
    setup->tid = 1;
    app()->enterQvFightScene({.setup = setup});
    play({"until FighterViewBase"});
    battleHost()->loaded(setup);
    play({"until btn_speed", "tap btn_speed", "wait 0.2"});
    const double clock = world().battle().clock();
    play({"wait 2"});
    // Two seconds of waiting make four on the battle's clock.
    CHECK(world().battle().clock() == doctest::Approx(clock + 4));
    untilItEnds();

    battle::Battle unseen(world().battle().start());
    // On the screen automatic play begins with the listener that runs after the first step. The
    // unseen battle must take that step first too, or the cards would fall at other moments.
    unseen.step();
    REQUIRE(unseen.give(battle::SetAuto{true}).ok());
    CHECK(battle::playOut(unseen) == *world().battle().outcome());
    CHECK(unseen.hand().energy == world().battle().hand().energy);
    // Energy below the full amount shows that cards were played. Without it the two battles could
    // agree because neither played any.
    CHECK(unseen.hand().energy < battle::fullEnergy); // cards were played
}

TEST_CASE_FIXTURE(BattleFixture, "after twenty battles as much is alive as after one")
{
    const auto fight = [this] {
        attack(overwhelming);
        untilItRuns();
        play({"wait 2"});
        // Being away for 215 seconds runs the time out, so no battle has to be watched to its end.
        world().give(battle::Away{215});
        goOnThroughTheResult();
        play({"wait 1"});
    };
    const auto census = [this] {
        // The wait lets what is still fading or counting down finish, so that only what stays is
        // counted.
        play({"wait 6"});
        return concat("nodes ", Counted<Living::Node>::count(), ", listeners ",
                      Counted<Living::Listener>::count(), " and ", GameEvent::listenerCount(), ", timers ",
                      Counted<Living::Timer>::count(), ", textures ", Counted<Living::Texture>::count());
    };
    // The first battle comes before the count because it may load things that are meant to stay.
    // The 19 that follow must add nothing.
    fight();
    const std::string afterOne = census();
    for (int battles = 1; battles < 20; ++battles)
        fight();
    CHECK(census() == afterOne);
}

TEST_CASE_FIXTURE(EngineFixture, "a shake leaves its node where it stood, also when another cuts it short")
{
    Node& node = scene().add(create<Node>());
    node.setPosition(40, 7);
    for (const int etype : {1, 2, 3, 4, 5, 6}) {
        CAPTURE(etype);
        // Each kind starts while another shake is still under way. The check that y is below 0,
        // when the node belongs at 7, makes sure that it is out of place at that moment. A shake
        // that took this for the node's home would end there.
        shake(node, {.etype = 4, .dipOnce = 0});
        wait(0.1);
        CHECK(node.position().y < 0);
        shake(node, {etype});
        wait(1.4);
        CHECK(node.position() == Point{40, 7});
        CHECK(node.scale() == 1);
    }
}
