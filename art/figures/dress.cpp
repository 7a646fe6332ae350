#include "art/figures/wardrobe.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

const Material bone = smooth(rgb(0xF1E2C0), 0.25f);

void trunk(Scene& s, const Look& l, const Material& material)
{
    const double w = l.wide;
    s.melt(0.05f, [&] {
        s.ball({0, 0, 0.13}, {0.12 * w, 0.14 * w, 0.12}, material);
        s.ball({0, 0, 0.2}, {0.1 * w, 0.15 * w, 0.07}, material);
    });
}

void belt(Scene& s, const Look& l)
{
    const float w = l.wide;
    s.ring({0, 0, 0.055}, 0.125f * w, 0.02f, leatherOf(l));
    s.box({0.14 * w, 0, 0.035}, {0.025, 0.055, 0.045}, trimOf(l)).round(0.01f);
}

/// A skirt of pieces that hang from the belt.
void strips(Scene& s, const Look& l, int count, const std::function<void(int)>& strip)
{
    for (int i = 0; i < count; ++i)
        s.group(Place(0, 0, 0.04).turn(360.0f * (static_cast<float>(i) + 0.5f) / static_cast<float>(count)),
                [&] { s.group(Place(0.118 * l.wide, 0, 0).lean(-16), [&] { strip(i); }); });
}

} // namespace

void tunic(Scene& s, const Look& l)
{
    const float w = l.wide;
    trunk(s, l, clothOf(l));
    s.cone({0, 0, -0.06}, 0.172f * w, 0.115f * w, 0.17f, clothOf(l)).round(0.03f);
    s.ring({0, 0, -0.048}, 0.164f * w, 0.014f, trimOf(l));
    belt(s, l);
}

void robe(Scene& s, const Look& l)
{
    const float w = l.wide;
    const auto low = static_cast<float>(-0.25 * l.legs + 0.03);
    trunk(s, l, clothOf(l));
    s.melt(0.03f, [&] {
        s.cone({0, 0, low}, 0.205f * w, 0.11f * w, 0.1f - low, clothOf(l)).round(0.03f);
        for (const float at : {20.0f, 75.0f, 130.0f, 190.0f, 250.0f, 310.0f}) // folds
            s.group(Place(0, 0, 0).turn(at), [&] {
                s.limb({0.1 * w, 0, 0.03}, {0.185 * w, 0, low + 0.035}, 0.01f, 0.036f, clothOf(l));
            });
    });
    s.ring({0, 0, low + 0.022}, 0.206f * w, 0.022f, trimOf(l));
    s.group(Place(0.152 * w, 0, -0.04).lean(-17), [&] { // a panel down the front
        s.box({0, 0, low + 0.075}, {0.03, 0.085, 0.08 - low}, secondOf(l)).round(0.014f);
    });
    belt(s, l);
}

void gown(Scene& s, const Look& l)
{
    const float w = l.wide;
    const auto low = static_cast<float>(-0.25 * l.legs + 0.02);
    s.melt(0.04f, [&] {
        s.ball({0, 0, 0.12}, {0.095 * w, 0.108 * w, 0.12}, clothOf(l));
        s.ball({0.035, 0, 0.165}, {0.08 * w, 0.1 * w, 0.055}, clothOf(l));
    });
    s.ball({0.015, 0, 0.215}, {0.095 * w, 0.125 * w, 0.04}, skinOf(l));
    s.melt(0.03f, [&] {
        s.cone({0, 0, low}, 0.23f * w, 0.08f * w, 0.09f - low, clothOf(l)).round(0.035f);
        for (const float at : {0.0f, 48.0f, 96.0f, 144.0f, 192.0f, 240.0f, 288.0f, 336.0f})
            s.group(Place(0, 0, 0).turn(at), [&] {
                s.limb({0.08 * w, 0, 0.03}, {0.205 * w, 0, low + 0.035}, 0.008f, 0.04f, clothOf(l));
            });
    });
    s.ring({0, 0, low + 0.02}, 0.236f * w, 0.018f, trimOf(l));
    s.ring({0, 0, 0.068}, 0.093f * w, 0.016f, trimOf(l));
    s.ball({0.102 * w, 0, 0.068}, {0.016, 0.028, 0.028}, glow(l.light));
}

