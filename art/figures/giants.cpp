/*
 * Builds two large figures, a stone golem and a walking tree, from simple solids added to the
 * given scene. Both take joint angles from poseAt for a clip and moment, place the legs directly
 * in the figure's space, then open one group at hip height for the torso and what it carries.
 * Groups nest, so the torso's lean also moves arms and head, while the legs swing on their own.
 * Light, cloth and trim colours follow the Look; stone, bark and leaf colours are fixed here.
 */
#include "art/figures/beasts.h"

#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

// One full wave per unit of moment: 0 gives 0, 0.25 gives 1, 0.75 gives -1 and 1 is back at 0, so
// a clip that wraps from 1 to 0 does not jump.
float swayAt(float moment) { return std::sin(moment * 2 * std::numbers::pi_v<float>); }

} // namespace

void golem(Scene& s, const Look& l, const std::string& clip, float moment)
{
    const Pose pose = poseAt(clip, moment, Stance::Usual, Blow::Smash);
    const Material stone = brick(rgb(0xC2BCB8)).withSize(0.7f), slab = smooth(rgb(0xB3ACA8), 0.15f),
                   rune = glow(l.light);
    // Side 0 lies at positive y and side 1 at negative y, here and in the arm loop below. The same
    // index picks the angle from the pose, so a change to the mapping must be made in both loops.
    for (const int side : {0, 1}) {
        const int way = side == 0 ? 1 : -1;
        s.group(Place(0, way * 0.15, 0.34).lean(-pose.legs[side]), [&] {
            s.cone({0, 0, -0.24}, 0.1f, 0.085f, 0.24f, stone).round(0.03f);
            // A box stands on the point it is given, so -0.34 under a hip at 0.34 puts the sole at
            // height 0 while the leg is not swung. Move the two numbers together.
            s.box({0.03, 0, -0.34}, {0.27, 0.2, 0.13}, slab).round(0.04f);
        });
    }
    s.group(Place(0, 0, 0.34).lean(pose.lean), [&] {
        s.cone({0, 0, -0.02}, 0.17f, 0.22f, 0.16f, stone).round(0.04f);
        s.melt(0.05f, [&] {
            s.box({0, 0, 0.1}, {0.36, 0.56, 0.38}, stone).round(0.1f);
            s.ball({0, 0, 0.4}, {0.2, 0.3, 0.14}, stone);
        });
        s.ring({0, 0, 0.1}, 0.215f, 0.032f, trimOf(l));
        s.group(Place(0.185, 0, 0.3), [&] { // its heart
            // A ring lies flat unless turned, like the belt above; a lean of 90 degrees makes it
            // face forward along x.
            s.group(Place(0, 0, 0).lean(90), [&] { s.ring({0, 0, 0}, 0.075f, 0.02f, trimOf(l)); });
            s.ball({0, 0, 0}, {0.03, 0.06, 0.06}, rune);
        });
        for (const int side : {0, 1}) {
            const int way = side == 0 ? 1 : -1;
            s.group(Place(0, way * 0.33, 0.42).lean(-pose.arms[side] * 0.6f).tilt(-way * 16), [&] {
                s.ball({0, 0, 0.02}, {0.16, 0.15, 0.14}, slab);
                s.ring({0, 0, -0.03}, 0.14f, 0.022f, trimOf(l));
                s.ball({0.15, way * 0.01, 0.03}, {0.014, 0.03, 0.045}, rune);
                s.limb({0, 0, -0.08}, {0, 0, -0.18}, 0.085f, 0.085f, smooth(rgb(0x7E7A7C)));
                // The forearm has its own group inside the arm's, so its -24 degrees are added to
                // whatever the shoulder does.
                s.group(Place(0, 0, -0.2).lean(-24), [&] {
                    s.cone({0, 0, -0.22}, 0.135f, 0.1f, 0.22f, stone).round(0.04f);
                    s.box({0, 0, -0.33}, {0.21, 0.2, 0.15}, slab).round(0.05f);
                    for (const double y : {-0.06, 0.0, 0.06})
                        s.ball({0.1, y, -0.28}, {0.04, 0.034, 0.04}, slab);
                });
            });
        }
        s.group(Place(0.05, 0, 0.53).lean(pose.nod), [&] { // the head is a small tower
            s.box({0, 0, -0.03}, {0.25, 0.26, 0.22}, slab).round(0.05f);
            s.box({0, 0, 0.16}, {0.29, 0.3, 0.06}, slab).round(0.02f);
            // The battlements end flush with the slab below: 0.11 plus half of 0.07 is 0.145, half
            // of the slab's 0.29.
            for (const double x : {-0.11, 0.11})
                for (const double y : {-0.115, 0.0, 0.115})
                    s.box({x, y, 0.2}, {0.07, 0.07, 0.07}, slab).round(0.012f);
            for (const int side : {-1, 1})
                s.ball({0.122, side * 0.058, 0.09}, {0.02, 0.034, 0.026}, rune);
            s.box({0.1, 0, 0.0}, {0.08, 0.2, 0.05}, smooth(rgb(0x9A9490))).round(0.015f);
            // Both halves of the brow drop from 0.135 at the temples to 0.115 in the middle, which
            // gives the frown.
            s.limb({0.12, -0.1, 0.135}, {0.14, 0, 0.115}, 0.016f, 0.016f, trimOf(l));
            s.limb({0.12, 0.1, 0.135}, {0.14, 0, 0.115}, 0.016f, 0.016f, trimOf(l));
        });
        s.melt(0.04f, [&] { // moss, for its age
            s.ball({-0.06, 0.22, 0.52}, {0.1, 0.1, 0.04}, leaf(rgb(0x7CB342)));
            s.ball({0.04, 0.3, 0.56}, {0.06, 0.06, 0.03}, leaf(rgb(0x7CB342)));
        });
        s.limb({-0.16, -0.14, 0.45}, {-0.2, -0.14, 0.95}, 0.018f, 0.014f, trimOf(l)); // the king's flag
        s.melt(0.02f, [&] {
            s.limb({-0.21, -0.13, 0.9}, {-0.36, -0.1, 0.86}, 0.05f, 0.05f, clothOf(l));
            s.limb({-0.36, -0.1, 0.86}, {-0.47, -0.13, 0.9}, 0.05f, 0.012f, clothOf(l));
        });
    });
}

