/*
 * Checks recorded battles against their playbacks. The first case fights sample battles through
 * recordSample, reads each record back into a Replay and steps a Playback beside the stored
 * snapshots: Sight holds the visible state, Tally the running event totals. The other cases feed
 * hand-made, incomplete or damaged records to readReplay and look at what it refuses, what it
 * fills in and how the Playback ends. Tables are set up before a battle is built or a record is
 * read, and stay alive for the rest of the case.
 */
#include "base/text.h"
#include "client/battle/rules/replay/playback.h"
#include "client/battle/rules/replay/sample_replay.h"
#include "tests/battle_rules_fixture.h"
#include "tests/damaged_record.h"

#include <doctest/doctest.h>

namespace qv::battle
{
namespace
{

// Going through text means that the replay is built from what survives writing and parsing, not
// from the values in memory. Both results are dereferenced unasked, so only records that
// readReplay accepts may be passed.
std::shared_ptr<Replay> checked(const Value& record)
{
    return std::make_shared<Replay>(*readReplay(*parseJson(writeJson(record))));
}

/// What a viewer sees of a field at one moment.
struct Sight {
    // Keyed by the army a unit belongs to and its index in it, so the order in which a field lists
    // its units does not matter.
    std::map<std::pair<Side, int>, std::array<int, 5>> units; // id, level, hit points, x, y
    std::array<int, 2> cities{};
    std::vector<int> itemCounts;
    std::vector<std::pair<Card::State, bool>> cards;
    double energy = 0;

    // Battle and Playback are both passed as a Field, so the two sides of each comparison are
    // gathered by the same code.
    explicit Sight(const Field& field)
        : cities{field.city(Side::attacker).hp, field.city(Side::defender).hp}, energy(field.hand().energy)
    {
        // The dead are left out: a unit that has died in only one of the two fields makes the maps
        // differ.
        for (const Unit* unit : field.units())
            if (unit->isLive())
                units[{unit->trueAward, unit->index}] = {unit->id, unit->level, unit->hp,
                                                         whole(unit->position.x), whole(unit->position.y)};
        for (const ItemSlot& slot : field.hand().items)
            itemCounts.push_back(slot.count);
        for (const Card& card : field.hand().cards)
            cards.emplace_back(card.state, card.isLit);
    }
    void requireLike(const Sight& other) const
    {
        REQUIRE(units == other.units);
        REQUIRE(cities == other.cities);
        REQUIRE(itemCounts == other.itemCounts);
        REQUIRE(cards == other.cards);
        // Energy is a running sum of fractions and gets a tolerance; everything above must be
        // equal exactly.
        REQUIRE(std::abs(energy - other.energy) < 0.05);
    }
};

/// Of the events that a playback works out by itself, or that only it could lose.
struct Tally {
    int casts = 0, effects = 0, gates = 0, fallen = 0, helps = 0, items = 0;

    // Adds to the totals already there, so it has to be called exactly once after each step.
    void count(const Field& field)
    {
        for (const Event& event : field.events()) {
            casts += std::holds_alternative<CastBegan>(event);
            effects += std::holds_alternative<CastLaunched>(event);
            gates += std::holds_alternative<SummonMarked>(event);
            fallen += std::holds_alternative<Fell>(event);
            helps += std::holds_alternative<HelpCame>(event);
            items += std::holds_alternative<ItemUsed>(event);
        }
    }
};

/// A swordsman before a wall, with all else that a record need not have left out.
Value bareRecord(std::string_view more = "")
{
    // `more` is spliced in before the last brace and must therefore begin with a comma. The attack
    // aims at index 55, which no unit has. In attarmy only cell 9 still holds a 20001: cell 19 has
    // 0 and cell 29 is absent, so two of that kind count as lost.
    return *parseJson(concat(R"({"baseInfo": {"atk": {"hp": 900}, "def": {"hp": 500}},
        "resultData": {"result": true, "attarmy": {"9": 20001, "19": 0}},
        "atk": {"9": {"id": 20001, "maxHP": 100, "attack": {"0.10": {"target_index": 55}}},
                "19": {"id": 20001, "level": 4, "maxHP": 100}, "29": {"id": 20001, "level": 7}, "39": {"id": 7}},
        "def": {"2000": {"hp_reduce": {"0.50": [30, 12]}}})",
                             more, "}"));
}

} // namespace

