// The movements of a battle. Each goes from the way somebody rests through a few key poses.

#include "art/figures/pose.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

constexpr float pi = std::numbers::pi_v<float>;
constexpr int right = 0, left = 1;

/// An arm with what it holds; see Pose.
struct Arm {
    float forward, elbow, spread, points, tips = 0, twist = 0;
};

// A part of 0 changes nothing and 1 reaches the goal; from 10 towards 140, 0.5 gives 75. Calls in
// a row build on each other, so the later one wins when its part is 1.
void approach(float& value, float goal, float part) { value += (goal - value) * part; }

// Tips and twist left out of `arm` are 0 and are pulled there too. To keep a twist, pass the
// present one, as `cast` and `cheer` do.
void move(Pose& pose, int side, const Arm& arm, float part)
{
    approach(pose.arms[side], arm.forward, part);
    approach(pose.elbows[side], arm.elbow, part);
    approach(pose.spread[side], arm.spread, part);
    approach(pose.points[side], arm.points, part);
    approach(pose.tips[side], arm.tips, part);
    approach(pose.twists[side], arm.twist, part);
}

/// It keeps what it holds as it is: a shield, a book.
void lift(Pose& pose, int side, float forward, float spread, float part)
{
    approach(pose.arms[side], forward, part);
    approach(pose.spread[side], spread, part);
}

void step(Pose& pose, float degrees, float part)
{
    approach(pose.legs[right], degrees, part);
    approach(pose.legs[left], -degrees, part);
}

/// The trunk and legs go with the arm.
void throwWeight(Pose& pose, float back, float out, float force)
{
    // At the height of the blow `back` is 0 and `out` is 1, so the second call decides. Turn and
    // nod are added to what the pose has, but lunge and wind are set, so additions to those two
    // must come after this call.
    approach(pose.lean, -15 * force, back);
    approach(pose.lean, 16 * force, out);
    approach(pose.look, 14 * out, std::max(back, out));
    pose.nod -= 17 * force * out; // its eyes stay on the foe
    pose.turn += force * (14 * back - 16 * out);
    pose.lunge = force * (0.15f * out - 0.06f * back);
    pose.wind = 1.5f * out - 0.6f * back;
    step(pose, -12 * force, back);
    step(pose, 26 * force, out);
}

void shoot(Pose& pose, float moment)
{
    const float aimed = rise(-0.1f, 0.22f, moment) - rise(0.7f, 1.05f, moment);
    // The string is fully drawn at 0.38 and let go by 0.5, the moment of the hit.
    const float drawn = rise(0.1f, 0.38f, moment), loosed = rise(0.38f, 0.5f, moment);
    move(pose, left, {96, 0, -14, -6, 0, -18}, aimed);
    // Drawing bends the elbow from 20 to 118 degrees and takes the arm from 76 back to -8; the
    // release carries it on to -38.
    move(pose, right, {76 - 84 * drawn - 30 * loosed, 20 + 98 * drawn, 10 + 40 * drawn, 84}, aimed);
    approach(pose.look, 8, aimed);
    approach(pose.lean, -9 * drawn + 13 * loosed, aimed);
    pose.turn -= 8 * aimed;
    step(pose, -14, aimed);
    // Of 8 frames, 4 to 6 show the hand empty; in the last one it holds an arrow again, ready for
    // the next round.
    pose.hasLetGo = moment >= 0.5f && moment < 0.8f;
}

