/*
 * Draws the small things that stand on the map, from hedges to a triumphal arch and a patch of
 * wild land, and adds one picture of each to the Book. A table ties an id and a size in tiles to a
 * function; the Chapter at the end walks through it, sets up a camera for that size and lets the
 * function draw through a Builder. Measures are worked out by hand so that parts sink slightly
 * into each other, so moving one often means moving its neighbours.
 */
#include "art/buildings/props.h"
#include "art/nature/daylight.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "base/text.h"

namespace qv
{

namespace
{

const Material marble = smooth(rgb(0xEDE8E0), 0.35f), water = smooth(rgb(0x5FC3DB), 0.9f),
               bone = smooth(rgb(0xF1E2C0), 0.3f), snow = smooth(rgb(0xF7FAFF), 0.2f);

void plinth(Builder& b, double side, double height)
{
    b.s.box({0, 0, 0}, {side, side, 0.12}, b.style.stone);
    b.s.block({0, 0, 0.1}, {side * 0.78, side * 0.78, height - 0.16},
              {static_cast<float>(side * 0.64), static_cast<float>(side * 0.64)}, b.style.stone);
    b.s.box({0, 0, height - 0.08}, {side * 0.74, side * 0.74, 0.08}, marble).round(0.02f);
}

void hedge(Builder& b)
{
    Scene& s = b.s;
    s.box({0, 0, 0}, {0.9, 0.9, 0.1}, b.style.stone.withSize(0.6f)).round(0.03f);
    const Material green = leaf(rgb(0x5C8C38)).withSize(0.6f);
    // Nine points in three rows: i % 3 gives the column and i / 3 the row, so 5 lies at column 1,
    // row 0, counted from the middle, before a small shift. Leaves and blossoms both ask here, so
    // a blossom lands on the ball of its own number.
    const auto top = [](int i) {
        return Vec(0.24 * (i % 3 - 1) + 0.08 * (hashed(i, 2) - 0.5),
                   0.24 * (i / 3 - 1) + 0.08 * (hashed(i, 3) - 0.5), 0.4 + 0.1 * hashed(i, 4));
    };
    s.melt(0.08f, [&] {
        s.box({0, 0, 0.08}, {0.76, 0.76, 0.32}, green).round(0.1f);
        for (int i = 0; i < 9; ++i)
            s.ball(top(i), 0.17, green);
    });
    // The step is about 0.169 long and the leaf ball's radius 0.17, so the blossom's middle lies
    // on its surface and half of it shows.
    for (const int i : {0, 2, 4, 5, 6, 7}) // where the viewer sees them
        s.ball(top(i) + Vec(0.1, 0.08, 0.11), 0.04, smooth(rgb(0xF3B8C8)));
}

void flowerBed(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 0.44, 0.44, 0.1, b.style.stone.withSize(0.6f));
    s.cone({0, 0, 0.06}, 0.38, 0.38, 0.07, rock(rgb(0x6B4A34)).withSize(0.3f));
    static constexpr std::array colors{0xF6637Fu, 0xFFD84Au, 0xFFFFFFu, 0xB07BF0u};
    for (int i = 0; i < 12; ++i) {
        // Turning by 137.5 degrees and growing with the square root of i spreads the plants
        // evenly, as in a sunflower. The last one, 11, lies 0.315 out, still within the soil's
        // 0.38.
        const Vec at = around(0.095 * std::sqrt(static_cast<float>(i)), i * 137.5, 0.13);
        s.ball(at, {0.075, 0.075, 0.1}, leaf(rgb(0x63A83C)).withSize(0.4f));
        s.ball(at + Vec(0.01, 0.01, 0.11), 0.05, smooth(rgb(colors[static_cast<size_t>(i) % 4])));
    }
}

void duckPond(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 1.2, 1.2, 0.05, rock(rgb(0xD8C08C)).withSize(0.4f));
    s.cone({0, 0, 0.02}, 1.05, 1.05, 0.045, water);
    for (int i = 0; i < 17; ++i)
        s.ball(around(1.16, i * 21.0, 0.04), {0.13, 0.11, 0.08 + 0.05 * hashed(i, 3)},
               rock(rgb(0xB5AEA8)).withSize(0.5f));
    for (int i = 0; i < 7; ++i) { // reeds
        const Vec foot = around(0.95, 190 + i * 8.0);
        s.limb(foot, foot + Vec(0.02, 0, 0.5 + 0.2 * hashed(i, 5)), 0.02, 0.015, leaf(rgb(0x6FA83A)));
        s.limb(foot + Vec(0.02, 0, 0.5), foot + Vec(0.02, 0, 0.66), 0.04, 0.04, bark);
    }
    // Naming the array type once is enough for the whole list. The third number scales the duck
    // about its place on the water; at size 1 its body reaches down to 0.04, below the surface at
    // 0.065, so it swims instead of hovering.
    for (const auto& [x, y, size] : {std::array{0.3, 0.25, 1.0}, {-0.25, 0.5, 0.7}, {-0.5, 0.3, 0.7}})
        s.group(Place(x, y, 0.07).scale(static_cast<float>(size)), [&] {
            s.ball({0, 0, 0.08}, {0.2, 0.13, 0.11}, snow);
            s.ball({0.16, 0, 0.27}, 0.085, smooth(rgb(0x2F8F55), 0.4f));
            s.ball({0.26, 0, 0.25}, {0.06, 0.04, 0.02}, smooth(rgb(0xF3A52E)));
            s.limb({-0.12, 0, 0.12}, {-0.25, 0, 0.2}, 0.05, 0.01, snow);
        });
    s.ball({0.5, -0.45, 0.07}, {0.2, 0.2, 0.015}, leaf(rgb(0x7DBB45)));
}

