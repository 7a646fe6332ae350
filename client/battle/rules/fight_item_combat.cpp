/*
 * Takes an attack from the choice of targets to its effect on hp. doAction() picks targets from
 * the cached candidates and launches a record of the attack at them. Damage and healing come back
 * through attacked(), which applies defence, charges the unit or its city, shows the number, and
 * then either removes the unit or gives it a status. Events follow the order of these calls, so
 * the number is emitted before the death.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/tables/rows/action_row.h"

#include <tuple>

namespace qv::battle
{
namespace
{

constexpr double drainedShare = 0.3;

/// Lowest first; ties by key.
template <class Measure>
void sortBy(std::vector<FightItem*>& units, Measure measure)
{
    // The tie-break keeps the order independent of how the candidates were gathered.
    std::ranges::sort(units, {}, [&](const FightItem* unit) {
        return std::tuple(measure(*unit), unit->index, unit->trueAward);
    });
}

} // namespace

bool FightItem::isInArea(const FightItem& target) const
{
    if (!meet(getAttackRect(), target.getRect()))
        return false;
    // A healer has no use for a unit at full hp.
    if (_self != 0)
        return target.lostHp() > 0;
    if (aSky == 0)
        return target.fly || target.isWall() || target.isHero();
    // Ground units are open to everybody who gets this far; flyers only to other flyers and to
    // those who can attack the sky.
    return !target.fly || fly || canAttackSky();
}

void FightItem::doAction()
{
    getTargets();
    if (targets_.empty())
        return;
    avatarState(Clip::attack);
    setAttackTo(*targets_[0]);
    if (_self == 2 && targets_.size() > 1)
        setAttackTo(*targets_[1]);
}

void FightItem::getTargets()
{
    bool isHelpInReach = false;
    if (world_.hasHelpAlive(opposite(award))) {
        // While enemy help is alive the surroundings are searched afresh, but the result replaces
        // the cached candidates only if help is among them.
        Candidates fresh;
        getRoundTile(fresh);
        isHelpInReach = std::ranges::any_of(fresh.roundList, &Unit::isCountryHelp);
        if (isHelpInReach)
            candidates_ = std::move(fresh);
    }

    // The cache may be old: candidates can since have died, changed sides or left the area, so
    // each is checked again.
    const Side side = _self == 0 ? opposite(award) : award;
    targets_.clear();
    for (FightItem* other : _self == 0 ? candidates_.roundList : candidates_.ductorList)
        if (other->award == side && other->isLive() && isInArea(*other))
            targets_.push_back(other);
    if (targets_.size() > 1)
        orderTargets(isHelpInReach);

    // Whoever besieges a building must notice the soldiers who come out of it.
    if (!targets_.empty() && targets_[0]->dispatch_ && targets_[0]->dispatch_->hasTroops())
        getRoundTile(candidates_);
}

void FightItem::orderTargets(bool isHelpInReach)
{
    // The lowest share of hp comes first: 40 of 100 goes before 90 of 200.
    if (_self != 0)
        return sortBy(targets_,
                      [](const FightItem& ally) { return static_cast<double>(ally.hp) / ally.maxHP; });

    // False sorts before true, so a preferred enemy 300 pixels away goes before another at 50. A
    // taunt overrides the preference for help.
    sortBy(targets_, [&](const FightItem& enemy) {
        const bool comesFirst = taunt ? enemy.id == taunterId : isHelpInReach && enemy.isCountryHelp;
        const Point gap = enemy.position - position;
        return std::pair(!comesFirst, gap.x * gap.x + gap.y * gap.y);
    });
}

void FightItem::setAttackTo(FightItem& target)
{
    isFirstFightted_ = true;
    // The figures are copied now, so later changes to the unit do not alter this attack. At double
    // pace an aDelay of 0.4 becomes 0.2 seconds.
    const AttackRecord record{.away = aAway,
                              .areaAttack = aArea,
                              .value = attack(),
                              .status = aStatus,
                              .speed = action->aSpeed,
                              .delay = action->aDelay / getAvatarSpeed(),
                              .army_limit = army_limits,
                              .avatarSpeed = getAvatarSpeed(),
                              .aoe = aoe};
    world_.emit(Launched{this, &target, record});
    world_.launch({record, *this, target});
}

void FightItem::attacked(const Blow& blow)
{
    // An amount of 0 counts as damage. An immune unit also escapes the blow's status and number.
    const bool isDamage = blow.amount >= 0;
    if (isDamage && (unatt || unatted))
        return;
    const bool isMitigated = isDamage && !blow.isUnmitigated;
    const double amount = isMitigated ? mitigated(blow) : blow.amount;

    // These do not lose hp of their own: the city of their side pays.
    if (isWall() || (isActiveBoss() && award == Side::attacker)) {
        world_.damageCity(award, whole(amount));
    } else {
        addHp(-amount);
        // The share is of the whole blow, even beyond the hp that the target had left: 200 drains
        // 60.
        if (blow.drains && blow.attacker)
            blow.attacker->onAddBloodHandle(drainedShare * amount);
    }
    showNumber(blow, amount);
    if (blow.playsHit)
        avatarState(Clip::beattack, true);

    if (hp <= 0)
        return removeFightItem();
    if (blow.status > 0) {
        // Without an attacker the status has level 1 and belongs to the defender.
        const Side side = blow.attacker && blow.statusTakesSide ? blow.attacker->award : Side::defender;
        addStatus({blow.status, blow.attacker ? blow.attacker->level : 1, side, blow.attacker});
    }
}

double FightItem::mitigated(const Blow& blow) const
{
    double amount = blow.amount;
    if (blow.attacker)
        amount = amount * (1 - defRate(*blow.attacker)) * blow.attacker->getAtypeByDT(*this);
    return blow.isSkill ? amount : amount * attackedFactorPercent_;
}

double FightItem::defRate(const FightItem& attacker) const
{
    const double def = getDef();
    // Negative defence counts as none and does not increase the damage.
    if (def < 0)
        return 0;
    // The share of damage held off. Against atkLevel_ 25, a defence of 1000 saves a hero 1000 /
    // 3000, a third, and a soldier 1000 / 1166.7, about 86%.
    return isHero() ? def / (def + 40 * attacker.atkLevel_ + 1000)
                    : def / (def + 1.5 * attacker.atkLevel_ + 129.2);
}

void FightItem::showNumber(const Blow& blow, double amount)
{
    // Ordinary damage is rounded up, so 0.3 still shows as 1. A blow of 0 shows nothing unless it
    // is a critical hit.
    if (amount < 0)
        world_.emit(Hit{this, Hit::Kind::heal, whole(-amount)});
    else if (blow.isCrit && !blow.isUnmitigated)
        world_.emit(Hit{this, Hit::Kind::crit, whole(amount)});
    else if (amount > 0)
        world_.emit(Hit{this, blow.isPoison ? Hit::Kind::poison : Hit::Kind::damage,
                        static_cast<int>(std::ceil(amount))});
}

void FightItem::onAddBloodHandle(double amount)
{
    world_.emit(Hit{this, Hit::Kind::drain, whole(amount)});
    addHp(amount);
}

void FightItem::addHp(double delta)
{
    // Healing cannot bring back a unit that has reached 0.
    if (isDying || hp <= 0)
        return;
    // With 30 hp, a loss of 50 wants -20, is held at 0 and hides the bar. Removing the unit is
    // left to the caller.
    const int wanted = hp + whole(delta);
    hp = std::clamp(wanted, 0, maxHP);
    world_.emit(HpChanged{this, hp, hp == wanted});
}

void FightItem::removeFightItem()
{
    // The flag is set before anything else, so a second call does nothing.
    if (std::exchange(isDying, true))
        return;
    avatarState(Clip::dying);
    world_.grids().remove(*this);
    world_.emit(Died{this});
    if (isHero())
        world_.relics().onHeroDying(*this);
    // A building plays no dying clip whose end could emit this, so it follows Died at once.
    if (isDefBuild())
        world_.emit(Fell{this});
}

} // namespace qv::battle
