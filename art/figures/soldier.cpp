/*
 * Draws a soldier out of simple solids and enters his portrait and his moving figure in the book.
 * A clip's name and a moment become a `Pose`, and `soldier` turns its angles into nested groups,
 * so that each joint carries along what hangs on it: trunk, upper arm, forearm, then sword or
 * shield. Parts are modelled around their own joint or grip, and the group around them decides
 * where they go.
 */
#include "art/book.h"

#include <numbers>

namespace qv
{

namespace
{

/// How a figure stands, in degrees. It faces x; its left side is 0 and towards y.
struct Pose {
    // `lean` bends only the trunk at the hips, while `fall` tips the whole figure backwards about
    // the ground. `hop` is no angle but a height added to everything.
    float lean = 0, turn = 0, fall = 0, hop = 0;
    float legs[2] = {0, 0}; // forward
    float arms[2] = {12, 12}, elbows[2] = {35, 60}, spread[2] = {14, 18};
    float wrist = 55;
};

// These stand above `soldiers` because objects of one file are initialised in their order, and its
// pictures use them.
const Material skin = smooth(rgb(0xF2BD92), 0.12f), tunic = cloth(rgb(0x2F66C4)),
               steel = metal(rgb(0x8E9BAB)), gold = metal(rgb(0xF2B632)),
               leather = smooth(rgb(0x7A4B2B), 0.15f), dark = smooth(rgb(0x2A1B20), 0.7f);

void head(Scene& s)
{
    s.ball({0, 0, 0.17}, {0.2, 0.2, 0.185}, skin);
    s.ball({0.2, 0, 0.135}, 0.026f, skin);
    for (const int side : {-1, 1}) {
        s.ball({0.178, side * 0.073, 0.175}, {0.022, 0.027, 0.042}, dark);
        s.ball({0.196, side * 0.073 + 0.01, 0.193}, 0.009f, glow(rgb(0xFFFFFF)));
        s.limb({0.187, side * 0.045, 0.232}, {0.176, side * 0.1, 0.236}, 0.009f, 0.007f, leather);
        s.ball({0.01, side * 0.2, 0.15}, {0.03, 0.022, 0.042}, skin);
    }
    s.limb({0.186, -0.025, 0.078}, {0.186, 0.025, 0.078}, 0.007f, 0.007f, smooth(rgb(0xA9573F)));
}

void helmet(Scene& s)
{
    s.ball({-0.03, 0, 0.265}, {0.212, 0.216, 0.15}, steel).lean(-10);
    s.ring({-0.03, 0, 0.262}, 0.206f, 0.018f, steel).lean(-10);
    s.melt(0.03f, [&] { // a crest in the colour of the nation
        for (const double at : {-0.13, -0.05, 0.04})
            s.ball({at - 0.02, 0, 0.41 - at * at * 1.6}, {0.06, 0.035, 0.05}, tunic);
    });
}

/// Points up, its edge forward.
void sword(Scene& s)
{
    s.limb({0, 0, -0.06}, {0, 0, 0.07}, 0.02f, 0.02f, leather);
    s.box({0, 0, 0.065}, {0.17, 0.045, 0.035}, gold).round(0.014f);
    // The blade reaches from 0.1 to 0.44, where the point begins with the same 0.07 by 0.022 that
    // the blade ends with. Change them together, or a step shows.
    s.block({0, 0, 0.1}, {0.085, 0.028, 0.34}, {0.07, 0.022}, steel).round(0.008f);
    s.block({0, 0, 0.44}, {0.07, 0.022, 0.08}, {0, 0.004}, steel).round(0.004f);
    s.ball({0, 0, -0.075}, 0.03f, gold);
}

void shield(Scene& s)
{
    s.group(Place(0, 0, 0).lean(90), [&] {
        s.cone({0, 0, 0}, 0.165f, 0.15f, 0.03f, smooth(rgb(0x2F66C4), 0.3f));
        s.ring({0, 0, 0.018}, 0.163f, 0.021f, gold);
        s.ball({0, 0, 0.03}, {0.045, 0.045, 0.03}, gold);
    });
}

void soldier(Scene& s, const Pose& pose)
{
    s.group(Place(0, 0, pose.hop).turn(pose.turn).lean(-pose.fall), [&] {
        for (const int side : {0, 1}) {
            const double y = side == 0 ? 0.075 : -0.075;
            // The hips are at 0.25 and a sole is 0.195 + 0.055 below them, so a straight leg just
            // touches the ground. Legs hang outside the trunk's group, so `lean` leaves the feet
            // where they are.
            s.group(Place(0, y, 0.25).lean(-pose.legs[side]), [&] {
                s.limb({0, 0, 0}, {0, 0, -0.14}, 0.062f, 0.052f, leather);
                s.ball({0.025, 0, -0.195}, {0.088, 0.06, 0.055}, smooth(rgb(0x5A3820), 0.2f));
            });
        }
        s.group(Place(0, 0, 0.25).lean(pose.lean), [&] {
            s.cone({0, 0, -0.06}, 0.17f, 0.115f, 0.17f, tunic).round(0.03f);
            s.melt(0.05f, [&] {
                s.ball({0, 0, 0.13}, {0.12, 0.14, 0.12}, tunic);
                s.ball({0, 0, 0.2}, {0.1, 0.15, 0.07}, tunic);
            });
            s.ring({0, 0, 0.055}, 0.125f, 0.02f, leather);
            s.box({0.14, 0, 0.035}, {0.025, 0.055, 0.045}, gold).round(0.01f);
            for (const int side : {0, 1}) {
                const int way = side == 0 ? 1 : -1;
                const Place shoulder =
                    Place(0, way * 0.145, 0.215).lean(-pose.arms[side]).tilt(-way * pose.spread[side]);
                s.group(shoulder, [&] {
                    s.ball({0, way * 0.01, 0.01}, 0.068f, steel);
                    s.limb({0, 0, 0}, {0, 0, -0.1}, 0.046f, 0.04f, tunic);
                    s.group(Place(0, 0, -0.1).lean(-pose.elbows[side]), [&] {
                        s.limb({0, 0, 0}, {0, 0, -0.075}, 0.042f, 0.044f, leather);
                        s.ball({0, 0, -0.105}, 0.048f, skin);
                        // Leans add up along the arm: in the usual pose the sword stands at -12 -
                        // 35 + 55 + 40 = 48 degrees from the trunk's upright, apart from the
                        // spread. The shield takes back both angles of its arm and keeps -6
                        // however the arm bends.
                        if (side == 0)
                            s.group(Place(0, 0, -0.105).lean(pose.wrist + 40), [&] { sword(s); });
                        else
                            s.group(Place(0.02, -0.03, -0.15).lean(pose.elbows[1] + pose.arms[1] - 6),
                                    [&] { shield(s); });
                    });
                });
            }
            s.group(Place(0.01, 0, 0.25), [&] {
                head(s);
                helmet(s);
            });
        });
    });
}

Pose poseAt(const std::string& clip, float moment)
{
    // One whole sine over a `moment` from 0 to 1 lets the end of a clip lead back to its start. A
    // clip without a branch below gets the usual pose.
    const float wave = std::sin(moment * 2 * std::numbers::pi_v<float>);
    Pose pose;
    if (clip == "walk") {
        pose.legs[0] = 34 * wave;
        pose.legs[1] = -34 * wave;
        pose.arms[0] -= 16 * wave;
        pose.lean = 5;
        pose.hop = 0.02f * std::abs(wave);
    } else if (clip == "attack") {
        // Until 0.4 the arm is raised from 12 towards 142 degrees while the trunk leans back
        // towards -14. Then `swing` starts again at 1 and falls to -1, which brings the arm from
        // 102 down to -38.
        const float swing = moment < 0.4f ? -moment / 0.4f : 1 - 2 * (moment - 0.4f) / 0.6f;
        pose.arms[0] += moment < 0.4f ? 130 * -swing : 70 * swing + 20;
        pose.lean = 14 * swing;
        pose.legs[0] = 16;
        pose.legs[1] = -16;
    } else if (clip == "stop") {
        pose.lean = 1.5f * wave;
        pose.arms[0] += 3 * wave;
    }
    return pose;
}

const Chapter soldiers([](Book& book) {
    book.add("icon_soldier_head", "icon_soldier_head_Soldier001.png",
             {portraitCamera({96, 96}, {0, 0, 0.66}, 0.62f), [](Scene& s) {
                  Pose pose;
                  pose.arms[0] = pose.arms[1] = -20;
                  soldier(s, pose);
              }});
    book.add("Soldier001",
             FigureRecipe{
                 battleCamera(),
                 {{"stop", 4, 0.2f, {}}, {"walk", 8, 0.09f, {}}, {"attack", 8, 0.08f, {{4, "hit"}}}},
                 [](Scene& s, const std::string& clip, float moment) { soldier(s, poseAt(clip, moment)); }});
});

} // namespace

} // namespace qv