void roseArch(Builder& b)
{
    Scene& s = b.s;
    for (const int side : {-1, 1})
        for (const double y : {-0.18, 0.18})
            s.limb({side * 0.6, y, 0}, {side * 0.6, y, 1}, 0.04, 0.04, marble);
    // Thirteen steps of 15 degrees make half a circle. It is worked out lying flat, then y becomes
    // height, which stands it on the pillars' tops at 1; i = 6 gives the crown at 1.6.
    for (int i = 0; i <= 12; ++i) {
        const Vec turned = around(0.6, i * 15.0);
        const Vec at{turned.x, 0, 1 + turned.y};
        s.ball(at, {0.15, 0.26, 0.15}, leaf(rgb(0x63A83C)).withSize(0.6f));
        s.ball(at + Vec(turned.x * 0.12, 0.22, turned.y * 0.12), 0.07,
               smooth(i & 1 ? rgb(0xF0466B) : rgb(0xFFA9C0)));
    }
    for (const int side : {-1, 1})
        for (int i = 0; i < 5; ++i) {
            s.ball({side * 0.6, 0, 0.12 + i * 0.2}, {0.13, 0.24, 0.13}, leaf(rgb(0x63A83C)).withSize(0.6f));
            s.ball({side * 0.56, 0.24, 0.16 + i * 0.2}, 0.06, smooth(i & 1 ? rgb(0xF0466B) : rgb(0xFFA9C0)));
        }
}

// Drawn in the beast's own coordinates, with x to the front: the mane sits on the neck, which ends
// at (0.1, 0, 0.5). Moving that neck means moving this head and the eagle's parts too.
void lionHead(Scene& s, const Material& stone)
{
    s.ball({0.1, 0, 0.68}, {0.2, 0.23, 0.22}, stone.withColor(rgb(0xB9AFA5)));
    s.ball({0.2, 0, 0.69}, {0.15, 0.15, 0.14}, stone);
    s.limb({0.3, 0, 0.66}, {0.36, 0, 0.63}, 0.07, 0.06, stone);
    for (const int side : {-1, 1}) {
        s.ball({0.33, side * 0.07, 0.74}, 0.025, dark);
        s.ball({0.1, side * 0.15, 0.87}, 0.05, stone);
    }
}

