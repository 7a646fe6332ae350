/*
 * Turns a few points and sizes into tapering strokes, flames and flat outlines. The strokes share
 * one path: place and thickness are given as functions of 0 to 1, and `stroke` samples both into a
 * chain of limbs. The outlines of leaves and stars are only computed here and left to the caller
 * to place, while `fire` draws its own.
 */
#include "art/figures/strokes.h"

#include <numbers>

namespace qv
{

namespace
{

Vec along(const Curve& c, float t)
{
    // Repeated mixing gives a cubic Bézier curve: it meets `c[0]` at 0 and `c[3]` at 1, and
    // halfway the four points weigh 1/8, 3/8, 3/8 and 1/8.
    const Vec middle = mix(c[1], c[2], t);
    return mix(mix(mix(c[0], c[1], t), middle, t), mix(middle, mix(c[2], c[3], t), t), t);
}

void stroke(Scene& s, const std::function<Vec(float)>& at, const std::function<double(float)>& radius,
            const Material& material)
{
    constexpr int pieces = 9;
    s.melt(0.0002f, [&] {
        for (int i = 0; i < pieces; ++i) {
            // Neighbouring pieces ask for the same fraction, so their ends agree in place and
            // thickness. `at` and `radius` must therefore give the same result whenever they get
            // the same number.
            const float from = static_cast<float>(i) / pieces, to = static_cast<float>(i + 1) / pieces;
            s.limb(at(from), at(to), static_cast<float>(radius(from)), static_cast<float>(radius(to)),
                   material);
        }
    });
}

Outline flameOutline(float size)
{
    Outline flame = curved({{0, 0},
                            {0.4f, 0.05f},
                            {0.42f, 0.4f},
                            {0.3f, 0.66f},
                            {0.3f, 0.66f},
                            {0.2f, 0.48f},
                            {0.2f, 0.48f},
                            {0.15f, 0.75f},
                            {-0.08f, 1},
                            {-0.08f, 1},
                            {-0.06f, 0.7f},
                            {-0.22f, 0.5f},
                            {-0.22f, 0.5f},
                            {-0.3f, 0.62f},
                            {-0.3f, 0.62f},
                            {-0.44f, 0.35f},
                            {-0.36f, 0.05f}});
    for (Point& corner : flame)
        corner = corner * size;
    return flame;
}

} // namespace

void fire(Scene& s, Vec at, float size, Color color)
{
    s.plate(at, flameOutline(size), 0.02, 0, glow(mix(color, rgb(0x402010), 0.12f)));
    s.plate(at + Vec(0, 0, 0.05 * size), flameOutline(size * 0.58f), 0.035, 0,
            glow(mix(color, rgb(0xFFFCC8), 0.7f)));
}

void bent(Scene& s, const Curve& curve, double radius, double endRadius, const Material& material)
{
    const auto at = [&](float t) { return along(curve, t); };
    // Stays thicker than an even taper: halfway, only 0.375 of the change is done.
    const auto thick = [&](float t) { return radius + (endRadius - radius) * t * (0.5 + 0.5 * t); };
    stroke(s, at, thick, material);
}

void tuft(Scene& s, const std::function<Vec(float)>& at, double radius, const Material& material)
{
    // Starts at about 0.56 of `radius`, is thickest near 0.38 and ends at about 0.003, since 0.6 +
    // 2.54 stays just below pi.
    const auto thick = [&](float t) { return 0.003 + radius * std::sin(0.6f + 2.54f * t); };
    stroke(s, at, thick, material);
}

void tuft(Scene& s, const Curve& curve, double radius, const Material& material)
{
    const auto at = [&](float t) { return along(curve, t); };
    tuft(s, at, radius, material);
}

void facingForward(Scene& s, const Place& place, const std::function<void()>& add)
{
    s.group(place, [&] { s.group(Place(0, 0, 0).turn(90), add); });
}

void onBothSides(const std::function<void(int side)>& add)
{
    add(-1);
    add(1);
}

Outline leafOutline(float wide, float high)
{
    return curved(mirrored({{0, 0}, {wide * 0.6f, high * 0.2f}, {wide * 0.5f, high * 0.6f}, {0, high}}));
}

Outline starOutline(int points, float radius, float innerRadius)
{
    Outline corners;
    for (int i = 0; i < 2 * points; ++i) {
        // Corners alternate between the two radii, beginning at the top with `radius`: 5 points
        // give 10 corners, 36 degrees apart.
        const float angle = std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(points);
        corners.push_back(Point{std::sin(angle), std::cos(angle)} * (i % 2 ? innerRadius : radius));
    }
    return corners;
}

Outline toSide(int side, Outline outline)
{
    for (Point& corner : outline)
        corner.x *= static_cast<float>(side);
    return outline;
}

} // namespace qv
