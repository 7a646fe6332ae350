/*
 * Shapes the bare head and answers where its surface is. Skull and jaw are two ellipsoids melted
 * together; onHead() computes that same blend by formula, so both must draw on the constants below
 * and on jawOf(), or noses and tusks would float or sink. headOf() draws the painted skin first
 * and then calls the look's pieces, among them the ears defined at the end.
 */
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
    // A full orc jaw without lashes gives 0.125 + 0.055 = 0.18; lashes make it narrower by 0.03.
    const double wide = 0.125 + 0.055 * l.jaw - (l.face.lashes ? 0.03 : 0);
    return {{0.055 - 0.005 * l.jaw + (l.face.lashes ? 0.012 : 0), 0, 0.07 - 0.02 * l.people.chin},
            {wide, wide + 0.02 * l.jaw, 0.092 + 0.01 * l.people.chin}};
}

/// How far it is from the upright axis through 0, 0 to the surface, at the height `z`.
float across(const Ball& ball, Vec way, float z)
{
    const float up = (z - ball.center.z) / ball.radii.z;
    const float x = way.x / ball.radii.x, y = way.y / ball.radii.y, from = ball.center.x / ball.radii.x;
    // Puts the point `t * way` into the ellipsoid's equation and solves it for t, taking the
    // farther root. The centre must have y = 0. Without a positive root the level passes above or
    // below the ball, and the result is 0.
    const float a = x * x + y * y, b = x * from, root = b * b - a * (from * from + up * up - 1);
    return root > 0 ? (b + std::sqrt(root)) / a : 0;
}

} // namespace

Place onHead(const Look& l, float around, float height, float out)
{
    const float angle = around * 0.0174533f;
    const Vec way{std::cos(angle), std::sin(angle), 0};
    const Ball jaw = jawOf(l);
    const auto far = [&](float z) {
        const float a = across({middle, radii}, way, z), b = across(jaw, way, z);
        // The melt fills in where both surfaces are near: at equal distances it adds 0.05 * 0.05 /
        // 0.2 = 0.0125, from 0.05 apart on nothing.
        const float near = std::max(melting - std::abs(a - b), 0.0f);
        return std::max(a, b) + near * near / (4 * melting);
    };
    const float z = middle.z + height, slope = (far(z + 0.004f) - far(z - 0.004f)) / 0.008f;
    // Where the head narrows upwards the slope is negative and the normal tips up. The clamp tames
    // the steep slope near the top.
    const Vec up = normal(way - Vec(0, 0, std::clamp(slope, -3.0f, 3.0f)));
    return Place(way * far(z) + Vec(0, 0, z) + up * out).turn(around).lean(-std::asin(up.z) * 57.29578f);
}

Vec overHead(double around, double up, double out)
{
    const float a = static_cast<float>(around) * 0.0174533f, b = static_cast<float>(up) * 0.0174533f;
    return middle + Vec(std::cos(a) * std::cos(b), std::sin(a) * std::cos(b), std::sin(b)) *
                        (radii + Vec(out, out, out));
}

void headOf(Scene& s, const Look& l)
{
    // Holds a copy of the look, so it stays valid however long the scene keeps it.
    const auto paint = [l](Drawing& d) { paintFace(d, l); };
    s.painted({0, 0, middle.z - 0.008}, 0.4, paint, [&] {
        s.melt(melting, [&] {
            s.ball(middle, radii, skinOf(l));
            const Ball jaw = jawOf(l);
            s.ball(jaw.center, jaw.radii, skinOf(l));
        });
        const float nose = (l.face.lashes ? 0.015f : 0.021f) * l.people.nose;
        s.ball(onHead(l, 0, -0.056f, 0.002f).frame().at, Vec(1, 1.2, 0.9) * nose, skinOf(l));
    });
    for (const Piece piece : {l.people.ears, l.hairdo, l.beard, l.hat})
        if (piece)
            piece(s, l);
}

void roundEars(Scene& s, const Look& l)
{
    for (const int side : {-1, 1}) {
        s.ball({0.0, side * 0.197, 0.155}, {0.035, 0.024, 0.045}, skinOf(l));
        s.ball({0.014, side * 0.209, 0.155}, {0.02, 0.014, 0.028}, skin(mix(l.skin, rgb(0xC05A40), 0.3f)));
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
            // -side keeps the tinted inside on the forward face of both ears.
            s.limb({0.0, -side * 0.018, 0.05}, {-0.012, -side * 0.01, 0.15}, 0.016f, 0.004f,
                   skin(mix(l.skin, rgb(0xD0644A), 0.35f)));
        });
}

void orcFace(Scene& s, const Look& l)
{
    for (const int side : {-1, 1}) {
        s.group(onHead(l, side * 19.0f, -0.12f, 0.004f).tilt(side * 8), [&] {
            const float size = l.face.lashes ? 0.65f : 1;
            s.limb({0, 0, -0.006}, Vec(0.018, side * 0.008, 0.048) * size, 0.017f * size, 0.003f,
                   smooth(rgb(0xF6EBCB), 0.4f));
        });
        s.group(Place(-0.01, side * 0.185, 0.16).turn(side * 70).lean(60), [&] {
            s.limb({0, 0, 0}, {0, 0, 0.1}, 0.04f, 0.006f, skinOf(l));
            s.limb({0, -side * 0.025, 0.015}, {0, -side * 0.01, 0.07}, 0.018f, 0.004f,
                   skin(mix(l.skin, rgb(0x4A3A20), 0.35f)));
        });
    }
}

} // namespace qv
