/*
 * Runs timed effects on one unit. An offer becomes a Status, whose attr picks a row of a table of
 * small functions: one acts at each period, one puts the attribute back, one acts only when the
 * time has run out. Statuses keeps the list for its unit, settles what an offer ends, renews or
 * adds, and ticks what is held. An ended status may stay in the list with isCanReStart_ false
 * until the same id is offered again.
 */
#include "client/battle/rules/skills/status.h"

#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

// Taking 0.1 from 1 ten times leaves about 1e-16, not 0; a bare test against 0 would let a status
// run one step longer.
constexpr double noTime = 1e-9; // what is left of a sum of steps

/// All that a kind of status needs to act.
struct Dose {
    FightItem& unit;
    // May be null, so an act that needs the caster must check.
    FightItem* caster;
    int status;
    double value;
    Side side;
};

// A positive amount takes hp and a negative one gives it back, which is tried only on a unit that
// has lost some. Zero does nothing.
void changeHp(const Dose& d, double amount)
{
    if (amount > 0)
        d.unit.attacked(
            {.amount = amount, .attacker = d.caster, .isPoison = true, .isSkill = true, .playsHit = true});
    else if (amount < 0 && d.unit.lostHp() > 0)
        d.unit.attacked({.amount = amount, .attacker = d.caster, .isUnmitigated = true});
}

// The value is a share: 0.2 turns a _speed of 10 into 12, and -0.3 turns a speed() of 10 into 7.
void changeSpeed(const Dose& d)
{
    // A slowing pins who stands. A haste must not: it would root an army that has not set off yet.
    const double pace = d.value > 0 ? d.unit._speed : d.unit.speed();
    d.unit._speed = pace * (1 + d.value);
}

void addReflection(const Dose& d)
{
    if (d.unit.canReflect)
        d.unit.ref += d.value;
}

/// A soldier has no reflection to return to, and takes no more of it.
void endReflection(const Dose& d)
{
    d.unit.ref = 0;
    d.unit.canReflect = d.unit.isHero();
}

// The units hit are found from the caster, not from the unit that carried the status.
void burst(const Dose& d)
{
    if (!d.caster)
        return;
    for (FightItem* enemy : d.caster->getRoundAll(Around::enemies))
        if (enemy->isNotWallAndBuild())
            enemy->attacked({.amount = d.value});
}

// The flag is a template argument, so each use is a plain function that fits Kind::Act.
template <auto flag, bool isOn>
void setFlag(const Dose& d)
{
    d.unit.*flag = isOn;
}

} // namespace

/// What an `attr` of the table means.
struct Status::Kind {
    using Act = void (*)(const Dose&);
    // A view, so it must point at text that outlives the table, as a literal does.
    std::string_view attr;
    Act apply = nullptr; // at each period
    Act restore = nullptr;
    Act atEnd = nullptr; // in place of any period
};