TEST_CASE("a playback shows, step for step, what its battle showed, and ends as it did")
{
    const ShippedTables tables;
    Tally ofAll;
    for (const uint64_t seed : {1, 2, 3}) {
        CAPTURE(seed);
        BattleStart start = sampleOccupation(8, 3, seed);
        if (seed == 3) // the attackers get to the wall, and the defender's guild comes
            start.defender.formation.clear();
        Battle battle(std::move(start));
        std::vector<Sight> sights;
        // Starts with one empty tally, so that tallies[n + 1] holds the totals after the step that
        // sights[n] shows.
        std::vector<Tally> tallies(1);
        // recordSample runs on after the outcome; those steps are not stored, because the
        // comparison below covers only the fight itself.
        const Value record = recordSample(battle, [&] {
            if (battle.outcome())
                return;
            sights.emplace_back(battle);
            // The new entry begins as a copy of the previous totals and then adds the events of
            // this step.
            tallies.emplace_back(tallies.back()).count(battle);
        });

        Playback playback(checked(record));
        Tally tally;
        // What lands after the end is filed under the last step.
        for (size_t step = 0; step + 1 < sights.size(); ++step) {
            CAPTURE(step);
            playback.step();
            tally.count(playback);
            Sight(playback).requireLike(sights[step]);
            const Tally& then = tallies[step + 1];
            REQUIRE(tally.casts == then.casts);
            REQUIRE(tally.effects == then.effects);
            REQUIRE(tally.gates == then.gates);
            REQUIRE(tally.fallen == then.fallen);
            REQUIRE(tally.helps == then.helps);
            REQUIRE(tally.items == then.items);
        }
        // Plays what the loop left over, so that the final states can be compared below.
        while (!playback.outcome())
            playback.step();
        // The playback reaches its outcome one step after the battle time that the battle gave.
        CHECK(playback.clock() == doctest::Approx(battle.outcome()->battleTime + stepSeconds));
        // By now the battle has also run its extra steps after the end, so this compares both
        // fields at rest.
        Sight(playback).requireLike(Sight(battle));
        CHECK(playback.outcome()->fightResult == battle.outcome()->fightResult);
        CHECK(playback.outcome()->attacker.losses == battle.outcome()->attacker.losses);
        CHECK(playback.outcome()->defender.losses == battle.outcome()->defender.losses);
        ofAll.helps += tally.helps;
        ofAll.gates += tally.gates;
        ofAll.effects += tally.effects;
    }
    // Guards against an empty success: with no help, gate or effect in the three battles, the
    // equal counts above would prove nothing.
    CHECK_MESSAGE((ofAll.helps > 3 && ofAll.gates > 0 && ofAll.effects > 0), "these battles show too little");
}

