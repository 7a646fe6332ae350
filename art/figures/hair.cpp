#include "art/figures/head.h"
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

/// What all hair begins with: a cap that leaves the face free.
void cap(Scene& s, const Look& l)
{
    s.ball({-0.04, 0, 0.205}, {0.195, 0.216, 0.182}, hairOf(l));
    s.ball({-0.07, 0, 0.15}, {0.165, 0.2, 0.17}, hairOf(l));
}

/// Locks over the forehead, parted at `part` degrees.
void locks(Scene& s, const Look& l, float part)
{
    for (const float to : {-62.0f, -42.0f, -20.0f, 6.0f, 28.0f, 48.0f, 64.0f}) {
        const float low = 0.085f - 0.0009f * std::abs(to - part);
        s.limb(on(l, part + (to - part) * 0.35f, 0.158f, 0.008f), on(l, to, low, 0.01f), 0.05f, 0.008f,
               hairOf(l));
    }
}

void strand(Scene& s, const Look& l, Vec a, Vec b, Vec c, float thick)
{
    s.limb(a, b, thick * 0.8f, thick, hairOf(l));
    s.limb(b, c, thick, thick * 0.3f, hairOf(l));
}

/// Down to the shoulders and the back.
void flowing(Scene& s, const Look& l)
{
    for (const int side : {-1, 1}) {
        strand(s, l, {-0.02, side * 0.18, 0.2}, {-0.03, side * 0.215, 0.02}, {0.02, side * 0.2, -0.16},
               0.055f);
        strand(s, l, {-0.1, side * 0.13, 0.2}, {-0.15, side * 0.14, -0.02}, {-0.15, side * 0.13, -0.26},
               0.075f);
    }
    strand(s, l, {-0.14, 0, 0.2}, {-0.2, 0, -0.02}, {-0.19, 0, -0.3}, 0.08f);
}

} // namespace

void fringe(Scene& s, const Look& l)
{
    s.melt(0.015f, [&] {
        for (const float at : {-58.0f, -38.0f, -19.0f, 0.0f, 18.0f, 38.0f, 58.0f})
            s.limb(on(l, at * 0.9f, 0.12f, -0.03f), on(l, at + 6, 0.07f - 0.0006f * std::abs(at), 0.008f),
                   0.04f, 0.008f, hairOf(l));
        for (const int side : {-1, 1})
            s.limb(on(l, side * 66.0f, 0.06f, 0.004f), on(l, side * 74.0f, -0.05f, 0.006f), 0.03f, 0.012f,
                   hairOf(l));
    });
}

void shortHair(Scene& s, const Look& l)
{
    s.melt(0.025f, [&] {
        cap(s, l);
        locks(s, l, -24);
        s.limb({-0.02, 0.05, 0.37}, {0.05, 0.08, 0.4}, 0.04f, 0.008f,
               hairOf(l)); // one that will not lie down
        for (const int side : {-1, 1})
            s.limb(on(l, side * 76.0f, 0.04f), on(l, side * 72.0f, -0.06f, 0.004f), 0.035f, 0.012f,
                   hairOf(l));
    });
}

void longHair(Scene& s, const Look& l)
{
    s.melt(0.03f, [&] {
        cap(s, l);
        locks(s, l, 12);
        flowing(s, l);
    });
}

void longFringe(Scene& s, const Look& l)
{
    fringe(s, l);
    s.melt(0.03f, [&] { flowing(s, l); });
}

void ponytail(Scene& s, const Look& l)
{
    s.melt(0.025f, [&] {
        cap(s, l);
        locks(s, l, 26);
    });
    s.melt(0.03f, [&] {
        strand(s, l, {-0.19, 0, 0.3}, {-0.32, 0.02, 0.2}, {-0.3, 0.05, -0.12}, 0.066f);
        strand(s, l, {-0.19, 0, 0.3}, {-0.3, -0.03, 0.16}, {-0.34, -0.02, -0.04}, 0.05f);
    });
    s.ball({-0.2, 0, 0.295}, {0.035, 0.055, 0.055}, trimOf(l));
}

void braids(Scene& s, const Look& l)
{
    s.melt(0.025f, [&] {
        cap(s, l);
        locks(s, l, 0);
    });
    for (const int side : {-1, 1}) {
        for (int i = 0; i < 5; ++i)
            s.ball({0.01 + 0.014 * i, side * (0.2 + 0.008 * i), 0.06 - 0.052 * i}, {0.036, 0.04, 0.036},
                   hairOf(l));
        s.ball({0.08, side * 0.235, -0.195}, {0.025, 0.026, 0.016}, trimOf(l));
        s.limb({0.08, side * 0.235, -0.2}, {0.085, side * 0.235, -0.25}, 0.022f, 0.01f, hairOf(l));
    }
}

void bun(Scene& s, const Look& l)
{
    s.melt(0.025f, [&] {
        cap(s, l);
        locks(s, l, -8);
        s.ball({-0.12, 0, 0.4}, {0.085, 0.09, 0.075}, hairOf(l));
    });
}

void mohawk(Scene& s, const Look& l)
{
    s.melt(0.012f, [&] {
        for (int i = 0; i < 7; ++i) {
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
    s.melt(0.02f, [&] {
        s.ball({-0.05, 0, 0.34}, {0.09, 0.09, 0.05}, hairOf(l));
        for (const double y : {-0.05, 0.0, 0.05})
            strand(s, l, {-0.06, 0, 0.39}, {-0.13, y, 0.46}, {-0.25, y * 2, 0.3 - y}, 0.028f);
    });
    s.ring({-0.065, 0, 0.395}, 0.034f, 0.014f, leatherOf(l));
    s.limb({-0.07, -0.1, 0.42}, {-0.07, 0.1, 0.4}, 0.012f, 0.008f, trimOf(l)); // a bone through it
}

void moustache(Scene& s, const Look& l)
{
    s.melt(0.01f, [&] {
        for (const int side : {-1, 1})
            strand(s, l, on(l, side * 2.0f, -0.07f, 0.012f), on(l, side * 12.0f, -0.078f, 0.016f),
                   on(l, side * 25.0f, -0.068f, 0.014f), 0.021f);
    });
}

void fullBeard(Scene& s, const Look& l)
{
    moustache(s, l);
    s.melt(0.03f, [&] {
        for (const float at : {-78.0f, -56.0f, -34.0f, -12.0f, 12.0f, 34.0f, 56.0f, 78.0f}) {
            const float front = 1 - std::abs(at) / 90;
            s.limb(on(l, at, -0.055f - 0.075f * front, -0.002f),
                   on(l, at * 0.9f, -0.14f - 0.03f * front, 0.05f), 0.036f, 0.03f, hairOf(l));
        }
        s.ball({0.13, 0, -0.005}, {0.06, 0.08, 0.055}, hairOf(l));
    });
}

void longBeard(Scene& s, const Look& l)
{
    fullBeard(s, l);
    s.melt(0.03f, [&] {
        for (const double y : {-0.06, 0.0, 0.06})
            strand(s, l, {0.13, y, 0}, {0.17, y * 1.1, -0.09}, {0.16, y * 0.4, -0.22 + std::abs(y)}, 0.055f);
    });
}

void goatee(Scene& s, const Look& l)
{
    moustache(s, l);
    s.melt(0.015f, [&] {
        s.limb(on(l, 0, -0.135f, 0.006f), on(l, 0, -0.16f, 0.04f) + Vec(0.05, 0, -0.03), 0.03f, 0.008f,
               hairOf(l));
    });
}

} // namespace qv
