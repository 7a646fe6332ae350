/*
 * Takes a unit through one step of the battle. step() ends early for a wall, dying, undo,
 * dispatch_, lost hit points, a knock-back or skillTime, tested in that order. What remains walks
 * or acts: walkOrStand() sets isMove_ from the neighbours that getRoundTile() finds, and speed(),
 * walk() and the action follow that flag. Positions change in moveTo(), which tells the world,
 * while checkGridIndex() brings the occupancy up to date on a later step.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"

namespace qv::battle
{
namespace
{

constexpr float longestStep = gridCW / 8;
constexpr float rightLimit = fieldWidth - gridCW;
constexpr int helpHaste = 10; // of those who walk in from outside
constexpr double auraSeconds = 2;
constexpr int knockBackWaits = 9; // steps
constexpr int knockBackSlides = 6;

} // namespace

void FightItem::step()
{
    tick += stepSeconds;
    if (isWall())
        return;
    // Before the test for isDying, so that statuses keep running on a dying unit.
    status_.tick();
    if (isDying)
        return;
    if (undo)
        return checkGridIndex();
    if (dispatch_)
        return dispatch_->onBuildTick(*this);
    if (hp <= 0)
        return removeFightItem();

    // repel is read only when no knock-back runs, so one that is raised during a slide stays set
    // and starts the next.
    if (!knockBack_ && std::exchange(repel, false))
        beginKnockBack();
    if (knockBack_)
        return;
    skillTime -= stepSeconds;
    if (skillTime > hair)
        return;

    // canMove() searches from tileX, so the tile must match the position first.
    checkGridIndex();
    const double dt = isHelpMove_ ? helpHaste * stepSeconds : stepSeconds;
    walkOrStand(dt);
    spreadAura(dt);
    // isMove_ is true for helpers even while they cast, hence the second test.
    if (isMove_ && !isCasting())
        walk(dt);
    else
        actWhenReady();
    // At half to full speed, so that a rank does not strike as one.
    actionCDTime_ += dt / 2 + world_.random().whole(0, static_cast<int>(500 * dt)) / 1000.0;
    if (isActiveBoss())
        world_.skills().onBossTickHandle(*this);
}

void FightItem::walkOrStand(double dt)
{
    isMove_ = isHelpMove_ || (canMove() && !isCasting() && !isPlaying(Clip::attack));
    if (isMove_) {
        if (animName != Clip::walk)
            avatarState(Clip::walk);
    } else if (animName != Clip::stop && targets_.empty()) {
        stopTime_ += dt;
        if (stopTime_ > 0.2 + hair) {
            avatarState(Clip::stop);
            stopTime_ = 0;
        }
    }
}

bool FightItem::canMove()
{
    if (_self == 0 && !isJingLingShouWei()) {
        std::erase_if(targets_, [](const FightItem* target) { return !target->isLive(); });
        if (!targets_.empty())
            return false;
    }
    getRoundTile(candidates_);
    const Rect body = getRect();
    for (const FightItem* other : candidates_.roundList) {
        if (!isAhead(*other) || !other->isLive())
            continue;
        // A friend blocks by touching, an enemy already by standing in the attack area.
        const bool isInTheWay = meet(body, other->getRect()) || (other->award != award && isInArea(*other));
        if (isInTheWay && !checkCanCross(*other))
            return false;
    }
    return true;
}

bool FightItem::checkCanCross(const FightItem& other) const
{
    const bool isEnemySoldier = other.award != award && !other.isHero() && other.isNotWallAndBuild();
    // With aSky 0 only flyers can be hit, with 1 only the ground; enemy soldiers that cannot be
    // hit do not hold a unit up, but heroes do.
    const bool cannotHit = (aSky == 0 && !other.fly) || (aSky == 1 && other.fly);
    if (!isHero() && isEnemySoldier && cannotHit)
        return true;
    if (fly && other.isDefBuild() && other.award == award)
        return true;
    return fly && aSky == 2 && !other.fly && !isInArea(other);
}

double FightItem::speed()
{
    if (!isMove_)
        return 0;
    _speed = std::max(_speed, 0.0);
    if (god_fightItem_ && !god_fightItem_->isLive())
        god_fightItem_ = nullptr;
    // A unit of speed 60 behind one of base speed 30 walks at 30; a faster one ahead changes
    // nothing.
    return god_fightItem_ ? std::min(_speed, god_fightItem_->baseSpeed) : _speed;
}

void FightItem::followSlowestAhead()
{
    god_fightItem_ = nullptr;
    const int column = award == Side::attacker ? tileX + numTilesX : tileX - 1;
    for (int row = tileY; row < tileY + numTilesY; ++row)
        for (const FightItem* other : world_.grids().at(column, row)) {
            if (other->award != award || !other->isLive() || !other->isNotWallAndBuild())
                continue;
            if (!god_fightItem_ || other->baseSpeed <= god_fightItem_->baseSpeed)
                god_fightItem_ = other;
        }
}

void FightItem::walk(double dt)
{
    // In a step of 1/30 second, speed 60 gives 2 pixels, and 240 would give 8 but is cut to 5.
    const float x = position.x + directionOf(award) * std::min(static_cast<float>(speed() * dt), longestStep);
    if (!isHelpMove_) {
        if (x >= 0)
            moveTo(std::min(x, rightLimit));
        return;
    }
    moveTo(x);
    if (award == Side::attacker ? x > gridCW : x < fieldWidth - gridW) {
        isHelpMove_ = false;
        standStill();
    }
}

void FightItem::moveTo(float x)
{
    if (x == position.x)
        return;
    position.x = x;
    world_.emit(Moved{this, knockBack_.has_value()});
}

void FightItem::actWhenReady()
{
    // The very slow look for their first target more often.
    if (baseactionCD_ >= 10)
        actionCD_ = isFirstFightted_ ? baseactionCD_ : 2;
    if (actionCDTime_ >= actionCD_ && !isCasting()) {
        actionCDTime_ = 0;
        doAction();
    }
}

void FightItem::spreadAura(double dt)
{
    atkaddSpan_ -= dt;
    if (!isJingLingShouWei() || atkaddSpan_ > hair)
        return;
    for (FightItem* ally : getRoundattMore())
        if (!ally->isJingLingShouWei() && !ally->isWall())
            ally->addStatus({att_more, level, Side::defender, this});
    atkaddSpan_ = auraSeconds;
    // The clip plays when pulses_ is 0, 3, 6 and so on, thus with every third aura, about six
    // seconds apart.
    if (pulses_++ % 3 == 0) {
        avatarState(Clip::attack);
        world_.emit(GuardPulsed{this});
    }
}

void FightItem::beginKnockBack()
{
    const float farthestRight = fieldWidth - (world_.isHaveBuild() ? 2 * gridW : gridW);
    // Gives 80 for an attacker at 100, and also for one at 60, who is thus moved forward.
    const float to = award == Side::attacker ? std::max<float>(position.x - gridCW, gridW)
                                             : std::min(position.x + gridCW, farthestRight);
    knockBack_ = {position.x, to};
}

void FightItem::slideBack()
{
    // Nothing moves for steps 1 to 9; steps 10 to 15 each cover a sixth of the way, measured from
    // the start, so the last lands exactly on the goal.
    const int slid = ++knockBack_->steps - knockBackWaits;
    if (slid > 0)
        moveTo(std::lerp(knockBack_->from, knockBack_->to, static_cast<float>(slid) / knockBackSlides));
    if (slid == knockBackSlides)
        knockBack_.reset();
}

void FightItem::checkGridIndex()
{
    const int column = whole(position.x / gridCW);
    if (column == tileX || isDying)
        return;
    // Removal goes by tileX, so it must come before the new column is stored.
    world_.grids().remove(*this);
    tileX = column;
    world_.grids().add(*this);
}

void FightItem::doreturn(Side side)
{
    if (isHero() || !isNotWallAndBuild())
        return;
    isTmp = true;
    if (std::exchange(award, side) == side)
        return;
    targets_.clear(); // they are its friends now
    world_.emit(Turned{this});
}

} // namespace qv::battle
