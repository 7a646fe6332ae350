#include "art/figures/look.h"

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
    s.melt(0.008f, [&] {
        s.ball({-0.014, 0, 0}, {0.036, 0.04, 0.046}, skin);
        for (const double z : {-0.033, -0.011, 0.011, 0.033})
            s.limb({0.014, -way * 0.03, z}, {0.027, way * 0.018, z}, 0.0145f, 0.0145f, skin);
        s.limb({-0.02, way * 0.02, 0.035}, {0.02, way * 0.036, 0.026}, 0.016f, 0.013f, skin);
    });
}

void sleeve(Scene& s, const Look& l, Vec from, Vec elbow, Vec hand)
{
    const float wide = l.arms;
    const Material cover = l.bareArms ? skinOf(l) : clothOf(l), cuff = l.bareArms ? skinOf(l) : leatherOf(l);
    s.melt(0.02f, [&] {
        s.limb(from, elbow, 0.047f * wide, 0.04f * wide, cover);
        s.limb(elbow, mix(elbow, hand, 0.72f), 0.041f * wide, 0.043f * wide, cuff);
    });
}

/// An arm that reaches for a place.
void reach(Scene& s, const Look& l, Vec shoulder, const Frame& goal, int way)
{
    const Vec hand = goal.at - goal.rotation * Vec(0.014, 0, 0);
    const Vec across = hand - shoulder;
    const float far = length(across);
    const auto a = static_cast<float>(upper), b = static_cast<float>(lower);
    const float along = std::clamp((a * a - b * b + far * far) / (2 * far), 0.0f, a);
    const float out = std::sqrt(std::max(0.0f, a * a - along * along));
    const Vec n = across / far, aside = normal(Vec(0, way * 0.6, -1) - n * dot(n, Vec(0, way * 0.6, -1)));
    sleeve(s, l, shoulder, shoulder + n * along + aside * out, hand);
}

} // namespace

void person(Scene& s, const Look& l, const Pose& pose)
{
    const double legs = hip * l.legs;
    s.group(Place(0, 0, pose.hop * l.size).turn(pose.turn).lean(-pose.fall).scale(l.size), [&] {
        for (const int side : {0, 1}) {
            const int way = side == 0 ? 1 : -1;
            s.group(
                Place(0, way * 0.075 * l.wide, legs).lean(-pose.legs[side]).tilt(-way * pose.straddle), [&] {
                    const Material shoe = smooth(mix(l.leather, rgb(0x2A1810), 0.35f), 0.2f);
                    s.limb({0, 0, 0}, {0, 0, 0.11 - legs}, 0.062f * l.wide, 0.052f * l.wide, leatherOf(l));
                    s.ball({0.025, 0, 0.055 - legs}, {0.088, 0.06, 0.055}, shoe);
                    s.ring({0, 0, 0.125 - legs}, 0.05f * l.wide, 0.014f, shoe);
                });
        }
        s.group(Place(0, 0, legs).lean(pose.lean), [&] {
            for (const Piece piece : {l.dress, l.chest, l.back})
                if (piece)
                    piece(s, l);
            const Piece held[] = {l.right, l.left};
            Frame second; // where the left hand goes when both hold one thing
            for (const int side : {0, 1}) {
                const int way = side == 0 ? 1 : -1;
                const Vec at{0, way * 0.145 * l.wide, 0.215};
                if (side == 1 && l.stance == Stance::TwoHands) {
                    reach(s, l, at, second, way);
                    if (l.shoulder)
                        s.group(Place(at), [&] { l.shoulder(s, l); });
                    continue;
                }
                const Place shoulder = Place(at).lean(-pose.arms[side]).tilt(-way * pose.spread[side]),
                            elbow = Place(0, 0, -upper).lean(-pose.elbows[side]);
                const Frame arm = shoulder.frame() * elbow.frame();
                sleeve(s, l, at, arm.at, arm.at + arm.rotation * Vec(0, 0, -lower));
                s.group(shoulder, [&] {
                    if (l.shoulder)
                        l.shoulder(s, l);
                    if (l.bracer)
                        s.group(elbow, [&] { l.bracer(s, l); });
                });
                const Place hand = Place(arm.at + arm.rotation * Vec(0, 0, -lower))
                                       .lean(pose.points[side])
                                       .tilt(way * pose.tips[side]);
                const Place below(0, 0, -0.11);
                second = hand.frame() * below.frame();
                s.group(hand, [&] {
                    fist(s, l, way);
                    if (held[side])
                        held[side](s, l);
                    if (l.stance == Stance::TwoHands)
                        s.group(below, [&] { fist(s, l, -way); });
                });
            }
            s.group(Place(0.01, 0, 0.25).turn(pose.look).lean(pose.nod), [&] {
                Look now = l;
                if (pose.blinks)
                    now.face.open = 0.2f;
                headOf(s, now);
            });
        });
    });
}

} // namespace qv
