/*
 * Builds the start of a battle for the rules from a setup and the player's own records. lineUp
 * gathers the player's side, the opponent's side, the defences and the carried items, first as if
 * the player attacked, and then swaps the sides where he defends. Each side is a formation by
 * cell, whose units become fighters through a function that looks up level, skills and equipment.
 * All figures are narrowed from 64 bits to a limited `int` on the way.
 */
#include "client/battle/models/line_up.h"

#include "client/battle/models/set_fight_world.h"
#include "client/battle/rules/unit_config.h"
#include "client/battle/skills/battle_items.h"
#include "client/formation/models/deployment.h"
#include "client/modes/models/hero_town_model.h"
#include "client/player/game_user.h"

#include <algorithm>

namespace qv
{

namespace
{

using battle::Fighter;

/// The rules reckon in `int`, and in sums of many.
int figure(int64_t value) { return static_cast<int>(std::clamp<int64_t>(value, 0, 100'000'000)); }

// A level of 0, which the setup gives for an unknown soldier, becomes 1 here, so no fighter enters
// below level 1.
Fighter plain(int64_t unit, int64_t level)
{
    return {.id = figure(unit), .level = std::max(figure(level), 1)};
}

Fighter fighterOf(const HeroValues& hero)
{
    Fighter fighter = plain(hero.getId(), hero.getLevel());
    // Skills at level 0 are not learned and are left out of the fighter.
    for (const SkillModel& skill : hero.getSkillModels())
        if (skill.getLevel() > 0)
            fighter.skills[figure(skill.getId())] = figure(skill.getLevel());
    fighter.equipment = hero.getEquipment();
    return fighter;
}

template <class FighterOf>
std::map<int, Fighter> fightersOf(const Army& army, FighterOf fighterOf)
{
    std::map<int, Fighter> fighters;
    for (const auto& [cell, unit] : army)
        fighters[cell] = fighterOf(unit);
    return fighters;
}

std::map<int, Fighter> helpersOf(const GuildArmy& army)
{
    std::map<int, Fighter> fighters;
    for (const auto& [cell, soldier] : army)
        fighters[cell] = plain(soldier.id, soldier.level);
    return fighters;
}

// --- the player's side -----------------------------------------------------------------------------------

Fighter ownFighter(const setFightWorld& setup, int64_t unit)
{
    const GameUser& me = ownPlayer();
    if (!battle::isHeroId(figure(unit)))
        return plain(unit, setup.isTutorial() ? setup.getSoldierLvById(unit) : me.getStealSoldiersLv(unit));
    // A lent hero that is placed goes before the player's own hero with the same id. If neither
    // lookup yields a hero, the unit fights at level 1 without skills.
    const record::Hero hero = setup.trial.isTrialHeroInEmbattle(unit) ? setup.trial.getTrialHeroesHandle(unit)
                                                                      : me.getHeroInfo(unit);
    return hero ? fighterOf(*hero) : plain(unit, 1);
}

Army ownFormation(const setFightWorld& setup)
{
    const GameUser& me = ownPlayer();
    // The first case that fits decides. In the guide battle the two armies change places:
    // get_army() is the player's here, and otherSide takes loopArmy for the opponent.
    if (setup.isGuideBattle())
        return setup.get_army();
    if (setup.isGuideBattleResist() || setup.isLastTurn())
        return setup.loopArmy;
    if (setup.checkSpecialExpeditionType())
        return setup.atkEmbattle;
    if (setup.isActive1())
        return formation::fightingArmy(me, setup.activeInfo.army);
    if (!setup.isHT())
        return formation::fightingArmy(me, me.getEmbattle());
    // Lets a hero through if he is lent and placed, or if he belongs to the player and has not
    // fallen in this run.
    return formation::fightingArmy(me, me.getEmbattle(), [&me, &trial = setup.trial](int64_t hero) {
        return trial.isTrialHeroInEmbattle(hero) ||
               (me.getHeroInfo(hero) && trial.isHeroTownHeroLive(hero).isAlive);
    });
}

battle::Army ownSide(const setFightWorld& setup)
{
    const GameUser& me = ownPlayer();
    battle::Army side{.formation =
                          fightersOf(ownFormation(setup), std::bind_front(ownFighter, std::cref(setup))),
                      .cityHp = figure(me.get_maxHp()),
                      .nation = me.getNationId()};
    if (setup.isCountryHelpOpen())
        side.help = helpersOf(me.getCanUseCountryBuildArmy());
    return side;
}

std::vector<battle::DefenceBuilding> ownBuildings(const DefBuildSlots& slots)
{
    std::vector<battle::DefenceBuilding> buildings;
    const std::vector<record::Building> towers = ownPlayer().getFightDefBuilds();
    // A slot whose building is not among the player's fighting towers is dropped. The rules count
    // the last figure from 0, so a getDisId() of 3 becomes 2, and figure() keeps 0 from turning
    // into -1.
    for (const auto& [row, id] : slots)
        if (const auto tower = std::ranges::find(towers, id, &BuildItemModel::getBid); tower != towers.end())
            buildings.push_back(
                {row, figure(id), figure((*tower)->getLevel()), figure((*tower)->getDisId() - 1)});
    return buildings;
}

// --- the other side --------------------------------------------------------------------------------------

battle::Army otherSide(const setFightWorld& setup)
{
    // heroLv() builds a new map on each call, so it is fetched once and shared by all lookups of
    // the lambda.
    const HeroEntries heroes = setup.heroLv();
    const auto fighter = [&](int64_t unit) {
        return heroes.contains(unit) ? fighterOf(heroes.at(unit)) : plain(unit, setup.getSoldierLvById(unit));
    };
    return {.formation = fightersOf(setup.isGuideBattle() ? setup.loopArmy : setup.get_army(), fighter),
            .help = helpersOf(setup.getDefHelpArmy()),
            .cityHp = figure(setup.maxHp()),
            .nation = setup.getNationId()};
}

battle::Defences defencesOf(const setFightWorld& setup)
{
    // The buildings belong to whoever defends: here they come from the player's own city, below
    // from the opponent. Only the opponent's carry a glory level.
    if (setup.playerDefends())
        return {.buildings = ownBuildings(setup.isActive1() ? setup.activeInfo.build : setup.getBuilds()),
                .hpAdd = figure(ownPlayer().getDefBuildHpAddValue()),
                .attAdd = figure(ownPlayer().getDefBuildAttAddValue())};
    battle::Defences defences{.hpAdd = figure(setup.getDefBuildHpAddValue()),
                              .attAdd = figure(setup.getDefBuildAttAddValue()),
                              .gloryLevel = figure(setup.gloryLevel())};
    // getBuildInfo answers for an id without an entry too, with level 1 and summon 0, so such a
    // building still stands.
    for (const auto& [row, id] : setup.getBuilds())
        if (const BuildEntry building = setup.getBuildInfo(id); id > 0)
            defences.buildings.push_back({row, figure(id), figure(building.level), figure(building.summon)});
    return defences;
}

void addRelics(battle::BattleStart& start)
{
    const HeroTownModel& town = HeroTownModel::getInstance();
    start.trialFloor = figure(town.getCurrentFloor());
    for (const auto& [id, relic] : town.getBoxItemModel())
        start.trialItems.push_back({figure(id), figure(relic.getNum())});
}

} // namespace

battle::BattleStart lineUp(const setFightWorld& setup, uint64_t seed)
{
    battle::BattleStart start{.attacker = ownSide(setup),
                              .defender = otherSide(setup),
                              .kind = setup.getType(),
                              .seed = seed,
                              .defences = defencesOf(setup),
                              .items = carriedItems(setup),
                              .tid = figure(setup.tid)};
    // Up to here the player is the attacker. The defences need no swap, since defencesOf has
    // already asked who defends.
    if (setup.playerDefends())
        std::swap(start.attacker, start.defender);
    // These two values go by role and not by player, so they must be set after the swap. They
    // replace the city figures that ownSide and otherSide filled in.
    if (setup.isTestArmy()) {
        start.attacker.cityHp = figure(setup.atk_city_hp);
        start.defender.cityHp = figure(setup.def_city_hp);
    }
    if (setup.isHT())
        addRelics(start);
    return start;
}

} // namespace qv
