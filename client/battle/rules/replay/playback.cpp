/*
 * Plays a whole battle from its record. The constructor places both armies, the walls and the
 * buildings and lets them take their deeds of step 0. After that each step() fires the delayed
 * events that are due, moves the clock on, brings help, city hit points, cards and items up to
 * date, has every unit play its own deeds, and publishes the events. The spans of what is still to
 * come point into the record, which replay_ keeps alive. After the outcome is set only the delayed
 * events go on.
 */
#include "client/battle/rules/replay/playback.h"

#include "client/battle/rules/skills/aim.h"
#include "client/battle/rules/skills/cast_timing.h"
#include "client/rules/row_or_blank.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

// This order is also the order in which the units are placed, and so the one in which they take
// their steps.
constexpr Side bothSides[] = {Side::defender, Side::attacker};

// The last step goes to exactly 0, so no tiny remainder or negative time is left.
void countDown(double& seconds) { seconds = seconds > stepSeconds + hair ? seconds - stepSeconds : 0; }

/// Seconds from a cast to the first step after that moment of its clock.
double justPast(double moment) { return moment - castClockStart + stepSeconds / 100; }

// With a rise from 2 to 5 between steps 30 and 60, step 40 gives 2 + 3 * 10 / 30 = 3. A rise that
// starts and ends at the same step is answered by the first two checks and never reaches the
// division.
double energyAt(const EnergyRise& rise, int step)
{
    if (step >= rise.end)
        return rise.to;
    if (step <= rise.start)
        return rise.from;
    return std::lerp(rise.from, rise.to, static_cast<double>(step - rise.start) / (rise.end - rise.start));
}

void apply(CardChange::Kind change, Card& card)
{
    using Kind = CardChange::Kind;
    // A death also puts out the light, as it goes on to the last branch. A place without a skill
    // can't die, and a card that isn't usable stays dark even when the record lights it.
    if (change == Kind::died && card.skill != 0)
        card.state = Card::State::dead;
    if (change == Kind::played)
        card.cooldown = cardCooldown;
    else
        card.isLit = change == Kind::lit && card.state == Card::State::usable;
}

} // namespace

// --- placing

Playback::Playback(std::shared_ptr<const Replay> replay)
    : Field(TYPE_REPLAY),
      replay_(std::move(replay)),
      cardChanges_(replay_->hand.cards),
      itemUses_(replay_->hand.items),
      energy_(replay_->hand.energy)
{
    hand_ = replay_->hand.dealt;
    timeLeft_ = replay_->gameEndTime;
    for (const Side side : bothSides) {
        setArmy(side);
        setCity(side);
    }
    // The key of each row must still be free, since what place() returns is used at once.
    for (const auto& [row, id] : replay_->build)
        place(Side::defender, buildingKey(row), defBuildId, buildingPlace(row))->buildId = id;
    // Step 0 is played here while steps_ is still 0. From then on these units' own counts agree
    // with steps_, and the first tick plays their deeds of step 1.
    tickUnits(); // what they began with
    publishEvents();
}

void Playback::setArmy(Side side)
{
    // Records under higher keys belong to walls, buildings and later arrivals, which are placed by
    // other means.
    for (const auto& [cell, unit] : replay_->of(side).units)
        if (cell < formationCells)
            place(side, cell, unit.id, formationPlace(side, cell, UnitConfig(unit.id).numTilesX))->isInArmy =
                true;
    for (int row = 0; row < gridNH; row += 2)
        place(side, wallKey(side, row), wallId, wallPlace(side, row));
}

void Playback::setCity(Side side)
{
    const SideRecord& record = replay_->of(side);
    sideOf(side).wallHp = record.wallHp;
    // The top bar may have shown more than the city had.
    const bool isTold = !record.wallHp.empty() && record.wallHp.front().step == 0;
    // The hit points at the start are also taken as the city's maximum, above which onWallHit()
    // doesn't heal.
    const int hp = isTold ? record.wallHp.front().entry : static_cast<int>(record.party.hp);
    cityOf(side) = {hp, hp, record.party.nationId};
    emit(CityHp{side, hp});
}