/// An eagle's head and raised wings, which are known only from the side.
void eagleParts(Scene& s)
{
    const Material white = smooth(rgb(0xFBF5E6), 0.3f), horn = metal(rgb(0xF2A32A));
    s.limb({0.12, 0, 0.52}, {0.2, 0, 0.8}, 0.16, 0.125, white);
    s.plate(
        {0.28, 0, 0.8},
        curved({{0, 0.07f}, {0.17f, 0.08f}, {0.19f, -0.12f}, {0.19f, -0.12f}, {0.12f, -0.04f}, {0, -0.07f}}),
        0.11, 0.05, horn);
    // The first three points climb the front edge. Then tips at x -0.42, -0.5, -0.48 and -0.38
    // alternate with notches between them, which gives four feathers before the line returns to
    // the root.
    const Outline wing{{0.05f, 0},      {0.08f, 0.3f},   {-0.06f, 0.58f}, {-0.42f, 0.8f},
                       {-0.3f, 0.56f},  {-0.5f, 0.56f},  {-0.32f, 0.38f}, {-0.48f, 0.33f},
                       {-0.28f, 0.21f}, {-0.38f, 0.12f}, {-0.15f, 0}};
    for (const int side : {-1, 1}) {
        s.ball({0.25, side * 0.105, 0.84}, 0.028, dark);
        s.limb({0.14, side * 0.05, 0.88}, {0, side * 0.07, 0.98}, 0.045, 0.005, white);
        s.plate({-0.04, side * 0.13, 0.4}, wing, 0.07, 0.06, white).tilt(side * 14.0f).turn(-side * 12.0f);
    }
}

/// A beast that sits on its plinth. An eagle's head and wings make a griffin of the lion.
void beast(Builder& b, double size, bool griffin)
{
    Scene& s = b.s;
    plinth(b, size * 1.15, size * 0.5);
    const Material& stone = griffin ? metal(rgb(0xF2B632)) : smooth(rgb(0xCFC8C0), 0.25f);
    // The plinth stands outside the group, so its measures are multiplied by size by hand, and the
    // group must start at the plinth's height, size * 0.5. For the griffin at 1.7 that is 0.85.
    // The griffin gets its own turn, since its beak and wings are flat plates.
    s.group(Place(0, 0, size * 0.5).turn(griffin ? -22 : 45).scale(static_cast<float>(size)), [&] {
        s.melt(0.06f, [&] {
            s.ball({-0.18, 0, 0.2}, {0.25, 0.21, 0.22}, stone);
            s.limb({-0.12, 0, 0.28}, {0.1, 0, 0.5}, 0.18, 0.15, stone);
            for (const int side : {-1, 1}) {
                s.limb({0.16, side * 0.1, 0.42}, {0.2, side * 0.11, 0.05}, 0.065, 0.06, stone);
                s.ball({0.25, side * 0.11, 0.04}, {0.09, 0.06, 0.05}, stone);
                s.ball({-0.08, side * 0.2, 0.08}, {0.17, 0.07, 0.09}, stone);
            }
        });
        if (griffin)
            eagleParts(s);
        else
            lionHead(s, stone);
        s.limb({-0.4, 0.05, 0.1}, {-0.45, 0.2, 0.35}, 0.035, 0.03, stone);
        s.ball({-0.45, 0.2, 0.38}, 0.06, stone);
    });
}

void sundial(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 0.36, 0.34, 0.08, b.style.stone);
    s.cone({0, 0, 0.05}, 0.15, 0.12, 0.4, marble);
    s.cone({0, 0, 0.42}, 0.32, 0.34, 0.07, marble).round(0.02f);
    s.cone({0, 0, 0.48}, 0.28, 0.28, 0.015, gold);
    s.block({0, 0, 0.49}, {0.3, 0.03, 0.26}, {0.02f, 0.02f}, smooth(rgb(0x4A6FB0), 0.5f)).turn(30);
}

