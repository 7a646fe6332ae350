/*
 * Plays whole battles on the shipped tables and checks what statuses, casts, the hand and the
 * computer's heroes do. The Tables fixture has to live as long as a case, since it sets the tables
 * that rows are looked up in. Fight advances a battle by seconds and keeps its events with their
 * times; most expectations are read from that record. Armies are maps from cells to fighters.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/skills/aim.h"
#include "client/battle/rules/skills/cast_timing.h"
#include "client/battle/rules/skills/skill_item.h"
#include "client/tables/rows/hero_row.h"
#include "tests/tables_fixture.h"

#include <doctest/doctest.h>

#include <set>

namespace qv::battle
{
namespace
{

constexpr int swordsman = 20001, giant = 20205, healer = 20008;
constexpr int stun = 60005, cleanse = 60045;

/// The shipped tables, and statuses of the kinds that none of them has: each lasts 3 s.
class Tables
{
public:
    // The store is a member and thus complete before it is made current. The destructor withdraws
    // it before it is destroyed.
    Tables() { setCurrentTables(&store_); }
    ~Tables() { setCurrentTables(nullptr); }

private:
    Result<std::string> read(std::string_view name) const
    {
        Result<std::string> text = files_.read(name);
        if (name != "configs/status")
            return text;
        // New rows are spliced in front of the shipped ones: an opening brace, rows that each end
        // with a comma, then the file without its first character. The file must therefore begin
        // with its brace and hold at least one row.
        std::string more = "{";
        int id = 69000;
        // The ids go up from 69001 in this order, so 69002 is the share of defence and 69005 the
        // bomb. The cases below use them by number.
        for (const auto& [attr, value] : std::vector<std::pair<const char*, double>>{
                 {"def", 50}, {"def1", 0.5}, {"strong", 1}, {"unatt", 1}, {"bomb", 100}})
            more += concat("\"", ++id, R"(": {"attr": ")", attr, R"(", "statusup": {"value": [)", value,
                           R"(], "attack_add": [0], "time": [3]}, "span": [], "connect": 0, "className": [],
                           "timelineName": [], "beHitPosY": 0, "needName": []},)");
        return more + text->substr(1);
    }

    // Declared before the store, whose callbacks read from it, and so destroyed after it.
    Files files_{{dataFolder(), {}, {}}};
    TableStore store_{{[this](std::string_view name) { return read(name); },
                       [this](std::string_view folder) { return files_.list(folder); }}};
};

Fighter hero(int id)
{
    Fighter fighter{id, 20};
    // Every skill of the hero's row is learnt at level 1. A fighter written out as an id and a
    // level has learnt none.
    for (const int skill : tableOf<HeroRow>().at(id).skills)
        fighter.skills[skill] = 1;
    return fighter;
}

Army army(std::map<int, Fighter> formation)
{
    return {.formation = std::move(formation), .cityHp = 1'000'000};
}

/// A swordsman on every cell of the four front columns.
Army crowd()
{
    Army all = army({});
    for (int row = 0; row < gridNH; ++row)
        for (int column = 6; column < gridNW; ++column)
            all.formation[row * gridNW + column] = {swordsman, 10};
    return all;
}

/// A battle that remembers its events.
struct Fight : Battle {
    using Battle::Battle;

    void run(double seconds)
    {
        for (int i = 0; i < whole(seconds * stepsPerSecond); ++i) {
            step();
            // The answer is given after every step, so no case has to deal with reports itself.
            // The events are collected each time round, without the moves.
            CHECK(give(ReportAnswered{}).ok());
            for (const Event& event : events())
                if (!std::holds_alternative<Moved>(event))
                    seen.emplace_back(clock(), event);
        }
    }
    /// Nobody walks or strikes by himself.
    void freeze()
    {
        // Reaches only those who are there now; units placed later move freely. units() gives read
        // access, hence the way through the serial.
        for (const Unit* each : units())
            unit(each->serial)->undo = true;
    }
    // There must be such a unit, as the result is used without a check. The cell is the one from
    // the formation, which still finds a unit that has walked.
    FightItem& at(Side side, int cell) { return **std::ranges::find(items(side), cell, &FightItem::index); }

    template <class E>
    std::vector<std::pair<double, E>> all() const
    {
        // The events are copies, but the units in them are pointers, so read them while the fight
        // exists.
        std::vector<std::pair<double, E>> found;
        for (const auto& [time, event] : seen)
            if (const E* wanted = std::get_if<E>(&event))
                found.emplace_back(time, *wanted);
        return found;
    }
    std::vector<int> hitBy(int skill) const
    {
        std::vector<int> serials;
        for (const auto& [time, hit] : all<SkillHit>())
            if (hit.skill == skill)
                serials.push_back(hit.unit->serial);
        // Sorted to be compared with Aim::marked. A unit that was hit twice stays in twice and
        // makes the comparison fail.
        std::ranges::sort(serials);
        return serials;
    }
    std::vector<int> skillsCast() const
    {
        std::vector<int> skills;
        for (const auto& [time, cast] : all<CastBegan>())
            skills.push_back(cast.skill);
        return skills;
    }

    std::vector<std::pair<double, Event>> seen;
};

BattleStart duel()
{
    // A swordsman on each side at cell 39, and a hero behind the defender's.
    return {army({{39, {swordsman, 10}}}), army({{0, hero(40003)}, {39, {swordsman, 10}}})};
}

} // namespace

// --- statuses

TEST_CASE_FIXTURE(Tables, "a status changes what its row says, and puts it back at its end")
{
    using Read = double (*)(const FightItem&);
    const Read attack = [](const FightItem& u) -> double { return u.getAttack(); };
    const Read defence = [](const FightItem& u) { return u.getDef(); };
    // Expected while the status lasts is the old value * times + plus. Flags are read as 0 or 1,
    // so 0 and 1 here mean that the flag gets set. Flat defence expects 55, not 50, because the
    // factor of 0.1 set below also raises what is added: 50 * 1.1.
    const struct {
        const char* name;
        int status;
        Read read;
        double times, plus;
    } cases[] = {
        {"more attack", 65002, attack, 1.25, 0},
        {"less attack", 65008, attack, 0.7, 0},
        {"faster blows", 60001, [](const FightItem& u) { return u.getActionCD(); }, 0.8, 0},
        {"slower walk", 65007, [](const FightItem& u) { return u._speed; }, 0.5, 0},
        {"flat defence", 69001, defence, 1, 55},
        {"a share of defence", 69002, defence, 1.5, 0},
        {"reflection", 60006, [](const FightItem& u) { return u.ref; }, 1, 150},
        {"stun", stun, [](const FightItem& u) -> double { return u.undo; }, 0, 1},
        {"taunt", 60027, [](const FightItem& u) -> double { return u.taunt; }, 0, 1},
        {"iron skin", 60042, [](const FightItem& u) -> double { return u.unatted; }, 0, 1},
        {"untouchable", 69004, [](const FightItem& u) -> double { return u.unatt; }, 0, 1},
        {"larger", 69003, [](const FightItem& u) -> double { return u.strong; }, 0, 1},
        {"cleansed", cleanse, [](const FightItem& u) -> double { return u.debuff; }, 0, 1},
        {"charm", 60026, [](const FightItem& u) -> double { return u.award == Side::defender; }, 0, 1},
    };
    for (const auto& c : cases) {
        CAPTURE(c.name);
        Fight fight({army({{30, {swordsman, 10}}}), army({})});
        fight.run(0.2); // he walks
        FightItem& unit = fight.at(Side::attacker, 30);
        unit.updateDefFactor(0.1); // counts once, as the defenders' glory does
        // Read after the defence factor is set, so that the factor is part of the value to come
        // back to.
        const double before = c.read(unit), lasts = StatusModel(c.status, 1).time();
        unit.addStatus({c.status});
        // Looks 0.2 s before the end and then 0.1 s after it, which pins down the duration as well
        // as the value.
        fight.run(lasts - 0.2);
        // Values above 10 may be rounded to whole numbers, so they get about half a point; rates
        // and flags must fit closely.
        CHECK(std::abs(c.read(unit) - (before * c.times + c.plus)) <= (before > 10 ? 0.55001 : 0.001));
        fight.run(0.3);
        CHECK(c.read(unit) == before);
        CHECK_FALSE(unit.hasStatus(c.status));
    }
}

TEST_CASE_FIXTURE(Tables, "a status on hit points acts at once and at each period")
{
    // `after` gives the hit points once all periods are over. The share of 3 % is rounded as a
    // negative number and then negated, five times. The last row compounds: 4000 * 0.96^4 is about
    // 3397.
    const struct {
        const char* name;
        int status;
        int (*after)(int hp, int most);
    } cases[] = {
        {"five heals of 100", 60003, [](int hp, int) { return hp + 500; }},
        {"five of 3 %", 65001, [](int hp, int most) { return hp + 5 * -whole(-0.03 * most); }},
        {"four times 4 % of the rest", 65009, [](int hp, int) { return whole(hp * std::pow(0.96, 4)); }},
    };
    for (const auto& c : cases) {
        CAPTURE(c.name);
        Fight fight({army({{30, {giant, 10}}}), army({})});
        fight.freeze();
        FightItem& unit = fight.at(Side::attacker, 30);
        unit.hp = 4000;
        unit.addStatus({c.status});
        // No step has run yet, so the first period must have acted inside addStatus().
        CHECK(unit.hp != 4000);
        fight.run(15);
        // Each period may round by itself, hence a few points of slack.
        CHECK(std::abs(unit.hp - c.after(4000, unit.maxHP)) <= 3);
    }
}

TEST_CASE_FIXTURE(Tables, "statuses meet each other")
{
    Fight fight(duel());
    FightItem& unit = fight.at(Side::attacker, 39);
    // Taken before any status, so the checks below show whether effects have piled up.
    const int base = unit.getAttack();

    SUBCASE("one of the same group takes the place of the other, for its whole time")
    {
        unit.addStatus({60004}); // 15 % for 6 s
        fight.run(1);
        unit.addStatus({65002}); // 25 % for 15 s
        fight.freeze();
        // At 11 s the first status would have been over since 6 s. A plain 1.25 shows that the two
        // were not multiplied and that the second kept its own time.
        fight.run(10);
        CHECK(unit.getAttack() == whole(base * 1.25));
    }
    SUBCASE("one without a group starts again with its first value")
    {
        unit.addStatus({60107, 1}); // 15 % for 2.5 s
        fight.run(2);
        unit.addStatus({60107, 10});
        // At 4 s the first run of 2.5 s would be over, so the effect proves a new start. It is
        // still 15 % although the second came with level 10.
        fight.run(2);
        CHECK(unit.getAttack() == whole(base * 1.15));
    }
    SUBCASE("a cleanse ends a stun and keeps new statuses away")
    {
        unit.addStatus({stun});
        unit.addStatus({cleanse});
        // Offered after the cleanse, so it must be refused: the attack stays at its base.
        unit.addStatus({65008});
        CHECK_FALSE(unit.undo);
        CHECK(unit.getAttack() == base);
    }
    SUBCASE("a slowing pins who stands; a haste does not")
    {
        FightItem& other = fight.at(Side::defender, 39);
        // No step has run, so the unit still stands. Its speed becomes 0 and not the half that a
        // walking unit keeps.
        unit.addStatus({65007});
        other.addStatus({66005});
        CHECK(unit._speed == 0);
        CHECK(other._speed == doctest::Approx(other.baseSpeed * 1.2));
    }
    SUBCASE("a bomb bursts around its caster at its end")
    {
        FightItem& enemy = fight.at(Side::defender, 39);
        fight.freeze();
        // The unit leaves the grid before its position and tile change and is entered again
        // afterwards, so that the grid does not keep it under the old tile.
        fight.grids().remove(enemy);
        enemy.position.x = unit.position.x + gridCW;
        enemy.tileX = unit.tileX + 1;
        fight.grids().add(enemy);
        unit.addStatus({.id = 69005, .caster = &unit});
        enemy.addStatus({.id = 69005}); // has nobody to burst around
        // The bomb lasts 3 s: nothing has happened at 2.8 s, and it has burst by 3.3 s. Exactly
        // 100 lost shows that the one without a caster added nothing.
        fight.run(2.8);
        CHECK(enemy.lostHp() == 0);
        fight.run(0.5);
        CHECK(enemy.lostHp() == 100);
    }
    SUBCASE("a hero regenerates")
    {
        FightItem& king = fight.at(Side::defender, 0);
        king.hp -= 1000;
        // Long enough for one pulse of regeneration and too short for a second.
        fight.run(3.5);
        CHECK(king.lostHp() == 1000 - king.talents().tickBlood);
    }
}

// --- casts

TEST_CASE_FIXTURE(Tables, "an aimed cast hits those who were marked, once, when its effect strikes")
{
    Fight fight({army({{0, hero(40202)}}), crowd()}); // Swamp Breath
    fight.freeze();
    fight.run(3);
    const Point point = fight.at(Side::defender, 39).feet() - Point{2 * gridCW, 0};
    const Aim seen = aim(fight, SkillModel(30012, 1), Side::attacker, point);
    REQUIRE(seen.marked.size() == 12); // two columns of six
    REQUIRE(fight.give(Cast{0, point, seen.marked}).ok());
    // 3 s bring the energy to 4.071, of which the card takes 4.
    CHECK(fight.hand().energy == doctest::Approx(3 + 3 * energyPerSecond - 4));

    // All move two columns after the marks were taken, so the area now holds other units. A cast
    // that searched the area again would hit the wrong ones.
    for (FightItem* unit : fight.items(Side::defender))
        unit->position.x -= 2 * gridCW; // others walk in meanwhile
    fight.run(3);
    CHECK(fight.hitBy(30012) == seen.marked);
    // The cast starts at 3 s. The clock of a hero's cast begins at 1 and launches past 2, so the
    // effect starts at 4 s and strikes after its own delay.
    const double strikes = 4 + hitDelay(SkillModel(30012, 1).getConfig());
    CHECK(fight.all<SkillHit>().front().first == doctest::Approx(strikes).epsilon(0.02));
    CHECK(fight.unit(seen.marked.front())->hasStatus(60002));
}

TEST_CASE_FIXTURE(Tables, "every skill with an area hits just whom its aim shows, for either side")
{
    for (const HeroRow& row : tableOf<HeroRow>())
        for (const int id : row.skills) {
            const SkillModel skill(id, 1);
            if (skill.isZhaoHuan() || skill.isCenter() || skill.checkAttrInStatus("repel"))
                continue;
            const Side side = skill.isAtkSkill() ? Side::attacker : Side::defender;
            CAPTURE(id);
            BattleStart start{crowd(), crowd()};
            (side == Side::attacker ? start.attacker : start.defender).formation[0] = {row.id, 20};
            Fight fight(start);
            fight.freeze();
            FightItem& caster = fight.at(side, 0);
            // Aimed before the cast and at the same automatic point, so both lists come from the
            // same positions.
            const Aim seen = aim(fight, skill, side, automaticPoint(fight, skill.getConfig(), caster));
            fight.skills().doAISkill(caster, id, 1);
            fight.run(4);
            // Keeps two empty lists from passing as a match.
            CHECK(seen.marked.size() >= 4);
            CHECK(fight.hitBy(id) == seen.marked);
            // A skill for the own side must hit nobody else, and one against the enemy must spare
            // the own side.
            for (const int serial : seen.marked)
                CHECK((fight.unit(serial)->trueAward == side) == skill.getConfig()._self);
        }
}

TEST_CASE_FIXTURE(Tables, "a blessing by hand does not wound the hurt")
{
    Fight fight({army({{0, hero(40201)}, {9, {swordsman, 10}}}), crowd()}); // Blood Roar
    fight.freeze();
    fight.run(3);
    FightItem& unit = fight.at(Side::attacker, 9);
    // Well hurt and set by hand, so that a bonus wrongly counted as damage would show in the exact
    // comparison below.
    unit.hp = 500;
    REQUIRE(fight.give(Cast{0, unit.feet(), {unit.serial}}).ok());
    fight.run(2);
    CHECK(unit.hasStatus(60001));
    CHECK(unit.hp == 500);
}

TEST_CASE_FIXTURE(Tables, "a summon brings all its soldiers, also when another cast ends meanwhile")
{
    Fight fight({.attacker = army({{0, hero(40001)}}), .defender = crowd(), .items = {{56201, 1}}});
    fight.freeze();
    // 6 s make 3 + 6 * 0.357 = 5.142 energy, enough for the card's cost of 5.
    fight.run(6);
    REQUIRE(fight.give(Cast{0, {600, 4.5f * gridCH}}).ok());
    // The scroll launches on its first tick and is done while the summon still waits. Its removal
    // from the list must not disturb the other cast.
    REQUIRE(fight.give(UseItem{56201, {900, 100}}).ok());
    fight.run(2.1);

    // The cast begins at 6 s with a delay of 3: the gates show when its clock passes 2.5, at 7.5
    // s, and the soldiers come at 8 s.
    CHECK(fight.all<SummonMarked>().front().first == doctest::Approx(7.5).epsilon(0.01));
    std::vector<int> rows;
    for (const auto& [time, placed] : fight.all<Placed>()) {
        CHECK(time == doctest::Approx(8).epsilon(0.01));
        CHECK(placed.unit->isTmp);
        rows.push_back(placed.unit->tileY);
    }
    // Three soldiers around the middle of row 4, one row each.
    CHECK(rows == std::vector{3, 4, 5});
    // At the edge of the field there is no room to spread, and all three giants get row 6.
    CHECK(summonRows(UnitConfig(giant), 3, {0, fieldHeight}) == std::vector{6, 6, 6});
}

TEST_CASE_FIXTURE(Tables, "a repel drives back those who are hit and all behind them; a taunt those in reach")
{
    SUBCASE("repel")
    {
        Fight fight({army({{34, {swordsman, 10}},
                           {35, {swordsman, 10}},
                           {39, {swordsman, 10}},
                           {74, {swordsman, 10}}}),
                     army({{0, {40102, 20}}})});
        fight.freeze();
        FightItem& front = fight.at(Side::attacker, 39);
        // Built and ticked by the test, as the fight does not know this cast. It has to be a
        // shared pointer because delayed blows call shared_from_this().
        const auto stampede = std::make_shared<SkillItem>(
            fight,
            CastOrder{30009, 1, Side::defender, front.feet(), {front.serial}, &fight.at(Side::defender, 0)});
        for (int step = 0; step < 2 * stepsPerSecond; ++step) {
            stampede->tick();
            // The step of the battle advances the agenda, on which the blow may be waiting.
            fight.run(stepSeconds);
        }
        CHECK(fight.hitBy(30009) == std::vector{front.serial});
        std::multiset<int> cells;
        for (const auto& [time, offer] : fight.all<StatusOffered>())
            cells.insert(offer.unit->index);
        // Cells 34 and 35 stand behind 39 in the same row, cell 74 in another one. The multiset
        // also shows that nobody was offered the status twice.
        CHECK(cells == std::multiset{34, 35, 39});
    }
    SUBCASE("taunt")
    {
        Fight fight({army({{38, hero(40203)}}), army({{49, {swordsman, 25}}, {9, {swordsman, 1}}})});
        // Held at his place, so that he does not walk into reach while the other one does.
        fight.at(Side::defender, 9).undo = true;
        fight.run(5);
        REQUIRE(fight.give(Cast{0}).ok());
        // The hero launches 1 s after the cast begins, which leaves 0.8 s for the blow.
        fight.run(1.8);
        CHECK(fight.at(Side::attacker, 38).ref == 150);
        CHECK(fight.at(Side::defender, 49).taunt);
        CHECK_FALSE(fight.at(Side::defender, 9).taunt);
    }
}

// --- the hand

TEST_CASE_FIXTURE(Tables, "cards are the attacking skills of the player's heroes, the unlearnt last")
{
    const Fight fight({army({{0, {40003, 5}}, {2, hero(40001)}}), crowd()});
    const auto& [first, second, third] = fight.hand().cards;
    // The hero in cell 0 has learnt nothing, so his card moves behind that of the hero in cell 2,
    // although his cell comes first.
    CHECK((first.skill == 30001 && first.state == Card::State::usable && first.cost == 5));
    CHECK((second.skill == 30004 && second.state == Card::State::locked));
    CHECK(third.state == Card::State::empty);
}

TEST_CASE_FIXTURE(Tables, "a card that cannot be played costs nothing")
{
    Fight fight({army({{0, hero(40202)}, {2, hero(40201)}, {4, {40003, 5}}}), crowd()}); // 4 energy each
    fight.freeze();
    Cast cast{0};
    // 2.7 s give 3.96 energy, just short of 4. Each subcase runs the whole case again from its
    // top, with a new battle.
    SUBCASE("too little energy") { fight.run(2.7); }
    SUBCASE("with enough")
    {
        fight.run(20);
        // Card 2 belongs to the hero who has learnt nothing; card 3 is one past the end of the
        // hand.
        SUBCASE("not learnt") { cast.card = 2; }
        SUBCASE("no such card") { cast.card = 3; }
        SUBCASE("resting")
        {
            REQUIRE(fight.give(Cast{1}).ok());
            // Another card was played, and its 2 s of rest hold for all cards: at 1.9 s this one
            // is still refused.
            fight.run(1.9);
        }
        SUBCASE("its hero fell") { fight.unit(fight.hand().cards[0].caster)->attacked({.amount = 1e6}); }
        SUBCASE("automatic play") { REQUIRE(fight.give(SetAuto{true}).ok()); }
        SUBCASE("after the end") { REQUIRE(fight.give(Leave{}).ok()); }
    }
    // Read after the subcase has done its part, so that energy spent there does not count as a
    // cost of the refused card.
    const double energy = fight.hand().energy;
    CHECK_FALSE(fight.give(cast).ok());
    CHECK(fight.hand().energy == energy);
}

TEST_CASE_FIXTURE(Tables, "automatic play takes the cards of all living heroes in turn")
{
    Fight fight({army({{0, hero(40202)}, {2, hero(40201)}, {4, hero(40203)}}), army({})});
    fight.freeze();
    const auto cards = fight.hand().cards;
    // The hero of the first card falls before automatic play starts, so the other two have to
    // share the casts.
    fight.unit(cards[0].caster)->attacked({.amount = 1e6});
    REQUIRE(fight.give(SetAuto{true}).ok());
    fight.run(40); // 17 energy

    const std::vector<int> cast = fight.skillsCast();
    REQUIRE(cast.size() == 4);
    // Which of the two begins is left open; after that the order must repeat. 17.28 energy pays
    // for four casts of 4, not for five.
    CHECK(std::set{cast[0], cast[1]} == std::set{cards[1].skill, cards[2].skill});
    CHECK((cast[2] == cast[0] && cast[3] == cast[1]));
    CHECK(fight.hand().cards[0].state == Card::State::dead);
}

TEST_CASE_FIXTURE(Tables, "an item acts, rests and runs out")
{
    Fight fight({.attacker = army({{0, {swordsman, 10}}}),
                 .defender = crowd(),
                 .items = {{56201, 1}, {56003, 2}, {56002, 1}, {56004, 1}}});
    fight.freeze();
    std::vector<int> bar;
    for (const ItemSlot& slot : fight.hand().items)
        bar.push_back(slot.item);
    // Potions come first in the order they were carried, though the scroll was listed before them.
    // The third potion finds no slot.
    CHECK(bar == std::vector{56003, 56002, 56201});

    REQUIRE(fight.give(UseItem{56003}).ok());
    CHECK(fight.at(Side::attacker, 0).hasStatus(65002));
    CHECK_FALSE(fight.at(Side::defender, 9).hasStatus(65002));
    // The potion rests for 25 s: refused at 24.9 and accepted at 25, so the countdown may not
    // leave a rounding remainder.
    fight.run(24.9);
    CHECK_FALSE(fight.give(UseItem{56003}).ok());
    fight.run(0.1);
    CHECK(fight.give(UseItem{56003}).ok());
    // The rest is long over, but both uses are spent.
    fight.run(30);
    CHECK_FALSE(fight.give(UseItem{56003}).ok());
    CHECK_FALSE(fight.give(UseItem{56004}).ok());

    FightItem& enemy = fight.at(Side::defender, 9);
    FightItem& own = fight.at(Side::attacker, 0);
    // One mark is the player's own unit and one serial belongs to nobody; both must be passed over
    // without harm.
    REQUIRE(fight.give(UseItem{56201, enemy.feet(), {enemy.serial, own.serial, 9999}}).ok());
    fight.run(0.6);
    CHECK(fight.hitBy(31008) == std::vector{enemy.serial});
    // The full value exactly once, without the bonus for aiming by hand, as a scroll is thrown
    // without it.
    CHECK(enemy.lostHp() == 1500);
}

TEST_CASE_FIXTURE(Tables, "relics reach the bar and the healers")
{
    Fight fight({.attacker = army({{0, {healer, 5}}}), .defender = army({}), .items = {{56002, 2}}});
    fight.skills().addHeroTownBuff(TrialItemModel(30012));
    fight.skills().addHeroTownBuff(TrialItemModel(30014));
    FightItem& unit = fight.at(Side::attacker, 0);
    // Read before the relic is given, so the gain can be measured.
    const float reach = unit.getAttackRect().width;
    addHeroTownStatus(unit, TrialItemModel(30011));
    fight.run(10);
    // Two uses were carried and a relic adds the third. The energy runs at 1 + 0.3 times its
    // normal speed.
    CHECK(fight.hand().items.front().count == 3);
    CHECK(fight.hand().energy == doctest::Approx(3 + 10 * energyPerSecond * 1.3));
    CHECK(unit.getAttackRect().width == reach + 2 * gridCW);
}

// --- the computer

TEST_CASE_FIXTURE(Tables, "defending heroes cast what they have learnt in turn, while they live")
{
    Fight fight({crowd(), army({{0, hero(40003)}, {2, {40001, 5}}, {4, hero(40101)}})}); // 4 energy each
    fight.freeze();
    fight.run(26);
    // 26 s give 12.28 energy in all, enough for three casts of 4. The hero in cell 2 has learnt
    // nothing and gets no turn.
    CHECK(fight.skillsCast() == std::vector{30005, 30007, 30005});
    fight.at(Side::defender, 4).attacked({.amount = 1e6});
    fight.run(12);
    // After 38 s the total is 16.57, which pays for a fourth cast. It was the fallen hero's turn,
    // so the other one casts twice in a row.
    CHECK(fight.skillsCast() == std::vector{30005, 30007, 30005, 30005});
}

TEST_CASE_FIXTURE(Tables, "the computer aims at those on the field, not at a guild that is still outside")
{
    BattleStart start = duel();
    start.kind = TYPE_OCCUPY;
    for (int cell = 0; cell < 4 * helpColumns; ++cell)
        start.attacker.help[cell] = {swordsman};
    Fight fight(start);
    REQUIRE(fight.give(CallHelp{}).ok());
    // One step lets the help come into being while it is still outside the field.
    fight.run(stepSeconds);

    const SkillModel frost(30003, 1);
    const Point point = automaticPoint(fight, frost.getConfig(), fight.at(Side::defender, 0));
    // Only the swordsman from the formation may be marked, although the help belongs to the same
    // side.
    CHECK(aim(fight, frost, Side::defender, point).marked ==
          std::vector{fight.at(Side::attacker, 39).serial});
}

TEST_CASE_FIXTURE(Tables, "the boss casts by his own clock, at the player, and shrugs off stuns")
{
    Army boss = army({{30, hero(activeBossId)}, {39, {swordsman, 10}}});
    // From `tid` 3 on the rotation of the computer's heroes is silent, so a cast here can come
    // from the boss's own clock only. The player is the defender in this kind.
    Fight fight({.attacker = boss, .defender = crowd(), .kind = TYPE_ACTIVE_1, .tid = 3});
    fight.freeze();
    FightItem& troll = fight.at(Side::attacker, 30);
    // freeze() stopped the boss too. He is released so that he can act, and a speed of 0 keeps him
    // in his place.
    troll.undo = false;
    troll._speed = 0;
    troll.addStatus({65013});
    fight.run(16);

    // One cast and no more: his energy began again at 0 and 16 s are too short to fill it twice.
    REQUIRE(fight.skillsCast() == std::vector{30024});
    // His store starts empty, so a cost of 5 is reached after about 14 s.
    CHECK(fight.all<CastBegan>().front().first == doctest::Approx(5 / energyPerSecond).epsilon(0.01));
    CHECK_FALSE(fight.hitBy(30024).empty());
    for (const int serial : fight.hitBy(30024))
        CHECK(fight.unit(serial)->trueAward == Side::defender);
}

} // namespace qv::battle
