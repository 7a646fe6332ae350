/*
 * Builds headgear out of balls, rings, cones and limbs around a head whose neck is the origin, x
 * forward and z up. The public functions fit the Piece type, so a look carries one in its `hat`
 * slot and headOf() calls it last, after the skull, ears, hair and beard. Parts stand either at
 * fixed numbers fitted to the skull of head.cpp, centred at height 0.17, or at places from
 * onHead() and overHead(), which follow its surface. Nothing is kept between calls.
 */
#include "art/figures/head.h"
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"

namespace qv
{

namespace
{

const Material bone = smooth(rgb(0xF1E2C0), 0.25f);

void plume(Scene& s, const Look& l, Vec from, double size)
{
    s.melt(0.03f, [&] {
        for (int i = 0; i < 5; ++i) {
            // Each ball sits 0.055 further back, and the square makes the row droop: at size 1 the
            // first is 0.05 above `from`, the last 0.05 - 0.22 * 0.22 * 1.7 = -0.032. With a
            // radius of 0.05 neighbours overlap and melt into one crest.
            const double back = 0.055 * i;
            s.ball(from + Vec(-back, 0, 0.05 - back * back * 1.7) * size, Vec(0.05, 0.034, 0.06) * size,
                   clothOf(l));
        }
    });
}

void bowl(Scene& s, const Material& material)
{
    // Rises to about 0.42, clear of the skull's top at 0.355. The lean lifts the front off the
    // brow; rims laid on this bowl repeat its -10 degrees, or they would cut through it.
    s.ball({-0.03, 0, 0.265}, {0.212, 0.216, 0.15}, material).lean(-10);
}

/// A leaf that points up.
void leafAt(Scene& s, const Place& at, float size, Color color)
{
    s.group(at, [&] {
        s.ball({0, 0, 0.5 * size}, Vec(0.12, 0.3, 0.55) * size, smooth(color, 0.25f));
        s.limb({0.08 * size, 0, 0}, {0.07 * size, 0, 0.9 * size}, 0.05f * size, 0.02f * size,
               smooth(mix(color, rgb(0xF4F7C0), 0.4f)));
    });
}

void horn(Scene& s, Vec at, int side, double size, const Material& material)
{
    // `side` is 1 or -1 and mirrors the curve; offsets grow with `size`, while the start stays
    // put. With size 1.15 on the -1 side the first bend lies 0.13 * 1.15 = 0.15 towards -y.
    const auto out = [&](double x, double y, double z) { return at + Vec(x, side * y, z) * size; };
    bent(s, {at, out(0, 0.13, 0), out(0.02, 0.2, 0.09), out(0.06, 0.14, 0.22)}, 0.046 * size, 0.003,
         material);
}

} // namespace

void crestedHelmet(Scene& s, const Look& l)
{
    bowl(s, metalOf(l));
    s.ring({-0.03, 0, 0.262}, 0.206f, 0.018f, trimOf(l)).lean(-10);
    plume(s, l, {0.08, 0, 0.39}, 1);
    for (const int side : {-1, 1}) // flaps over the ears
        s.ball({-0.01, side * 0.2, 0.15}, {0.055, 0.02, 0.085}, metalOf(l));
}

void kettleHat(Scene& s, const Look& l)
{
    s.cone({-0.02, 0, 0.255}, 0.3f, 0.19f, 0.055f, metalOf(l)).round(0.02f).lean(-7);
    // The lean takes the dome's top back by 0.115 * sin 7 = 0.014, which is why the knob on it
    // stands at x -0.04 and not at -0.025.
    s.ball({-0.025, 0, 0.3}, {0.19, 0.19, 0.115}, metalOf(l)).lean(-7);
    s.ring({-0.025, 0, 0.31}, 0.19f, 0.016f, clothOf(l)).lean(-7);
    s.ball({-0.04, 0, 0.415}, 0.025f, trimOf(l));
}

void knightHelmet(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] { // closed but for the face
        // The front ends at -0.045 + 0.205 = 0.16, short of the skull's 0.2, so the face pokes
        // out.
        s.ball({-0.045, 0, 0.21}, {0.205, 0.225, 0.2}, metalOf(l));
        s.ball({-0.06, 0, 0.06}, {0.17, 0.2, 0.1}, metalOf(l));
    });
    for (const int side : {-1, 1}) {
        s.melt(0.02f, [&] {
            s.limb({0.03, side * 0.205, 0.17}, {0.13, side * 0.155, 0.04}, 0.04f, 0.034f, metalOf(l));
            s.limb({0.13, side * 0.155, 0.04}, {0.175, side * 0.08, -0.01}, 0.034f, 0.03f, metalOf(l));
        });
        s.ball({0.0, side * 0.222, 0.21}, {0.036, 0.02, 0.036}, trimOf(l));
    }
    s.melt(0.02f, [&] { // the visor is open
        s.ball({0.08, 0, 0.335}, {0.15, 0.185, 0.05}, metalOf(l)).lean(-16);
        s.ball({0.19, 0, 0.37}, {0.07, 0.07, 0.03}, metalOf(l)).lean(-16);
    });
    s.box({0.15, 0, 0.387}, {0.02, 0.17, 0.012}, smooth(rgb(0x1A1218))).lean(-16);
    plume(s, l, {-0.07, 0, 0.4}, 1.3);
}