TEST_CASE("a record has the form that other clients read")
{
    const PlainUnits tables;
    Battle battle({plainArmy({{9, PlainUnits::sword}}), plainArmy({}, 150), TYPE_OCCUPY});
    Recorder recorder(battle);
    // Without network the battle's clock goes on, and those of the units stand.
    constexpr int awaySeconds = 60;
    REQUIRE(battle.give(Away{awaySeconds}).ok());
    for (int step = 0; !battle.outcome(); ++step) {
        // Given before each step: the hold is on for the first 30 steps, which is one second, and
        // off from then on.
        REQUIRE(battle.give(SetHold{Hold::network, step < stepsPerSecond}).ok());
        battle.step();
        recorder.follow();
    }
    const Value record = recorder.record({.defender = {.sociatyName = "Oak", .level = 3},
                                          .request = Value::map({{"result", true}}),
                                          .answer = 1});

    // The sixty seconds away moved the battle's clock, but the record leaves them out.
    CHECK(record["gameEndTime"] == battle.outcome()->battleTime - awaySeconds);
    const Value& sword = record["atk"]["9"];
    // Keys are seconds with two decimals: the first step of 1/30 is 0.03, the second 0.07. They
    // follow the units' clock, or the held second would have pushed the first move past 1.00.
    CHECK(sword["move"].entries()[0].key == "0.03");
    CHECK(sword["move"]["0.07"] == 524);
    CHECK(writeJson(sword["action"]["0.03"]) == R"([0,"walk",true,false])");
    const Value& attack = sword["attack"].entries()[0].value;
    CHECK(attack["target_index"] == 2000);
    CHECK(attack["target_trueAward"] == false);

    // One blow of 100 takes the city from 150 to 50. The blow is filed by the units' clock and the
    // city's hit points by the battle's, which ran on through the held second; hence the
    // difference of 1.
    const auto& [hitAt, numbers] = record["def"]["2000"]["hp_reduce"].entries()[0];
    const auto& [lostAt, cityHp] = record["defWallHp"].entries()[1];
    CHECK(numbers == Value::list({100}));
    CHECK(cityHp == Value::list({50}));
    CHECK(std::stod(lostAt) - std::stod(hitAt) == doctest::Approx(1));
    CHECK(record["defWallHp"]["0.00"] == Value::list({150}));

    CHECK(record["skill"]["progress"][0][2] == 3);
    CHECK(writeJson(record["skill"]["skill_progress"]) == R"({"0.00":[[null,0,0,0]]})");
    // The level goes in as the number 3 and comes out as text, and the guild's name is filed under
    // "country".
    CHECK(record["baseInfo"]["def"]["level"] == "3");
    CHECK(record["baseInfo"]["def"]["country"] == "Oak");
    // The request becomes resultData itself, and the server's answer is put into it as "service".
    CHECK(writeJson(record["resultData"]) == R"({"result":true,"service":1})");
}

TEST_CASE("a prisoner is one who works, not one whose earnings wait")
{
    // slaveInfo may be a list or a map, and a uid text or number. One matching entry with is_award
    // 0 is enough, even beside another of the same uid with 1; entries without a uid are passed
    // over. An empty list means no prisoner, while a missing one means that there was one.
    const struct {
        const char* answer;
        bool expected;
    } cases[] = {
        {"{}", true}, // of an older server
        {R"({"slaveInfo": [{"uid": "8", "is_award": 0}, {}, {"uid": 7, "is_award": 0}]})", true},
        {R"({"slaveInfo": {"1": {"uid": "7", "is_award": 1}, "2": {"uid": "7", "is_award": 0}}})", true},
        {R"({"slaveInfo": [{"uid": "7", "is_award": 1}, {"uid": "8", "is_award": 0}]})", false},
        {R"({"slaveInfo": []})", false},
    };
    for (const auto& one : cases) {
        CAPTURE(one.answer);
        CHECK(tookPrisoner(*parseJson(one.answer), "7") == one.expected);
    }
    const PlainUnits tables;
    // Neither answer has a slaveInfo, yet only the one with awards counts as a prisoner taken.
    for (const auto& [answer, expected] : {std::pair{R"({"1": "7"})", false}, {R"({"awards": {}})", true}}) {
        Value record = bareRecord(); // of a revolt, and of an occupation
        record.set("resultData", Value::map({{"service", *parseJson(answer)}}));
        CHECK(readReplay(record)->tookPrisoner == expected);
    }
}

