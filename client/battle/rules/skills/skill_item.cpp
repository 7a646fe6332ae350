/*
 * Runs one cast step by step. doSkill() announces it; tick() then advances a clock that starts at
 * castClockStart, launches the effect when it is due and from then on looks for units to hit.
 * Summons leave this path early and place soldiers instead. Whoever is found goes through hit(),
 * which lets each unit in once and may put the blow on the agenda, and attackedOnce() finally
 * applies statuses and damage. The owner calls tick() until isClosed().
 */
#include "client/battle/rules/skills/skill_item.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"
#include "client/battle/rules/skills/aim.h"
#include "client/battle/rules/skills/cast_timing.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

constexpr double castingHold = 1; // seconds for which a hero stands

// The margin absorbs the rounding of added steps: a clock that stands at the moment itself does
// not count as past it.
bool isPast(double time, double moment) { return time > moment + 1e-9; }

double valueOf(const SkillModel& skill, const FightItem* caster)
{
    if (!caster || !caster->heroTownSkillAdd)
        return skill.value();
    const TrialItemModel& relic = *caster->heroTownSkillAdd;
    // The flat bonus is added before the percentage: 100 with 20 and 10 % gives 120 * 1.1 = 132.
    return (skill.value() + relic.getValue()) * (1 + relic.getValuePer() * 0.01);
}

/// Of the first of the skill's target rules that fits.
double factorOn(const SkillRow& skill, const Unit& unit)
{
    // The order of the row's rules decides: a rule for all that stands first hides those after it.
    // If none fits, the factor is 1.
    for (const auto& [kind, factor] : skill.target)
        if (kind == targetAll || (kind == targetFlyers && unit.fly) ||
            (kind == targetBuildings && unit.isDefBuild()) || (kind == targetHeroes && unit.isHero()))
            return factor;
    return 1;
}

/// Within which a unit hears a taunt: to the very end of its tiles.
Rect reachOf(const Unit& unit)
{
    const auto& [ahead, up, columns, rows] = unit.attack_area;
    const auto width = static_cast<float>(columns * gridCW - 1);
    // The defender's reach is mirrored across the unit's own tiles. For a unit one tile wide with
    // `ahead` 1 and 3 columns, the attacker reaches from column 1 to 4 and the defender from -3 to
    // 0, less a pixel. That pixel and those taken off above and below keep it from touching the
    // next tiles. Without columns the width is -1, which taunted() leaves out.
    const float left = unit.award == Side::attacker
                           ? static_cast<float>(ahead * gridCW)
                           : static_cast<float>((unit.numTilesX - ahead) * gridCW) - width;
    return {unit.position.x + left, unit.position.y + static_cast<float>(up * gridCH + 1), width,
            static_cast<float>(rows * gridCH - 2)};
}

bool shareRow(const Unit& a, const Unit& b)
{
    // A unit of two tiles at row 3 takes rows 3 and 4, so it shares a row with one at 4 but not
    // with one at 5.
    return a.tileY < b.tileY + b.numTilesY && b.tileY < a.tileY + a.numTilesY;
}

bool holds(const std::vector<FightItem*>& units, const FightItem* unit)
{
    return std::ranges::find(units, unit) != units.end();
}

} // namespace

SkillItem::SkillItem(Battle& battle, CastOrder order)
    : world_(battle),
      order_(std::move(order)),
      sm_(order_.skill, std::max(1, order_.level), order_.trial),
      value_(valueOf(sm_, order_.caster))
{
    // Statuses and events then carry the level that the model reports, not the one that was
    // ordered.
    order_.level = static_cast<int>(sm_.getLevel());
}

void SkillItem::doSkill()
{
    FightItem* caster = order_.caster;
    // A hero who is dead by now casts nothing: the cast closes without a CastBegan.
    if (caster && !caster->isLive()) {
        isClosed_ = true;
        return;
    }
    world_.emit(CastBegan{order_.skill, order_.level, order_.side, order_.point, caster});
    if (caster && caster->getHeroModel() && caster->getHeroModel()->getSkillModel(order_.skill)) {
        caster->skillTime = castingHold;
        caster->avatarState(skillClip(config().index));
    }
}

