/*
 * Gives a fighter its starting figures and changes them during the battle. Construction reads them
 * from a soldier, hero or building model; later changes to attack start again from the stored
 * base, while those to hp build on the current value. The pace of attacks has a base and a present
 * value, and their ratio sets the speed of clips.
 */
#include "client/battle/rules/fight_item.h"

#include "client/battle/rules/battle.h"
#include "client/rules/building_values.h"
#include "client/rules/soldier_model.h"

namespace qv::battle
{
namespace
{

Value skillLevelsOf(const Fighter& fighter)
{
    Value levels = Value::map();
    for (const auto& [skill, level] : fighter.skills)
        levels.set(concat(skill), level);
    return levels;
}

double sumOf(const std::map<std::string, double>& additions)
{
    double sum = 0;
    for (const auto& [key, value] : additions)
        sum += value;
    return sum;
}

} // namespace

FightItem::FightItem(Battle& battle, const Fighter& fighter, Side side) : Unit(fighter.id), world_(battle)
{
    award = trueAward = side;
    isMine = side == battle.playerSide();
    _speed = baseSpeed;
    baseactionCD_ = actionCD;
    clipLeft_ = clipSeconds(animName, *this);
    setLevel(fighter);
}

FightItem::FightItem(Battle& battle, const DefenceBuilding& building)
    : FightItem(battle, Fighter{defBuildId, building.level}, Side::defender)
{
    buildId = building.id;
    // The delegated constructor has already raised `level` to at least 1 and taken the figures of
    // defBuildId; here the building's own hp replaces theirs.
    hp = maxHP = static_cast<int>(BuildingValues(building.id, level).getBuildHP());
    dispatch_.emplace(building);
}

void FightItem::setLevel(const Fighter& fighter)
{
    level = std::max(fighter.level, 1);
    // Serves soldiers and heroes alike. actionCDTime_ starts with a whole interval already
    // gathered.
    const auto takeFigures = [this](const auto& model) {
        attack_ = baseAttack_ = static_cast<int>(model.attack());
        hp = maxHP = static_cast<int>(model.hp());
        def_ = baseDef_ = static_cast<int>(model.def());
        atkLevel_ = static_cast<int>(model.getAtkMaxLevel());
        actionCD_ = actionCDTime_ = model.attack_speed();
    };
    if (!isHero())
        return takeFigures(SoldierModel(id, 0, level));

    const HeroValues& hero = hero_.emplace(id, level, skillLevelsOf(fighter), fighter.equipment);
    takeFigures(hero);
    talents_ = {.suddenAtt = hero.bombRate(),
                .bombTimes = hero.bomb(),
                .haveBlood = hero.drainLifeRate(),
                .euipRef = hero.refAtt().share,
                .tickBlood = static_cast<int>(hero.regeneration())};
}

void FightItem::setAddAttack(const std::string& key, double value, bool isFlat)
{
    // Shares and flat amounts are kept apart, so one key may stand in both, and erasing it from
    // one leaves the other.
    std::map<std::string, double>& additions = isFlat ? atkFactors_ : atkFactorsPer_;
    if (value == 0)
        additions.erase(key);
    else
        additions[key] = value;
    // Base 100 with shares 0.2 and 0.1 and a flat 15 gives 100 * 1.3 + 15 = 145. Nothing of a
    // removed addition lingers.
    attack_ = whole(baseAttack_ * (1 + sumOf(atkFactorsPer_)) + sumOf(atkFactors_));
}

// With 80 of 100 hp left, a share of 0.5 makes both figures 120.
void FightItem::updateMaxHp(double share) { hp = maxHP = whole(hp * (1 + share)); }

void FightItem::defBuildAddHp(int more) { hp = maxHP = hp + more; }

void FightItem::setActionCD(double seconds)
{
    // The base stays, so going from 2 seconds to 1 doubles the clip speed.
    actionCD_ = seconds;
    avatarSpeed = getAvatarSpeed();
}

// The base takes the new value too, so getAvatarSpeed() gives 1 afterwards.
void FightItem::updateActionCD(double share) { baseactionCD_ = actionCD_ *= 1 + share; }

} // namespace qv::battle
