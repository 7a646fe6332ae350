/*
 * Checks the rules for single units, mostly in battles of a few units. Where time matters, a case
 * sets up a WatchedBattle, bends a unit's fields directly, lets some seconds run and then compares
 * positions, hit points or the events seen so far. Tables put the limits of one rule side by side,
 * and INFO tells which row failed. pin() fixes a unit's place, and undo keeps one from walking or
 * acting, so that the choice of a single unit is tested.
 */
#include "tests/battle_rules_fixture.h"

#include <doctest/doctest.h>

using namespace qv;
using namespace qv::battle;

namespace
{

/// It stays there.
void pin(FightItem& unit, float x)
{
    unit.position.x = x;
    unit._speed = 0;
}

} // namespace

TEST_CASE_FIXTURE(PlainUnits, "a unit's rectangles are mirrored for the defender")
{
    UnitConfig unit(balloon);
    unit.attack_area = {2, 0, 3, 1};
    // Two columns of 40 ahead of 200 start the area at 280, and three columns less 5 make it 115
    // wide. Mirrored about 240, 280 to 395 becomes 85 to 200; the extra tile moves only the far
    // edge, from 85 to 45.
    CHECK(attackRect(unit, {200, 45}, Side::attacker) == Rect{280, 46, 115, 43});
    CHECK(attackRect(unit, {200, 45}, Side::defender) == Rect{85, 46, 115, 43});
    CHECK(attackRect(unit, {200, 45}, Side::defender, 1) == Rect{45, 46, 155, 43});

    const UnitConfig small(sword);
    // The heights are 3 x 45 - 2 = 133 and, with an extra tile on both sides, 5 x 45 - 2 = 223.
    CHECK(splashRect(small, {200, 45}, unit) == Rect{184, 1, 72, 133});
    CHECK(splashRect(small, {200, 45}, small, 1) == Rect{134, -44, 172, 223});
    CHECK(meet(bodyRect(small, {0, 0}), bodyRect(small, {40, 0})));
    CHECK_FALSE(meet(bodyRect(small, {0, 0}), bodyRect(small, {0, 45})));
}

TEST_CASE_FIXTURE(PlainUnits, "additions to a unit's figures sum up, and each can be taken away")
{
    WatchedBattle battle({{0, sword}}, {});
    FightItem& unit = battle.attacker(0);
    unit.setAddAttack("one", 0.1);
    unit.setAddAttack("two", 0.2);
    unit.setAddAttack("def_build", 15, true);
    // Shares are added to each other before the flat amount: 100 x (1 + 0.1 + 0.2) + 15 = 145.
    CHECK(unit.getAttack() == 145);
    unit.setReturnBaseAttack("one");
    unit.setReturnBaseAttack("def_build"); // is no share
    CHECK(unit.getAttack() == 135);

    unit.addHp(-500);
    unit.updateMaxHp(0.1);
    // Both figures end equal, so the 500 lost before are not kept as a gap below the new maximum.
    CHECK(std::pair(unit.hp, unit.maxHP) == std::pair(550, 550));
}

TEST_CASE_FIXTURE(PlainUnits, "a blow passes defence, armour and curses")
{
    enum From { nobody, bySword, byArcher };
    // Against the post, 100 / 259.2 keeps off 38.6 percent, which leaves 61.4: 61 are lost, 62 are
    // shown, and a critical hit shows 61. Against the hero, 1040 / 2840 keeps off 36.6 percent and
    // leaves 63.4, so 63 and 64.
    const struct {
        std::string name;
        int target;
        From from;
        Blow blow;
        double curse;
        bool isImmune;
        int lost, shown;
    } cases[] = {
        {"no defence", sword, bySword, {100}, 0, false, 100, 100},
        {"100 / (100 + 1.5 x 20 + 129.2) is kept off", post, bySword, {100}, 0, false, 61, 62}, // shown
                                                                                                // rounded up
        {"arrows against a fortress", post, byArcher, {100}, 0, false, 21, 22},
        {"1040 / (1040 + 40 x 20 + 1000) of a hero", hero, bySword, {100}, 0, false, 63, 64},
        {"arrows against a hero", hero, byArcher, {100}, 0, false, 48, 48},
        {"from nobody", post, nobody, {100}, 0, false, 100, 100},
        {"cursed", sword, bySword, {100}, 0.5, false, 150, 150},
        {"a skill knows no curse", sword, nobody, {.amount = 100, .isSkill = true}, 0.5, false, 100, 100},
        {"unmitigated", post, bySword, {.amount = 100, .isUnmitigated = true}, 0.5, false, 100, 100},
        {"a critical hit is shown to the nearest",
         post,
         bySword,
         {.amount = 100, .isCrit = true},
         0,
         false,
         61,
         61},
        {"immune", sword, bySword, {100}, 0, true, 0, 0},
        {"the immune are healed", post, bySword, {-30}, 0.5, true, -30, 30},
        {"never above the maximum", sword, bySword, {-900}, 0, false, -200, 900},
    };
    for (const auto& one : cases) {
        INFO(one.name);
        BattleStart start{plainArmy({{0, sword}, {1, archer}}), plainArmy({{0, one.target}})};
        for (auto& [cell, fighter] : start.attacker.formation)
            fighter.level = 25; // the highest, which counts as 20
        WatchedBattle battle(start);
        FightItem& target = battle.defender(0);
        // The 200 taken off first leave room to heal: the blow of -900 restores 200, though 900 is
        // shown.
        const int before = target.hp -= 200;
        target.addAttackedFactorPercent(one.curse);
        target.unatted = one.isImmune;
        Blow blow = one.blow;
        blow.attacker = one.from == nobody ? nullptr : &battle.attacker(one.from == byArcher);
        target.attacked(blow);
        battle.run(stepSeconds);
        CHECK(before - target.hp == one.lost);
        const std::vector<Hit> numbers = battle.seen<Hit>();
        CHECK((numbers.empty() ? 0 : numbers[0].amount) == one.shown);
    }
}