namespace
{

template <auto flag>
constexpr Status::Kind flagKind(std::string_view attr)
{
    return {attr, setFlag<flag, true>, setFlag<flag, false>};
}

// With hpPCT, 0.05 on a maxHP of 2000 takes 100 and -0.05 heals 100; hpPCA goes by current hp and
// ignores negative values. The hp kinds have no restore, so what they did to hp stays. Most others
// return to a base value instead of undoing their own share.
constexpr Status::Kind kinds[] = {
    {"hp", [](const Dose& d) { changeHp(d, d.value); }},
    {"hpPCT", [](const Dose& d) { changeHp(d, d.value * d.unit.maxHP); }},
    {"hpPCA", [](const Dose& d) { changeHp(d, std::max(0.0, d.value) * d.unit.hp); }},
    {"attack", [](const Dose& d) { d.unit.setAddAttack(std::to_string(d.status), d.value); },
     [](const Dose& d) { d.unit.setReturnBaseAttack(std::to_string(d.status)); }},
    {"actionCD", [](const Dose& d) { d.unit.setActionCD(d.unit.getActionCD() * (1 + d.value)); },
     [](const Dose& d) { d.unit.setActionCD(d.unit.getBaseActionCD()); }},
    {"attacked", [](const Dose& d) { d.unit.addAttackedFactorPercent(d.value); },
     [](const Dose& d) { d.unit.resetAttackedFactorPercent(); }},
    {"def", [](const Dose& d) { d.unit.addDef(d.value); }, [](const Dose& d) { d.unit.setDefDefault(); }},
    {"def1", [](const Dose& d) { d.unit.addDefShare(d.value); },
     [](const Dose& d) { d.unit.setDefDefault(); }},
    {"speed", changeSpeed, [](const Dose& d) { d.unit._speed = d.unit.baseSpeed; }},
    {"ref", addReflection, endReflection},
    {"returned", [](const Dose& d) { d.unit.doreturn(d.side); },
     [](const Dose& d) { d.unit.doreturn(d.unit.trueAward); }},
    {.attr = "bomb", .atEnd = burst},
    flagKind<&FightItem::undo>("undo"),
    flagKind<&FightItem::unatt>("unatt"),
    flagKind<&FightItem::unatted>("unatted"),
    flagKind<&FightItem::taunt>("taunt"),
    flagKind<&FightItem::repel>("repel"),
    flagKind<&FightItem::debuff>("debuff"),
    flagKind<&FightItem::strong>("strong"),
};

// Never returns null: an unknown attr gets a kind without acts, which changes nothing but can
// still be shown. The result points at static data, so a Status may keep it when it is moved.
const Status::Kind* kindOf(std::string_view attr)
{
    static constexpr Status::Kind onlyShown;
    const auto* found = std::ranges::find(kinds, attr, &Status::Kind::attr);
    return found == std::end(kinds) ? &onlyShown : found;
}

// With a caster, only his own relic counts and offer.trial is ignored.
std::optional<TrialBonus> trialOf(const StatusOffer& offer)
{
    if (!offer.caster)
        return offer.trial;
    const std::optional<TrialItemModel>& relic = offer.caster->heroTownSkillAdd;
    return relic ? std::optional(relic->bonus()) : std::nullopt;
}

// A value of 10, an addPercent of 0.2, an attack of 100 and a factor of 1.5 give (10 + 20) * 1.5 =
// 45. Regeneration is negative because changeHp heals on negative amounts.
double valueOf(const StatusModel& sm, const FightItem& unit, const StatusOffer& offer)
{
    if (offer.id == regenerationStatus)
        return -unit.talents().tickBlood;
    const double fromCaster = offer.caster ? sm.addPercent() * offer.caster->getAttack() : 0;
    return (sm.value() + fromCaster) * offer.factor;
}

} // namespace

// Members are initialised in the order of the header: sm_ must stay before kind_, value_ and
// timeAll_, which read it. The value is fixed here, so later changes to the caster's attack do not
// reach it.
Status::Status(FightItem& unit, const StatusOffer& offer)
    : unit_(&unit),
      caster_(offer.caster),
      sm_(offer.id, offer.level, trialOf(offer)),
      kind_(kindOf(sm_.getAttr())),
      value_(valueOf(sm_, unit, offer)),
      timeAll_(sm_.time()),
      side_(offer.side)
{
}

// For these ids on an active boss, tick() neither acts nor counts down.
bool Status::isBossUndo() const
{
    constexpr int shruggedOff[] = {60015, 60026, 60027, 60029, 65013};
    return unit_->isActiveBoss() && std::ranges::count(shruggedOff, id()) > 0;
}

void Status::tick(double dt)
{
    if (!isCanReStart_ || isBossUndo())
        return;
    // Tested before the step is taken off, so the end comes one tick after the time is used up.
    // With 1 second, periods of 0.5 and steps of 0.1, it acts on ticks 1 and 6 and expires on tick
    // 11.
    if (timeAll_ <= noTime)
        return expire();
    timeAll_ -= dt;
    timeSpan_ -= dt;
    if (timeSpan_ <= noTime) {
        timeSpan_ = sm_.span();
        apply();
    }
}

