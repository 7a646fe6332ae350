/*
 * Plays whole battles and checks what can be seen of them: positions, hit points, events and the
 * outcome. Most cases build a small start from plain units, run it for some seconds or until an
 * event, and compare with numbers worked out by hand. The last two cases instead boil every step
 * down to a mark, to compare a battle with a kept trace or with a second run. A change in the
 * order or the arithmetic of the rules therefore shows there even if no single case covers it.
 */
#include "client/battle/rules/sample_armies.h"
#include "tests/battle_rules_fixture.h"

#include <doctest/doctest.h>

#include <bit>
#include <fstream>
#include <iterator>

using namespace qv;
using namespace qv::battle;

namespace
{

using Cells = std::map<int, int>;

/// A mark for each step, which depends on all steps so far. After the last: how it ended.
std::vector<std::string> traceOf(const BattleStart& start, const std::multimap<int, Command>& commands = {})
{
    // The sum is never reset, so a difference that happens to give the same two letters in one
    // step still shows in later ones. Commands are given before the step whose number they carry;
    // those numbered after the end are not given at all.
    Battle battle(start);
    std::vector<std::string> marks;
    uint32_t sum = 0;
    // Multiplying carries a change only towards the higher bits; the shifted part brings it back
    // to the lower ones.
    const auto add = [&](uint32_t part) { sum = (sum ^ part) * 16777619 + (sum >> 15); };
    for (int step = 0; !battle.outcome(); ++step) {
        for (auto [order, end] = commands.equal_range(step); order != end; ++order)
            CHECK(battle.give(order->second));
        battle.step();
        // Answered after each step, since two unanswered reports would stop the clock and the loop
        // might never reach an outcome.
        CHECK(battle.give(ReportAnswered{}));
        for (const Unit* unit : battle.units()) {
            // The exact bits of the float, so that even a rounding difference changes the mark.
            add(std::bit_cast<uint32_t>(unit->position.x));
            add(static_cast<uint32_t>(unit->hp) * 16 + static_cast<uint32_t>(unit->animName));
        }
        add(battle.city(Side::attacker).hp - battle.city(Side::defender).hp);
        marks.push_back({static_cast<char>('a' + sum % 26), static_cast<char>('a' + sum / 26 % 26)});
    }
    const Outcome& end = *battle.outcome();
    marks.push_back(concat(end.fightResult ? "won" : "lost", "-after-", end.battleTime, "s-with-",
                           end.attacker.survivors.size(), "-against-", end.defender.survivors.size()));
    return marks;
}

/// Against tests/battles/NAME.txt.
void compareWithKept(std::string_view name, const std::vector<std::string>& marks)
{
    const std::string kept = concat("tests/battles/", name, ".txt");
    std::ifstream file(concat(sourceFolder(), "/", kept));
    // Reading splits at any white space, so the line breaks of the kept file do not count. A file
    // that cannot be opened gives an empty list, and the trace then differs from step 0.
    const std::vector<std::string> expected(std::istream_iterator<std::string>{file}, {});
    if (marks == expected)
        return;
    const std::string fresh = concat("build/", name, ".txt");
    std::ofstream out(concat(sourceFolder(), "/", fresh));
    // One line for each second of the battle, which lets a text comparison show when two traces
    // part.
    for (size_t step = 0; step < marks.size(); ++step)
        out << marks[step] << ((step + 1) % stepsPerSecond && step + 1 < marks.size() ? ' ' : '\n');
    FAIL_CHECK(concat(name, " differs from step ", std::ranges::mismatch(marks, expected).in1 - marks.begin(),
                      " on, and is now ", marks.back(), ". If that is meant: cp ", fresh, " ", kept));
}

} // namespace