void SkillItem::tick()
{
    if (isClosed_)
        return;
    tickTime_ += stepSeconds;
    if (sm_.isZhaoHuan())
        return summon();
    if (isLaunchDue())
        launch();
    if (times_ == 0)
        return;

    const bool isSelfOnly = config()._self && sm_.get_attack_area() == Rect{};
    // Set before the hits, because anything but a line does its work in the step of its launch.
    // sweep() overrides it for lines. Blows still waiting on the agenda hold the object by
    // themselves.
    isClosed_ = !config().isLine || isSelfOnly;
    if (isSelfOnly) {
        if (order_.caster && order_.caster->isLive())
            hit(*order_.caster, false);
    } else if (config().isLine) {
        sweep();
    } else if (config().center) {
        hitArea(castArea(config(), order_.point, order_.side));
    } else {
        hitMarked();
    }
    // Also reached in each step of a sweep, and without waiting for hitDelay().
    spreadSpecialStatuses();
}

bool SkillItem::isLaunchDue() const
{
    // A scroll launches on its first tick. A hero with delay 0 launches when the clock passes 2,
    // one second after the start, as it begins at 1. A further launch needs a delay above 0 and a
    // line that is still open then.
    if (!order_.caster)
        return times_ == 0;
    return isPast(tickTime_, launchEvery + config().delay) && times_ < 1 + config().delay;
}

void SkillItem::launch()
{
    // From here on the clock is the age of the effect, which sweep() reads. beAttackList_ is kept,
    // so a second launch spares those already hit.
    tickTime_ = 0;
    ++times_;
    world_.emit(CastLaunched{order_.skill, order_.side, order_.point,
                             castArea(config(), order_.point, order_.side), order_.caster});
}

void SkillItem::sweep()
{
    // All the way since the last step, or a narrow and fast one would leap over units.
    const LinePath path = linePath(config());
    const Point now = linePosition(path, order_.point, order_.side, tickTime_);
    const Point before = linePosition(path, order_.point, order_.side, tickTime_ - stepSeconds);
    // Starts at the left one of the two positions and is widened by the distance between them. In
    // the step of the launch both are the same, since linePosition() treats a negative age as 0.
    Rect area = lineArea(config(), now.x < before.x ? now : before, order_.side);
    area.width += std::abs(now.x - before.x);
    hitArea(area);
    isClosed_ = isPast(tickTime_ + stepSeconds, path.lifetime) || now.x < 0 || now.x > fieldWidth;
}

void SkillItem::hitArea(const Rect& area)
{
    for (const Unit* unit : world_.units())
        if (canHit(config(), order_.side, *unit) && meet(footprint(*unit), area))
            hit(*world_.unit(unit->serial), false);
}

void SkillItem::hitMarked()
{
    // The marks were taken when the player aimed, so a serial may have no unit any more or belong
    // to one that the skill cannot hit; both are passed over.
    for (const int serial : order_.marked)
        if (FightItem* unit = world_.unit(serial); unit && canHit(config(), order_.side, *unit))
            hit(*unit, hasTargetKind(config(), targetBuildings));
}

void SkillItem::hit(FightItem& unit, bool force)
{
    if (holds(beAttackList_, &unit))
        return;
    // Noted before the delay, so that a sweep which meets the unit again while the blow is pending
    // adds no second one. repelled() also starts from this list.
    beAttackList_.push_back(&unit);
    const double delay = hitDelay(config());
    // The closed cast may leave Skills' list before the blow falls; the shared pointer in the
    // callback keeps it alive until then.
    if (delay > 0)
        world_.agenda().after(delay,
                              [cast = shared_from_this(), &unit, force] { cast->attackedOnce(unit, force); });
    else
        attackedOnce(unit, force);
}

