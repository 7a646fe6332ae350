#include "art/figures/regalia.h"

#include "art/figures/head.h"
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"

namespace qv
{

namespace
{

const Material bone = smooth(rgb(0xF1E2C0), 0.25f);

/// Adds a fan of `2 * half + 1` things that stand side by side, `step` degrees apart; `add` is told how far
/// each is from the middle one.
void fan(Scene& s, const Place& place, int half, float step, const std::function<void(float)>& add)
{
    facingForward(s, place, [&] {
        for (int i = -half; i <= half; ++i)
            s.group(Place(0, 0.006 * std::abs(i), 0).lean(step * static_cast<float>(i)),
                    [&] { add(static_cast<float>(std::abs(i))); });
    });
}

Outline shard(float wide, float high)
{
    return mirrored({{wide * 0.2f, 0}, {wide / 2, high * 0.6f}, {0, high}});
}

Material iceOf(const Look& l) { return smooth(l.light, 0.9f); }

} // namespace

void sunHalo(Scene& s, const Look& l)
{
    circlet(s, l);
    facingForward(s, Place(-0.24, 0, 0.25), [&] {
        s.plate({0, 0.012, 0}, starOutline(12, 0.46f, 0.29f), 0.04, 0.04, trimOf(l));
        s.ring({0, -0.01, 0}, 0.3f, 0.02f, trimOf(l)).tilt(90);
        s.cone({0, -0.015, 0}, 0.29f, 0.29f, 0.02f, glow(rgb(0xFFEDB0))).tilt(90);
    });
}

void leafCrown(Scene& s, const Look& l)
{
    circlet(s, l);
    onBothSides([&](int side) {
        facingForward(s, Place(overHead(side * 58, 30, 0.05)).turn(side * 25), [&] {
            for (const int i : {0, 1, 2})
                s.plate({0, 0.005 * i, 0}, leafOutline(0.06f, 0.2f - 0.035f * i), 0.02, 0.025, trimOf(l))
                    .lean(side * (10.0f + 28 * i));
        });
    });
}

void greatAntlers(Scene& s, const Look&)
{
    const Material horn = smooth(rgb(0xE9C98E), 0.25f);
    onBothSides([&](int side) {
        const auto at = [&](double y, double z) { return Vec(-0.02, side * y, z); };
        bent(s, {at(0.1, 0.33), at(0.3, 0.4), at(0.52, 0.46), at(0.47, 0.8)}, 0.04, 0.006, horn);
        bent(s, {at(0.18, 0.36), at(0.21, 0.44), at(0.18, 0.5), at(0.12, 0.56)}, 0.028, 0.005, horn);
        bent(s, {at(0.3, 0.42), at(0.33, 0.52), at(0.31, 0.62), at(0.25, 0.7)}, 0.028, 0.005, horn);
        bent(s, {at(0.41, 0.5), at(0.5, 0.5), at(0.57, 0.54), at(0.61, 0.63)}, 0.024, 0.005, horn);
        for (const int i : {0, 1, 2})
            facingForward(s, Place(0.05, side * 0.14, 0.35), [&] {
                s.plate({0, 0, 0}, leafOutline(0.06f, 0.11f), 0.02, 0.025, smooth(rgb(0x6DBB3E), 0.3f))
                    .lean(side * (55.0f * i - 20));
            });
    });
}

void boneCrown(Scene& s, const Look& l)
{
    s.group(Place(0.09, 0, 0.37).lean(10), [&] { // the skull of a raven
        s.melt(0.03f, [&] {
            s.ball({0, 0, 0}, {0.11, 0.1, 0.07}, bone);
            s.limb({0.07, 0, 0}, {0.2, 0, -0.05}, 0.045f, 0.004f, bone);
        });
        onBothSides([&](int side) { s.ball({0.075, side * 0.055, 0.02}, 0.028f, smooth(rgb(0x2A1B20))); });
    });
    fan(s, Place(0, 0, 0.36).lean(-10), 2, 30, [&](float aside) {
        s.plate({0, 0, 0}, leafOutline(0.085f, 0.27f - 0.02f * aside), 0.02, 0.04,
                smooth(aside == 1 ? l.light : rgb(0x3A2A52), 0.3f));
    });
}

void ramHelmet(Scene& s, const Look& l)
{
    s.ball({-0.02, 0, 0.275}, {0.215, 0.222, 0.135}, metalOf(l)).lean(-8);
    s.ring({-0.02, 0, 0.268}, 0.212f, 0.024f, trimOf(l)).lean(-8);
    bent(s, {Vec(0.13, 0, 0.34), {0.22, 0, 0.4}, {0.24, 0, 0.48}, {0.19, 0, 0.58}}, 0.055, 0.004, bone);
    onBothSides([&](int side) {
        s.box({0.03, side * 0.205, 0.03}, {0.17, 0.04, 0.24}, metalOf(l)).round(0.018f).turn(-side * 12.0f);
        for (const float around : {25.0f, 55.0f})
            s.ball(overHead(side * around, 36, 0.045), 0.017f, metalOf(l));
    });
}

void iceCrown(Scene& s, const Look& l)
{
    fan(s, Place(0.1, 0, 0.2).lean(-8), 3, 19, [&](float aside) {
        s.plate({0, 0, 0.15}, shard(0.075f - 0.006f * aside, 0.3f - 0.055f * aside), 0.05, 0.04, iceOf(l));
    });
    circlet(s, l);
}

void cuirass(Scene& s, const Look& l)
{
    const double w = l.wide;
    s.melt(0.025f, [&] {
        s.ball({0.01, 0, 0.165}, {0.125 * w, 0.152 * w, 0.09}, metalOf(l));
        s.limb({0.105 * w, 0, 0.18}, {0.1 * w, 0, 0.1}, 0.04f, 0.03f, metalOf(l)); // a keel
    });
    s.ring({0.008, 0, 0.238}, 0.088f * l.wide, 0.02f, trimOf(l));
    facingForward(s, Place(0.105 * w + 0.042, 0, 0.15), [&] {
        s.plate({0, 0, 0}, starOutline(4, 0.055f, 0.028f), 0.024, 0.02, trimOf(l));
        s.ball({0, -0.008, 0}, 0.018f, smooth(l.light, 0.9f));
    });
    onBothSides([&](int side) {
        for (const int row : {0, 1})
            s.ball({0.03, side * (0.138 + 0.022 * row) * w, 0.015 - 0.042 * row}, {0.085 * w, 0.04, 0.05},
                   metalOf(l))
                .tilt(-side * 24.0f)
                .turn(-side * 22.0f);
    });
    facingForward(s, Place(0.15 * w + 0.008, 0, 0.035).lean(-10 - 10 * l.wide), [&] { // a tabard
        s.plate({0, 0, 0}, mirrored({{0.055f, 0}, {0.062f, -0.15f}, {0, -0.2f}}), 0.016, 0, trimOf(l));
        s.plate({0, -0.004, 0}, mirrored({{0.041f, 0}, {0.047f, -0.143f}, {0, -0.18f}}), 0.016, 0,
                smooth(l.mantle));
    });
}

void warBanner(Scene& s, const Look& l)
{
    cape(s, l);
    s.limb({-0.18, -0.08, 0}, {-0.2, -0.13, 0.82}, 0.014f, 0.012f, wood(l.leather));
    s.limb({-0.2, -0.13, 0.8}, {-0.2, -0.135, 0.9}, 0.022f, 0.002f, bone);
    facingForward(s, Place(-0.2, -0.13, 0.78).turn(20 + 5 * l.wind), [&] {
        s.plate({0, 0, 0},
                {{0, 0},
                 {-0.36f, -0.02f},
                 {-0.27f, -0.09f},
                 {-0.38f, -0.15f},
                 {-0.26f, -0.19f},
                 {-0.33f, -0.27f},
                 {0, -0.25f}},
                0.014, 0, smooth(l.mantle));
        for (const int i : {0, 1, 2}) // the mark of a claw
            s.plate({-0.06 - 0.05 * i, -0.006, -0.21}, leafOutline(0.03f, 0.17f), 0.012, 0, bone).lean(-14);
    });
}

void ribFan(Scene& s, const Look& l)
{
    royalCape(s, l);
    onBothSides([&](int side) {
        for (const int i : {0, 1, 2}) {
            const auto at = [&](double y, double z) { return Vec(-0.15, side * y, z); };
            bent(s,
                 {at(0.08, 0.2), at(0.26, 0.24 - 0.04 * i), at(0.34 + 0.04 * i, 0.38 - 0.09 * i),
                  at(0.27 + 0.08 * i, 0.56 - 0.11 * i)},
                 0.03, 0.004, bone);
        }
    });
}

void iceCollar(Scene& s, const Look& l)
{
    royalCape(s, l);
    onBothSides([&](int side) {
        facingForward(s, Place(-0.09, side * 0.07, 0.22).lean(-10), [&] {
            for (const int i : {0, 1, 2})
                s.plate({0, 0.01 * i, 0}, shard(0.085f, 0.36f - 0.04f * i), 0.04, 0.04, iceOf(l))
                    .lean(side * (38.0f + 20 * i));
        });
    });
}

void flyingScarf(Scene& s, const Look& l)
{
    const Outline band = curved({{0, 0.03f},
                                 {0.18f, 0.1f},
                                 {0.36f, -0.03f},
                                 {0.62f, 0.12f},
                                 {0.62f, 0.12f},
                                 {0.54f, 0.02f},
                                 {0.54f, 0.02f},
                                 {0.63f, -0.01f},
                                 {0.63f, -0.01f},
                                 {0.36f, -0.15f},
                                 {0.17f, 0},
                                 {0, -0.04f}});
    for (const int i : {0, 1})
        facingForward(s, Place(-0.1 - 0.02 * i, 0.03, 0.24).turn(24).scale(1 - 0.2f * i), [&] {
            s.plate({0, 0, 0}, band, 0.02, 0.03, secondOf(l)).lean(8 + 36.0f * i + 4 * l.wind);
        });
}

void greatPauldron(Scene& s, const Look& l)
{
    const float size = 0.55f + 0.45f * l.arms;
    s.group(Place(0, 0, 0.01).scale(size), [&] {
        s.ball({0, 0, 0.012}, {0.088, 0.088, 0.064}, metalOf(l));
        s.ring({0, 0, -0.004}, 0.084f, 0.012f, trimOf(l));
        s.ball({0, 0, -0.035}, {0.074, 0.074, 0.045}, metalOf(l));
        s.limb({0, 0, 0.07}, {0, 0, 0.1}, 0.02f, 0.006f, trimOf(l));
    });
}

void tuskPauldron(Scene& s, const Look& l)
{
    greatPauldron(s, l);
    for (const int i : {-1, 0, 1})
        s.limb({0.05 * i, 0, 0.06}, {0.11 * i, 0, i == 0 ? 0.21 : 0.16}, 0.03f, 0.003f, bone);
}

void leafPauldron(Scene& s, const Look&)
{
    for (const int row : {0, 1})
        for (int i = 0; i < 6; ++i)
            s.group(Place(0, 0, 0.06 - 0.03 * row).turn(60.0f * i + 30.0f * row), [&] {
                facingForward(s, Place(0, 0, 0).lean(112.0f + 20 * row), [&] {
                    s.plate({0, 0, 0}, leafOutline(0.075f, 0.125f), 0.02, 0.03,
                            smooth(row ? rgb(0x3F8F3A) : rgb(0x7CC24A), 0.3f));
                });
            });
}

} // namespace qv
