/*
 * Applies the relics carried into a hero tower battle to its units. onHeroTownAddHandle() goes
 * through those that count on this floor, and apply() sends each by its target: to the units as
 * changes, to the skills, or into avengers_ for later. onHeroDying() reads avengers_, so the
 * relics have to be applied before the first hero falls for his death to bring a bonus.
 */
#include "client/battle/rules/relics.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"

#include <algorithm>

namespace qv::battle
{

namespace
{

constexpr size_t mostAvenged = 3;

bool isMeant(const TrialItemModel& relic, const FightItem& unit)
{
    switch (relic.getTarget()) {
    case TrialItemModel::soldiers:
        return !unit.isHero();
    case TrialItemModel::heroes:
    case TrialItemModel::randomHero:
        return unit.isHero();
    case TrialItemModel::oneHeroSkills:
        return unit.id == relic.getHero();
    case TrialItemModel::ductors:
        return !unit.isHero() && unit.isDuctor();
    case TrialItemModel::groundStrikers:
        return unit.getAttackedFloor();
    default:
        return unit.isDefBuild();
    }
}

/// For the whole battle, whatever other statuses come and go. Answers whether it could.
bool changeBase(FightItem& unit, std::string_view attr, double value)
{
    if (attr == "attack")
        unit.addHeroTownExtraAttack(value);
    else if (attr == "actionCD")
        unit.updateActionCD(value);
    else if (attr == "speed")
        unit.updateSpeed(value);
    else if (attr == "attacked")
        unit.updateAttackedFactor(value);
    else
        return false;
    return true;
}

void strengthen(FightItem& unit, const TrialItemModel& relic)
{
    // changeBase() is tried first; only a status whose attribute it does not know is added as an
    // ordinary one. The test for 0 comes before both, so a relic without a status changes nothing
    // here.
    if (const StatusModel status(relic.getStatus());
        relic.getStatus() != 0 && !changeBase(unit, status.getAttr(), status.value()))
        unit.addStatus({.id = static_cast<int>(relic.getStatus())});
    // Given in percent: 15 becomes a share of 0.15.
    if (relic.getAttack() != 0)
        unit.addHeroTownExtraAttack(relic.getAttack() * 0.01);
    if (relic.getHp() != 0)
        unit.updateMaxHp(relic.getHp() * 0.01);
}

} // namespace

void Relics::onHeroTownAddHandle()
{
    if (world_.kind() != TYPE_HERO_TOWER)
        return;
    std::vector<TrialItemModel> relics;
    for (const Carried& carried : world_.start().trialItems)
        relics.emplace_back(carried.id, carried.count);
    // Found before any relic is applied, since it scales the stacked ones wherever it stands in
    // the list; without it the factor is 1.
    const auto energy = std::ranges::find_if(relics, &TrialItemModel::isEnegy);
    for (const TrialItemModel& relic : relics)
        if (relic.isInBattle() && relic.getInFloor(world_.start().trialFloor))
            apply(relic, energy == relics.end() ? 1 : energy->getEnegyProp());
}

void Relics::apply(const TrialItemModel& relic, double enegyProp)
{
    const int target = relic.getTarget();
    if (target == TrialItemModel::stacked)
        return applyStacked(relic, enegyProp);
    if (target == TrialItemModel::itemBar)
        return world_.skills().addHeroTownBuff(relic);
    if (target == TrialItemModel::onHeroDeath)
        return avengers_.push_back(relic);

    // Buildings are asked for by one target alone; isMeant() then narrows the list.
    std::vector<FightItem*> chosen = unitsOf(relic.isMine(), target == TrialItemModel::defenceBuildings);
    std::erase_if(chosen, [&](const FightItem* unit) { return !isMeant(relic, *unit); });
    // Picked after the filter, so that the choice falls among heroes only.
    if (target == TrialItemModel::randomHero && !chosen.empty())
        chosen = {world_.random().pick(chosen)};
    for (FightItem* unit : chosen) {
        if (target == TrialItemModel::oneHeroSkills)
            unit->heroTownSkillAdd = relic;
        else if (target == TrialItemModel::ductors || target == TrialItemModel::defenceBuildings)
            addHeroTownStatus(*unit, relic);
        else
            strengthen(*unit, relic);
    }
}

/// Each copy after the first brings one more of its three statuses.
void Relics::applyStacked(const TrialItemModel& relic, double enegyProp)
{
    const int64_t statuses[] = {relic.getStatus(), relic.getStatus2(), relic.getSkill()};
    // Three copies run entries 1 and 2; from four on, all three statuses apply and further copies
    // add nothing.
    for (int entry = 1; entry < std::min<int64_t>(relic.getNum(), 4); ++entry) {
        const auto [attr, value] = relic.getStatusData(statuses[entry - 1], enegyProp);
        for (FightItem* unit : unitsOf(relic.isMine(entry))) {
            if (unit->isHero() || unit->isDuctor() || unit->isJingLingShouWei())
                continue;
            changeBase(*unit, attr, value);
        }
    }
}

void Relics::onHeroDying(const FightItem& hero)
{
    const size_t before = fallenHeroes_.size();
    // The count is tested before the insert, so a fourth hero is not recorded, and a hero who
    // falls twice counts once.
    if (hero.award != Side::attacker || before >= mostAvenged || !fallenHeroes_.insert(hero.id).second)
        return;
    // before is 0, 1 or 2 and goes into the name, so the bonuses of the three deaths stand side by
    // side.
    for (const TrialItemModel& relic : avengers_)
        for (FightItem* unit : unitsOf(relic.isMine()))
            unit->setAddAttack(concat("hero_die_", before), relic.getAttack() * 0.01);
}

std::vector<FightItem*> Relics::unitsOf(bool isMine, bool buildings) const
{
    std::vector<FightItem*> units = world_.items(isMine ? Side::attacker : Side::defender);
    std::erase_if(units,
                  [&](const FightItem* unit) { return unit->isWall() || unit->isDefBuild() != buildings; });
    return units;
}

} // namespace qv::battle