void strike(Pose& pose, float moment, Blow blow, Stance stance)
{
    const float back = drawnBack(moment), out = struckOut(moment);
    const float spent = rise(0.5f, 0.62f, moment); // the blade goes on a little
    // The trail is full at 0.5, where the blow lands, and fades to 0.45 as the blade goes on. Of 8
    // frames, only 4 and 5 show it.
    const float trail = moment < 0.5f || moment > 0.7f ? 0 : 1 - 0.55f * spent;
    // A spread of 58 becomes 11.6 for two hands.
    const float inward = stance == Stance::TwoHands ? 0.2f : 1; // the other hand must reach the hilt
    switch (blow) {
    case Blow::TwoCuts:
        // Only the left hand is moved here. The case below adds the cut of the right hand and the
        // weight of the body for both kinds of blow.
        move(pose, left, {60, 30, 30, 70}, back);
        move(pose, left, {-50, 30, 50, -60}, out);
        [[fallthrough]];
    case Blow::Cut:
        move(pose, right, {140, 40, 58 * inward, -62, 16}, back);
        move(pose, right, {88 - 30 * spent, 8, 20 * inward, 72 + 30 * spent}, out);
        throwWeight(pose, back, out, 1);
        pose.arc = trail;
        break;
    case Blow::Thrust:
        move(pose, right, {-62, 96, 34, 98}, back);
        move(pose, right, {92, 4, 16, stance == Stance::Ride ? 76.0f : 66.0f}, out);
        throwWeight(pose, back, out, 1);
        pose.arc = trail;
        break;
    case Blow::Spell:
        move(pose, right, {84, 40, 62, -20, 14}, back);
        move(pose, right, {76, 14, 26, 40}, out);
        lift(pose, left, 70, 50, std::max(back, out));
        throwWeight(pose, back, out, 0.6f);
        pose.flash = 0.45f * back + 0.9f * trail;
        break;
    case Blow::Drop:
        move(pose, right, {150, 30, 50, 0}, back);
        move(pose, right, {84, 0, 24, 60}, out);
        throwWeight(pose, back, out, 0.6f);
        // What is dropped stays gone to the end of the clip, unlike the arrow in `shoot`.
        pose.hasLetGo = moment >= 0.5f;
        break;
    case Blow::Drum:
        for (const int side : {right, left}) {
            move(pose, side, {130, 30, 60, -20, 20}, back);
            move(pose, side, {36, 20, 46, 110, 26}, out);
        }
        throwWeight(pose, back, out, 0.6f);
        break;
    case Blow::Smash: // giants follow an arm only in part
        for (const int side : {right, left}) {
            lift(pose, side, 235, 20, back);
            lift(pose, side, 105, 20, out);
        }
        throwWeight(pose, back, out, 1);
        break;
    case Blow::Shoot:
        return shoot(pose, moment);
    }
    // A spell is cast without a cry. Shooting has returned before this line, so it has none
    // either.
    if (blow != Blow::Spell && out > 0.6f)
        pose.cries = -1;
}

void run(Pose& pose, float moment)
{
    const float wave = std::sin(moment * 2 * pi);
    step(pose, runningStep * wave, 1);
    pose.straddle = std::min(pose.straddle, 8.0f);
    for (const int side : {right, left}) {
        // An arm swings against the leg of its own side. The swing is added to the arm at rest, so
        // that a weapon or shield keeps its usual hold.
        const float swung = 16 * (side == right ? -wave : wave);
        pose.arms[side] += swung + 8;
        pose.points[side] += 16 - swung / 2;
    }
    pose.lean = 9;
    pose.nod = -6;
    pose.look = 6;
    pose.turn += 5 * wave;
    pose.wind = 1.2f + 0.5f * wave;
    // It rises twice in a round, once for each step.
    pose.hop = 0.03f * std::abs(wave);
}

/// It gathers itself, holds its weapon to the sky, and lets go after four fifths.
void cast(Pose& pose, float moment, Blow blow)
{
    // The three phases overlap at their ends, so that one flows into the next: it crouches until
    // 0.3, is raised in full from 0.35 to 0.7, and releases fully at 0.8, which is frame 8 of 10.
    const float crouched = rise(-0.1f, 0.1f, moment) - rise(0.1f, 0.3f, moment);
    const float raised = rise(0.1f, 0.35f, moment) - rise(0.7f, 0.8f, moment);
    const float released = rise(0.7f, 0.8f, moment) - rise(0.8f, 1.05f, moment);
    move(pose, right, {120, 20, 70, 0, 20, pose.twists[right]}, raised);
    lift(pose, left, 80, 70, raised);
    move(pose, right, {80, 6, 20, blow == Blow::Spell ? 44.0f : 72.0f}, released);
    // Comes before the changes to lean, nod and wind below, as it would overwrite the wind and
    // pull the lean elsewhere.
    throwWeight(pose, 0, released, 0.9f);
    pose.lean += 14 * crouched - 9 * raised;
    pose.nod += 10 * crouched - 10 * raised;
    pose.hop = 0.16f * raised * rise(0.1f, 0.7f, moment);
    pose.wind += raised * (0.8f + 0.6f * std::sin(moment * 5 * pi));
    pose.flash = std::max(raised * rise(0.1f, 0.7f, moment), released) * 1.15f;
    pose.cries = released > 0.5f ? -1 : 0;
}