Unit* Playback::place(Side side, int index, int id, Point at, const Unit* by)
{
    // An index stays taken after its unit has fallen, so a blow still in flight finds its target.
    if (getPlayAttackTarget(side, index))
        return nullptr;
    const std::map<int, UnitRecord>& records = replay_->of(side).units;
    const auto found = records.find(index);
    // A record under this index for another id is not this unit's. Then the unit only stands
    // there.
    const UnitRecord* record = found != records.end() && found->second.id == id ? &found->second : nullptr;

    Unit& unit = *allItems_.emplace_back(std::make_unique<FightItemReplay>(*this, id, side, record));
    unit.index = index;
    unit.position = at;
    unit.tileX = whole(at.x / gridCW);
    unit.tileY = whole(at.y / gridCH);
    unit.drawOrder = drawPriority(unit, side, unit.tileX, unit.tileY);
    sideOf(side).byIndex[index] = &unit;
    enlist(unit, by);
    return &unit;
}

void Playback::onCreateSoldierHandle(const Arrival& soldier, const Unit& by)
{
    const Point at = summonPlace(soldier.side, soldier.tileY, by.isDefBuild());
    if (Unit* unit = place(soldier.side, soldier.index, soldier.id, at, &by)) {
        // Set from the arrival, because a unit without a record has no level of its own.
        unit->level = soldier.level;
        unit->isTmp = true;
    }
}

void Playback::onCountryHelpHandle(Side side)
{
    const SideRecord& record = replay_->of(side);
    // The exchange is last in the chain, so the flag is set only when the help does come, and it
    // comes once.
    if (record.help.empty() || steps_ < record.helpStep || std::exchange(sideOf(side).hasHelpCome, true))
        return;
    for (const Arrival& soldier : record.help) {
        // The tile is counted from the first column of the help's own ground, as Recorder writes
        // it, and not from the edge of the field.
        const Point at = helpPlace(side, soldier.tileY * helpColumns + soldier.tileX);
        if (Unit* unit = place(side, soldier.index, soldier.id, at)) {
            unit->level = soldier.level;
            unit->isTmp = unit->isCountryHelp = true;
        }
    }
    emit(HelpCame{side});
}

bool Playback::isHelpWaiting() const
{
    return replay_->attacker.mayBeHelped && !sideOf(Side::attacker).hasHelpCome;
}

const Unit* Playback::getPlayAttackTarget(Side trueAward, int index) const
{
    const auto found = sideOf(trueAward).byIndex.find(index);
    return found == sideOf(trueAward).byIndex.end() ? nullptr : found->second;
}

// --- a step

void Playback::step()
{
    agenda_.step();
    if (!outcome_)
        tick();
    publishEvents();
}

void Playback::tick()
{
    // Worked out from the whole number of steps, so that rounding errors don't add up over a long
    // battle.
    clock_ = static_cast<double>(++steps_) / stepsPerSecond;
    timeLeft_ = std::max(replay_->gameEndTime - clock_, 0.0);
    for (const Side side : bothSides) {
        onCountryHelpHandle(side);
        takeDue(sideOf(side).wallHp, steps_, [&](int hp) { setCityHp(side, hp); });
    }
    onSkillProgress();
    onItemsTick();
    tickUnits();
    // With an end at 60 s, step 1800 is still played in full and step 1801 stops the battle after
    // its deeds.
    if (steps_ > replay_->gameEndTime * stepsPerSecond)
        stop();
}

void Playback::tickUnits()
{
    // The size is read anew each time round, so a soldier summoned in this pass takes his own step
    // 0 in it. The index stays good when the list grows.
    for (size_t serial = 0; serial < allItems_.size(); ++serial) // they bring more meanwhile
        allItems_[serial]->step();
}

