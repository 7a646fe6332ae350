#include "art/figures/head.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

const Vec middle{0, 0, 0.17}, radii{0.2, 0.2, 0.185};
constexpr float melting = 0.05f;

struct Ball {
    Vec center, radii;
};

Ball jawOf(const Look& l)
{
    const double wide = 0.14 + 0.05 * l.people.jaw;
    return {{0.03 + 0.02 * l.people.jaw, 0, 0.07 - 0.03 * l.people.chin},
            {wide, wide + 0.02 * l.people.jaw, 0.08 + 0.02 * l.people.chin}};
}

/// How far it is from the upright axis through 0, 0 to the surface, at the height `z`.
float across(const Ball& ball, Vec way, float z)
{
    const float up = (z - ball.center.z) / ball.radii.z;
    const float x = way.x / ball.radii.x, y = way.y / ball.radii.y, from = ball.center.x / ball.radii.x;
    const float a = x * x + y * y, b = x * from, root = b * b - a * (from * from + up * up - 1);
    return root > 0 ? (b + std::sqrt(root)) / a : 0;
}

void eye(Scene& s, const Look& l, int side)
{
    const Face& face = l.face;
    const Material white = smooth(rgb(0xFFFBF2), 0.3f), dark = smooth(rgb(0x1E1216), 0.6f);
    s.group(onHead(l, side * 23.0f, 0.004f), [&] {
        const double tall = 0.046 * face.open;
        s.ball({0, 0, 0}, {0.014, 0.035, tall}, white);
        s.ball({0.006, -side * 0.004, -0.002}, {0.012, 0.025, tall * 0.84}, smooth(l.eyes, 0.5f));
        s.ball({0.011, -side * 0.004, -0.001}, {0.0095, 0.016, tall * 0.6}, dark);
        s.ball({0.019, 0.008, 0.015 * face.open}, 0.0075f, glow(rgb(0xFFFFFF)));
        // The lid follows the brow, so that a stern face is stern in small too.
        const double inner = -0.02 * std::clamp(face.brows, -10.0f, 22.0f) / 22, top = tall * 0.95;
        const Material lash = smooth(rgb(0x3A2220), 0.2f);
        s.limb({0.01, -side * 0.034, top * 0.62 + inner}, {0.014, 0, top + inner * 0.4}, 0.007f, 0.008f,
               lash);
        s.limb({0.014, 0, top + inner * 0.4}, {0.006, side * 0.037, top * 0.6}, 0.008f,
               face.lashes ? 0.01f : 0.007f, lash);
        if (face.lashes)
            s.limb({0.006, side * 0.037, top * 0.6}, {0.002, side * 0.058, top * 0.9}, 0.008f, 0.002f, lash);
    });
    const float brow = face.lashes ? 0.009f : 0.015f;
    s.group(onHead(l, side * 22.0f, 0.078f), [&] {
        const double slope = 0.045 * std::sin(face.brows * 0.0174533f);
        s.melt(0.01f, [&] {
            s.limb({0.008, -side * 0.038, -slope}, {0.01, 0, 0.006}, brow, brow, hairOf(l));
            s.limb({0.01, 0, 0.006}, {0, side * 0.042, slope - 0.004}, brow, brow * 0.5f, hairOf(l));
        });
    });
}

void mouth(Scene& s, const Look& l)
{
    const Face& face = l.face;
    const Material lips = smooth(face.lashes ? rgb(0xCC5550) : rgb(0x8E4434), 0.3f);
    const float low = -0.1f - l.people.chin * 0.015f;
    if (face.laughs) {
        s.group(onHead(l, 0, low), [&] {
            s.ball({0, 0, 0.004}, {0.016, 0.045, 0.03}, lips);
            s.ball({0.005, 0, 0.003}, {0.016, 0.038, 0.023}, smooth(rgb(0x5A1A1E)));
            s.box({0.01, 0, 0.008}, {0.022, 0.055, 0.013}, smooth(rgb(0xFFFBF2), 0.3f)).round(0.006f);
        });
        return;
    }
    constexpr int parts = 6;
    const float width = face.lashes ? 13 : 14;
    const auto at = [&](int i) {
        const float along = 2.0f * static_cast<float>(i) / parts - 1; // from -1 to 1
        return onHead(l, along * width, low + face.smile * 0.03f * (along * along - 0.4f)).frame().at;
    };
    s.melt(0.012f, [&] {
        for (int i = 0; i < parts; ++i) {
            const float thick = face.lashes && i > 0 && i < parts - 1 ? 0.0092f : 0.007f;
            s.limb(at(i), at(i + 1), thick, thick, lips);
        }
    });
}

} // namespace

