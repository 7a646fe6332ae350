/*
 * Runs a battle in fixed steps, from placing the armies to the outcome. Each step first moves
 * animations, cooldowns and the agenda, which go on during holds and after the end; only then, if
 * nothing holds the battle, does it look for a fallen city or let the units act in `tick`.
 * Commands change the state between steps, and their events are published with the next one.
 * `outcome_` is the switch: once `end` has set it, no unit acts any more, though delayed hits
 * still land.
 */
#include "client/battle/rules/battle.h"

#include "client/battle/rules/fight_item.h"

namespace qv::battle
{

// The base reads `start.kind` before `start` is moved from. The seed is then read from `start_`,
// which must therefore stay declared before `random_`.
Battle::Battle(BattleStart start) : Field(start.kind), start_(std::move(start)), random_(start_.seed)
{
    load();
    skills_.deal();
    relics_.onHeroTownAddHandle();
    publishEvents();
}

Battle::~Battle() = default;

// --- a step

void Battle::step()
{
    // The tutorial has its say between the fall of a city and the end, so there the fall shows a step
    // earlier.
    const bool hadFallen = hasCityFallen();
    for (const std::unique_ptr<FightItem>& unit : allItems_)
        unit->animate();
    skills_.coolDown();
    agenda_.step();

    if (!outcome_ && !isHeld(Hold::pause) && !isHeld(Hold::tutorial) && !reports_.holdsBattle()) {
        // A tie goes to the defender: if both cities have fallen to the same hp, the attacker is
        // not ahead.
        const bool isAttackerAhead = city(Side::defender).hp < city(Side::attacker).hp;
        if (isTutorial(kind()) ? hadFallen : hasCityFallen())
            end(EndReason::cityFell, isAttackerAhead ? Side::attacker : Side::defender);
        else
            tick();
    }
    publishEvents();
}

void Battle::tick()
{
    clock_ = static_cast<double>(++steps_) / stepsPerSecond;
    takeFromTimer(1);
    // The battle ends as soon as less than a full second is left: at 30 steps a second, 30 steps
    // left still play and 29 do not.
    if (timeLeft_ < 1)
        return end(EndReason::timeOut, Side::defender);
    // Placed after the timer on purpose: a lost connection stops the units, but the battle's time
    // runs on. Pause and tutorial holds never get this far, so they stop the clock too.
    if (isHeld(Hold::network))
        return;
    if (isArmyLost())
        return end(EndReason::armyLost, Side::defender);

    skills_.tickCasts();
    tickUnits(Side::attacker);
    tickUnits(Side::defender);
    skills_.tickHand();
    tickWindUps();
    if (!isTutorial(kind()) && kind() != TYPE_PK)
        reports_.step(*this);
    skills_.doDefAISkillControl();
}

void Battle::takeFromTimer(int64_t steps)
{
    stepsLeft_ = std::max<int64_t>(stepsLeft_ - steps, 0);
    timeLeft_ = static_cast<double>(stepsLeft_) / stepsPerSecond;
}

void Battle::tickUnits(Side side)
{
    // Works on a copy, since placing a unit changes `items` and would upset the loop. A unit
    // placed for this side during the pass takes its first step in the next one.
    ticking_ = items(side); // a building adds to them meanwhile
    for (FightItem* unit : ticking_)
        if (!unit->isDying)
            unit->step();
}

void Battle::tickWindUps()
{
    // Closes the gaps in place and keeps the order of launching, so that attacks ready in the same
    // step enter the agenda in that order.
    size_t kept = 0;
    for (AttackItem& attack : windUps_)
        if (!attack.windUp())
            windUps_[kept++] = attack;
    windUps_.erase(windUps_.begin() + static_cast<ptrdiff_t>(kept), windUps_.end());
}

void Battle::damageCity(Side side, int amount)
{
    int& hp = cityOf(side).hp;
    hp -= amount;
    if (isTutorial(kind()) && side == Side::attacker) // its story tells which city falls
        hp = std::max(hp, 1);
    emit(CityHp{side, city(side).hp});
    // The defender's help comes by itself with the first damage to his city, as `CallHelp` serves
    // only the attacker.
    if (side == Side::defender && !sideOf(side).usedHelp && !armyOf(side).help.empty() && !outcome_)
        bringHelp(side);
}

// --- the end

bool Battle::hasCityFallen() const { return city(Side::attacker).hp <= 0 || city(Side::defender).hp <= 0; }

bool Battle::isArmyLost() const
{
    const auto fights = [](const FightItem* unit) { return !unit->isWall() && unit->isLive(); };
    // An attacker with guild soldiers cannot lose this way, even after they were called and have
    // died; his battle runs on until a city falls or time is up.
    return !isCountryHelp() && std::ranges::none_of(items(Side::attacker), fights);
}

void Battle::end(EndReason reason, Side winner)
{
    // `fightResult` is seen from the player's side, which may be the defender's, while `winner`
    // names the side itself.
    outcome_ = Outcome{.reason = reason,
                       .winner = winner,
                       .fightResult = winner == playerSide(),
                       .invalid = reason == EndReason::left && isUntouched(),
                       .battleTime = battleSeconds - static_cast<int>(timeLeft_),
                       .attacker = armyResult(Side::attacker),
                       .defender = armyResult(Side::defender)};
    haltAll();
    emit(Ended{});
}

void Battle::haltAll()
{
    for (const std::unique_ptr<FightItem>& unit : allItems_)
        unit->standStill();
}

ArmyResult Battle::armyResult(Side side) const
{
    ArmyResult result{.cityHp = city(side).hp, .usedHelp = sideOf(side).usedHelp};
    // Groups the dead by id: three fallen units of id 7 make one entry with `lossSoldier` 3 and
    // the level of the first one found. The map also gives the losses a fixed order, by id.
    std::map<int, Loss> losses;
    for (const FightItem* unit : items(side)) {
        if (!unit->isInArmy)
            continue;
        if (unit->isLive())
            result.survivors[unit->index] = unit->id;
        else
            ++losses.try_emplace(unit->id, Loss{unit->id, 0, unit->level}).first->second.lossSoldier;
    }
    for (const auto& [id, loss] : losses)
        result.losses.push_back(loss);
    return result;
}

// --- commands

Result<void> Battle::give(const Command& command)
{
    return std::visit([this](const auto& order) { return obey(order); }, command);
}

Result<void> Battle::obey(const CallHelp&)
{
    if (!canCallHelp())
        return fail("there is no help to call");
    bringHelp(Side::attacker);
    return {};
}

Result<void> Battle::obey(const SetHold& order)
{
    holds_[static_cast<size_t>(order.hold)] = order.isOn;
    if (order.hold == Hold::tutorial && order.isOn)
        haltAll();
    return {};
}

Result<void> Battle::obey(const Away& order)
{
    // Clamped before the multiplication, so a negative absence gives no time back and a huge one
    // cannot overflow. If the time is used up, the next `tick` ends the battle, not this command.
    if (!outcome_)
        takeFromTimer(std::clamp<int64_t>(order.seconds, 0, battleSeconds) * stepsPerSecond);
    return {};
}

Result<void> Battle::obey(const ReportAnswered&)
{
    reports_.onAnswer();
    return {};
}

Result<void> Battle::obey(const Leave&)
{
    if (outcome_)
        return fail("the battle is over");
    // Leaving hands the win to the other side, also when the battle counts as invalid.
    end(EndReason::left, opposite(playerSide()));
    return {};
}

Result<void> Battle::obey(const TakeEndPoses&)
{
    if (!outcome_)
        return fail("the battle is not over");
    for (const std::unique_ptr<FightItem>& unit : allItems_)
        if (unit->isLive())
            unit->takeEndPose(unit->trueAward == outcome_->winner ? Clip::idle : Clip::stop);
    return {};
}

// --- questions

bool Battle::isCountryHelp() const { return isCountryHelpOpen(kind()) && !start_.attacker.help.empty(); }

bool Battle::canCallHelp() const { return isCountryHelp() && !sideOf(Side::attacker).usedHelp && !outcome_; }

bool Battle::isUntouched() const
{
    // Damage to a city that still stands does not matter here, nor does the death of units outside
    // the army.
    const auto hasFallen = [](const Unit* unit) { return unit->isInArmy && !unit->isLive(); };
    return kind() == TYPE_OCCUPY && !hasCityFallen() && std::ranges::none_of(units(), hasFallen);
}

std::map<int, int> Battle::formation(Side side) const
{
    std::map<int, int> ids;
    for (const FightItem* unit : items(side))
        if (unit->isInArmy)
            ids[unit->index] = unit->id;
    return ids;
}

FightItem* Battle::unit(int serial) const
{
    // The serial is the index in `allItems_`, so entries must not be removed or reordered during a
    // battle.
    return serial >= 0 && serial < std::ssize(allItems_) ? allItems_[serial].get() : nullptr;
}

bool Battle::hasHelpAlive(Side side) const { return std::ranges::any_of(sideOf(side).help, &Unit::isLive); }

bool Battle::isHaveBuild() const
{
    const auto stands = [](const FightItem* unit) { return unit->isDefBuild() && unit->isLive(); };
    return std::ranges::any_of(items(Side::defender), stands);
}

Outcome playOut(Battle& battle)
{
    // Each step is followed by an answer, because an unanswered report can hold the battle and its
    // timer. With the timer running, the loop ends at the latest by time-out; a battle under a
    // pause or tutorial hold would never get there.
    while (!battle.outcome()) {
        battle.step();
        ensure(battle.give(ReportAnswered{}).ok(), "a battle refused the answer to its report");
    }
    return *battle.outcome();
}

} // namespace qv::battle