void leafSkirt(Scene& s, const Look& l)
{
    trunk(s, l, clothOf(l));
    s.cone({0, 0, -0.05}, 0.14f * l.wide, 0.11f * l.wide, 0.14f, clothOf(l)).round(0.03f);
    strips(s, l, 9, [&](int i) {
        const Color green = i % 2 ? rgb(0x5AA83C) : rgb(0x3F8F3A);
        s.ball({0.012, 0, -0.045}, {0.016, 0.046, 0.08}, smooth(green, 0.25f));
        s.limb({0.026, 0, 0.02}, {0.024, 0, -0.11}, 0.006f, 0.003f, smooth(rgb(0xB9E07A)));
    });
    belt(s, l);
}

void furKilt(Scene& s, const Look& l)
{
    const double w = l.wide;
    s.melt(0.03f, [&] {
        s.ball({0, 0, 0.11}, {0.115 * w, 0.13 * w, 0.11}, skinOf(l));
        for (const int side : {-1, 1})
            s.ball({0.06 * w, side * 0.062 * w, 0.175}, {0.07 * w, 0.078 * w, 0.055}, skinOf(l));
        s.ball({-0.02, 0, 0.2}, {0.1 * w, 0.155 * w, 0.07}, skinOf(l));
    });
    s.melt(0.02f, [&] {
        s.cone({0, 0, -0.05}, 0.15f * l.wide, 0.12f * l.wide, 0.12f, fur(l.leather).withSize(0.6f))
            .round(0.03f);
        strips(s, l, 9, [&](int i) {
            s.limb({0.01, 0, 0}, {0.016, 0, -0.1 - 0.02 * (i % 3)}, 0.036f, 0.01f,
                   fur(l.leather).withSize(0.6f));
        });
    });
    s.ring({0, 0, 0.055}, 0.126f * l.wide, 0.022f, clothOf(l));
    s.melt(0.008f, [&] { // a small skull for a buckle
        s.ball({0.142 * w, 0, 0.062}, {0.025, 0.034, 0.03}, bone);
        s.ball({0.15 * w, 0, 0.035}, {0.018, 0.02, 0.016}, bone);
    });
    for (const int side : {-1, 1})
        s.ball({0.142 * w + 0.02, side * 0.013, 0.062}, {0.008, 0.009, 0.01}, smooth(rgb(0x2A1B20)));
}

void breastplate(Scene& s, const Look& l)
{
    const double w = l.wide;
    s.melt(0.03f, [&] {
        s.ball({0.014, 0, 0.15}, {0.122 * w, 0.142 * w, 0.095}, metalOf(l));
        s.ball({0.04, 0, 0.175}, {0.11 * w, 0.125 * w, 0.06}, metalOf(l));
    });
    s.ring({0.01, 0, 0.228}, 0.095f * l.wide, 0.018f, trimOf(l));
    s.limb({0.136 * w, 0, 0.11}, {0.146 * w, 0, 0.195}, 0.009f, 0.009f, trimOf(l));
    strips(s, l, 8, [&](int) { s.box({0.02, 0, -0.1}, {0.022, 0.09 * w, 0.1}, metalOf(l)).round(0.01f); });
}

void belts(Scene& s, const Look& l)
{
    const double w = l.wide;
    for (const int side : {-1, 1})
        s.melt(0.008f, [&] {
            s.limb({0.06 * w, side * 0.13 * w, 0.235}, {0.138 * w, side * 0.02 * w, 0.165}, 0.017f, 0.017f,
                   leatherOf(l));
            s.limb({0.138 * w, side * 0.02 * w, 0.165}, {0.112 * w, -side * 0.075 * w, 0.08}, 0.017f, 0.017f,
                   leatherOf(l));
        });
    s.ball({0.15 * w, 0, 0.152}, {0.014, 0.028, 0.028}, trimOf(l));
}

void furCollar(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        for (int i = 0; i < 12; ++i)
            s.group(Place(0, 0, 0.225).turn(30.0f * static_cast<float>(i)), [&] {
                s.limb({0.08 * l.wide, 0, 0.012}, {0.16 * l.wide, 0, -0.035}, 0.045f, 0.02f,
                       fur(l.second).withSize(0.6f));
            });
    });
}