void Status::apply()
{
    // A kind that acts at its end does nothing at its periods and reports none.
    if (kind_->atEnd)
        return;
    if (kind_->apply)
        kind_->apply({*unit_, caster_, id(), value_, side_});
    const StatusRow& row = sm_.getConfig();
    // The act above may have killed the unit. Periods shorter than a second report 0 as the time
    // left.
    if (unit_->isLive() && !(row.className.empty() && row.timelineName.empty()))
        unit_->world().emit(StatusApplied{unit_, id(), timeSpan_ >= 1 ? timeAll_ : 0, timeSpan_, sm_.time()});
}

// Only time running out leads here; a status ended by its group or by cleansing calls
// resetAttribute() directly, so its atEnd act never happens.
void Status::expire()
{
    if (kind_->atEnd)
        kind_->atEnd({*unit_, caster_, id(), value_, side_});
    resetAttribute();
}

void Status::resetAttribute()
{
    if (!isCanReStart_)
        return;
    // Cleared first, so a second call does nothing, and a status that a boss shrugs off ends
    // without a restore or an event.
    isCanReStart_ = false;
    if (isBossUndo())
        return;
    returnStatus(false);
    unit_->world().emit(StatusEnded{unit_, id()});
}

// Also revives an ended status. The old effect is taken off and timeSpan_ is 0, so the next tick
// applies it afresh instead of on top of itself.
void Status::resetTime(Side side)
{
    isCanReStart_ = true;
    timeAll_ = sm_.time();
    timeSpan_ = 0;
    side_ = side;
    returnStatus(true);
}

void Status::returnStatus(bool isRestart)
{
    // Restoring a charm would hand the unit back to its true side between two charms.
    const bool staysCharmed = isRestart && kind_->attr == "returned";
    if (kind_->restore && !staysCharmed)
        kind_->restore({*unit_, caster_, id(), value_, side_});
}

// The order matters: the group and the cleansing come first, even if the unit's debuff flag then
// turns the offer away.
void Statuses::addStatus(const StatusOffer& offer)
{
    if (offer.id == 0 || unit_.isWall() || (unit_.isDefBuild() && !offer.force))
        return;
    const int relic = offer.trial ? static_cast<int>(offer.trial->itemId) : 0;
    unit_.world().emit(StatusOffered{&unit_, offer.id, offer.level, offer.side, offer.factor, relic});

    // Built before anything is ended, so its value comes from the caster's attack as it is now.
    Status status(unit_, offer);
    // This also erases a held status of the same id in that group, which is then added anew
    // instead of renewed.
    if (status.getStatusModel().isConnect())
        endGroup(status.getStatusModel().getConnect());
    if (status.getStatusModel().isDebuff())
        cleanse();
    // While this flag is set, held statuses are not renewed either.
    if (unit_.debuff)
        return;

    if (const auto held = std::ranges::find(all_, offer.id, &Status::id); held != all_.end())
        return held->resetTime(offer.side);
    // timeSpan_ starts at 0, so this applies the first period at once; it also uses up two steps
    // of the full time.
    status.tick(2 * stepSeconds);
    all_.push_back(std::move(status));
}

void Statuses::endGroup(int group)
{
    const auto isOfGroup = [group](const Status& held) {
        return held.getStatusModel().getConnect() == group;
    };
    // Each is ended before it is erased, since destroying a Status restores nothing.
    for (Status& held : all_)
        if (isOfGroup(held))
            held.resetAttribute();
    std::erase_if(all_, isOfGroup);
}

// Ended statuses stay in the list, where a later offer of the same id can revive them.
void Statuses::cleanse()
{
    unit_.world().emit(StatusesHidden{&unit_});
    for (Status& held : all_)
        if (held.getStatusModel().getIsDebuffStatus())
            held.resetAttribute();
}

void Statuses::tick()
{
    // Life is checked before each status, as the one before may have killed the unit.
    for (Status& held : all_)
        if (unit_.isLive())
            held.tick(stepSeconds);
}

// A status that is held but has ended does not count.
bool Statuses::has(int status) const
{
    const auto held = std::ranges::find(all_, status, &Status::id);
    return held != all_.end() && held->isRunning();
}

} // namespace qv::battle