void fountain(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 1.25, 1.22, 0.12, b.style.paving);
    s.cone({0, 0, 0.05}, 1.05, 1, 0.28, marble).round(0.04f);
    s.ring({0, 0, 0.32}, 0.98, 0.08, marble);
    s.cone({0, 0, 0.24}, 0.92, 0.92, 0.06, water);
    s.cone({0, 0, 0.25}, 0.2, 0.13, 0.6, marble);
    s.cone({0, 0, 0.8}, 0.15, 0.52, 0.16, marble).round(0.03f);
    s.cone({0, 0, 0.93}, 0.46, 0.46, 0.05, water);
    s.cone({0, 0, 0.95}, 0.09, 0.07, 0.3, marble);
    s.cone({0, 0, 1.22}, 0.09, 0.26, 0.1, gold).round(0.03f);
    s.melt(0.08f, [&] {
        s.limb({0, 0, 1.3}, {0, 0, 1.6}, 0.07, 0.05, water);
        // Outer streams fall from the upper bowl at 0.97 to the basin, inner ones from the gold
        // cup at 1.3 into the bowl. The 10 degrees keep the two sets from lining up. One melt
        // joins them with the jet.
        for (int i = 0; i < 8; ++i) {
            s.limb(around(0.46, i * 45.0 + 10, 0.97), around(0.62, i * 45.0 + 10, 0.3), 0.045, 0.06, water);
            s.limb(around(0.22, i * 45.0, 1.3), around(0.3, i * 45.0, 0.97), 0.03, 0.035, water);
        }
    });
}

void starGlass(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 0.75, 0.72, 0.14, b.style.stone);
    s.ring({0, 0, 0.15}, 0.68, 0.035, gold);
    for (const double angle : {20, 140, 260})
        s.limb(around(0.42, angle, 0.1), {0, 0, 0.75}, 0.045, 0.04, bark);
    s.ball({0, 0, 0.78}, 0.1, gold);
    // The two tubes and the eyepiece lie nearly on one line, as (0.55, -0.47, 0.43) and (0.3,
    // -0.25, 0.23) point almost the same way. The line passes just above the gold ball, and a gold
    // band covers the joint, so moving one end means moving the rest.
    s.limb({-0.35, 0.3, 0.6}, {0.2, -0.17, 1.03}, 0.1, 0.13, smooth(rgb(0x3F66B8), 0.6f));
    s.limb({0.2, -0.17, 1.03}, {0.5, -0.42, 1.26}, 0.16, 0.17, smooth(rgb(0x3F66B8), 0.6f));
    s.limb({0.18, -0.15, 1.01}, {0.22, -0.18, 1.04}, 0.18, 0.18, gold);
    s.limb({-0.36, 0.31, 0.59}, {-0.44, 0.37, 0.53}, 0.12, 0.08, gold);
}

void windmill(Builder& b)
{
    Scene& s = b.s;
    s.cone({-0.2, -0.2, 0}, 0.82, 0.75, 0.35, b.style.stone);
    s.cone({-0.2, -0.2, 0.3}, 0.72, 0.48, 1.7, b.style.wall);
    // The rings follow the taper of the tower: from 0.72 to 0.48 over 1.7, the wall's radius is
    // 0.635 at height 0.9 and 0.55 at 1.5, so each ring lies just outside it. Change the tower and
    // these must follow.
    for (const double height : {0.9, 1.5})
        s.ring({-0.2, -0.2, height}, height < 1 ? 0.65 : 0.56, 0.05, b.style.beam);
    b.cap({-0.2, -0.2, 1.95}, 0.72, 0.85);
    b.door(Place(-0.2, 0.5, 0.05));
    b.window(Place(0.4, -0.2, 0.9).turn(-90));
    b.sails(Place(0.28, 0.28, 1.85).turn(-45), 1.3);
    sack(s, {0.95, 0.75, 0.05}, 0.16);
    sack(s, {1.1, 0.45, 0.05}, 0.14);
}

