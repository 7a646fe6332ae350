/*
 * Builds hairstyles and beards from overlapping locks on a figure's head. Most styles lay a cap
 * first, sweep locks from a parting over it, and add their own tail, braid or bun; the full beards
 * join a moustache to whiskers. Strands follow either fixed points or a path computed for t from 0
 * to 1, and lockOf varies their colour by number. The Look gives the hair and trim colours and, in
 * some styles, the wind that moves loose ends.
 */
#include "art/figures/head.h"
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"

#include <cmath>

namespace qv
{

namespace
{

Vec on(const Look& l, float around, float height, float out = 0)
{
    return onHead(l, around, height, out).frame().at;
}

/// No two neighbouring locks have quite the same colour.
Material lockOf(const Look& l, int number)
{
    const Color shades[] = {l.hair, mix(l.hair, rgb(0x5A2430), 0.13f), mix(l.hair, rgb(0xFFE9B8), 0.08f)};
    // Callers pass numbers down to -4, and adding 30 keeps the remainder from going negative: -4
    // becomes 26 and picks shade 2. As 30 is a multiple of 3, number 0 still picks shade 0.
    return hairOf(l).withColor(shades[(number + 30) % 3]);
}

/// What all hair begins with: a cap that leaves the face free.
void cap(Scene& s, const Look& l)
{
    s.melt(0.03f, [&] {
        s.ball({-0.035, 0, 0.205}, {0.2, 0.214, 0.182}, lockOf(l, 1));
        s.ball({-0.07, 0, 0.15}, {0.165, 0.2, 0.17}, lockOf(l, 1));
    });
}

/// Locks that sweep from a parting at `part` degrees over the forehead and round the face.
void locks(Scene& s, const Look& l, float part, float lowest = -24)
{
    const struct {
        float around, up;
    } tips[] = {{30, 24}, {50, 13}, {66, lowest}, {88, 8}};
    onBothSides([&](int side) {
        int number = side;
        for (const auto tip : tips) {
            // Only the forehead lock follows the parting. With a part of -18 its tips land at 10.2
            // and -49.8 degrees, while the locks beside the face stay symmetrical.
            const float to = side * tip.around + (tip.around < 40 ? part * 1.1f : 0);
            const float root = 50 + tip.around * 0.36f;
            const auto at = [&](float t) {
                // The path moves sideways early and drops late: at t 0.5 it has covered 0.75 of
                // the way round but 0.35 of the way down. Both reach exactly 1 at t 1.
                const float swept = t * (2 - t);
                return overHead(part + (to - part) * swept, root + (tip.up - root) * t * (0.4f + 0.6f * t),
                                0.002 + 0.012 * std::sin(3.14f * t));
            };
            tuft(s, at, 0.042, lockOf(l, number++));
        }
    });
}

/// In waves over the shoulders and down the back.
void flowing(Scene& s, const Look& l)
{
    const double blown = 0.015 * l.wind;
    onBothSides([&](int side) {
        const auto at = [&](double x, double y, double z) {
            // Only points below z 0 are blown, so the roots stay on the head; the shift has no
            // side factor and moves both halves the same way.
            return Vec(x, side * y + (z < 0 ? blown : 0), z);
        };
        tuft(s, {at(-0.01, 0.17, 0.24), at(0.0, 0.29, 0.08), at(-0.03, 0.13, -0.02), at(0.04, 0.25, -0.15)},
             0.055, lockOf(l, 0));
        tuft(s, {at(-0.08, 0.15, 0.25), at(-0.1, 0.29, 0.02), at(-0.16, 0.14, -0.14), at(-0.13, 0.33, -0.28)},
             0.078, lockOf(l, 2));
        tuft(s, {at(-0.14, 0.06, 0.24), at(-0.2, 0.12, 0), at(-0.2, 0.05, -0.2), at(-0.24, 0.17, -0.38)}, 0.1,
             lockOf(l, 1));
    });
}

void braid(Scene& s, const Look& l, Vec from, Vec to, double thick)
{
    constexpr int knots = 7;
    // Part stops at 6/7, so no knot sits on the end point itself; the ring and the tuft finish the
    // braid there. Knots shrink to 0.7 of their size and alternate sides to look woven.
    for (int i = 0; i < knots; ++i) {
        const float part = static_cast<float>(i) / knots, side = i % 2 ? 1 : -1;
        const double size = thick * (1 - 0.35 * part);
        s.ball(mix(from, to, part) + Vec(0, side * size * 0.32, 0), Vec(0.85, 0.72, 1.25) * size,
               lockOf(l, i))
            .tilt(side * 32);
    }
    s.ring(to, static_cast<float>(thick * 0.4), 0.012f, trimOf(l));
    tuft(s, {to, to - Vec(0, 0, 0.03), to - Vec(0, 0, 0.06), to - Vec(-0.02, 0.01, 0.09)}, thick * 0.6,
         hairOf(l));
}

/// Along the jaw; the mouth stays free.
void whiskers(Scene& s, const Look& l, double length)
{
    s.ball({0.06, 0, -0.01}, {0.125, 0.15, 0.055}, lockOf(l, 1));
    for (int i = -4; i <= 4; ++i) {
        const float around = 19.0f * static_cast<float>(i), aside = static_cast<float>(std::abs(i)) / 4;
        // The root line follows the jaw, from -0.172 at the chin up to -0.033 at 76 degrees to
        // either side.
        const Vec root = on(l, around, -0.172f + 0.139f * aside * std::sqrt(aside), -0.006f);
        // Tips draw in towards the middle and shorten outwards: a length of 0.3 hangs 0.3 at the
        // chin and 0.195 at the ends.
        const Vec tip{0.23 - 0.13 * aside, root.y * (0.45 + 0.3 * aside),
                      root.z - length * (1 - 0.35 * aside)};
        const Vec out{0.035, root.y * 0.14, 0};
        tuft(s, {root, mix(root, tip, 0.3f) + out, mix(root, tip, 0.7f) + out, tip}, 0.04 + 0.05 * length,
             lockOf(l, i));
    }
}

} // namespace

void fringe(Scene& s, const Look& l)
{
    for (int i = -3; i <= 3; ++i) {
        const auto at = [&](float t) {
            // Roots start sunk by 0.018 and tips lift by 0.006. Outer locks fall lower, to 6
            // degrees against 24 in the middle, and the 12 t² term sweeps them all one way.
            return overHead(19 * i + 12 * t * t, 42 - (18 + 2 * i * i) * t, -0.018 + 0.024 * t);
        };
        tuft(s, at, 0.032, lockOf(l, i));
    }
    onBothSides([&](int side) {
        s.limb(on(l, side * 70.0f, 0.06f), on(l, side * 74.0f, -0.05f, 0.004f), 0.03f, 0.008f, hairOf(l));
    });
}

void shortHair(Scene& s, const Look& l)
{
    cap(s, l);
    locks(s, l, -18, -12);
}

void longHair(Scene& s, const Look& l)
{
    cap(s, l);
    locks(s, l, 8, -38);
    flowing(s, l);
}

void longFringe(Scene& s, const Look& l)
{
    fringe(s, l);
    flowing(s, l);
}

void ponytail(Scene& s, const Look& l)
{
    cap(s, l);
    locks(s, l, 22, -40);
    const Vec knot{-0.11, 0.03, 0.37};
    // The three strands share the knot and fan out to their tips; the wind moves only the last
    // point.
    for (const int i : {0, 1, 2})
        tuft(s,
             {knot,
              {-0.2, 0.2 + 0.04 * i, 0.6 - 0.06 * i},
              {-0.26, 0.32 - 0.05 * i, 0.14},
              {-0.24, 0.47 - 0.09 * i + 0.02 * l.wind, 0.06 - 0.09 * i}},
             0.064, lockOf(l, i));
    s.ring(knot + Vec(0, 0.01, 0.02), 0.046f, 0.018f, trimOf(l)).tilt(25).lean(-20);
}

void braids(Scene& s, const Look& l)
{
    cap(s, l);
    locks(s, l, 0);
    onBothSides([&](int side) { braid(s, l, {0.01, side * 0.19, 0.08}, {0.15, side * 0.17, -0.19}, 0.05); });
}

void sideBraid(Scene& s, const Look& l)
{
    cap(s, l);
    locks(s, l, 20, -42);
    s.ball({-0.07, 0, 0.07}, {0.14, 0.2, 0.1}, lockOf(l, 1));
    braid(s, l, {0.02, -0.17, 0.05}, {0.17, -0.12, -0.22}, 0.06);
}

void bun(Scene& s, const Look& l)
{
    cap(s, l);
    locks(s, l, -8, -36);
    s.ball({-0.1, 0, 0.42}, {0.095, 0.1, 0.085}, hairOf(l));
    s.ring({-0.09, 0, 0.38}, 0.085f, 0.015f, trimOf(l)).lean(-20);
}

void flamingHair(Scene& s, const Look& l)
{
    shortHair(s, l);
    // The flames are added over ordinary short hair and lean 3 degrees per unit of wind.
    facingForward(s, Place(0, 0, 0.31).lean(3 * l.wind), [&] { fire(s, {0, 0, 0}, 0.42f, l.light); });
}

void mohawk(Scene& s, const Look& l)
{
    s.melt(0.012f, [&] {
        for (int i = 0; i < 7; ++i) {
            // Runs from -0.5, ahead of the top, to 2.02, down the back of the head. Spikes are
            // longest at the fourth, 0.15, and 0.114 at both ends.
            const float back = -0.5f + 0.42f * static_cast<float>(i); // radians from the top
            const Vec way{-std::sin(back), 0, std::cos(back)};
            const Vec root = Vec(0, 0, 0.17) + way * 0.17f;
            const float long_ = 0.15f - 0.012f * static_cast<float>(i > 3 ? i - 3 : 3 - i);
            s.limb(root, root + (way + Vec(-0.25, 0, 0)) * long_, 0.038f, 0.008f, hairOf(l));
        }
    });
}

void topknot(Scene& s, const Look& l)
{
    s.ball({-0.03, 0, 0.33}, {0.11, 0.1, 0.045}, hairOf(l));
    for (const int i : {0, 1, 2})
        tuft(s,
             {Vec(-0.04, 0, 0.37),
              {-0.04, 0.01 * i, 0.6 - 0.04 * i},
              {-0.16, 0.16, 0.56 - 0.05 * i},
              {-0.2, 0.27 - 0.03 * i, 0.4 - 0.07 * i}},
             0.04, lockOf(l, i));
    s.cone({-0.04, 0, 0.36}, 0.05f, 0.045f, 0.06f, trimOf(l));
}

void moustache(Scene& s, const Look& l)
{
    onBothSides([&](int side) {
        // The third point dips to -0.105 and the last rises to -0.062, which curls the ends up.
        tuft(s,
             {on(l, side * 3.0f, -0.076f, 0.008f), on(l, side * 14.0f, -0.066f, 0.02f),
              on(l, side * 24.0f, -0.105f, 0.026f), on(l, side * 37.0f, -0.062f, 0.024f)},
             0.017, lockOf(l, 2));
    });
}

void fullBeard(Scene& s, const Look& l)
{
    moustache(s, l);
    whiskers(s, l, 0.13);
}

void longBeard(Scene& s, const Look& l)
{
    moustache(s, l);
    whiskers(s, l, 0.3);
}

void braidedBeard(Scene& s, const Look& l)
{
    moustache(s, l);
    whiskers(s, l, 0.22);
    onBothSides([&](int side) { braid(s, l, {0.21, side * 0.1, -0.02}, {0.29, side * 0.11, -0.24}, 0.048); });
}

void goatee(Scene& s, const Look& l)
{
    moustache(s, l);
    const Vec root = on(l, 0, -0.16f);
    tuft(s, {root, root + Vec(0.02, 0, -0.03), root + Vec(0.03, 0, -0.06), root + Vec(0.07, 0, -0.09)}, 0.03,
         hairOf(l));
}

} // namespace qv