TEST_CASE("one roll decides between a critical hit and drained life")
{
    using Luck = AttackItem::Luck;
    // A roll of 0.25 lies within only the larger of the chances 0.3 and 0.2, so swapping them
    // swaps the outcome. With 0.3 and 0.2, rolls of 0.1234 and 0.1244 fall on either side of a
    // boundary, as do 0.5 and 0.5015 at the end of both chances together.
    const struct {
        double roll, crit, drain;
        Luck luck;
    } cases[] = {
        {0.5, 0, 0, Luck::none},          {0, 0, 0, Luck::none},
        {0.1, 0, 0.2, Luck::drain},       {0.3, 0.3, 0, Luck::crit},
        {0.31, 0.3, 0, Luck::missedCrit}, {0.25, 0.3, 0.2, Luck::crit},
        {0.25, 0.2, 0.3, Luck::drain},    {0.1234, 0.3, 0.2, Luck::drain},
        {0.1244, 0.3, 0.2, Luck::crit},   {0.5, 0.3, 0.2, Luck::missedCrit},
        {0.5015, 0.3, 0.2, Luck::none},
    };
    for (const auto& one : cases) {
        INFO(one.roll, " ", one.crit, " ", one.drain);
        CHECK(AttackItem::luckOf(one.roll, one.crit, one.drain) == one.luck);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "who is hit, and who gains, besides the target")
{
    // Ten cells make a row: 38 and 36 stand one and three columns from the target at 39, and 49
    // and 59 one and two rows from it.
    WatchedBattle battle({{39, sword}}, {{39, sword}, {38, sword}, {36, sword}, {49, sword}, {59, sword}});
    battle.run(stepSeconds);
    FightItem& attacker = battle.attacker(39);
    FightItem& target = battle.defender(39);
    const auto land = [&](int splash) {
        AttackItem({.areaAttack = splash, .value = 100, .aoe = 0.4}, attacker, target).hitObject();
        std::vector<int> lost;
        for (const int key : {39, 38, 36, 49, 59})
            lost.push_back(battle.defender(key).lostHp());
        return lost;
    };
    // doctest runs the case anew for each SUBCASE, so no blow adds to another's losses.
    SUBCASE("nobody") { CHECK(land(0) == std::vector{100, 0, 0, 0, 0}); }
    SUBCASE("those around") { CHECK(land(1) == std::vector{100, 40, 0, 40, 0}); }
    SUBCASE("those behind") { CHECK(land(2) == std::vector{100, 40, 0, 0, 0}); }
    SUBCASE("a wide circle takes a tenth") { CHECK(land(3) == std::vector{100, 10, 0, 10, 0}); }
    SUBCASE("thorns strike back even as their bearer dies")
    {
        target.ref = 70;
        target.hp = 1;
        land(0);
        CHECK(target.isDying);
        CHECK(attacker.lostHp() == 70);
    }
    SUBCASE("life is drained from the dying, but not from a wall")
    {
        attacker.hp = 500;
        target.removeFightItem();
        target.attacked({.amount = 100, .attacker = &attacker, .drains = true});
        // The first blow brings the 30 that are drained. The second, on the wall, comes off the
        // city's hit points instead of the wall's and drains nothing.
        battle.defender(2000).attacked({.amount = 100, .attacker = &attacker, .drains = true});
        CHECK(attacker.hp == 530);
        CHECK(battle.city(Side::defender).hp == 1900);
        CHECK(battle.defender(2000).lostHp() == 0);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "a hit lands once, after wind-up and flight, also when its archer has died")
{
    WatchedBattle battle({{9, archer}, {70, post}}, {{9, post}});
    battle.until<Launched>();
    const double launched = battle.clock();
    // Removed while the arrow is in the air, so the hit must not depend on a living archer.
    battle.attacker(9).removeFightItem();
    battle.until<Hit>();
    CHECK(whole((battle.clock() - launched) * stepsPerSecond) == 20); // 21 steps, with that of the launch
    battle.run(5);
    CHECK(battle.seen<Hit>().size() == 1);
    CHECK(battle.seen<Died>().size() == 1);
    CHECK(battle.seen<Fell>().size() == 1);
}

TEST_CASE_FIXTURE(PlainUnits, "whom a unit meets decides whether it stops")
{
    const struct {
        std::string name;
        int walker, met;
        bool stops, strikes;
    } cases[] = {
        {"an enemy", sword, sword, true, true},
        {"a flyer out of reach", sword, balloon, false, false},
        {"a flyer within reach", archer, balloon, true, true},
        {"the ground, for who shoots only upward", skyGunner, sword, false, false},
        {"a hero, for the same", skyGunner, hero, true, true},
    };
    for (const auto& one : cases) {
        INFO(one.name);
        WatchedBattle battle({{8, one.walker}}, {{8, one.met}});
        FightItem& met = battle.defender(8);
        pin(met, 760);
        battle.run(stepSeconds);
        // The one met stays where it is, so only the walker can bring the two past each other.
        met.undo = true;
        battle.run(6);
        CHECK((battle.attacker(8).position.x < 760) == one.stops);
        CHECK((met.lostHp() > 0) == one.strikes);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "a unit walks at its speed, within limits")
{
    const struct {
        std::string name;
        Side side;
        float from;
        double speed;
        float to;
    } cases[] = {
        {"forward", Side::attacker, 400, 60, 402},
        {"the defender's forward", Side::defender, 400, 60, 398},
        {"5 pixels at most", Side::attacker, 400, 240, 405},
        {"never backward", Side::attacker, 400, -20, 400},
    };
    for (const auto& one : cases) {
        INFO(one.name);
        WatchedBattle battle({{0, sword}}, {{70, sword}});
        FightItem& unit = one.side == Side::attacker ? battle.attacker(0) : battle.defender(70);
        unit.position.x = one.from;
        // A speed of -20 is raised to 0 by speed(), so x stays at 400.
        unit._speed = one.speed;
        battle.run(stepSeconds);
        CHECK(unit.position.x == one.to);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "who has queued behind a slower friend keeps his pace until he falls")
{
    WatchedBattle battle({{0, sword}, {1, snail}}, {});
    FightItem& behind = battle.attacker(0);
    // The slow one is held still until the other has closed up behind it; after that both walk,
    // and the pace ahead counts.
    battle.attacker(1).undo = true;
    battle.run(2);
    battle.attacker(1).undo = false;
    battle.run(2);
    CHECK(behind.speed() == 30);
    battle.attacker(1).removeFightItem();
    battle.run(stepSeconds);
    // speed() drops a leader who is no longer live, so the unit's own 60 returns.
    CHECK(behind.speed() == 60);
}

TEST_CASE_FIXTURE(PlainUnits, "a knock-back takes half a second, and ends on the field")
{
    // An attacker goes to the larger of x - 40 and 80. A defender goes to the smaller of x + 40
    // and 1200, or 1120 when a building stands: 1190 + 40 = 1230 is cut to either.
    const struct {
        Side side;
        float from;
        bool hasBuilding;
        float to;
    } cases[] = {{Side::attacker, 400, false, 360},   {Side::attacker, 100, false, 80},
                 {Side::attacker, 60, false, 80},     {Side::defender, 400, true, 440},
                 {Side::defender, 1190, false, 1200}, {Side::defender, 1190, true, 1120}};
    for (const auto& one : cases) {
        INFO(one.from);
        BattleStart start{plainArmy({{0, sword}}), plainArmy({{70, sword}})};
        if (one.hasBuilding)
            start.defences.buildings = {{2, tower}};
        WatchedBattle battle(start);
        FightItem& unit = one.side == Side::attacker ? battle.attacker(0) : battle.defender(70);
        pin(unit, one.from);
        unit.repel = true;
        // The first step starts the knock-back, and the nine of waiting take 0.3 seconds without
        // movement; the six of sliding fill the 0.2 that follow.
        battle.run(stepSeconds + 0.3);
        CHECK(unit.position.x == one.from);
        battle.run(0.2);
        CHECK(unit.position.x == one.to);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "an archer takes the nearest, unless he is taunted or a guild has come")
{
    BattleStart start{plainArmy({{39, archer}}), plainArmy({{39, post}, {27, taunterId}})};
    start.defender.help = {{16, {post}}};
    WatchedBattle battle(start);
    pin(battle.attacker(39), 600);
    pin(battle.defender(27), 760);
    battle.defender(27).undo = true;
    CHECK(battle.until<Launched>().target == &battle.defender(39));
    battle.defender(39).undo = true;

    battle.attacker(39).taunt = true;
    CHECK(battle.until<Launched>().target == &battle.defender(27));

    battle.attacker(39).taunt = false;
    // A single point of damage to the city brings the guild's soldier, found in cell 81; at 800 he
    // stands farther off than the taunter and is still taken.
    battle.damageCity(Side::defender, 1);
    pin(battle.defender(81), 800);
    CHECK(battle.until<Launched>().target == &battle.defender(81));
}

TEST_CASE_FIXTURE(PlainUnits, "healers help those who are hurt the most")
{
    // hp is listed by row, and helped holds rows: of 900, 300 and 600 the healer takes row 1, the
    // twin healer rows 1 and 2. Those at full hit points are left out, so the twin healer may find
    // only one to heal.
    const struct {
        int healer;
        std::vector<int> hp, helped;
    } cases[] = {{healer, {1000, 1000, 1000}, {}},
                 {healer, {900, 300, 600}, {1}},
                 {twinHealer, {900, 300, 600}, {1, 2}},
                 {twinHealer, {1000, 900, 1000}, {1}}};
    for (const auto& one : cases) {
        WatchedBattle battle({{9, post}, {19, post}, {29, post}, {18, one.healer}}, {});
        for (int row = 0; row < 3; ++row)
            battle.attacker(row * 10 + 9).hp = one.hp[row];
        battle.run(0.9);
        std::vector<int> helped;
        for (const Hit& hit : battle.seen<Hit>())
            helped.push_back(hit.unit->tileY);
        CHECK(helped == one.helped);
    }
}

TEST_CASE_FIXTURE(PlainUnits, "a charmed soldier turns on his friends, a hero does not")
{
    WatchedBattle battle({{9, sword}, {8, post}, {48, hero}}, {{9, post}});
    FightItem& unit = battle.attacker(9);
    battle.run(4);
    REQUIRE(battle.defender(9).lostHp() > 0);
    unit.doreturn(Side::defender);
    battle.attacker(48).doreturn(Side::defender);
    battle.run(6);
    CHECK(battle.attacker(8).lostHp() > 0);
    // The call on the hero passes without an event, so only the soldier is counted.
    CHECK(battle.seen<Turned>().size() == 1);

    REQUIRE(battle.give(Leave{}));
    // Though he turned, he still counts as a survivor of the army he came with.
    CHECK(battle.outcome()->attacker.survivors.contains(9));
}

TEST_CASE_FIXTURE(PlainUnits, "a clip that runs refuses weaker ones")
{
    // Dying replaces an attack and then gives way not even to a skill; being hit interrupts a
    // soldier's walk, but not a hero's.
    const struct {
        int unit;
        Clip running, asked, plays;
    } cases[] = {
        {sword, Clip::attack, Clip::walk, Clip::attack},  {sword, Clip::attack, Clip::beattack, Clip::attack},
        {hero, Clip::attack, Clip::skill2, Clip::skill2}, {sword, Clip::attack, Clip::dying, Clip::dying},
        {hero, Clip::dying, Clip::skill1, Clip::dying},   {hero, Clip::skill1, Clip::stop, Clip::skill1},
        {sword, Clip::walk, Clip::stop, Clip::walk},      {sword, Clip::walk, Clip::beattack, Clip::beattack},
        {hero, Clip::walk, Clip::beattack, Clip::walk},
    };
    for (const auto& one : cases) {
        INFO(nameOf(one.running), ", then ", nameOf(one.asked));
        WatchedBattle battle({{0, one.unit}}, {});
        battle.attacker(0).avatarState(one.running);
        battle.attacker(0).avatarState(one.asked, true);
        CHECK(battle.attacker(0).animName == one.plays);
    }
}
