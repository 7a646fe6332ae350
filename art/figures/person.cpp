#include "art/figures/arms.h"
#include "art/figures/trails.h"
#include "art/figures/wardrobe.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr double hip = 0.25, upper = 0.1, lower = 0.105;

/// Around what stands upright at 0, 0, 0; the arm comes from behind.
void fist(Scene& s, const Look& l, int way)
{
    const Material skin = l.bracer && !l.bareArms ? leatherOf(l) : skinOf(l);
    s.group(Place(0, 0, 0).scale(0.25f + 0.7f * l.arms), [&] {
        s.melt(0.008f, [&] {
            s.ball({-0.014, 0, 0}, {0.036, 0.04, 0.046}, skin);
            for (const double z : {-0.033, -0.011, 0.011, 0.033})
                s.limb({0.014, -way * 0.03, z}, {0.027, way * 0.018, z}, 0.0145f, 0.0145f, skin);
            s.limb({-0.02, way * 0.02, 0.035}, {0.02, way * 0.036, 0.026}, 0.016f, 0.013f, skin);
        });
    });
}

void sleeve(Scene& s, const Look& l, Vec from, Vec elbow, Vec hand)
{
    const float wide = l.arms;
    const Material cover = l.bareArms ? skinOf(l) : clothOf(l), cuff = l.bareArms        ? skinOf(l)
                                                                       : l.dress == gown ? secondOf(l)
                                                                                         : leatherOf(l);
    s.melt(0.02f, [&] {
        s.limb(from, elbow, 0.047f * wide, 0.037f * wide, cover);
        if (l.bareArms && wide > 1.1f) // muscles
            s.ball(mix(from, elbow, 0.45f), 0.052f * wide, cover);
        s.limb(elbow, mix(elbow, hand, 0.72f), 0.039f * wide, (l.face.lashes ? 0.031f : 0.041f) * wide, cuff);
    });
}

/// An arm that reaches for a place.
void reach(Scene& s, const Look& l, Vec shoulder, const Frame& goal, int way)
{
    const Vec hand = goal.at - goal.rotation * Vec(0.014, 0, 0);
    const Vec across = hand - shoulder;
    const float far = length(across);
    const auto a = static_cast<float>(upper * l.reach), b = static_cast<float>(lower * l.reach);
    const float along = std::clamp((a * a - b * b + far * far) / (2 * far), 0.0f, a);
    const float out = std::sqrt(std::max(0.0f, a * a - along * along));
    const Vec n = across / far, aside = normal(Vec(0, way * 0.6, -1) - n * dot(n, Vec(0, way * 0.6, -1)));
    sleeve(s, l, shoulder, shoulder + n * along + aside * out, hand);
}

/// From the hip to the ground, on which the sole stays flat however far the legs are apart.
void leg(Scene& s, const Look& l, const Pose& pose, int side)
{
    const int way = side == 0 ? 1 : -1;
    const float stout = l.wide * (l.face.lashes ? 0.9f : 0.5f + 0.5f * l.trunk),
                long_ = static_cast<float>(hip) * l.legs;
    const Material boot = smooth(mix(l.leather, rgb(0x2A1810), 0.2f), 0.3f);
    s.group(Place(0, way * 0.07 * l.wide * l.trunk, long_).lean(-pose.legs[side]), [&] {
        const float apart = way * long_ * std::sin(pose.straddle * 0.0174533f);
        const Vec ankle{0, apart, 0.07 - long_}, knee{0.07 * long_, apart * 0.72, -0.46 * long_};
        s.limb({0, 0, 0}, knee, 0.064f * stout, 0.05f * stout, cloth(mix(l.leather, rgb(0x2A2030), 0.55f)));
        s.melt(0.02f, [&] {
            s.limb(knee - Vec(0, 0, 0.02), ankle, 0.054f * stout, 0.046f * stout, boot);
            s.group(Place(0, apart, -long_).turn(way * (6 + pose.straddle * 0.8f)), [&] {
                s.ball({0.032 * stout, 0, 0.042}, {0.088 * stout, 0.056 * stout, 0.05}, boot);
            });
        });
        if (l.bracer) // who guards his arms guards his knees
            s.ball(knee + Vec(0.03 * stout, 0, 0), Vec(0.04, 0.052, 0.052) * stout, metalOf(l));
        else
            s.ring(knee - Vec(0, 0, 0.015), 0.052f * stout, 0.014f, leatherOf(l));
    });
}

