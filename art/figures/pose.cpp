#include "art/figures/pose.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

void rest(Pose& pose, int side, float arm, float elbow, float spread, float points)
{
    pose.arms[side] = arm;
    pose.elbows[side] = elbow;
    pose.spread[side] = spread;
    pose.points[side] = points;
}

/// Forward and up, with what the hand holds.
void swing(Pose& pose, int side, float degrees)
{
    pose.arms[side] += degrees;
    pose.points[side] -= degrees;
}

} // namespace

float rise(float from, float to, float x)
{
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}

Pose resting(Stance stance)
{
    Pose pose;
    pose.straddle = 6;
    pose.look = 12;
    rest(pose, 0, 0, 40, 54, 4);
    pose.tips[0] = 30;
    pose.twists[0] = 125;
    rest(pose, 1, 28, 50, 40, 0);
    pose.tips[1] = 10;
    switch (stance) {
    case Stance::Usual:
        break;
    case Stance::TwoHands:
        rest(pose, 0, 40, 44, -6, 58);
        pose.tips[0] = -14;
        pose.twists[0] = 0;
        break;
    case Stance::OnShoulder:
        rest(pose, 0, 4, 70, 48, -16);
        pose.tips[0] = 30;
        break;
    case Stance::Bow:
        rest(pose, 0, -6, 50, 30, 100);
        pose.tips[0] = pose.twists[0] = 0;
        rest(pose, 1, 66, 6, 46, 8);
        pose.twists[1] = -46;
        break;
    case Stance::Staff:
        rest(pose, 0, 4, 42, 52, -2);
        pose.tips[0] = 15;
        pose.twists[0] = 0;
        rest(pose, 1, 20, 58, 34, 0);
        break;
    case Stance::Ride:
        rest(pose, 0, 14, 60, 36, 6);
        pose.tips[0] = 20;
        pose.twists[0] = 0;
        rest(pose, 1, 34, 40, 20, 0);
        pose.straddle = 32;
        pose.legs[0] = pose.legs[1] = 28;
        break;
    }
    return pose;
}

Pose poseAt(const std::string& clip, float moment, Stance stance, Blow blow)
{
    return poseAt(clip, moment, stance, resting(stance), blow);
}

Pose poseAt(const std::string& clip, float moment, Stance stance, const Pose& atRest, Blow blow)
{
    if (const std::optional<Pose> fighting = fightingPose(clip, moment, stance, atRest, blow))
        return *fighting;
    const float wave = std::sin(moment * 2 * std::numbers::pi_v<float>);
    Pose pose = atRest;
    const float stride = stance == Stance::Ride ? 0 : 1;
    if (clip == "walk") {
        for (const int side : {0, 1}) {
            const float ahead = side == 0 ? wave : -wave;
            pose.legs[side] += 34 * ahead * stride;
            swing(pose, side, -14 * ahead);
        }
        pose.lean = 5;
        pose.wind = 1 + 0.5f * wave;
        pose.hop = 0.02f * std::abs(wave);
    } else if (clip == "hack") { // at a rock or a dummy
        // Back and up, then down and forward, then home.
        const float lifted = rise(0, 0.35f, moment) - rise(0.35f, 0.55f, moment);
        const float struck = rise(0.35f, 0.55f, moment) - rise(0.65f, 1, moment);
        swing(pose, 0, 118 * lifted + 44 * struck);
        pose.points[0] += (136 - atRest.points[0]) * struck;
        pose.tips[0] *= 1 - struck;
        pose.twists[0] *= 1 - lifted - struck; // the edge comes first
        pose.lean = -10 * lifted + 14 * struck;
        pose.legs[0] += 18 * (lifted + struck) * stride;
        pose.legs[1] -= 18 * (lifted + struck) * stride;
    } else if (clip == "despair") {
        pose.lean = 14;
        pose.nod = 16 + 3 * wave;
        pose.look = 16 * wave;
        for (const int side : {0, 1})
            rest(pose, side, 60 + 4 * wave, 92, -14, 0);
    } else { // it stands and breathes
        // In steps, so that breathing out shows the very pictures of breathing in, which are kept once.
        const float breath = std::round(-16 * std::cos(moment * 2 * std::numbers::pi_v<float>)) / 16;
        pose.lean += 1.0f * breath;
        swing(pose, 0, 2 * breath);
        swing(pose, 1, 2 * breath);
        pose.nod -= 1.5f * breath;
        pose.wind = 0.5f * breath;
        if (clip == "stop2") { // it waves
            rest(pose, 1, 50, 70, 84 + 6 * breath, 0);
            pose.tips[1] = 20 - 16 * breath;
        }
    }
    return pose;
}

} // namespace qv