TEST_CASE_FIXTURE(PlainUnits, "armies are placed facing each other, without those who cannot stand there")
{
    // Who stays away, and why: 31 lies under the catapult at 20, 42 is the second copy of the hero
    // at 5, 80 and -1 are no cells, 20999 has no row in the tables and 61 holds a wall.
    const Cells attackers{{0, sword}, {79, sword}, {20, catapult}, {31, sword}, {5, hero},
                          {42, hero}, {80, sword}, {-1, sword},    {60, 20999}, {61, wallId}};
    WatchedBattle battle(attackers, {{0, sword}, {9, sword}, {10, balloon}});
    CHECK(battle.formation(Side::attacker) == Cells{{0, sword}, {5, hero}, {20, catapult}, {79, sword}});
    CHECK(battle.attacker(0).position == Point{160, 0});
    // Tiles are 40 by 45 pixels. Cell 79 is row 7, column 9, so x is (9 + 4) x 40 = 520 and y is 7
    // x 45 = 315.
    CHECK(battle.attacker(79).position == Point{520, 315});
    CHECK(battle.defender(0).position == Point{1080, 0});
    CHECK(battle.defender(9).position == Point{720, 0});
    // The balloon is two tiles wide, and the defender's columns count from the right: (28 - 0 - 2)
    // x 40 = 1040.
    CHECK(battle.defender(10).position == Point{1040, 45});
    CHECK(battle.defender(2006).position == Point{1240, 270});
    CHECK(battle.attacker(3002).position == Point{0, 90});
    // One event for each unit, and one for the hit points of each city.
    CHECK(battle.events().size() == battle.units().size() + 2);

    // The balloon in the last column also covers cell 10. The 5 in cell 11 is too low for a unit
    // id and is left alone.
    CHECK(checkArmyInLow({{9, balloon}, {10, sword}, {11, 5}}) == Cells{{9, balloon}, {11, 5}});
    // On the guild's grid of four columns, cell 4 is the one above cell 0 and so under the
    // catapult.
    CHECK(checkArmyInLow({{0, catapult}, {4, sword}, {10, sword}}, true) ==
          Cells{{0, catapult}, {10, sword}});
}

TEST_CASE_FIXTURE(PlainUnits, "the defender's city strengthens his army, but not his walls")
{
    BattleStart start{plainArmy({{0, sword}}), plainArmy({{0, post}, {1, sword}, {2, healer}})};
    start.defences = {.buildings = {{0, tower}}, .hpAdd = 50, .attAdd = 7, .gloryLevel = 4};
    WatchedBattle battle(start);
    // Glory of level 4 adds a tenth, and the flat bonuses follow: 1000 + 100 + 50 hit points and
    // 100 + 10 + 7 attack. The healer's negative attack grows to -44 through glory alone, as
    // attAdd passes him by.
    CHECK(battle.defender(0).getDef() == doctest::Approx(110));
    CHECK(battle.defender(1).maxHP == 1150);
    CHECK(battle.defender(1).getAttack() == 117);
    CHECK(battle.defender(2).getAttack() == -44);
    CHECK(battle.defender(3100).hp == 6650);
    CHECK(battle.defender(2000).maxHP == 1000);
    CHECK(battle.attacker(0).maxHP == 1000);
}

TEST_CASE_FIXTURE(PlainUnits, "each way in which a battle ends")
{
    using enum EndReason;
    // playerWins is seen from the player, who defends in TYPE_ACTIVE_1. There the attacker's city
    // has the hit points of his boss, so wearing him down counts as cityFell and is a win.
    const struct {
        std::string name;
        BattleKind kind;
        Cells attackers, defenders;
        bool hasHelp;
        EndReason reason;
        bool playerWins;
    } cases[] = {
        {"the defender's city falls", TYPE_OCCUPY, {{9, sword}}, {}, false, cityFell, true},
        {"the attacker's city falls", TYPE_OCCUPY, {{9, post}}, {{79, sword}}, false, cityFell, false},
        {"the attacker has nobody left", TYPE_OCCUPY, {{9, sword}}, {{8, hero}}, false, armyLost, false},
        {"but could call his guild", TYPE_OCCUPY, {}, {}, true, timeOut, false},
        {"which does not come to a training", TYPE_TRAIN, {}, {}, true, armyLost, false},
        {"who defends wins by holding out", TYPE_ACTIVE_1, {{9, post}}, {}, false, timeOut, true},
        {"or by wearing down the boss",
         TYPE_ACTIVE_1,
         {{8, activeBossId}},
         {{8, hero}},
         false,
         cityFell,
         true},
    };
    for (const auto& one : cases) {
        INFO(one.name);
        BattleStart start{plainArmy(one.attackers, 1000), plainArmy(one.defenders, 1000), one.kind};
        if (one.hasHelp)
            start.attacker.help = {{0, {sword}}};
        Battle battle(start);
        const Outcome outcome = playOut(battle);
        CHECK(outcome.reason == one.reason);
        CHECK(outcome.fightResult == one.playerWins);
        // Checked both ways: a battle that runs out of time lasts the full 210 s, and no other one
        // does.
        CHECK((outcome.battleTime == 210) == (one.reason == timeOut));
    }
}