void treant(Scene& s, const Look& l, const std::string& clip, float moment)
{
    // The golem uses the leg angles in full; here legs take 0.7 and arms 0.8 of them, for a
    // shorter stride.
    const Pose pose = poseAt(clip, moment, Stance::Usual, Blow::Smash);
    const Material bark = wood(rgb(0x8A6240)).withSize(0.8f), green = leaf(rgb(0x6DB33F)),
                   light = glow(l.light);
    // At most 2 degrees either way. It tilts only the trunk's group, so the feet do not slide with
    // it.
    const float sway = 2 * swayAt(moment);
    for (const int side : {0, 1}) {
        const int way = side == 0 ? 1 : -1;
        s.group(Place(0, way * 0.13, 0.3).lean(-pose.legs[side] * 0.7f), [&] {
            s.melt(0.04f, [&] {
                s.limb({0, 0, 0}, {0.01, way * 0.03, -0.24}, 0.095f, 0.09f, bark);
                for (const int toe : {-1, 0, 1})
                    s.limb({0.02, way * 0.03, -0.24}, {0.17, way * 0.03 + toe * 0.09, -0.28}, 0.05f, 0.018f,
                           bark);
                s.limb({0, way * 0.03, -0.24}, {-0.12, way * 0.06, -0.28}, 0.05f, 0.018f, bark);
            });
        });
    }
    s.group(Place(0, 0, 0.3).lean(pose.lean + 2).tilt(sway), [&] {
        s.melt(0.06f, [&] {
            s.limb({0, 0, 0}, {0, 0, 0.44}, 0.2f, 0.19f, bark);
            s.limb({0, 0, 0.4}, {-0.02, 0, 0.62}, 0.19f, 0.15f, bark);
            // The angles skip the range between -35 and 35, where the face looks out along x.
            for (const float at : {-70.0f, -35.0f, 35.0f, 70.0f, 130.0f, 180.0f, 230.0f}) // roots and ribs
                s.group(Place(0, 0, 0).turn(at), [&] {
                    s.limb({0.17, 0, 0.0}, {0.17, 0, 0.3}, 0.05f, 0.03f, bark);
                });
            for (const int side : {-1, 1}) // brows
                s.limb({0.205, side * 0.03, 0.5}, {0.13, side * 0.17, 0.54}, 0.036f, 0.032f, bark);
            s.limb({0.19, 0, 0.43}, {0.26, 0, 0.32}, 0.04f, 0.045f, bark); // the nose
        });
        for (const int side : {-1, 1}) {
            // Three balls per eye, each reaching further forward than the last: 0.18 + 0.035 is
            // 0.215, then 0.226, then 0.234. Without these steps the inner ones would be hidden.
            s.ball({0.18, side * 0.09, 0.425}, {0.035, 0.062, 0.058}, smooth(rgb(0x2E1C14)));
            s.ball({0.2, side * 0.087, 0.425}, {0.026, 0.038, 0.04}, light);
            s.ball({0.222, side * 0.084, 0.425}, {0.012, 0.014, 0.02}, smooth(rgb(0x2E1C14)));
        }
        s.melt(0.01f, [&] {
            s.limb({0.185, -0.1, 0.27}, {0.215, 0, 0.235}, 0.016f, 0.03f, smooth(rgb(0x2E1C14)));
            s.limb({0.215, 0, 0.235}, {0.185, 0.1, 0.27}, 0.03f, 0.016f, smooth(rgb(0x2E1C14)));
        });
        s.melt(0.04f, [&] { // a beard of moss
            // The middle strand falls from 0.17 to 0.02, the outer ones at 0.1 only to 0.12, so
            // the beard ends in a point. The fractions need the floating-point std::abs from
            // <cmath>.
            for (const double y : {-0.1, -0.05, 0.0, 0.05, 0.1})
                s.limb({0.19 - std::abs(y) * 0.4, y, 0.17}, {0.21 - std::abs(y) * 0.6, y, 0.02 + std::abs(y)},
                       0.05f, 0.015f, leaf(rgb(0x9CCB52)));
        });
        for (const int side : {0, 1}) {
            const int way = side == 0 ? 1 : -1;
            s.group(Place(0, way * 0.19, 0.42).lean(-pose.arms[side] * 0.8f - 8).tilt(-way * 34), [&] {
                s.melt(0.03f, [&] {
                    s.limb({0, 0, 0}, {0, 0, -0.22}, 0.075f, 0.05f, bark);
                    s.limb({0, 0, -0.22}, {0.14, -way * 0.05, -0.38}, 0.055f, 0.06f, bark);
                    for (const int finger : {-1, 0, 1})
                        s.limb({0.14, -way * 0.05, -0.38}, {0.23, -way * 0.05 + finger * 0.06, -0.44}, 0.036f,
                               0.01f, bark);
                    s.limb({0, 0, -0.1}, {-0.1, way * 0.07, -0.04}, 0.026f, 0.01f, bark);
                });
                s.ball({-0.1, way * 0.08, -0.02}, {0.07, 0.07, 0.06}, green);
                s.ball({0, 0, 0.05}, {0.13, 0.13, 0.09}, green);
            });
        }
        s.melt(0.1f, [&] { // its crown
            s.ball({-0.04, 0, 0.83}, {0.27, 0.29, 0.19}, green);
            s.ball({0.08, 0.19, 0.75}, 0.14f, green);
            s.ball({0.08, -0.2, 0.77}, 0.14f, green);
            s.ball({-0.17, 0.12, 0.74}, 0.17f, green);
            s.ball({-0.15, -0.14, 0.75}, 0.17f, green);
            s.ball({0.02, 0.02, 0.95}, 0.14f, green);
        });
        // Kept out of the crown's melt so that these small balls stay distinct in their cloth
        // colour.
        for (const Vec at :
             {Vec(0.24, 0.14, 0.8), Vec(0.2, -0.08, 0.88), Vec(0.05, 0.28, 0.8), Vec(-0.02, 0.18, 0.96)})
            s.ball(at, 0.035f, smooth(l.cloth, 0.4f));
    });
}

} // namespace qv