void wingedHelmet(Scene& s, const Look& l)
{
    bowl(s, metalOf(l));
    s.ring({-0.03, 0, 0.262}, 0.206f, 0.016f, trimOf(l)).lean(-10);
    leafAt(s, Place(0.165, 0, 0.26).lean(-18), 0.19f, l.cloth);
    for (const int side : {-1, 1})
        for (const int i : {0, 1, 2})
            s.group(
                Place(-0.02 - 0.03 * i, side * 0.2, 0.27 - 0.012 * i).lean(-24.0f - 17 * i).tilt(side * 16),
                [&] {
                    // Centre and half length shrink together, so the tips step down from 0.225 to
                    // 0.161 while the roots stay just below the group's origin.
                    s.ball({0, 0, 0.1 - 0.014 * i}, {0.034, 0.014, 0.125 - 0.018 * i},
                           smooth(rgb(0xF8F3E6), 0.3f));
                });
    s.ball({0.175, 0, 0.262}, {0.018, 0.026, 0.026}, glow(l.light));
}

void hornedHelmet(Scene& s, const Look& l)
{
    bowl(s, metalOf(l));
    s.ring({-0.03, 0, 0.262}, 0.208f, 0.024f, leatherOf(l)).lean(-10);
    s.limb({0.165, 0, 0.28}, {-0.02, 0, 0.42}, 0.024f, 0.02f, leatherOf(l));
    for (const int side : {-1, 1})
        horn(s, {-0.03, side * 0.18, 0.3}, side, 1.15, bone);
    // The group takes the centre and lean of the leather band, and 0.23 is nearly its outer edge,
    // 0.208 + 0.024, so about half of each stud shows.
    for (const float at : {-40.0f, -14.0f, 14.0f, 40.0f})
        s.group(Place(-0.03, 0, 0.262).lean(-10).turn(at), [&] { s.ball({0.23, 0, 0}, 0.014f, trimOf(l)); });
}

void pointedHat(Scene& s, const Look& l)
{
    const Material felt = clothOf(l);
    s.group(Place(-0.02, 0, 0.27).lean(-9), [&] {
        s.melt(0.03f, [&] {
            s.cone({0, 0, -0.012}, 0.34f, 0.25f, 0.035f, felt).round(0.015f);
            s.cone({0, 0, 0}, 0.205f, 0.1f, 0.2f, felt).round(0.02f);
            // Starts inside the cone, below its top at 0.2, so that the melt leaves no seam; the
            // next limb takes over at its end with the same radius and lets the tip flop back.
            s.limb({0, 0, 0.17}, {-0.06, 0, 0.28}, 0.095f, 0.055f, felt);
            s.limb({-0.06, 0, 0.28}, {-0.19, 0.02, 0.3}, 0.055f, 0.012f, felt);
        });
        s.ring({0, 0, 0.035}, 0.196f, 0.022f, trimOf(l));
        s.ball({0.205, 0, 0.045}, {0.02, 0.036, 0.036}, glow(l.light));
    });
}

void hood(Scene& s, const Look& l)
{
    s.melt(0.03f, [&] {
        s.ball({-0.055, 0, 0.2}, {0.205, 0.236, 0.205}, clothOf(l));
        s.limb({-0.12, 0, 0.33}, {-0.26, 0, 0.3}, 0.09f, 0.02f, clothOf(l));
        s.ball({-0.03, 0, -0.005}, {0.17, 0.2, 0.055}, clothOf(l));
    });
    s.group(Place(0.035, 0, 0.17).lean(80), [&] { s.ring({0, 0, 0}, 0.213f, 0.02f, secondOf(l)); });
}