TEST_CASE("what a record lacks has a default, and its result holds whatever the field shows")
{
    const PlainUnits tables;
    // Without gameEndTime a record lasts the full 210 seconds. In the first case the blows of 30
    // and 12 leave 500 - 42 = 458. In the second they do not count, and the city keeps its 500. In
    // the third, defWallHp decides: its keys are applied in order of time, not as listed, and the
    // last number of the latest entry, 70, stays.
    const struct {
        const char* more;
        int defenderHp, seconds;
    } cases[] = {
        {"", 458, 210}, // of an old client: the blows against the walls count
        {R"(, "platform": 1, "gameEndTime": 2)", 500, 2},
        {R"(, "platform": 1, "gameEndTime": 2, "defWallHp": {"1.00": [80, 70], "0.00": [400]})", 70, 2},
    };
    for (const auto& [more, defenderHp, seconds] : cases) {
        CAPTURE(more);
        Playback playback(checked(bareRecord(more)));
        CHECK(playback.timeLeft() == seconds);
        while (!playback.outcome()) {
            playback.step();
            for (const Event& event : playback.events())
                REQUIRE_MESSAGE(!std::holds_alternative<Launched>(event), "at nobody");
        }
        CHECK(playback.city(Side::defender).hp == defenderHp);
        CHECK(playback.city(Side::attacker).hp == 900);
        CHECK(playback.outcome()->fightResult);
        // Cells 19 and 29 are lost; they count together, with the level 4 of the first and not the
        // 7 of the second.
        CHECK(playback.outcome()->attacker.losses == std::vector<Loss>{{20001, 2, 4}});
    }
    // These two parts have no default: without either of them the record is refused.
    for (const char* needed : {"baseInfo", "resultData"}) {
        Value record = bareRecord();
        record.erase(needed);
        CHECK_FALSE(readReplay(record).ok());
    }
}

TEST_CASE("a charm that a cleansed soldier turned away does not turn him round in the playback")
{
    const ShippedTables tables;
    Value record = bareRecord();
    // Cleansed for three seconds, and charmed in them and after them.
    record.set("atk", *parseJson(R"({"9": {"id": 20001, "maxHP": 100, "status": {
        "0.10": [[60045, 1, true]], "1.00": [[60026, 1, false]], "4.00": [[60026, 1, false]]}}})"));
    Playback playback(checked(record));
    // The cleansing lasts from 0.10 to 3.10, so the charm at 1.00 fails and he is still an
    // attacker at 2. The one at 4.00 takes hold and shows at 5; by 9 it has worn off. The moments
    // must rise, since the playback only steps forward.
    for (const auto& [seconds, side] :
         {std::pair{2, Side::attacker}, {5, Side::defender}, {9, Side::attacker}}) {
        while (playback.clock() < seconds)
            playback.step();
        // He is looked up by the army he came from; `award` is the side he fights for at the
        // moment.
        CHECK(playback.getPlayAttackTarget(Side::attacker, 9)->award == side);
    }
}

TEST_CASE("a damaged record is refused, or plays to its end with everybody within bounds")
{
    const ShippedTables tables;
    Battle battle(sampleOccupation(4, 2));
    const Value sound = recordSample(battle, [&] {
        if (battle.clock() > 18) // the items are used, and the guild has come
            std::ignore = battle.give(Leave{});
    });
    Random random;
    int refused = 0;
    constexpr int rounds = 30;
    for (int round = 0; round < rounds; ++round) {
        CAPTURE(round);
        // Even rounds damage the record lightly, odd ones heavily, so that both refusal and
        // playback get their turn.
        Result<Replay> replay = readReplay(damaged(sound, round % 2 == 0 ? 0.02 : 0.15, random));
        if (!replay) {
            ++refused;
            continue;
        }
        Playback playback(std::make_shared<Replay>(std::move(*replay)));
        while (!playback.outcome())
            playback.step();
        for (const Unit* unit : playback.units())
            REQUIRE((unit->hasRow && unit->hp >= 0 && unit->hp <= unit->maxHP));
    }
    // Some records must be refused, but fewer than 15 of the 30, or the bounds above would hardly
    // be tested.
    CHECK((refused > 0 && refused < rounds / 2));
}

} // namespace qv::battle
