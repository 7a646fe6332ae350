/*
 * Plays one unit from its list of deeds. Each step() takes the deeds that are due and hands each
 * to the act() for its type, which changes the unit or emits the events that show it; then the
 * statuses run down. Once the unit is placed, only Hp deeds change its hit points, so numbers,
 * attacks and statuses leave them alone. Every fall goes through hp 0 to removeFightItem().
 */
#include "client/battle/rules/replay/fight_item_replay.h"

#include "client/battle/rules/replay/playback.h"

#include <algorithm>

namespace qv::battle
{
namespace
{

bool isCharm(const StatusModel& status) { return status.getAttr() == "returned"; }

} // namespace

FightItemReplay::FightItemReplay(Playback& playback, int id, Side side, const UnitRecord* record)
    : Unit(id), world_(playback)
{
    award = trueAward = side;
    isMine = side == Side::attacker; // it is seen as he saw it who recorded it
    hp = maxHP = record ? record->maxHP : 1;
    // Without a record the one hit point keeps it standing, and the empty list of deeds gives it
    // nothing to do.
    if (record) {
        level = record->level;
        deeds_ = record->deeds;
    }
}

void FightItemReplay::step()
{
    // The count goes up after its use, so the first call takes the deeds of step 0. A fallen unit
    // still has its other deeds played, such as the soldiers it summoned, but a further Hp would
    // fell it twice.
    takeDue(deeds_, timeNum_++, [this](const Deed& deed) {
        if (!isDying || !std::holds_alternative<deed::Hp>(deed))
            std::visit([this](const auto& done) { act(done); }, deed);
    });
    if (isDying)
        return;
    tick += stepSeconds;
    tickStatuses();
}

void FightItemReplay::standStill()
{
    // For the fallen, act() turns this clip away, so their dying clip plays on.
    if (animName != Clip::idle)
        act(Clip::stop);
}

// --- walking, striking and falling

void FightItemReplay::act(const deed::Move& move)
{
    if (!isNotWallAndBuild())
        return;
    // The way is signed: from 500 to 480 it is -20, and for a side whose direction is 1 the
    // product is below 0, which marks a move backwards.
    const float way = static_cast<float>(move.x) - std::exchange(position.x, static_cast<float>(move.x));
    tileX = whole(position.x / gridCW);
    world_.emit(Moved{this, way * static_cast<float>(directionOf(award)) < 0});
}

void FightItemReplay::act(Clip clip)
{
    // Comes before the check below, so walls and buildings flinch too, though they play no clips.
    if (clip == Clip::beattack)
        world_.emit(Flinched{this});
    if (!isNotWallAndBuild() || isDying || (loops(clip) && clip == animName))
        return;
    // The fall takes the same path as a recorded 0, with its change of hit points and its events.
    if (clip == Clip::dying)
        return act(deed::Hp{0});
    if (clip != Clip::attack) // that one's pace comes with its attack
        avatarSpeed = 1;
    animName = clip;
    world_.emit(ClipBegan{this, clip});
}

void FightItemReplay::act(const deed::Number& number)
{
    const bool isHeal = number.kind == Hit::Kind::heal;
    world_.emit(Hit{this, number.kind, number.amount});
    if (!isHeal)
        world_.emit(Flinched{this});
    // onWallHit() subtracts what it gets, so a heal of 30 is passed as -30 and raises the city's
    // hit points.
    if (isWall())
        world_.onWallHit(trueAward, isHeal ? -number.amount : number.amount);
}

void FightItemReplay::act(const deed::Hp& change)
{
    hp = std::min(change.hp, maxHP);
    world_.emit(HpChanged{this, hp, hp > 0});
    if (hp == 0)
        removeFightItem();
}

void FightItemReplay::removeFightItem()
{
    isDying = true;
    // A building has no dying clip to wait for, so it has fallen at once. The others fall when the
    // clip is over.
    if (isDefBuild()) {
        world_.emit(Died{this});
        return world_.emit(Fell{this});
    }
    animName = Clip::dying;
    avatarSpeed = 1;
    world_.emit(ClipBegan{this, animName});
    world_.emit(Died{this});
    world_.emitAfter(clipSeconds(animName, *this), Fell{this});
}

void FightItemReplay::act(const deed::Attack& launch)
{
    const Unit* target = world_.getPlayAttackTarget(launch.targetSide, launch.targetIndex);
    if (!target || !isNotWallAndBuild())
        return;
    const AttackRecord& attack = launch.attack;
    avatarSpeed = attack.avatarSpeed;
    world_.emit(Launched{this, target, attack});
    // The step of the launch is the first of the wind-up.
    const double windUp = std::ceil(attack.delay * stepsPerSecond - hair - 1) * stepSeconds;
    // A delay of 0.5 s is 15 steps; less the step of the launch, the flight begins 14 steps from
    // now. The hair keeps a product just above 15 from being rounded up to 16.
    world_.emitAfter(windUp, FlightBegan{this, target, attack.speed});
    // The speed is the flight's length in seconds. It counts as at least one step, so the blow
    // lands after the flight has begun.
    world_.emitAfter(windUp + std::max(attack.speed, stepSeconds), Struck{this, target});
}

// --- skills

void FightItemReplay::act(const deed::Skill& cast)
{
    world_.showCast({cast.id, cast.level, award, cast.point, this});
}

void FightItemReplay::act(const deed::SkillAnim& hit)
{
    if (const int skill = world_.castSkillShowing(hit.name); skill != 0)
        world_.emit(SkillHit{this, skill});
}

void FightItemReplay::act(const Arrival& soldier) { world_.onCreateSoldierHandle(soldier, *this); }

// --- statuses

template <class Which>
void FightItemReplay::endStatuses(Which which)
{
    std::erase_if(statuses_, [&](const StatusReplay& held) {
        if (!which(held))
            return false;
        world_.emit(StatusEnded{this, static_cast<int>(held.model.getId())});
        if (isCharm(held.model))
            face(trueAward);
        return true;
    });
}

void FightItemReplay::act(const deed::Status& offer)
{
    const StatusModel model(offer.id, offer.level);
    if (model.isConnect())
        endStatuses([&](const StatusReplay& held) { return held.model.getConnect() == model.getConnect(); });
    if (model.isDebuff()) {
        world_.emit(StatusesHidden{this});
        endStatuses([](const StatusReplay& held) { return held.model.getIsDebuffStatus(); });
    }
    // The record has every offer, also those that a cleansed unit turned away.
    if (std::ranges::any_of(statuses_, &StatusModel::isDebuff, &StatusReplay::model))
        return;
    // The same status offered again starts afresh, without a StatusEnded, because it goes on.
    std::erase_if(statuses_, [&](const StatusReplay& held) { return held.model.getId() == offer.id; });
    statuses_.push_back({model, model.time()});
    if (isCharm(model))
        face(offer.side);
}

void FightItemReplay::tickStatuses()
{
    // Ending comes before applying. A status of 3 s with a span of 1 s is applied at its ticks 1,
    // 31 and 61, and at the 91st it ends before a fourth time.
    endStatuses([](const StatusReplay& held) { return held.timeAll <= hair; });
    for (auto& [model, timeAll, timeSpan] : statuses_) {
        timeAll -= stepSeconds;
        timeSpan -= stepSeconds;
        if (timeSpan > hair)
            continue;
        timeSpan = model.span();
        world_.emit(StatusApplied{this, static_cast<int>(model.getId()), timeSpan >= 1 ? timeAll : 0,
                                  timeSpan, model.time()});
    }
}

/// Or the charmed would walk backwards, and strike at who stands behind them.
void FightItemReplay::face(Side side)
{
    // The exchange comes last, so heroes, walls and buildings keep their side, and only a real
    // change of side is told.
    if (!isHero() && isNotWallAndBuild() && std::exchange(award, side) != side)
        world_.emit(Turned{this});
}

} // namespace qv::battle