void crown(Scene& s, const Look& l)
{
    s.group(Place(-0.025, 0, 0.325).lean(-9), [&] {
        s.cone({0, 0, 0}, 0.185f, 0.195f, 0.06f, trimOf(l)).round(0.008f);
        s.ring({0, 0, 0.004}, 0.186f, 0.014f, trimOf(l));
        for (int i = 0; i < 8; ++i)
            s.group(Place(0, 0, 0).turn(45.0f * i), [&] {
                // Tall and short points take turns, and the tall one at i = 0 faces forward. The
                // jewels use the same parity: red under tall points, blue under short ones.
                const float high = i % 2 ? 0.085f : 0.125f;
                facingForward(s, Place(0.18, 0, 0.045).lean(14), [&] {
                    s.plate({0, 0, 0}, mirrored({{0.075f, 0}, {0.026f, high * 0.5f}, {0, high}}), 0.024,
                            0.012, trimOf(l));
                    s.ball({0, 0, high}, 0.018f, trimOf(l));
                });
                s.ball({0.193, 0, 0.04}, {0.014, 0.021, 0.024},
                       smooth(i % 2 ? rgb(0x2E8BE8) : rgb(0xD8243C), 0.9f));
            });
        s.ball({0, 0, 0.05}, {0.165, 0.165, 0.075}, clothOf(l));
    });
}

void circlet(Scene& s, const Look& l)
{
    onBothSides([&](int side) {
        // At t = 0 both sides give the same point above the brow, so the halves join there; at t =
        // 1 they are at 95 degrees, a little lower and closer to the head.
        const auto at = [&](float t) { return overHead(side * 95 * t, 43 - 6 * t, 0.05 - 0.012 * t); };
        tuft(s, at, 0.011, trimOf(l));
    });
    facingForward(s, Place(overHead(0, 41, 0.058)).lean(-16), [&] {
        s.plate({0, 0, 0}, mirrored({{0, -0.03f}, {0.07f, 0.045f}, {0.026f, 0.03f}, {0, 0.09f}}), 0.02, 0.012,
                trimOf(l));
        s.ball({0, -0.01, 0.016}, {0.016, 0.012, 0.022}, smooth(l.light, 0.9f));
    });
}

void leafWreath(Scene& s, const Look& l)
{
    // Eleven leaves from -81 to 89 degrees, 17 apart. The tilt changes sign at i = 0, and a
    // negative odd `i` gives -1 in `i % 2`, which still counts as true.
    for (int i = -5; i <= 5; ++i)
        leafAt(s,
               onHead(l, 17.0f * static_cast<float>(i) + 4, 0.115f, 0.045f)
                   .lean(-30)
                   .tilt(i < 0 ? -50.0f : 50.0f),
               0.085f, i % 2 ? rgb(0x5AA83C) : rgb(0x7CC24A));
    for (const float at : {-30.0f, 2.0f, 34.0f})
        s.ball(onHead(l, at, 0.11f, 0.06f).frame().at, 0.022f, smooth(l.cloth, 0.3f));
}

void antlers(Scene& s, const Look&)
{
    // Hides the function horn() inside this one.
    const Material horn = smooth(rgb(0xC79A63), 0.2f);
    for (const int side : {-1, 1})
        s.melt(0.012f, [&] {
            const auto at = [&](double x, double y, double z) { return Vec(x, side * y, z); };
            s.limb(at(0, 0.11, 0.32), at(-0.03, 0.2, 0.44), 0.026f, 0.02f, horn);
            s.limb(at(-0.03, 0.2, 0.44), at(-0.02, 0.24, 0.6), 0.02f, 0.006f, horn);
            s.limb(at(-0.03, 0.2, 0.44), at(0.05, 0.27, 0.5), 0.017f, 0.005f, horn);
            // This tine leaves halfway up the upper beam: at z 0.52 the beam has reached x -0.025,
            // y 0.22.
            s.limb(at(-0.026, 0.225, 0.52), at(-0.09, 0.3, 0.58), 0.015f, 0.004f, horn);
        });
}