void dragonBones(Builder& b)
{
    Scene& s = b.s;
    s.melt(0.1f, [&] {
        for (int i = 0; i < 5; ++i)
            s.ball(around(0.9, i * 72.0, -0.05), {0.95, 0.75, 0.14}, rock(rgb(0xD0B683)).withSize(0.5f));
    });
    for (int i = 0; i < 11; ++i) { // the spine, and ribs that reach for the sky
        // An arc that is highest in the middle: 0.75 at i = 5, dropping by about 0.02 times the
        // squared distance to 0.24 at either end.
        const double x = -1.3 + i * 0.22, z = 0.75 - 0.045 * (i - 5) * (i - 5) * 0.45;
        s.ball({x, 0, z}, {0.14, 0.11, 0.13}, bone);
        s.cone({x, 0, z + 0.08}, 0.06, 0, 0.2, bone);
        if (i > 1 && i < 9)
            for (const int side : {-1, 1}) {
                // Ribs belong to 2 to 8, seven pairs. They reach 0.62 out in the middle and 0.47
                // at the outermost, and each has two limbs: out and down to 0.75 of the spine's
                // height, then inward to the ground.
                const double wide = 0.62 - 0.05 * std::abs(i - 5);
                s.limb({x, 0, z}, {x, side * wide, z * 0.75}, 0.06, 0.05, bone);
                s.limb({x, side * wide, z * 0.75}, {x, side * wide * 0.8, 0}, 0.05, 0.03, bone);
            }
    }
    s.group(Place(1.35, 0.1, 0.15).turn(25), [&] { // the skull
        s.melt(0.06f, [&] {
            s.ball({0, 0, 0.22}, {0.33, 0.29, 0.25}, bone);
            s.limb({0.2, 0, 0.15}, {0.55, 0, 0.08}, 0.2, 0.13, bone);
        });
        for (const int side : {-1, 1}) {
            s.ball({0.2, side * 0.2, 0.29}, {0.09, 0.07, 0.09}, dark);
            s.ball({0.62, side * 0.06, 0.15}, 0.03, dark);
            s.limb({-0.15, side * 0.18, 0.38}, {-0.5, side * 0.3, 0.7}, 0.07, 0.01, bone);
            for (int tooth = 0; tooth < 3; ++tooth)
                s.cone({0.32 + tooth * 0.12, side * 0.13, -0.08}, 0.01, 0.035, 0.12, snow);
        }
    });
}

void snowman(Builder& b)
{
    Scene& s = b.s;
    s.ball({0, 0, 0.2}, {0.3, 0.3, 0.26}, snow);
    s.ball({0, 0, 0.55}, 0.21, snow);
    s.ball({0, 0, 0.85}, 0.16, snow);
    s.ring({0, 0, 0.72}, 0.14, 0.05, cloth(rgb(0xD23B2A)));
    s.cone({0, 0, 0.95}, 0.19, 0.19, 0.03, dark);
    s.cone({0, 0, 0.96}, 0.13, 0.13, 0.2, dark);
    // Balls, scarf and hat look the same from any side, so face, buttons and arms are what needs
    // the turn.
    s.group(Place(0, 0, 0).turn(45), [&] {
        s.limb({0.14, 0, 0.86}, {0.33, 0, 0.84}, 0.035, 0.005, smooth(rgb(0xF3862E)));
        for (const int side : {-1, 1}) {
            s.ball({0.14, side * 0.06, 0.91}, 0.022, dark);
            s.limb({0, side * 0.18, 0.58}, {0.05, side * 0.46, 0.76}, 0.022, 0.015, bark);
        }
        // At 0.05 above or below its middle, the ball of radius 0.21 reaches 0.204 out, so buttons
        // at 0.205 sit on its surface.
        for (const double z : {0.5, 0.6})
            s.ball({0.205, 0, z}, 0.025, dark);
    });
}