void leafCollar(Scene& s, const Look& l)
{
    for (int i = 0; i < 10; ++i)
        s.group(Place(0, 0, 0.225).turn(36.0f * static_cast<float>(i)), [&] {
            s.group(Place(0.105 * l.wide, 0, 0).lean(-48), [&] {
                s.ball({0, 0, -0.03}, {0.014, 0.036, 0.05},
                       smooth(i % 2 ? rgb(0x5AA83C) : rgb(0x7CC24A), 0.25f));
            });
        });
}

void boneNecklace(Scene& s, const Look& l)
{
    for (int i = -3; i <= 3; ++i)
        s.group(Place(0.01, 0, 0.225).turn(24.0f * static_cast<float>(i)), [&] {
            const double out = 0.135 * l.wide;
            s.ball({out - 0.005, 0, 0.0}, 0.017f, smooth(l.trim, 0.2f));
            s.limb({out + 0.008, 0, -0.01}, {out + 0.018, 0, -0.065 + 0.006 * std::abs(i)}, 0.014f, 0.003f,
                   bone);
        });
}

void sunTabard(Scene& s, const Look& l)
{
    s.box({0.13 * l.wide, 0, 0.07}, {0.035, 0.13, 0.14}, secondOf(l)).round(0.015f).lean(6);
    s.group(Place(0.158 * l.wide, 0, 0.15), [&] {
        s.ball({0, 0, 0}, {0.012, 0.026, 0.026}, trimOf(l));
        for (int i = 0; i < 8; ++i) {
            const float at = 0.7854f * static_cast<float>(i);
            const Vec way(0, std::cos(at), std::sin(at));
            s.limb(way * 0.034f, way * 0.052f, 0.007f, 0.004f, trimOf(l));
        }
    });
}

void apron(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        s.box({0.125 * l.wide, 0, 0.04}, {0.05, 0.16, 0.16}, leatherOf(l)).round(0.02f);
        s.box({0.145 * l.wide, 0, -0.1}, {0.05, 0.21, 0.15}, leatherOf(l)).round(0.02f).lean(-10);
    });
    s.ring({0, 0, 0.06}, 0.135f * l.wide, 0.014f, smooth(rgb(0x4A2E1C)));
}

void cape(Scene& s, const Look& l)
{
    const double w = l.wide, low = -0.25 * l.legs + 0.07;
    s.melt(0.04f, [&] {
        for (const double y : {-0.11, -0.037, 0.037, 0.11}) {
            s.limb({-0.085 * w, y * w, 0.21}, {-0.15 * w, y * 1.15 * w, 0.05}, 0.04f, 0.042f, clothOf(l));
            s.limb({-0.15 * w, y * 1.15 * w, 0.05}, {-0.235 * w, y * 1.5 * w, low}, 0.042f, 0.04f,
                   clothOf(l));
        }
    });
    for (const int side : {-1, 1})
        s.ball({0.075 * w, side * 0.1 * w, 0.225}, 0.026f, trimOf(l));
    s.limb({0.075 * w, -0.1 * w, 0.225}, {0.075 * w, 0.1 * w, 0.225}, 0.009f, 0.009f, trimOf(l));
}

void royalCape(Scene& s, const Look& l)
{
    cape(s, l);
    furCollar(s, l);
}

void quiver(Scene& s, const Look& l)
{
    s.group(Place(-0.17 * l.wide, -0.03, 0.06).tilt(26).lean(-8), [&] {
        s.cone({0, 0, -0.08}, 0.045f, 0.055f, 0.26f, leatherOf(l)).round(0.012f);
        s.ring({0, 0, 0.165}, 0.054f, 0.012f, trimOf(l));
        for (const double y : {-0.025, 0.0, 0.025}) {
            s.limb({0.01 - y * 0.6, y, 0.1}, {0.01 - y * 0.6, y, 0.28}, 0.007f, 0.007f,
                   smooth(rgb(0xC99A62)));
            s.ball({0.01 - y * 0.6, y, 0.27}, {0.008, 0.022, 0.04}, secondOf(l));
        }
    });
    s.limb({0.09 * l.wide, 0.1 * l.wide, 0.22}, {0.12 * l.wide, -0.08 * l.wide, 0.075}, 0.015f, 0.015f,
           leatherOf(l));
}

