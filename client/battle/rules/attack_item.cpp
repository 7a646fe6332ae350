/*
 * Carries an attack through its wind-up, its flight and its hit. `windUp` is called once a step;
 * when the delay is over it announces the flight and leaves a copy of the attack with the agenda,
 * which calls `hitObject` on landing. The hit strikes the target, reflects damage to the attacker
 * and may then splash onto units around.
 */
#include "client/battle/rules/attack_item.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/tables/rows/action_row.h"

namespace qv::battle
{

bool AttackItem::windUp()
{
    // The hair absorbs rounding: a delay of 0.1 s ends with the third step of 1/30 s.
    if (++steps_ * stepSeconds < record_.delay - hair)
        return false;
    Battle& world = start_->world();
    world.emit(FlightBegan{start_, target_, record_.speed});
    // The copy is needed because the battle drops its own entry once this returns true.
    world.agenda().after(record_.speed, [attack = *this] { attack.hitObject(); });
    return true;
}

void AttackItem::hitObject() const
{
    strike();
    reflect();
    if (record_.areaAttack != 0 && target_->isNotWallAndBuild())
        splash();
    playHitAnimation(*target_);
}

AttackItem::Luck AttackItem::luckOf(double roll, double critChance, double drainChance)
{
    const bool couldCrit = roll <= critChance;
    const bool couldDrain = drainChance > 0 && roll <= drainChance;
    bool triesCrit = critChance != 0;
    // One roll serves both chances. If it meets both or neither, the parity of its thousandths
    // picks: with chances 0.2 and 0.3, 0.1245 gives a crit (124) and 0.1235 a drain (123).
    if (triesCrit && drainChance != 0)
        triesCrit = couldCrit != couldDrain ? couldCrit : static_cast<int>(1000 * roll) % 2 == 0;
    if (triesCrit)
        return couldCrit ? Luck::crit : Luck::missedCrit;
    return couldDrain ? Luck::drain : Luck::none;
}

void AttackItem::strike() const
{
    const FightItem::Talents& talents = start_->talents();
    const Luck luck = luckOf(start_->world().random().real(), talents.suddenAtt, talents.haveBlood);
    target_->attacked({.amount = luck == Luck::crit ? record_.value * talents.bombTimes : record_.value,
                       .status = record_.status,
                       .attacker = start_,
                       .isCrit = luck == Luck::crit,
                       .drains = luck == Luck::drain,
                       .statusTakesSide = luck != Luck::none});
}

void AttackItem::reflect() const
{
    const double share = target_->talents().euipRef;
    // Reckoned from the plain value, without the crit: value 50, `ref` 5 and share 0.1 return 10.
    if (target_->award != start_->award && (target_->ref > 0 || share > 0))
        start_->attacked({.amount = target_->ref + record_.value * share});
}

void AttackItem::splash() const
{
    const int kind = record_.areaAttack;
    const Around around = kind == 2 ? Around::behind : kind == 3 ? Around::wide : Around::near;
    // Wide splash ignores `aoe` and deals a tenth: 20 for a value of 200.
    const double amount = record_.value * (around == Around::wide ? 0.1 : record_.aoe);
    for (FightItem* other : target_->getRoundAll(around)) {
        if (!other->isNotWallAndBuild())
            continue;
        other->attacked({.amount = amount, .status = record_.status, .attacker = start_});
        if (record_.away && start_->action->isArea)
            playHitAnimation(*other);
    }
}

void AttackItem::playHitAnimation(FightItem& unit) const
{
    unit.avatarState(Clip::beattack, !start_->isHero());
    start_->world().emit(Struck{start_, &unit, &unit != target_});
}

} // namespace qv::battle
