// The exploration and the summoner's trial: when they run, their stages, and what those pay.

#include "base/time_spans.h"
#include "client/channel/codec/command_codes.h"
#include "server/battle/combats.h"
#include "server/battle/opponents.h"
#include "server/battle/troops.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t week = 7 * day, runTime = 6 * day;
constexpr int64_t boss = 41001, goldenChest = 59951, herosFragment = 58000, legendsFragment = 58013;
constexpr int64_t stageCount = 5;

struct Stage {
    int64_t leader;
    int64_t condition; // the stage of the training hall that it takes
    double share;      // of the player's strength; the boss is worth more than his measure
    int64_t prize, count;
};

struct Combat {
    std::string_view name;
    BattleType type;
    int64_t firstDay; // of the week; the clock began on a Thursday
    int64_t mainLevel;
    int64_t icon;
    const char* resource; // that each stage pays
    Stage stages[stageCount];
};

constexpr Combat combats[] = {
    {.name = "exploration",
     .type = TYPE_ACTIVE_2,
     .firstDay = 4,
     .mainLevel = 4,
     .icon = goldenChest,
     .resource = "coin",
     .stages = {{40201, 20, 0.45, 50049, 6},
                {40102, 24, 0.55, 50048, 8},
                {40301, 32, 0.65, 50055, 8},
                {40203, 45, 0.75, 50050, 4},
                {40302, 60, 0.9, 50054, 4}}},
    {.name = "summoner_trial",
     .type = TYPE_ACTIVE_1,
     .firstDay = 1,
     .mainLevel = 5,
     .icon = boss,
     .resource = "wood",
     .stages = {{40202, 20, 0.3, herosFragment, 2},
                {40303, 28, 0.42, herosFragment, 3},
                {boss, 32, 0.45, herosFragment, 5},
                {boss, 50, 0.55, legendsFragment, 2},
                {boss, 70, 0.65, legendsFragment, 4}}},
};

// --- the schedule ----------------------------------------------------------------------------------------

/// Of the latest run that has begun.
int64_t startOf(const Combat& combat, int64_t now) { return now - (now - combat.firstDay * day) % week; }

int64_t endOf(const Combat& combat, int64_t now) { return startOf(combat, now) + runTime; }

/// One that rests has an empty entry.
Value scheduleAt(int64_t now)
{
    Value schedule = Value::map();
    for (const Combat& combat : combats)
        schedule.set(combat.name, now >= endOf(combat, now)
                                      ? Value::map()
                                      : Value::map({{"main_city_level_limit", combat.mainLevel},
                                                    {"start_time", startOf(combat, now)},
                                                    {"end_time", endOf(combat, now)},
                                                    {"icon", combat.icon}}));
    return schedule;
}

void keepSchedule(Call&, Player& player)
{
    if (!isResident(player.uid()))
        player.set("challenge_activity", scheduleAt(player.now()));
}

Value schedule(Call& call) { return scheduleAt(call.now()); }

// --- a player's run --------------------------------------------------------------------------------------

const Combat& combatNamed(const Value& name)
{
    const auto combat = std::ranges::find(combats, name.toText(), &Combat::name);
    require(combat != std::end(combats));
    return *combat;
}

const Combat& combatOfType(int64_t type) { return *std::ranges::find(combats, type, &Combat::type); }

int64_t stagesCleared(const Player& player, const Combat& combat)
{
    const Value& run = player.secret(combat.name);
    return run["start"].toInt() == startOf(combat, player.now()) ? run["cleared"].toInt() : 0;
}

/// Refuses any but the one that he may fight now.
int64_t nextStage(Call& call, const Combat& combat, std::string_view field)
{
    const Player& me = call.me();
    const int64_t number = call.number(field, 1, stageCount);
    require(call.now() < endOf(combat, call.now()), Refused::eventOver);
    require(me.getMainCityBuildLevel() >= combat.mainLevel && number == stagesCleared(me, combat) + 1);
    require(me["training"]["stage_info"].has(std::to_string(combat.stages[number - 1].condition)));
    return number;
}

/// The resource grows with the city.
Awards awardsOf(const Player& player, const Combat& combat, int64_t number)
{
    const Stage& stage = combat.stages[number - 1];
    const int64_t city = player.getMainCityBuildLevel();
    Awards awards{{stage.prize, stage.count}, {combat.resource, 100 * city * city * (number + 1)}};
    if (number == stageCount)
        awards.push_back({"credits", 50});
    return awards;
}

/// Also answered after the end, which a battle may outlast.
Value stageList(Call& call)
{
    const Combat& combat = combatNamed(call["activity_type"]);
    Value stages = Value::map();
    for (int64_t number = 1; number <= stageCount; ++number) {
        Value awards = Value::list();
        for (const Award& award : awardsOf(call.me(), combat, number))
            awards.push(Value::list({award.thing, award.count}));
        stages.set(std::to_string(number),
                   Value::map({{"state", number <= stagesCleared(call.me(), combat) ? 1 : 0},
                               {"condition", combat.stages[number - 1].condition},
                               {"state_figure", combat.stages[number - 1].leader},
                               {"awards", awards}}));
    }
    return Value::map({{"end_time", endOf(combat, call.now())}, {"stage_info", stages}});
}

/// Asking again does not draw an easier one.
Value stageArmy(Call& call)
{
    const Combat& combat = combatNamed(call["activity_type"]);
    const int64_t number = nextStage(call, combat, "tid");
    const Stage& stage = combat.stages[number - 1];
    Random random(static_cast<uint64_t>(startOf(combat, call.now()) + number));
    return Value::map(
        {{"army", ledArmyFor(call.me(), stage.share * attackStrength(call.me()), stage.leader, random)}});
}

} // namespace

Value beginCombatStage(Call& call)
{
    const Combat& combat = combatOfType(call["status"].toInt());
    return Value::map({{"start", startOf(combat, call.now())}, {"cleared", nextStage(call, combat, "uid")}});
}

Value settleCombatStage(Call& call, const Fight& fight, const Ending& ending)
{
    if (!ending.isWon)
        return done({{"awards", Value::map()}});
    Player& me = call.me();
    const Combat& combat = combatOfType(fight.type);
    me.setSecret(std::string(combat.name), fight.stake);
    const Gain gain = me.give(awardsOf(me, combat, fight.stake["cleared"].toInt()));
    return done({{"awards", gain.awards}, {"awardLimit", gain.awardLimit}});
}

void addCombats(Handlers& handlers)
{
    handlers.catchUps.push_back(keepSchedule);
    handlers.commands.insert({
        {ACT_TIME_LIMITED_COMBAT, schedule},
        {ACT_TIME_LIMITED_COMBAT_INFO, stageList},
        {RpcCode::ACT_GET_ACTIVE_BATTLE_DATA, stageArmy},
    });
}

} // namespace qv::server
