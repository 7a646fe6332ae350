/*
 * Decides which clip a unit shows and when it ends. Requests go through avatarState(), which may
 * refuse them, and play() starts the accepted ones. animate() then runs the clip down each step,
 * and at its end the unit falls, walks on or returns to restClip_.
 */
#include "client/battle/rules/battle.h"
#include "client/battle/rules/fight_item.h"

namespace qv::battle
{

void FightItem::avatarState(Clip clip, bool showsHit)
{
    if (clip == Clip::beattack)
        world_.emit(Flinched{this});
    // Dying is final: no later request can replace it.
    if (!isNotWallAndBuild() || animName == Clip::dying)
        return;
    const bool cutsAttack = isSkill(clip) || clip == Clip::dying || clip == Clip::attack;
    if (isPlaying(Clip::attack) && !cutsAttack)
        return;
    if (isHero() && !world_.outcome())
        avatarSpeed = isSkill(clip) ? 1 : getAvatarSpeed();

    switch (clip) {
    case Clip::stop:
        // A walk finishes its round before the unit stops, unless standStill() has marked it
        // complete.
        if (animName == clip || isCasting() || isPlaying(Clip::walk))
            return;
        followSlowestAhead();
        break;
    case Clip::walk:
        if (animName == clip)
            return;
        break;
    case Clip::beattack:
        if (!showsHit || isHero())
            return;
        break;
    default:
        break;
    }
    play(clip);
}

void FightItem::standStill()
{
    isMove_ = false;
    if (animName == Clip::walk) {
        hasCompleted_ = true; // or it would tread on the spot until the round is over
        avatarState(Clip::stop);
    }
}

void FightItem::takeEndPose(Clip clip)
{
    restClip_ = clip;
    avatarSpeed = 1;
    if (animName != clip)
        avatarState(clip);
}

void FightItem::animate()
{
    if (knockBack_)
        slideBack();
    // This also keeps a finished dying clip from emitting Fell again.
    if (!isNotWallAndBuild() || (hasCompleted_ && !loops(animName)))
        return;
    clipLeft_ -= stepSeconds * avatarSpeed;
    if (clipLeft_ < hair)
        avatarAnimationEnd();
}

void FightItem::play(Clip clip)
{
    animName = clip;
    clipLeft_ = clipSeconds(clip, *this);
    hasCompleted_ = false;
    world_.emit(ClipBegan{this, clip});
}

void FightItem::avatarAnimationEnd()
{
    // Must come before avatarState(), which would otherwise refuse to stop a clip that still
    // counts as playing.
    hasCompleted_ = true;
    // Adding the length, rather than setting it, carries any overshoot into the next round.
    if (loops(animName))
        clipLeft_ += clipSeconds(animName, *this);

    if (animName == Clip::dying)
        world_.emit(Fell{this});
    else if (animName != restClip_ && !(animName == Clip::walk && isMove_))
        avatarState(restClip_);
}

double FightItem::getAvatarSpeed() const { return actionCD_ > 0 ? baseactionCD_ / actionCD_ : 1; }

} // namespace qv::battle