void feastLantern(Builder& b)
{
    Scene& s = b.s;
    s.limb({-0.25, 0, 0}, {-0.25, 0, 1.25}, 0.045, 0.04, bark);
    s.limb({-0.3, 0, 1.2}, {0.2, 0, 1.2}, 0.035, 0.03, bark);
    s.limb({0.12, 0, 1.2}, {0.12, 0, 1}, 0.012, 0.012, gold);
    s.ball({0.12, 0, 0.82}, {0.2, 0.2, 0.17}, smooth(rgb(0xF0402E), 0.5f));
    s.ring({0.12, 0, 0.82}, 0.2, 0.018, glow(rgb(0xFFB35A)));
    for (const double z : {0.66, 0.97})
        s.cone({0.12, 0, z}, 0.09, 0.09, 0.035, gold);
    s.limb({0.12, 0, 0.66}, {0.12, 0, 0.44}, 0.03, 0.015, cloth(rgb(0xFFD04A)));
}

void triumph(Builder& b)
{
    Scene& s = b.s;
    for (const int side : {-1, 1}) {
        s.box({side * 1.05, 0, 0}, {0.8, 1, 1.9}, marble);
        s.box({side * 1.05, 0, 0}, {0.95, 1.15, 0.25}, b.style.stone);
        for (const double x : {-0.28, 0.28})
            b.pillar({side * 1.05 + x, 0.62, 0.1}, 0.1, 1.6);
        b.banner(Place(side * 1.05, 0.55, 1.5), 0.8);
    }
    s.box({0, 0, 1.85}, {3, 1.1, 0.16}, gold).round(0.03f);
    s.box({0, 0, 2}, {2.85, 1, 0.5}, marble);
    s.box({0, 0, 2.48}, {3, 1.15, 0.12}, gold).round(0.03f);
    // A flattened ball about as wide as the passage, which is 1.3 between the piers. Its upper
    // half hides in the beam and the stone above; the lower half hangs as a curved shadow, which
    // makes the straight opening look arched.
    s.ball({0, 0.1, 1.85}, {0.66, 0.42, 0.2}, dark);
    shieldWith(b, Place(0, 0.52, 1.95), 0.55);
    for (const double x : {-1.2, 0.0, 1.2})
        b.flag({x, 0, 2.55}, x == 0 ? 1.2 : 0.8);
}

void champion(Builder& b)
{
    Scene& s = b.s;
    plinth(b, 1.25, 0.8);
    const Material cast = smooth(rgb(0xF0B53A), 0.6f);
    s.group(Place(0, 0, 0.8).turn(45), [&] {
        s.melt(0.05f, [&] {
            for (const int side : {-1, 1})
                s.limb({0, side * 0.09, 0.05}, {0, side * 0.08, 0.3}, 0.08, 0.085, cast);
            s.cone({0, 0, 0.25}, 0.19, 0.16, 0.36, cast).round(0.05f);
            s.limb({0, 0.17, 0.57}, {0.12, 0.3, 0.42}, 0.065, 0.055, cast);
            s.limb({0, -0.17, 0.57}, {0.08, -0.3, 0.85}, 0.065, 0.055, cast);
        });
        s.ball({0, 0, 0.8}, {0.2, 0.2, 0.19}, cast);
        s.cone({0, 0, 0.9}, 0.17, 0.2, 0.1, gold);
        // The raised arm ends at (0.08, -0.3, 0.85), and the cup starts just above it, so move
        // them together.
        s.cone({0.08, -0.3, 0.88}, 0.05, 0.14, 0.2, gold).round(0.03f); // the cup
        shieldWith(b, Place(0.18, 0.32, 0.12).turn(-90), 0.42);
    });
}

