/*
 * Packs a battle into the values the server is told: the line-ups when it starts, the losses by
 * unit, and the survivors and result when it ends. Small helpers turn maps of units into values
 * with text keys, and the two larger reports combine them with fields of the setup. Several keys
 * are set only for certain kinds of battle, so their absence carries meaning too.
 */
#include "client/battle/models/battle_reports.h"

#include "base/text.h"
#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/battle.h"

#include <algorithm>

namespace qv
{

namespace
{

// Stands in for a number that does not apply, so that the key is still sent.
constexpr int unset = -1;
constexpr int endMark = 999;

template <class Units>
Value denseList(const Units& byCell)
{
    return checkList(ArmyMap(byCell.begin(), byCell.end()));
}

// The ids become text, as keys of a value map: 7 with 3 becomes "7" with 3.
template <class Numbers>
Value byText(const Numbers& byId)
{
    Value map = Value::map();
    for (const auto& [id, number] : byId)
        map.set(concat(id), number);
    return map;
}

// Keyed by unit and not by cell, so fighters with the same id share one entry.
Value levelsOf(const battle::Army& army)
{
    Value levels = Value::map();
    for (const auto& [cell, fighter] : army.formation)
        levels.set(concat(fighter.id), fighter.level);
    return levels;
}

// The setup may know levels of heroes who are not in this army; those are left out.
Value heroLevelsOf(const setFightWorld& setup)
{
    Value levels = Value::map();
    const Army army = setup.get_army();
    for (const auto& [id, hero] : setup.heroLv())
        if (holds(army, id))
            levels.set(concat(id), hero.getLevel());
    return levels;
}

// Here the cells are kept, each with the soldier's id and level.
Value helpOf(const battle::Army& army)
{
    GuildArmy help;
    for (const auto& [cell, soldier] : army.help)
        help[cell] = {soldier.id, soldier.level};
    return writeGuildArmy(help);
}

// Outside the hero tower this is an empty value, and both reports still set the key to it.
Value trialHerosOf(const setFightWorld& setup)
{
    const std::vector<int64_t>& ids = setup.trial.getTrialHeroInEmbattle();
    return setup.isHT() ? Value::list(Value::Items(ids.begin(), ids.end())) : Value();
}

bool tellsOfGuildBattle(BattleType type)
{
    constexpr BattleType types[] = {TYPE_TRAIN, TYPE_XMASFIGHT,    TYPE_EXPANDLAND, TYPE_TASK,
                                    TYPE_PVE,   TYPE_HERO_TOWER,   TYPE_MINERAL,    TYPE_HEROFIGHTCHART,
                                    TYPE_PK,    TYPE_SOCIATY_CITY, TYPE_FOURWAR};
    return std::ranges::count(types, type) > 0;
}

} // namespace

// The player's line-up comes from the battle, since it was arranged there, and the opponent's from
// the setup. "army" and "lvArr" follow the player's side, whereas "atkHelpArmy" belongs to the
// attacker whoever that is.
Value startReport(const setFightWorld& setup, const battle::Battle& battle)
{
    const battle::BattleStart& start = battle.start();
    // Activities and tasks are identified by tid, other battles by the id of the fight.
    const bool isStage = setup.isActivity() || setup.getType() == TYPE_TASK;
    Value report = Value::map({
        {"army", denseList(battle.formation(battle.playerSide()))},
        {"uid", isStage ? Value(setup.tid) : Value(setup.get_fightId())},
        {"status", setup.getType()},
        {"defarmy", denseList(setup.get_army())},
        {"defHerolv", heroLevelsOf(setup)},
        {"defSoldierLv", byText(setup.soldierLv())},
        {"slaveUid", setup.slaveUid},
        {"heroTower", unset},
        {"battleNum", setup.battleNum},
        {"city_id", setup.city_id},
        {"lvArr", levelsOf(setup.playerDefends() ? start.defender : start.attacker)},
        {"atkHelpArmy", helpOf(start.attacker)},
    });
    if (!setup.isActivity())
        report.set("friuid", setup.get_worldId());
    if (setup.isOcc() || setup.isArena())
        report.set("report_id", setup.report_id);
    report.set("trialHeros", trialHerosOf(setup));
    return report;
}

Value lossReport(const std::map<int, int>& losses) { return byText(losses); }

// The battle must be over, because the outcome is read without a test.
Value endReport(const setFightWorld& setup, const battle::Battle& battle, std::string_view battleId)
{
    const battle::Outcome& outcome = *battle.outcome();
    const bool defends = setup.playerDefends();
    Value report = Value::map({
        {"attarmy", denseList((defends ? outcome.defender : outcome.attacker).survivors)},
        {"defarmy", denseList((defends ? outcome.attacker : outcome.defender).survivors)},
        {"battleId", battleId},
        {"result", outcome.fightResult},
        {"ret", endMark},
        {"battleNum", unset},
        {"city_id", setup.city_id},
        {"isBooster", 0},
    });
    // An empty map under the key, and only after a tower battle with a positive result.
    if (setup.isHT() && outcome.fightResult)
        report.set("heroTower", Value::map());
    if (tellsOfGuildBattle(setup.getType()))
        report.set("sociatyBattle", Value::map());
    if (outcome.defender.usedHelp)
        report.set("isDefHelpArmy", 1);
    if (outcome.attacker.usedHelp) {
        report.set("isAtkHelpArmy", 1);
        // Taken from the start of the battle, so it lists the help as it was sent in and not what
        // survived.
        report.set("atkHelpArmy", helpOf(battle.start().attacker));
    }
    if (setup.isTrain())
        report.set("battleTime", outcome.battleTime);
    if (setup.isOcc())
        report.set("invalid", outcome.invalid ? 1 : 0);
    report.set("trialHeros", trialHerosOf(setup));
    return report;
}

} // namespace qv
