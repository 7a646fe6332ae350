/*
 * Measures relics from outside. Each test builds battles from towerWith(), which sets up the hero
 * town with one relic, and reads a unit's figures through unitOf(). An expected strength is a
 * ratio between two battles or two moments, so the base values in the shipped tables don't matter.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

namespace qv::battle
{
namespace
{

constexpr int swordsman = 20001, healer = 20008;

// Both sides get the same army, so one id can be looked up on either side and a gift to the wrong
// side would show.
BattleStart towerWith(Carried relic, int floor = 20)
{
    const Army army{.formation = {{9, {swordsman, 10}},
                                  {19, {healer, 10}},
                                  {0, {40001, 10}},
                                  {20, {40003, 10}},
                                  {40, {40101, 10}},
                                  {60, {40102, 10}}}};
    return {.attacker = army,
            .defender = army,
            .kind = TYPE_HERO_TOWER,
            .trialItems = {relic},
            .trialFloor = floor};
}

FightItem& unitOf(const Battle& battle, int id, Side side = Side::attacker)
{
    // The id must be in that side's formation, since the result of the search is dereferenced at
    // once.
    return **std::ranges::find(battle.items(side), id, &FightItem::id);
}

TEST_CASE("relics strengthen those whom they name, on their floors and only in the hero town")
{
    // Declared first, so that it outlives the battles of the test.
    const ShippedTables tables;
    struct Case {
        const char* name;
        BattleStart start;
        int unit;
        Side side;
        double attack, hp = 1;
    };
    BattleStart elsewhere = towerWith({30000, 1});
    elsewhere.kind = TYPE_OCCUPY;
    // One copy of 30019 gives nothing and two give 1.1. At a tenth for each copy after the first,
    // six would reach 1.5, so the expected 1.3 shows that the count stops at four.
    const Case cases[] = {
        {"soldiers", towerWith({30000, 1}), swordsman, Side::attacker, 1.2},
        {"not the enemy's", towerWith({30000, 1}), swordsman, Side::defender, 1},
        {"not heroes", towerWith({30000, 1}), 40001, Side::attacker, 1},
        {"not below its floors", towerWith({30000, 1}, 16), swordsman, Side::attacker, 1},
        {"not in other battles", elsewhere, swordsman, Side::attacker, 1},
        {"heroes", towerWith({30007, 1}), 40001, Side::attacker, 1, 1.15},
        {"against the garrison", towerWith({30022, 1}), swordsman, Side::defender, 1, 0.9},
        {"one copy of a stack", towerWith({30019, 1}), swordsman, Side::attacker, 1},
        {"two copies", towerWith({30019, 2}), swordsman, Side::attacker, 1.1},
        {"more than four", towerWith({30019, 6}), swordsman, Side::attacker, 1.3},
        {"no stack for healers", towerWith({30019, 6}), healer, Side::attacker, 1},
    };
    for (const Case& one : cases) {
        CAPTURE(one.name);
        BattleStart without = one.start;
        without.trialItems.clear();
        const Battle plain(without), boosted(one.start);
        const FightItem &before = unitOf(plain, one.unit, one.side),
                        &after = unitOf(boosted, one.unit, one.side);
        CHECK(after.attack() / before.attack() == doctest::Approx(one.attack).epsilon(0.005));
        CHECK(static_cast<double>(after.maxHP) / before.maxHP == doctest::Approx(one.hp).epsilon(0.005));
    }
}

TEST_CASE("what a relic gives outlasts the statuses that come and go")
{
    const ShippedTables tables;
    const auto damage = [](FightItem& unit) {
        // A passing factor is added and reset before the blow. If the relic's share sat in that
        // same factor, the reset would wipe it and the ratio would be 1 instead of 0.9.
        unit.addAttackedFactorPercent(0.5);
        unit.resetAttackedFactorPercent(); // a curse has ended
        const int before = unit.hp;
        unit.attacked({.amount = 1000});
        return static_cast<double>(before - unit.hp);
    };
    const struct {
        int relic, unit;
        double (*figure)(FightItem&);
        double expected;
    } cases[] = {
        {30002, swordsman, damage, 0.9},
        {30005, swordsman, [](FightItem& unit) { return unit.baseSpeed; }, 1.2},
        {30008, 40001, [](FightItem& unit) { return unit.getBaseActionCD(); }, 0.85},
    };
    for (const auto& one : cases) {
        CAPTURE(one.relic);
        // The plain battle carries a relic too, but floor 1 is below the floors of 30000, so it
        // changes nothing. Both battles are new for each case because damage takes hit points
        // away.
        const Battle plain(towerWith({30000, 1}, 1)), boosted(towerWith({one.relic, 1}));
        CHECK(one.figure(unitOf(boosted, one.unit)) / one.figure(unitOf(plain, one.unit)) ==
              doctest::Approx(one.expected).epsilon(0.005));
    }
}

TEST_CASE("a relic for any hero takes exactly one")
{
    const ShippedTables tables;
    const Battle battle(towerWith({30009, 1}));
    // Counts on attack() holding what relics add and getAttack() leaving it out.
    const auto isBoosted = [](const FightItem* hero) { return hero->attack() > hero->getAttack(); };
    CHECK(std::ranges::count_if(battle.heroes(Side::attacker), isBoosted) == 1);
}

TEST_CASE("the first three of the player's heroes who fall are avenged")
{
    const ShippedTables tables;
    const Battle battle(towerWith({30015, 1}));
    const FightItem& soldier = unitOf(battle, swordsman);
    const double first = soldier.attack();
    battle.heroes(Side::defender)[0]->removeFightItem();
    CHECK(soldier.attack() == first);
    const double expected[] = {1.15, 1.3, 1.45, 1.45};
    // Three falls add 0.15 each and the fourth adds nothing. The index runs on past those who have
    // fallen, so heroes() has to keep them in its list.
    for (size_t i = 0; i < std::size(expected); ++i) {
        battle.heroes(Side::attacker)[i]->removeFightItem();
        CHECK(soldier.attack() / first == doctest::Approx(expected[i]).epsilon(0.01));
    }
}

} // namespace
} // namespace qv::battle
