/*
 * Sets up an occupation and fights it to the end while a Recorder follows, which gives a full
 * record without a player. recordSample steps the battle, feeds it an order every few seconds and
 * lets it run on after the outcome, so that late effects are recorded too. Only then does
 * surroundingsOf add the parties, the request and an invented server answer that fits the result.
 */
#include "client/battle/rules/replay/sample_replay.h"

#include "base/text.h"
#include "client/battle/rules/sample_armies.h"
#include "client/battle/rules/skills/aim.h"

namespace qv::battle
{
namespace
{

// 120 steps, which is four seconds; the 45 steps after the end are one and a half.
constexpr int stepsBetweenOrders = 4 * stepsPerSecond;
constexpr int stepsAfterTheEnd = 45;

std::map<int, Fighter> sampleHelp(const Army& army)
{
    // The first soldier of one tile, in order of cells, is copied three times. An army without
    // such a soldier gets no help.
    for (const auto& [cell, fighter] : army.formation)
        if (!isHeroId(fighter.id) && UnitConfig(fighter.id).isGridsOne())
            return {{9, fighter}, {14, fighter}, {19, fighter}};
    return {};
}

/// Each item in turn, and then the guild.
Command orderNumber(size_t number, const Battle& battle)
{
    // Every number past the last item calls the guild, so the call is repeated at each later turn
    // until the battle ends.
    if (number >= battle.hand().items.size())
        return CallHelp{};
    const ItemSlot& slot = battle.hand().items[number];
    const Point point{0.6f * fieldWidth, 0.5f * fieldHeight};
    return UseItem{slot.item, point, aim(battle, SkillModel(slot.skill, 1), Side::attacker, point).marked};
}

Value standing(const ArmyResult& army)
{
    Value cells = Value::map();
    for (const auto& [cell, id] : army.survivors)
        cells.set(concat(cell), id);
    return cells;
}

Recorder::Surroundings surroundingsOf(const Battle& battle)
{
    // Read unasked: the battle must have its outcome by now.
    const Outcome& outcome = *battle.outcome();
    const auto party = [&](Side side, const char* name, const char* guild) {
        const City& city = battle.city(side);
        return Party{concat(static_cast<int>(side) + 1), name, "1", guild, 12, city.nation, city.maxHp};
    };
    const Value won = Value::map({{"trophy", 24}, {"coin", 5200}, {"wood", 4100}, {"exp", 60}});
    return {.attacker = party(Side::attacker, "Aldric", "Dawn Watch"),
            .defender = party(Side::defender, "Mirelle", "Thornwood"),
            .map_id = 2,
            .request = Value::map({{"result", outcome.fightResult},
                                   {"attarmy", standing(outcome.attacker)},
                                   {"defarmy", standing(outcome.defender)}}),
            .answer = Value::map({{"starNum", outcome.fightResult ? 2 : 0},
                                  {"awards", outcome.fightResult ? won : Value::map({{"trophy", -14}})},
                                  {"def_trophy_num", outcome.fightResult ? -14 : 7}})};
}

} // namespace

BattleStart sampleOccupation(int units, int heroes, uint64_t seed)
{
    constexpr int firstDefenceBuilding = 10022; // of the first nation
    BattleStart start = sampleBattle(units, heroes, seed);
    start.kind = TYPE_OCCUPY;
    start.items = {{56002, 3}, {56201, 2}, {56104, 1}};
    start.attacker.help = sampleHelp(start.attacker);
    start.defender.help = sampleHelp(start.defender);
    // The building's id depends on the nation: for nation 2 it is 10022 + 200 = 10222.
    start.defences.buildings = {{.row = 2, .id = firstDefenceBuilding + 100 * start.defender.nation}};
    return start;
}

Value recordSample(Battle& battle, const std::function<void()>& onStep)
{
    Recorder recorder(battle);
    // The recorder must follow each step before the next one is taken, and `onStep` sees the
    // battle after both.
    const auto step = [&] {
        battle.step();
        recorder.follow();
        std::ignore = battle.give(ReportAnswered{});
        if (onStep)
            onStep();
    };
    std::ignore = battle.give(SetAuto{true});
    // Counting from 1 keeps the first order back until step 120, where 120 / 120 - 1 gives number
    // 0.
    for (int steps = 1; !battle.outcome(); ++steps) {
        if (steps % stepsBetweenOrders == 0)
            std::ignore =
                battle.give(orderNumber(static_cast<size_t>(steps / stepsBetweenOrders - 1), battle));
        step();
    }
    std::ignore = battle.give(TakeEndPoses{});
    for (int left = stepsAfterTheEnd; left > 0; --left)
        step();
    return recorder.record(surroundingsOf(battle));
}

} // namespace qv::battle