Place onHead(const Look& l, float around, float height, float out)
{
    const float angle = around * 0.0174533f;
    const Vec way{std::cos(angle), std::sin(angle), 0};
    const Ball jaw = jawOf(l);
    const auto far = [&](float z) {
        const float a = across({middle, radii}, way, z), b = across(jaw, way, z);
        const float near = std::max(melting - std::abs(a - b), 0.0f);
        return std::max(a, b) + near * near / (4 * melting);
    };
    const float z = middle.z + height, slope = (far(z + 0.004f) - far(z - 0.004f)) / 0.008f;
    const Vec up = normal(way - Vec(0, 0, std::clamp(slope, -3.0f, 3.0f)));
    return Place(way * far(z) + Vec(0, 0, z) + up * out).turn(around).lean(-std::asin(up.z) * 57.29578f);
}

void headOf(Scene& s, const Look& l)
{
    s.melt(melting, [&] {
        s.ball(middle, radii, skinOf(l));
        const Ball jaw = jawOf(l);
        s.ball(jaw.center, jaw.radii, skinOf(l));
    });
    for (const int side : {-1, 1})
        eye(s, l, side);
    const float nose = (l.face.lashes ? 0.019f : 0.023f) * l.people.nose;
    s.melt(0.012f, [&] {
        s.ball(onHead(l, 0, -0.037f, 0.008f).frame().at, {nose * 1.05, nose * 1.1, nose * 0.9}, skinOf(l));
        s.ball(onHead(l, 0, -0.01f, -0.002f).frame().at, {nose * 0.7, nose * 0.6, nose * 1.2}, skinOf(l));
    });
    mouth(s, l);
    for (const Piece piece : {l.people.ears, l.hairdo, l.beard, l.hat})
        if (piece)
            piece(s, l);
}

void roundEars(Scene& s, const Look& l)
{
    for (const int side : {-1, 1}) {
        s.ball({0.0, side * 0.197, 0.155}, {0.035, 0.024, 0.045}, skinOf(l));
        s.ball({0.014, side * 0.209, 0.155}, {0.02, 0.014, 0.028}, smooth(mix(l.skin, rgb(0xC05A40), 0.3f)));
    }
}

void longEars(Scene& s, const Look& l)
{
    for (const int side : {-1, 1})
        s.group(Place(-0.005, side * 0.175, 0.15).turn(side * 62).lean(64), [&] {
            s.melt(0.02f, [&] {
                s.ball({0, 0, 0.045}, {0.04, 0.02, 0.065}, skinOf(l));
                s.limb({0, 0, 0.06}, {-0.02, 0, 0.23}, 0.03f, 0.004f, skinOf(l));
            });
            s.limb({0.0, -side * 0.018, 0.05}, {-0.012, -side * 0.01, 0.15}, 0.016f, 0.004f,
                   smooth(mix(l.skin, rgb(0xD0644A), 0.35f)));
        });
}

void orcFace(Scene& s, const Look& l)
{
    for (const int side : {-1, 1}) {
        s.group(onHead(l, side * 15.0f, -0.115f, 0.012f).tilt(side * 8), [&] {
            s.limb({0.004, 0, -0.012}, {0.012, side * 0.006, 0.055}, 0.018f, 0.003f,
                   smooth(rgb(0xF6EBCB), 0.4f));
        });
        s.group(Place(-0.01, side * 0.185, 0.16).turn(side * 70).lean(60), [&] {
            s.limb({0, 0, 0}, {0, 0, 0.1}, 0.04f, 0.006f, skinOf(l));
            s.limb({0, -side * 0.025, 0.015}, {0, -side * 0.01, 0.07}, 0.018f, 0.004f,
                   smooth(mix(l.skin, rgb(0x4A3A20), 0.35f)));
        });
    }
    s.melt(0.02f, [&] { // a heavy forehead
        for (const float at : {-30.0f, -10.0f, 10.0f, 30.0f})
            s.ball(onHead(l, at, 0.06f, -0.012f).frame().at, {0.03, 0.045, 0.025}, skinOf(l));
    });
}

} // namespace qv