void oldTrunk(Builder& b)
{
    Scene& s = b.s;
    s.group(Place(0, 0, 0).turn(20), [&] {
        s.limb({-0.9, 0, 0.32}, {0.75, 0, 0.32}, 0.36, 0.34, bark);
        s.group(Place(0.95, 0, 0.32).lean(90), [&] { s.cone({0, 0, 0}, 0.3, 0.3, 0.16, dark); });
        s.group(Place(1.05, 0, 0.32).lean(90), [&] { s.ring({0, 0, 0}, 0.3, 0.05, smooth(rgb(0xE7BE84))); });
        s.limb({-0.3, 0, 0.5}, {-0.45, 0.25, 0.95}, 0.1, 0.05, bark);
        for (int i = 0; i < 4; ++i)
            s.ball({0.85 + 0.05 * i, 0.1 * i - 0.15, 0.1 + 0.02 * i}, 0.075, gold);
    });
    plant(b, {-0.9, 0.6, 0}, 0.18);
}

void beehive(Builder& b)
{
    Scene& s = b.s;
    const Material straw = fur(rgb(0xE8B84A));
    s.box({0, 0, 0.3}, {1.1, 1.1, 0.1}, plank(rgb(0xA8673A)).lying());
    for (const int x : {-1, 1})
        for (const int y : {-1, 1})
            s.limb({x * 0.42, y * 0.42, 0}, {x * 0.4, y * 0.4, 0.32}, 0.06, 0.06, bark);
    // The rings shrink faster the higher they are: radius 0.36, 0.348, 0.312, 0.252, 0.168 and
    // 0.06. The ball then closes the top.
    for (int i = 0; i < 6; ++i)
        s.ring({0, 0, 0.5 + i * 0.16}, 0.36 - 0.012 * i * i, 0.105, straw);
    s.ball({0, 0, 1.38}, 0.12, straw);
    s.ball(around(0.45, 45, 0.58), {0.1, 0.1, 0.12}, dark);
    for (int i = 0; i < 6; ++i) {
        const Vec at = around(0.75, i * 62.0 - 60, 0.7 + 0.5 * hashed(i, 4));
        s.ball(at, {0.06, 0.045, 0.045}, smooth(rgb(0xFFC928), 0.4f));
        s.ball(at + Vec(0, 0, 0.05), {0.03, 0.07, 0.02}, snow);
    }
}

void buriedTreasure(Builder& b)
{
    Scene& s = b.s;
    s.ball({0, 0, -0.1}, {0.95, 0.95, 0.32}, rock(rgb(0x8C6240)).withSize(0.4f));
    coinHeap(s, {0.2, 0.2, 0.16}, 0.4);
    crate(s, Place(-0.25, -0.2, 0.05).tilt(18).turn(30), 0.55);
    s.limb({0.75, -0.4, 0}, {0.5, -0.55, 1.1}, 0.035, 0.035, bark); // a spade
    s.box({0.78, -0.38, -0.02}, {0.2, 0.05, 0.28}, metal(rgb(0x9AA6B5))).turn(-40);
}

/// Land that is being cleared.
void wildLand(Builder& b)
{
    Scene& s = b.s;
    // Mounds of radius 1.25 on a grid of 1.5 run into each other, and the melt smooths the seams.
    // Their tops lie at 0.07, so the things below stand at 0.05 or 0.06 to touch the ground.
    s.melt(0.2f, [&] {
        for (int i = 0; i < 9; ++i)
            s.ball({(i % 3 - 1) * 1.5, (i / 3 - 1) * 1.5, -0.1}, {1.25, 1.25, 0.17},
                   rock(rgb(0xA67C4E)).withSize(0.6f));
    });
    for (const double side : {-2.4, 2.4}) {
        fence(b, {-2.4, side, 0}, {2.4, side, 0}, 0.55);
        fence(b, {side, -2.4, 0}, {side, 2.4, 0}, 0.55);
    }
    logPile(s, Place(-1.3, -1.2, 0.05).scale(1.4f), 4, 3, 1.3);
    stumpWithAxe(s, {0.6, 0.9, 0.06});
    for (const Vec at : {Vec(-0.7, 1.4, 0.05), Vec(1.5, -0.6, 0.05), Vec(1.4, 1.5, 0.05)})
        stump(s, at, 0.22);
    cart(s, Place(0.7, -1.5, 0.05).scale(1.6f).turn(30), rock(rgb(0xA9A3A0)).withSize(0.4f));
    signpost(b, {-1.7, 1.7, 0.05});
}