TEST_CASE_FIXTURE(PlainUnits, "the first end fixes the outcome")
{
    // doctest runs the case anew for each SUBCASE, so each starts from this untouched battle.
    WatchedBattle battle({plainArmy({{0, sword}, {1, sword}, {2, archer}}), plainArmy({{0, sword}})});
    CHECK_FALSE(battle.give(TakeEndPoses{}));
    SUBCASE("an occupation that is left untouched does not count")
    {
        REQUIRE(battle.give(Leave{}));
        CHECK(battle.outcome()->invalid);
    }
    SUBCASE("it does once somebody has fallen")
    {
        battle.defender(0).removeFightItem();
        REQUIRE(battle.give(Leave{}));
        CHECK_FALSE(battle.outcome()->invalid);
        CHECK_FALSE(battle.outcome()->fightResult);
    }
    // Both cities lose all their 2000 hit points before the same step, so the order of the two
    // calls must not decide.
    SUBCASE("two cities that fall alike leave the defender the winner")
    {
        battle.damageCity(Side::attacker, 2000);
        battle.damageCity(Side::defender, 2000);
        battle.run(stepSeconds);
        CHECK(battle.outcome()->winner == Side::defender);
    }
    SUBCASE("a win stays one, and the winners cheer")
    {
        battle.attacker(0).removeFightItem();
        battle.attacker(1).removeFightItem();
        // A summoned soldier is temporary and shows up in neither the survivors nor the losses
        // below.
        battle.placeFighter2({sword}, Side::attacker, 4, false, nullptr);
        battle.damageCity(Side::defender, 2000);
        battle.attacker(2).avatarState(Clip::attack);
        battle.run(stepSeconds);
        const Outcome won = *battle.outcome();
        CHECK(won.attacker.survivors == Cells{{2, archer}});
        CHECK(won.attacker.losses == std::vector<Loss>{{sword, 2, 1}});

        CHECK_FALSE(battle.give(Leave{}));
        CHECK(battle.give(TakeEndPoses{}));
        // More than the city has, yet the outcome stays as it was and Ended is not sent again.
        battle.damageCity(Side::attacker, 9000);
        battle.run(3);
        CHECK(*battle.outcome() == won);
        CHECK(battle.seen<Ended>().size() == 1);
        CHECK(battle.attacker(2).animName == Clip::idle);
        CHECK(battle.defender(0).animName == Clip::stop);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "the tutorial can hold a battle between the fall of a city and its end")
{
    WatchedBattle battle({plainArmy({{9, sword}}), plainArmy({}, 100), TYPE_GUIDE_BATTLE_RESIST});
    // The blow that fells the city and the end of the battle lie in different steps; the hold is
    // set between them.
    battle.until<CityHp>();
    REQUIRE(battle.give(SetHold{Hold::tutorial, true}));
    battle.run(2);
    CHECK_FALSE(battle.outcome());
    REQUIRE(battle.give(SetHold{Hold::tutorial, false}));
    battle.run(stepSeconds);
    CHECK(battle.outcome());
}

TEST_CASE_FIXTURE(PlainUnits, "while a battle is held, only what is in the air goes on")
{
    // Both holds stop the walker in row 7 while the missile already flying still hits. They differ
    // in the clock: it stands during a pause and runs on for the network.
    for (const Hold hold : {Hold::pause, Hold::network}) {
        WatchedBattle battle({{9, archer}, {70, sword}}, {{9, post}});
        battle.until<FlightBegan>();
        const double clock = battle.clock();
        const Point place = battle.attacker(70).position;
        REQUIRE(battle.give(SetHold{hold, true}));
        battle.run(5);
        CHECK(battle.seen<Hit>().size() == 1);
        CHECK(battle.attacker(70).position == place);
        CHECK(battle.clock() - clock == doctest::Approx(hold == Hold::network ? 5 : 0));
    }
}

TEST_CASE_FIXTURE(PlainUnits, "time away is taken from the timer, not added to the clock")
{
    WatchedBattle battle({{0, post}}, {});
    REQUIRE(battle.give(Away{100}));
    // 210 - 100 = 110. The end then comes in the first step after another 109 s.
    CHECK(battle.timeLeft() == 110);
    battle.run(109);
    CHECK_FALSE(battle.outcome());
    battle.run(stepSeconds);
    CHECK(battle.outcome()->reason == EndReason::timeOut);
}

TEST_CASE_FIXTURE(PlainUnits, "losses are reported after 10 s and then every 20, until two stay unanswered")
{
    WatchedBattle battle(
        {plainArmy({{0, post}, {1, post}, {2, post}, {3, post}, {4, post}}), plainArmy({{0, post}})});
    const auto lose = [&](int key, double seconds) {
        battle.attacker(key).removeFightItem();
        battle.run(seconds);
    };
    // Neither this loss of the defender nor the summoned soldier of the next line gets into the
    // report, which names a single post.
    battle.defender(0).removeFightItem();
    battle.placeFighter2({post}, Side::attacker, 4, false, nullptr).removeFightItem();
    lose(0, 10);
    CHECK(battle.seen<ReportDue>().empty());
    CHECK(battle.until<ReportDue>().losses == Cells{{post, 1}});
    // The quiet interval clears the first report, which nobody answered. Those due at about 50 and
    // 70 s then stay open, and at 90 s ReportsUnanswered comes in place of a fourth, with the
    // clock stopped.
    battle.run(21); // nothing to report, which counts as answered
    lose(1, 20);
    lose(2, 20);
    CHECK(battle.seen<ReportDue>().size() == 3);
    CHECK(battle.seen<ReportDue>().back().losses == Cells{{post, 1}});
    lose(3, 60);
    CHECK(battle.seen<ReportDue>().size() == 3);
    CHECK(battle.seen<ReportsUnanswered>().size() == 1);
    CHECK(battle.clock() < 91);
}

TEST_CASE_FIXTURE(PlainUnits, "each guild comes once, and walks in from outside")
{
    BattleStart start{plainArmy({{30, post}}), plainArmy({})};
    start.attacker.help = {{12, {sword}}};
    start.defender.help = {{31, {sword, 0}}};
    WatchedBattle battle(start);
    REQUIRE(battle.give(CallHelp{}));
    CHECK_FALSE(battle.give(CallHelp{}));
    // Guild cell 12 is row 3, column 0: x is -5 x 40 = -200 and y is 3 x 45 = 135. The sword stops
    // at 120, one tile short of the post at 160.
    CHECK(battle.attacker(81).position == Point{-200, 135});
    battle.run(4);
    CHECK(battle.attacker(81).position.x ==
          doctest::Approx(120).epsilon(0.02)); // through the wall, up to the post

    // Blows against two walls, but the defender's guild comes once: the two HelpCame counted below
    // are one for each side. Its level of 0 is raised to 1.
    battle.defender(2000).attacked({1});
    battle.defender(2002).attacked({1});
    CHECK(battle.defender(82).position == Point{1440, 315});
    CHECK(battle.defender(82).level == 1);
    battle.run(stepSeconds);
    CHECK(battle.seen<HelpCame>().size() == 2);
    REQUIRE(battle.give(Leave{}));
    CHECK(battle.outcome()->defender.usedHelp);
    // The guild's sword still stands, but help is temporary and does not count among the
    // survivors.
    CHECK(battle.outcome()->defender.survivors.empty());
}

TEST_CASE_FIXTURE(PlainUnits, "a defence building sends soldiers while there is room, and crumbles")
{
    BattleStart start{plainArmy({{70, post}}), plainArmy({{0, post}}), TYPE_PK};
    // High enough that the soldiers sent out cannot end the battle by taking the city.
    start.attacker.cityHp = 1'000'000;
    start.defences.buildings = {{2, tower}};
    // Units placed by load are not in this count, which is why it starts at 0.
    const auto sent = [](const WatchedBattle& battle) { return battle.seen<Placed>().size(); };

    SUBCASE("two at a time, six at most")
    {
        WatchedBattle battle(start);
        const FightItem& building = battle.defender(3102);
        battle.run(3);
        CHECK(sent(battle) == 0);
        // The tower loses 100 of its 6000 hit points each second, so it lasts 60 s.
        CHECK(building.hp == 5700);
        CHECK(battle.until<Placed>().by == &building);
        // The second of the pair stands in the upper of the building's two rows: 3 x 45 = 135.
        CHECK(battle.defender(82).position == Point{1080, 135});
        battle.run(55);
        CHECK(sent(battle) == 6);
        CHECK(building.isLive());
        battle.run(1);
        CHECK_FALSE(battle.isHaveBuild());
    }
    SUBCASE("a large soldier at a time")
    {
        start.defences.buildings[0].disId = 1;
        WatchedBattle battle(start);
        battle.run(30);
        CHECK(sent(battle) == 1);
    }
    SUBCASE("a friend in its gate holds them back, and two dispatches wait")
    {
        start.defender = plainArmy({{31, post}});
        WatchedBattle battle(start);
        battle.run(34);
        CHECK(sent(battle) == 0);
        battle.defender(31).removeFightItem();
        battle.run(8);
        // Four are two dispatches of two: the earlier ones that found the gate blocked are not
        // made up for.
        CHECK(sent(battle) == 4);
    }
    SUBCASE("its besiegers go on when it is gone with hit points left")
    {
        start.attacker = plainArmy({{29, sword}});
        // 6029 hit points less 60 x 100 leave 29, so the building goes by its time and not by its
        // hit points. The sword in its row must then walk on to the city.
        start.defences.hpAdd = 29; // too little to change what it loses each second
        WatchedBattle battle(start);
        FightItem& building = battle.defender(3102);
        building.heroTownBuildSpeedAdd = 0;
        building.unatted = true;
        battle.run(65);
        CHECK(building.hp == 29);
        CHECK(battle.city(Side::defender).hp < 2000);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "kept battles are fought as they were")
{
    // Both sides of the siege get this same army; the hero's equipment, the help, the tower and
    // the glory make the difference.
    const Cells mixed{{29, sword},  {39, lancer}, {49, sword},   {28, archer},  {48, archer},
                      {38, healer}, {57, hero},   {15, balloon}, {33, catapult}};
    compareWithKept("skirmish",
                    traceOf({plainArmy({{29, sword}, {39, sword}, {49, snail}, {38, archer}}, 600),
                             plainArmy({{29, sword}, {39, lancer}, {48, archer}}, 600), TYPE_TRAIN, 1}));

    BattleStart siege{plainArmy(mixed), plainArmy(mixed), TYPE_OCCUPY, 2};
    siege.attacker.formation[57].equipment = {{.ref = 0.1, .drainLifeRate = 0.2}};
    siege.attacker.help = {{11, {sword}}, {15, {archer}}, {19, {lancer}}, {20, {catapult}}};
    siege.defender.help = {{12, {sword}}, {16, {sword}}};
    siege.defences = {.buildings = {{4, tower}}, .hpAdd = 20, .gloryLevel = 2};
    // The keys count steps, not seconds of the clock. Steps go on during the pause, so the release
    // at 230 is reached.
    compareWithKept("siege", traceOf(siege, {{60, CallHelp{}},
                                             {200, SetHold{Hold::pause, true}},
                                             {230, SetHold{Hold::pause, false}},
                                             {300, Away{20}}}));
}

TEST_CASE_FIXTURE(ShippedTables, "the same start and seed give the same battle, another seed another")
{
    // Leaving at step 600 keeps the three runs short.
    const std::multimap<int, Command> leaving{{600, Leave{}}};
    const std::vector<std::string> first = traceOf(sampleBattle(12, 2, 7), leaving);
    CHECK(traceOf(sampleBattle(12, 2, 7), leaving) == first);
    CHECK(traceOf(sampleBattle(12, 2, 8), leaving) != first);
    // 80 units on each side, none of them dropped, and four walls each.
    CHECK(Battle(sampleBattle(80)).units().size() == 160 + 8);
}