void flinch(Pose& pose, float force)
{
    pose.lean -= 20 * force;
    pose.nod -= 10 * force;
    pose.lunge = -0.06f * force;
    pose.eyesShut = true;
    for (const int side : {right, left})
        pose.spread[side] += 16 * force;
}

/// It reels, is thrown on its back, and lies where it stood.
void fall(Pose& pose, float moment)
{
    const float fallen = rise(0.05f, 0.62f, moment), limp = rise(0.5f, 0.8f, moment);
    // The shock is strongest at the start and gone when the body lies. `flinch` sets the lunge, so
    // it must run before the line that adds to it; the eyes stay shut to the end.
    flinch(pose, 1 - fallen);
    pose.fall = 86 * fallen;
    pose.lunge += 0.3f * fallen;
    pose.hop = 0.13f * fallen + 0.14f * std::sin(fallen * pi);
    pose.turn -= 22 * fallen;
    pose.look += 26 * limp;
    // The legs fly up with the fall and sink as the body goes limp: the right one goes to 46 and
    // ends at 10, the left one to 20 and ends at 0.
    pose.legs[right] = 46 * fallen - 36 * limp;
    pose.legs[left] = 20 * fallen - 20 * limp;
    for (const int side : {right, left}) {
        lift(pose, side, 90, 60, fallen);
        lift(pose, side, 0, 80, limp);
    }
    move(pose, right, {0, 10, 60, -6, 14, 90}, limp);
}

void cheer(Pose& pose, float moment, Blow blow, Stance stance)
{
    const float up = std::sin(moment * pi);
    if (blow == Blow::Smash) {
        for (const int side : {right, left})
            lift(pose, side, 170 + 60 * up, 20, 1);
    } else {
        const float spread = stance == Stance::TwoHands ? 20 : 66;
        move(pose, right, {96 + 50 * up, 50 - 36 * up, spread, -4, 22, pose.twists[right]}, 1);
        lift(pose, left, 70 + 60 * up, 66, 1);
    }
    pose.hop = 0.17f * up;
    pose.lean = 4 - 12 * up;
    pose.nod = -6 * up;
    pose.turn += 30; // to those who watch
    pose.straddle += 14 * up;
    pose.wind = 1 - 2 * up;
    pose.cries = 1;
}

/// The mount does the rest.
void keepSeat(Pose& pose, const Pose& atRest)
{
    // A rider leans back by a third of the fall, 86 degrees becoming about 29, instead of tipping
    // over. This must read `fall` before the next line clears it.
    pose.lean -= pose.fall / 3;
    pose.fall = pose.lunge = 0;
    pose.hop /= 4;
    pose.turn = atRest.turn;
    pose.straddle = atRest.straddle;
    // The legs go back to their rest, so that they stay around the mount while the arms and trunk
    // fight on.
    std::ranges::copy(atRest.legs, pose.legs);
}

} // namespace

// Starts before 0, so that the first frame is already on its way. From 0.38 to 0.5 it falls
// exactly as `struckOut` grows, so the two add up to 1 there and the blow has no jump. Beasts and
// machines move by these two as well, which keeps them in time with their riders.
float drawnBack(float moment) { return rise(-0.08f, 0.34f, moment) - rise(0.38f, 0.5f, moment); }

float struckOut(float moment) { return rise(0.38f, 0.5f, moment) - rise(0.62f, 1.02f, moment); }

std::optional<Pose> fightingPose(const std::string& clip, float moment, Stance stance, const Pose& atRest,
                                 Blow blow)
{
    // The movements change a copy of the resting pose, so what they leave alone stays as it was.
    // For a clip not named here, such as "stop", the result is empty and the caller must have a
    // pose of its own.
    Pose pose = atRest;
    if (clip == "run")
        run(pose, moment);
    else if (clip == "attack")
        strike(pose, moment, blow, stance);
    else if (clip == "beattack")
        flinch(pose, 1 - moment);
    else if (clip == "skill")
        cast(pose, moment, blow);
    else if (clip == "dying")
        fall(pose, moment);
    else if (clip == "idle")
        cheer(pose, moment, blow, stance);
    else
        return {};
    // Last, since it takes back what the movements did to the legs, the turn and the fall.
    if (stance == Stance::Ride)
        keepSeat(pose, atRest);
    return pose;
}

} // namespace qv