void wolfHood(Scene& s, const Look& l)
{
    const Material pelt = fur(l.second).withSize(0.6f);
    s.melt(0.03f, [&] {
        s.ball({-0.05, 0, 0.22}, {0.2, 0.23, 0.19}, pelt);
        s.ball({0.08, 0, 0.36}, {0.13, 0.1, 0.07}, pelt);
        s.ball({0.19, 0, 0.345}, {0.07, 0.055, 0.045}, pelt);
        s.ball({-0.08, 0, 0.0}, {0.17, 0.21, 0.09}, pelt);
        for (const int side : {-1, 1})
            s.limb({-0.02, side * 0.09, 0.38}, {-0.04, side * 0.12, 0.5}, 0.042f, 0.008f, pelt);
    });
    s.ball({0.255, 0, 0.355}, {0.02, 0.026, 0.02}, smooth(rgb(0x2A1B20), 0.7f));
    for (const int side : {-1, 1}) {
        s.ball({0.125, side * 0.07, 0.4}, {0.022, 0.014, 0.018}, glow(rgb(0xFFC23A)));
        s.limb({0.2, side * 0.035, 0.31}, {0.2, side * 0.036, 0.265}, 0.013f, 0.002f, bone);
    }
}

void boneMask(Scene& s, const Look& l)
{
    const Material dark = smooth(rgb(0x2A1B20));
    s.melt(0.02f, [&] { // the skull of a beast, worn on the forehead
        s.ball({0.06, 0, 0.33}, {0.17, 0.17, 0.09}, bone);
        s.ball({0.2, 0, 0.29}, {0.07, 0.075, 0.045}, bone);
    });
    for (const int side : {-1, 1}) {
        s.ball({0.185, side * 0.08, 0.35}, {0.035, 0.035, 0.03}, dark);
        s.ball({0.262, side * 0.022, 0.305}, {0.014, 0.012, 0.016}, dark);
        horn(s, {0, side * 0.14, 0.36}, side, 1, smooth(l.trim, 0.3f));
    }
}

void feathers(Scene& s, const Look& l)
{
    s.ring({-0.015, 0, 0.262}, 0.2f, 0.022f, leatherOf(l)).lean(-10);
    for (int i = -3; i <= 3; ++i) {
        const Color color = i % 2 ? l.cloth : l.second;
        // The outer feathers stand lower by the square of their distance, which follows the round
        // of the head: at i = 3 that is 0.35 - 0.054 = 0.296, tilted by 39 degrees.
        s.group(Place(-0.09, 0.042 * i, 0.35 - 0.006 * i * i).lean(-16).tilt(13.0f * i), [&] {
            s.ball({0, 0, 0.12}, {0.018, 0.04, 0.14 - 0.006 * std::abs(i)}, fur(color).withSize(0.4f));
            // The top of the feather and the centre of its tip both fall by 0.006 for each step
            // outward, so the tip stays 0.025 below the top.
            s.ball({0, 0, 0.235 - 0.006 * std::abs(i)}, {0.018, 0.025, 0.03}, smooth(l.trim));
        });
    }
}

void mitre(Scene& s, const Look& l)
{
    s.group(Place(-0.02, 0, 0.27).lean(-9), [&] {
        s.ring({0, 0, 0}, 0.2f, 0.022f, trimOf(l));
        s.block({0, 0, 0}, {0.36, 0.4, 0.28}, {0.03, 0.14}, secondOf(l)).round(0.06f);
        // The front slopes from 0.18 at the foot to 0.015 at the top over a height of 0.28, about
        // 31 degrees, so this lean lays the sun flat on it.
        s.group(Place(0.135, 0, 0.12).lean(-31), [&] { // a sun
            s.ball({0, 0, 0}, {0.018, 0.04, 0.04}, trimOf(l));
            for (int i = 0; i < 8; ++i) {
                // 45 degrees in radians, for std::cos() and std::sin(); turn() takes degrees.
                const float at = 0.7854f * static_cast<float>(i);
                s.limb(Vec(0, std::cos(at), std::sin(at)) * 0.05f,
                       Vec(0, std::cos(at), std::sin(at)) * 0.075f, 0.009f, 0.005f, trimOf(l));
            }
        });
    });
}

void goggles(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] { // a cap of leather with flaps
        s.ball({-0.03, 0, 0.235}, {0.212, 0.218, 0.172}, leatherOf(l)).lean(-8);
        for (const int side : {-1, 1})
            s.ball({-0.01, side * 0.195, 0.12}, {0.06, 0.03, 0.1}, leatherOf(l));
    });
    // onHead() sets each lens by the skin itself, 22 degrees to either side; the lean then turns
    // the ring, which would otherwise circle the upward axis, to look outward.
    for (const int side : {-1, 1})
        s.group(onHead(l, side * 22.0f, 0.12f, 0.02f).lean(55), [&] {
            s.ring({0, 0, 0}, 0.05f, 0.015f, trimOf(l));
            s.ball({0, 0, 0}, {0.046, 0.046, 0.02}, smooth(rgb(0x7FD8F2), 0.95f));
        });
    s.ring({-0.02, 0, 0.285}, 0.2f, 0.014f, smooth(rgb(0x3A2418))).lean(-8);
}