void Playback::stop()
{
    if (outcome_)
        return;
    outcome_ = Outcome{.winner = replay_->fightResult ? Side::attacker : Side::defender,
                       .fightResult = replay_->fightResult,
                       .battleTime = replay_->gameEndTime,
                       .attacker = replay_->attacker.result,
                       .defender = replay_->defender.result};
    // The cities keep the hit points that were last shown, also when the viewer stops early, while
    // the winner is the recorded one.
    outcome_->attacker.cityHp = city(Side::attacker).hp;
    outcome_->defender.cityHp = city(Side::defender).hp;
    for (const std::unique_ptr<FightItemReplay>& unit : allItems_)
        unit->standStill();
    emit(Ended{});
}

void Playback::emitAfter(double seconds, Event event)
{
    agenda_.after(seconds, [this, event = std::move(event)] { emit(event); });
}

// --- the cities

void Playback::setCityHp(Side side, int hp)
{
    cityOf(side).hp = hp;
    emit(CityHp{side, hp});
}

void Playback::onWallHit(Side side, int amount)
{
    // When the record has a series for the walls, that series alone sets the hit points; counting
    // the blows as well would take them twice. Otherwise a city at 70 of 100 healed by 50 stops at
    // 100.
    if (!replay_->hasWallSeries)
        setCityHp(side, std::max(std::min(city(side).hp - amount, city(side).maxHp), 0));
}

// --- casts, cards and items

void Playback::showCast(const CastBegan& cast)
{
    castSkills_.insert(cast.skill);
    emit(cast);
    const SkillModel skill(cast.skill, cast.level);
    const SkillRow& row = skill.getConfig();
    // A summon marks its gates and launches nothing else.
    if (row.isSummon()) {
        for (const Point gate : aim(*this, skill, cast.side, cast.point).gates)
            emitAfter(justPast(gatesOpenAt * row.delay), SummonMarked{cast.skill, cast.side, gate});
        return;
    }
    const CastLaunched launched{cast.skill, cast.side, cast.point, castArea(row, cast.point, cast.side),
                                cast.caster};
    // A cast from a scroll has no caster whose gesture must be awaited, so it is launched at once.
    if (cast.caster)
        emitAfter(justPast(launchEvery + row.delay), launched);
    else
        emit(launched);
}

int Playback::castSkillShowing(std::string_view visual2) const
{
    const auto shows = [visual2](int skill) { return rowOrBlank<SkillRow>(skill).visual2 == visual2; };
    // The set is sorted by id, so of several cast skills with the same visual the lowest id is
    // given.
    const auto found = std::ranges::find_if(castSkills_, shows);
    return found == castSkills_.end() ? 0 : *found;
}

void Playback::onSkillProgress()
{
    // A rise holds until the next one starts. The last is never dropped, so the energy stays at
    // its end value.
    while (energy_.size() > 1 && energy_[1].start <= steps_)
        energy_ = energy_.subspan(1);
    if (!energy_.empty())
        hand_.energy = energyAt(energy_.front(), steps_);

    // Counted down before the changes are taken, so that a cooldown that begins in this step isn't
    // shortened by it.
    for (Card& card : hand_.cards)
        countDown(card.cooldown);
    takeDue(cardChanges_, steps_, [this](const CardChange& change) {
        apply(change.kind, hand_.cards[static_cast<size_t>(change.card)]);
        if (change.kind == CardChange::Kind::played)
            emit(CardPlayed{change.card});
    });
}

void Playback::onItemsTick()
{
    for (ItemSlot& slot : hand_.items)
        countDown(slot.cooldown);
    takeDue(itemUses_, steps_, [this](const ItemUse& use) {
        const auto slot = std::ranges::find(hand_.items, use.item, &ItemSlot::item);
        if (slot == hand_.items.end())
            return;
        slot->count = std::max(slot->count - 1, 0);
        // When the last one is used up there is nothing left to wait for, so no cooldown starts.
        slot->cooldown = slot->count > 0 ? slot->cd : 0;
        emit(ItemUsed{slot->item, slot->skill, slot->isScroll, use.point});
        if (slot->isScroll)
            showCast({.skill = slot->skill, .point = use.point});
    });
}

} // namespace qv::battle