/// Answers where the other hand goes when both hold one thing.
Frame arm(Scene& s, const Look& l, const Pose& pose, int side)
{
    const int way = side == 0 ? 1 : -1;
    const Vec at{0, way * 0.145 * l.wide, 0.215};
    const Place shoulder = Place(at).lean(-pose.arms[side]).tilt(-way * pose.spread[side]),
                elbow = Place(0, 0, -upper * l.reach).lean(-pose.elbows[side]);
    const Frame forearm = shoulder.frame() * elbow.frame();
    const Vec wrist = forearm.at + forearm.rotation * Vec(0, 0, -lower * l.reach);
    sleeve(s, l, at, forearm.at, wrist);
    if (l.shoulder) // it follows the arm only a little, or it would stand on its side
        s.group(Place(at).lean(-0.3f * pose.arms[side]).tilt(way * 18.0f), [&] { l.shoulder(s, l); });
    if (l.bracer)
        s.group(shoulder, [&] { s.group(elbow, [&] { l.bracer(s, l); }); });

    const Place hand = Place(wrist).lean(pose.points[side]).tilt(way * pose.tips[side]), below(0, 0, -0.11);
    s.group(hand, [&] {
        const Piece held = side == 0 ? l.right : l.left;
        if (held != openHand)
            fist(s, l, way);
        if (held && !(side == 0 && pose.hasLetGo))
            s.group(Place(0, 0, 0).turn(pose.twists[side]).scale(l.held), [&] { held(s, l); });
        if (side == 0 && pose.flash > 0)
            flashAtTip(s, l, pose);
        if (l.stance == Stance::TwoHands)
            s.group(below, [&] { fist(s, l, -way); });
    });
    return hand.frame() * below.frame();
}

} // namespace

float faceHeight(const Look& l)
{
    return static_cast<float>(hip * l.legs + 0.25 * l.trunk + 0.17 * l.head) * l.size;
}

Place rootOf(const Pose& pose, float size)
{
    return Place(pose.lunge * size, 0, pose.hop * size).turn(pose.turn).lean(-pose.fall).scale(size);
}

void person(Scene& s, const Look& look, const Pose& pose)
{
    Look l = look;
    l.wind = pose.wind;
    l.face.gaze = pose.look > 0 ? 0.6f : 0; // who turns his head to the viewer looks at him
    if (pose.eyesShut)
        l.face.open = 0;
    if (pose.cries != 0) {
        l.face.laughs = true;
        l.face.smile = pose.cries > 0 ? 1 : -0.3f;
        l.face.brows = pose.cries > 0 ? -4 : std::max(l.face.brows, 16.0f);
    }
    s.group(rootOf(pose, l.size), [&] {
        if (l.dress != gown && l.dress != robe)
            for (const int side : {0, 1})
                leg(s, l, pose, side);
        s.group(Place(0, 0, hip * l.legs).lean(pose.lean).scale(l.trunk), [&] {
            for (const Piece piece : {l.dress, l.chest, l.back})
                if (piece)
                    piece(s, l);
            const Frame grip = arm(s, l, pose, 0);
            if (pose.arc > 0)
                trailOfBlow(s, l, pose);
            if (l.stance == Stance::TwoHands) {
                const Vec at{0, -0.145 * l.wide, 0.215};
                reach(s, l, at, grip, -1);
                if (l.shoulder)
                    s.group(Place(at), [&] { l.shoulder(s, l); });
            } else {
                arm(s, l, pose, 1);
            }
            s.group(Place(0.015, 0, 0.25)
                        .turn(pose.look)
                        .lean(pose.nod)
                        .tilt(pose.cocked)
                        .scale(l.head / l.trunk),
                    [&] { headOf(s, l); });
        });
    });
}

} // namespace qv