// A row of the table. `id` names the picture, `tiles` sets its camera, and `build` is a plain
// function pointer, which a lambda without captures converts to, so the table can be constexpr.
struct OnMap {
    int id;
    double tiles;
    void (*build)(Builder&);
};

constexpr std::array things{
    // clang-format off
    OnMap{10801, 1, hedge},
    OnMap{10802, 1, flowerBed},
    OnMap{10804, 1, [](Builder& b) { b.lamp({0, 0, 0}, 0.95); }},
    OnMap{10805, 2, [](Builder& b) { pine(b.s, {0, 0, 0}, 2.4); }},
    OnMap{10806, 1, [](Builder& b) { bench(b, {0, 0, 0}); }},
    OnMap{10809, 2, [](Builder& b) { fruitTree(b.s, {0, 0, 0}, 1.8, rgb(0xF29BB8), rgb(0xFFE3EC), 5); }},
    OnMap{10812, 3, duckPond},
    OnMap{10815, 2, roseArch},
    OnMap{10818, 2, [](Builder& b) { beast(b, 1.1, false); }},
    OnMap{10821, 2, [](Builder& b) { haystack(b.s, {0, 0, 0}, 0.62); }},
    OnMap{10824, 1, sundial},
    OnMap{10827, 2, [](Builder& b) { fruitTree(b.s, {0, 0, 0}, 1.8, rgb(0x7DBB45), rgb(0xE8352E)); }},
    OnMap{10830, 3, fountain},
    OnMap{10833, 2, starGlass},
    OnMap{10836, 2, [](Builder& b) { b.s.group(Place(0, 0, 0).scale(1.6f), [&] { well(b, {0, 0, 0}); }); }},
    OnMap{10839, 3, windmill},
    OnMap{10842, 3, [](Builder& b) { beast(b, 1.7, true); }},
    OnMap{10844, 1, [](Builder& b) { signpost(b, {0, 0, 0}); }},
    OnMap{10848, 4, dragonBones},
    OnMap{10854, 1, snowman},
    OnMap{10856, 1, feastLantern},
    OnMap{10857, 4, triumph},
    OnMap{10858, 2, champion},
    OnMap{12000, 6, wildLand},
    OnMap{12003, 3, [](Builder& b) { cart(b.s, Place(0, 0, 0).scale(2.3f).turn(25), cloth(rgb(0xD9BC8A))); }},
    OnMap{12004, 3, [](Builder& b) { treasureChest(b.s, plank(rgb(0x8A5A34)), metal(rgb(0x6F7785))); }},
    OnMap{12005, 3, [](Builder& b) { treasureChest(b.s, plank(rgb(0x3F66C4)), gold); }},
    OnMap{12006, 3, oldTrunk},
    OnMap{12007, 3, [](Builder& b) { crate(b.s, Place(0, 0, 0).turn(20), 0.95); sack(b.s, {0.85, 0.5, 0}, 0.24); }},
    OnMap{12008, 3, beehive},
    OnMap{12009, 3, [](Builder& b) { plant(b, {-0.15, -0.15, 0}, 0.55); plant(b, {0.4, 0.35, 0}, 0.32); }},
    OnMap{12010, 3, buriedTreasure},
    // clang-format on
};

// Ids below 12000 keep their last three digits, so 10801 becomes build801.png; the others are
// written whole, as in land_12000.png. The drawing refers to its row by reference, which holds
// after the loop because the table lives as long as the program.
const Chapter gardens([](Book& book) {
    for (const OnMap& one : things)
        book.add("build_common",
                 one.id < 12000 ? concat("build", one.id % 1000, ".png") : concat("land_", one.id, ".png"),
                 {inDaylight(plotCamera(one.tiles)), [&one](Scene& s) {
                      Builder b(s, Nation::Human);
                      one.build(b);
                  }});
});

} // namespace

} // namespace qv