void wings(Scene& s, const Look& l)
{
    for (const int side : {-1, 1})
        s.group(Place(-0.1, side * 0.05, 0.17).turn(side * 38), [&] {
            const Material film = smooth(mix(l.light, rgb(0xFFFFFF), 0.45f), 0.8f), rim = trimOf(l);
            s.group(Place(0, 0, 0).tilt(side * 52), [&] {
                s.ball({-0.02, 0, 0.22}, {0.012, 0.095, 0.2}, film);
                s.limb({-0.012, 0, 0.03}, {-0.012, 0, 0.36}, 0.009f, 0.004f, rim);
                s.ball({-0.005, 0, 0.29}, {0.012, 0.04, 0.055}, glow(l.light));
            });
            s.group(Place(0, 0, -0.01).tilt(side * 112), [&] {
                s.ball({-0.02, 0, 0.15}, {0.012, 0.07, 0.135}, film);
                s.ball({-0.005, 0, 0.19}, {0.012, 0.03, 0.038}, smooth(l.cloth, 0.5f));
            });
        });
}

void darkWings(Scene& s, const Look& l)
{
    const Material bones = smooth(rgb(0x3A2A30), 0.4f), skin = smooth(l.cloth, 0.2f);
    for (const int side : {-1, 1})
        s.group(Place(-0.09, side * 0.05, 0.2).turn(side * 34).tilt(side * 38), [&] {
            const Vec wrist{0, side * 0.02, 0.26};
            const Vec tips[] = {Vec(0, side * 0.2, 0.42), Vec(0, side * 0.27, 0.22),
                                Vec(0, side * 0.22, 0.02)};
            s.limb({0, 0, 0}, wrist, 0.026f, 0.02f, bones);
            for (const Vec tip : tips)
                s.limb(wrist, tip, 0.016f, 0.004f, bones);
            s.limb(wrist, wrist + Vec(0, -side * 0.02, 0.08), 0.016f, 0.002f, bones);
            s.melt(0.02f, [&] {
                s.ball((wrist + tips[0] + tips[1]) / 3, {0.009, 0.1, 0.09}, skin);
                s.ball((wrist + tips[1] + tips[2]) / 3, {0.009, 0.1, 0.11}, skin);
                s.ball({0, side * 0.07, 0.1}, {0.009, 0.08, 0.13}, skin);
            });
        });
}

void plateShoulder(Scene& s, const Look& l)
{
    s.ball({0, 0, 0.012}, {0.074, 0.074, 0.062}, metalOf(l));
    s.ring({0, 0, -0.012}, 0.069f, 0.012f, trimOf(l));
}

void spikedShoulder(Scene& s, const Look& l)
{
    s.ball({0, 0, 0.012}, {0.08, 0.08, 0.066}, metalOf(l));
    s.limb({0, 0, 0.06}, {-0.01, 0, 0.15}, 0.03f, 0.003f, bone);
    for (const int side : {-1, 1})
        s.limb({0, side * 0.05, 0.04}, {0, side * 0.1, 0.1}, 0.022f, 0.003f, bone);
}

void leafShoulder(Scene& s, const Look& l)
{
    for (const int i : {0, 1, 2})
        s.ball({0, 0, 0.03 - 0.03 * i}, {0.066 - 0.003 * i, 0.066 - 0.003 * i, 0.028},
               smooth(i == 1 ? rgb(0x7CC24A) : rgb(0x4E9B3A), 0.3f));
    s.ball({0, 0, 0.058}, 0.014f, trimOf(l));
}

void furShoulder(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        s.ball({0, 0, 0.02}, {0.07, 0.07, 0.05}, fur(l.second).withSize(0.6f));
        for (int i = 0; i < 7; ++i)
            s.group(Place(0, 0, 0).turn(51.4f * static_cast<float>(i)), [&] {
                s.limb({0.045, 0, 0.01}, {0.075, 0, -0.05}, 0.03f, 0.008f, fur(l.second).withSize(0.6f));
            });
    });
}

void puffedShoulder(Scene& s, const Look& l)
{
    s.ball({0, 0, -0.012}, {0.07, 0.07, 0.066}, secondOf(l));
    s.ring({0, 0, -0.065}, 0.046f, 0.012f, trimOf(l));
}

void metalBracer(Scene& s, const Look& l)
{
    s.cone({0, 0, -0.085}, 0.053f, 0.046f, 0.075f, metalOf(l)).round(0.012f);
}

} // namespace qv