void headband(Scene& s, const Look& l)
{
    s.ring({-0.008, 0, 0.272}, 0.208f, 0.022f, clothOf(l)).lean(-11);
    // The lean lowers the back of the band to 0.272 - 0.208 * sin 11 = 0.232, where both tails
    // start. Their ends differ, so they do not look mirrored.
    s.limb({-0.2, 0.02, 0.23}, {-0.34, 0.06, 0.16}, 0.03f, 0.012f, clothOf(l));
    s.limb({-0.2, -0.02, 0.23}, {-0.32, -0.05, 0.07}, 0.03f, 0.012f, clothOf(l));
}

void turban(Scene& s, const Look& l)
{
    s.group(Place(-0.03, 0, 0.3).lean(-12), [&] {
        s.ring({0, 0, 0}, 0.165f, 0.062f, secondOf(l));
        s.ring({-0.01, 0, 0.06}, 0.13f, 0.06f, secondOf(l)).tilt(16);
        s.ball({0, 0, 0.07}, {0.14, 0.14, 0.09}, clothOf(l));
        s.ball({0.222, 0, 0.015}, {0.022, 0.036, 0.04}, smooth(rgb(0xD8243C), 0.9f));
        s.limb({0.2, 0, 0.05}, {0.16, 0.02, 0.22}, 0.026f, 0.01f, fur(l.cloth).withSize(0.4f));
    });
}

void featherHat(Scene& s, const Look& l)
{
    s.group(Place(-0.03, 0, 0.285).lean(-8).tilt(-7), [&] {
        s.melt(0.02f, [&] {
            s.cone({0, 0, 0}, 0.32f, 0.27f, 0.03f, clothOf(l)).round(0.014f);
            s.cone({0, 0, 0.01}, 0.19f, 0.165f, 0.13f, clothOf(l)).round(0.04f);
        });
        s.ring({0, 0, 0.045}, 0.186f, 0.016f, trimOf(l));
        s.melt(0.02f, [&] {
            s.limb({0.03, 0.19, 0.06}, {-0.12, 0.26, 0.22}, 0.03f, 0.05f, fur(l.second).withSize(0.4f));
            s.limb({-0.12, 0.26, 0.22}, {-0.3, 0.26, 0.18}, 0.05f, 0.015f, fur(l.second).withSize(0.4f));
        });
    });
}

void scarfMask(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        // Tops out at 0.145, below the middle of the head at 0.17, and reaches x 0.205, in front
        // of a human jaw at 0.055 + 0.125 = 0.18.
        s.ball({0.015, 0, 0.07}, {0.19, 0.188, 0.075}, secondOf(l));
        s.limb({0.17, 0, 0.1}, {0.13, 0, -0.02}, 0.04f, 0.04f, secondOf(l));
        s.ball({0.01, 0, 0}, {0.15, 0.15, 0.05}, secondOf(l));
    });
}

void demonHorns(Scene& s, const Look& l)
{
    for (const int side : {-1, 1})
        horn(s, {0.08, side * 0.12, 0.29}, side, 1.1, smooth(rgb(0x3A2A30), 0.5f));
    s.ball(onHead(l, 0, 0.125, 0.004f).frame().at, {0.014, 0.02, 0.03}, glow(l.light));
}

void beret(Scene& s, const Look& l)
{
    s.group(Place(-0.05, -0.03, 0.35).lean(-18).tilt(-14), [&] {
        s.ball({0, -0.01, 0.04}, {0.2, 0.215, 0.075}, smooth(l.cloth));
        s.ring({0, 0, 0}, 0.17f, 0.017f, trimOf(l));
        s.ball({0.155, 0.11, 0.035}, 0.026f, trimOf(l));
        // Both strands spring from the ball; the second rises less, 0.12 instead of 0.2 at its
        // third point, so they spread.
        for (const int i : {0, 1})
            tuft(s,
                 {Vec(0.14, 0.12, 0.04),
                  {0.12, 0.18, 0.13 - 0.04 * i},
                  {0.04, 0.22, 0.2 - 0.08 * i},
                  {-0.04, 0.29, 0.17 - 0.1 * i}},
                 0.03, smooth(l.second));
    });
}

} // namespace qv