void SkillItem::attackedOnce(FightItem& unit, bool force) const
{
    // The unit may have died while the blow was on the agenda.
    if (!unit.isLive())
        return;
    const double factor = factorOn(config(), unit);
    for (const StatusModel& status : sm_.getStatusModel())
        if (!status.isTaunt() && !status.isRepel())
            unit.addStatus({static_cast<int>(status.getId()), order_.level, order_.side, order_.caster,
                            factor, order_.trial, force});

    // The bonus is damage: added to a blessing, it would wound the caster's own side.
    if (value_ > 0) {
        // The bonus is not scaled by the factor: a value of 300 at 0.5 with a bonus of 20 makes
        // 170. A value of 0 brings statuses and the event only.
        unit.attacked({.amount = value_ * factor + order_.skillAdd, .isSkill = true});
        unit.avatarState(Clip::beattack, true);
    } else if (value_ < 0 && unit.lostHp() > 0) {
        unit.attacked({.amount = value_ * factor, .isUnmitigated = true, .isSkill = true});
    }
    world_.emit(SkillHit{&unit, order_.skill});
}

void SkillItem::spreadSpecialStatuses() const
{
    // taunted() reads the caster without a check, so scrolls must stop here.
    if (!order_.caster)
        return;
    for (const StatusModel& status : sm_.getStatusModel()) {
        if (!status.isTaunt() && !status.isRepel())
            continue;
        for (FightItem* unit : status.isTaunt() ? taunted() : repelled())
            if (unit->isLive())
                unit->addStatus({static_cast<int>(status.getId()), order_.level, order_.side, order_.caster});
    }
}

std::vector<FightItem*> SkillItem::taunted() const
{
    std::vector<FightItem*> found;
    // Here the enemy's own reach counts, not the skill's area: whoever could strike the caster is
    // taunted.
    for (FightItem* enemy : world_.items(opposite(order_.side)))
        if (const Rect reach = reachOf(*enemy); reach.width > 0 && meet(reach, footprint(*order_.caster)))
            found.push_back(enemy);
    return found;
}

/// Those who were hit, and all who stand behind them.
std::vector<FightItem*> SkillItem::repelled() const
{
    std::vector<FightItem*> found = beAttackList_;
    // The list grows while it is read, so whoever is added looks for others behind him in turn. An
    // index stays valid when push_back moves the storage, and holds() keeps units from being added
    // twice, which also ends the loop.
    for (size_t next = 0; next < found.size(); ++next) {
        const FightItem& pushed = *found[next];
        for (FightItem* enemy : world_.items(opposite(order_.side))) {
            const bool isBehind = (enemy->tileX - pushed.tileX) * directionOf(order_.side) > 0;
            if (isBehind && shareRow(pushed, *enemy) && enemy->isLive() && !holds(found, enemy))
                found.push_back(enemy);
        }
    }
    return found;
}

void SkillItem::summon()
{
    // With a delay of 3 the gates open when the clock passes 2.5, 1.5 s after the start, and the
    // soldiers come when it passes 3, after 2 s.
    if (!isPast(tickTime_, gatesOpenAt * config().delay))
        return;
    const UnitConfig soldier(static_cast<int>(sm_.getSoldierId()));
    const std::vector<int> rows = summonRows(soldier, static_cast<int>(value_), order_.point);
    // The steps between gates and soldiers pass here again; the flag lets the marks go out once.
    if (!std::exchange(isZhaohuan_, true))
        for (const int row : rows)
            world_.emit(SummonMarked{order_.skill, order_.side,
                                     summonPlace(order_.side, row, false) + avatarOffset(soldier)});
    if (!isPast(tickTime_, config().delay))
        return;
    const Fighter fighter{.id = soldier.id, .level = static_cast<int>(sm_.getZhaoHuanSoldiersLv())};
    for (const int row : rows)
        world_.placeFighter2(fighter, order_.side, row, false, order_.caster);
    isClosed_ = true;
}

} // namespace qv::battle
