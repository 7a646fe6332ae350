/*
 * Builds what a figure holds in its hand, from limbs, boxes, balls and cones added to a `Scene`.
 * The origin is the grip: z runs along the weapon, x to the front and y to the side, and what lies
 * below the hand has negative z. The `Look` brings metal, trim, cloth and light, so one shape
 * serves many figures, while wood, bone and some small parts keep fixed colours. Helpers make the
 * poles, hilts, blades, bent limbs and discs that several things share. Parts reach into each
 * other on purpose, so that rounded ends leave no gaps.
 */
#include "art/figures/arms.h"

#include "art/figures/strokes.h"

#include <cmath>

namespace qv
{

namespace
{

const Material bone = smooth(rgb(0xF1E2C0), 0.25f), shaft = wood(rgb(0x8A5A34)).withSize(0.4f);

void pole(Scene& s, double low, double high, float thick = 0.015f)
{
    s.limb({0, 0, low}, {0, 0, high}, thick, thick, shaft);
}

void hilt(Scene& s, const Look& l, double wide)
{
    // The grip reaches as far below the hand as above it. Guard and pommel overlap its ends.
    s.limb({0, 0, -0.06}, {0, 0, 0.06}, 0.018f, 0.018f, leatherOf(l));
    s.box({0, 0, 0.05}, {wide, 0.045, 0.035}, trimOf(l)).round(0.014f);
    s.ball({0, 0, -0.075}, 0.028f, trimOf(l));
}

void blade(Scene& s, float wide, double long_, const Material& material)
{
    // The body narrows to 0.82 of its width, and the point starts with exactly that size; the two
    // must agree or a step shows. The point is as long as the blade is wide: a sword ends at 0.08
    // + 0.33 + 0.085 = 0.495.
    s.block({0, 0, 0.08}, {wide, 0.03, long_}, {wide * 0.82f, 0.022}, material).round(0.008f);
    s.block({0, 0, 0.08 + long_}, {wide * 0.82f, 0.022, wide}, {0, 0.004}, material).round(0.004f);
}

/// A bent limb of `count` pieces; `at` is told how far along they are, from 0 to 1.
void curve(Scene& s, int count, float from, float to, const Material& material, Vec (*at)(double))
{
    // Piece i ends with the thickness that piece i + 1 begins with, so the joints are even.
    const auto thick = [&](int i) {
        return from + (to - from) * static_cast<float>(i) / static_cast<float>(count);
    };
    s.melt(0.012f, [&] {
        for (int i = 0; i < count; ++i)
            s.limb(at(1.0 * i / count), at(1.0 * (i + 1) / count), thick(i), thick(i + 1), material);
    });
}

/// A disc that faces x, for shields.
void facing(Scene& s, const std::function<void()>& add)
{
    // Leaning by 90 turns the z of the disc to the front. Inside `add`, z therefore points away
    // from the bearer and -x points up. The outer group moves the shield before the hand and turns
    // it a little.
    s.group(Place(0.06, -0.015, 0.0).turn(-18), [&] { s.group(Place(0, 0, 0).lean(90), add); });
}

} // namespace

void sword(Scene& s, const Look& l)
{
    hilt(s, l, 0.17);
    blade(s, 0.085, 0.33, metalOf(l));
    // A darker line along the middle. Its radius is a hair more than half the thickness of the
    // blade, so it just breaks through on both faces; a thicker blade needs a thicker line.
    s.limb({0, 0, 0.1}, {0, 0, 0.38}, 0.0155f, 0.013f, metal(mix(l.metal, rgb(0x2A3340), 0.25f)));
}

void greatSword(Scene& s, const Look& l)
{
    // A longer grip for two hands, laid under the usual hilt. The pommel of that hilt stays as a
    // knob partway down, and a larger one closes the end at -0.175.
    s.limb({0, 0, -0.16}, {0, 0, 0.06}, 0.018f, 0.018f, leatherOf(l));
    hilt(s, l, 0.24);
    s.ball({0, 0, -0.175}, 0.034f, trimOf(l));
    blade(s, 0.12, 0.52, metalOf(l));
    s.limb({0, 0, 0.1}, {0, 0, 0.55}, 0.0165f, 0.014f, metal(mix(l.metal, rgb(0x2A3340), 0.25f)));
}

void elvenBlade(Scene& s, const Look& l)
{
    s.limb({0, 0, -0.07}, {0.01, 0, 0.06}, 0.016f, 0.018f, clothOf(l));
    s.ball({0.005, 0, 0.062}, {0.05, 0.03, 0.018}, trimOf(l));
    // First bends slightly forward, by about 0.006 at a quarter of its length, then sweeps back to
    // x = -0.04 at the tip.
    curve(s, 7, 0.029f, 0.003f, metalOf(l),
          [](double t) { return Vec(0.01 - 0.1 * t * t + 0.05 * t, 0, 0.06 + 0.42 * t); });
}

void axe(Scene& s, const Look& l)
{
    pole(s, -0.13, 0.32, 0.017f);
    s.plate({0, 0, 0.24},
            curved({{0, 0.035f},
                    {0.08f, 0.035f},
                    {0.13f, 0.12f},
                    {0.13f, 0.12f},
                    {0.23f, 0},
                    {0.12f, -0.14f},
                    {0.12f, -0.14f},
                    {0.08f, -0.035f},
                    {0, -0.035f}}),
            0.04, 0.04, metal(mix(l.metal, rgb(0xFFFFFF), 0.3f)));
    s.ring({0, 0, 0.19}, 0.016f, 0.01f, leatherOf(l));
    // A spike on the back, at the height of the blade.
    s.limb({-0.02, 0, 0.24}, {-0.09, 0, 0.25}, 0.026f, 0.004f, metalOf(l));
}

void club(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        s.limb({0, 0, -0.1}, {0, 0, 0.16}, 0.024f, 0.045f, wood(rgb(0x8A5A34)));
        s.limb({0, 0, 0.16}, {0.01, 0, 0.36}, 0.05f, 0.085f, wood(rgb(0x8A5A34)));
    });
    // Three rows of three: i / 3 is the row and deliberately drops the rest, i % 3 is the place
    // within it. Each row is turned by 40 more, so the spikes don't stand in columns. For i = 4
    // that gives a height of 0.275 and a turn of 160.
    for (int i = 0; i < 9; ++i)
        s.group(Place(0, 0, 0.2 + 0.075 * (i / 3))
                    .turn(120.0f * static_cast<float>(i % 3) + 40.0f * static_cast<float>(i / 3)),
                [&] {
                    // Starts inside the wood, so no gap shows although the club is thicker towards
                    // its top.
                    s.limb({0.05, 0, 0}, {0.125, 0, 0.015}, 0.02f, 0.003f, i % 2 ? bone : metalOf(l));
                });
}

void spear(Scene& s, const Look& l)
{
    pole(s, -0.26, 0.52);
    // The head widens from 0.03 to 0.075 and then runs to a point at 0.69. The pole ends at 0.52,
    // inside it.
    s.block({0, 0, 0.5}, {0.03, 0.02, 0.05}, {0.075, 0.02}, metalOf(l)).round(0.005f);
    s.block({0, 0, 0.55}, {0.075, 0.02, 0.14}, {0, 0.004}, metalOf(l)).round(0.004f);
    s.melt(0.01f, [&] { // a ribbon in the colour of the nation
        s.limb({-0.01, 0, 0.475}, {-0.09, 0.01, 0.42}, 0.02f, 0.026f, clothOf(l));
        s.limb({-0.09, 0.01, 0.42}, {-0.14, -0.01, 0.33}, 0.026f, 0.006f, clothOf(l));
    });
    s.ring({0, 0, 0.48}, 0.017f, 0.01f, trimOf(l));
}

void lance(Scene& s, const Look& l)
{
    s.limb({0, 0, -0.2}, {0, 0, 0.08}, 0.02f, 0.022f, shaft);
    s.cone({0, 0, 0.06}, 0.075f, 0.03f, 0.07f, metalOf(l)).round(0.012f);
    s.limb({0, 0, 0.1}, {0, 0, 0.75}, 0.034f, 0.006f, secondOf(l));
    // The rings shrink with the lance, from 0.026 at the lowest to 0.018 at the highest.
    for (const double z : {0.2, 0.34, 0.48, 0.6})
        s.ring({0, 0, z}, 0.026f - 0.02f * static_cast<float>(z - 0.2), 0.012f, clothOf(l));
}

void glaive(Scene& s, const Look& l)
{
    pole(s, -0.2, 0.22);
    for (const int end : {-1, 1})
        s.group(Place(0, 0, end > 0 ? 0.2 : -0.18).lean(end > 0 ? 0 : 180), [&] {
            s.ball({0, 0, 0}, {0.028, 0.028, 0.022}, trimOf(l));
            curve(s, 6, 0.034f, 0.003f, metalOf(l),
                  [](double t) { return Vec(0.07 * t - 0.1 * t * t, 0, 0.01 + 0.26 * t); });
        });
}

void bow(Scene& s, const Look& l)
{
    const auto at = [](double t) { // from -1 to 1 along the bow
        // The limbs bend back with the square of the distance, from x = 0.02 at the grip. Beyond
        // 0.85 the added part turns the tips forward again, and they end at -0.08.
        const double a = std::abs(t);
        return Vec(0.02 - 0.13 * a * a + (a > 0.85 ? 0.2 * (a - 0.85) : 0), 0, 0.3 * t);
    };
    s.melt(0.008f, [&] {
        // Ten pieces from -5 to 5, divided by 5.0 to stay in fractions. `thick` takes the distance
        // from the grip, so both limbs thin out alike from 0.027 to 0.012.
        for (int i = -5; i < 5; ++i) {
            const auto thick = [](int k) { return 0.027f - 0.003f * static_cast<float>(std::abs(k)); };
            s.limb(at(i / 5.0), at((i + 1) / 5.0), thick(i), thick(i + 1),
                   wood(rgb(0xC47A3A)).withSize(0.3f));
        }
    });
    // Tied just short of the tips. It uses `at` too, so it follows when the bend is changed.
    s.limb(at(-0.97), at(0.97), 0.004f, 0.004f, smooth(rgb(0xF6EEDC)));
    for (const double t : {-0.3, 0.3})
        s.ring(at(t), 0.016f, 0.009f, trimOf(l));
}

void arrow(Scene& s, const Look& l)
{
    s.limb({0, 0, -0.14}, {0, 0, 0.22}, 0.007f, 0.007f, smooth(rgb(0xC99A62)));
    s.block({0, 0, 0.21}, {0.04, 0.014, 0.06}, {0, 0.003}, metalOf(l)).round(0.003f);
    for (const int side : {-1, 1})
        s.ball({side * 0.014, 0, -0.12}, {0.018, 0.005, 0.038}, secondOf(l));
}

void orbStaff(Scene& s, const Look& l)
{
    pole(s, -0.32, 0.36, 0.018f);
    s.melt(0.01f, [&] { // claws that hold the orb
        for (int i = 0; i < 4; ++i)
            s.group(Place(0, 0, 0.36).turn(90.0f * static_cast<float>(i) + 45), [&] {
                s.limb({0, 0, 0}, {0.075, 0, 0.05}, 0.02f, 0.016f, trimOf(l));
                // Closes in over the orb: the claw ends at z = 0.5, above the middle of the orb at
                // 0.445, and nearer to the axis than its widest point.
                s.limb({0.075, 0, 0.05}, {0.055, 0, 0.14}, 0.016f, 0.004f, trimOf(l));
            });
    });
    s.ball({0, 0, 0.445}, 0.062f, glow(l.light));
    s.ring({0, 0, 0.33}, 0.02f, 0.012f, trimOf(l));
}

void leafStaff(Scene& s, const Look& l)
{
    s.melt(0.012f, [&] { // a branch that curls around a light
        s.limb({0, 0, -0.32}, {0.008, 0, 0}, 0.016f, 0.018f, shaft);
        s.limb({0.008, 0, 0}, {-0.008, 0, 0.3}, 0.018f, 0.018f, shaft);
        // The end of the branch so far; each step starts where the last one ended.
        Vec from{-0.008, 0, 0.3};
        for (int i = 1; i <= 8; ++i) {
            const float at = 0.62f * static_cast<float>(i);
            // Winds around the light at 0.02, 0, 0.4, over the top and down the other side, about
            // 284 degrees in eight steps. The distance falls from 0.09 to 0.055, which leaves just
            // enough room for the light of 0.045 and half the thickness of the wood.
            const Vec to = Vec(0.02, 0, 0.4) +
                           Vec(-std::cos(at), 0, std::sin(at)) * (0.095f - 0.005f * static_cast<float>(i));
            // Ends with the thickness the next piece starts with, and the first fits the 0.018 of
            // the stem.
            s.limb(from, to, 0.019f - 0.001f * static_cast<float>(i), 0.018f - 0.001f * static_cast<float>(i),
                   shaft);
            from = to;
        }
    });
    s.ball({0.02, 0, 0.4}, 0.045f, glow(l.light));
    // The outer leaves sit at 0.38 and lean outward by 50; the middle one stands upright at 0.49.
    for (const int i : {0, 1, 2})
        s.group(Place(-0.05 + 0.05 * i, 0, 0.27 + 0.11 * (i % 2 ? 2 : 1)).lean(-50.0f + 50 * i), [&] {
            s.ball({0, 0, 0.05}, {0.03, 0.012, 0.05}, smooth(rgb(0x6DBB3E), 0.3f));
        });
}

void sunStaff(Scene& s, const Look& l)
{
    s.limb({0, 0, -0.32}, {0, 0, 0.34}, 0.017f, 0.017f, trimOf(l));
    s.group(Place(0, 0, 0.42), [&] {
        s.ball({0, 0, 0}, {0.055, 0.04, 0.055}, glow(l.light));
        // A ring lies flat around z. Tilted by 90 it stands in the plane of the rays, which have y
        // = 0.
        s.group(Place(0, 0, 0).tilt(90), [&] { s.ring({0, 0, 0}, 0.07f, 0.015f, trimOf(l)); });
        for (int i = 0; i < 8; ++i) {
            // An eighth of a turn in radians. The rays start at 0.08, still within the thickness
            // of the ring.
            const float at = 0.7854f * static_cast<float>(i);
            const Vec way(std::cos(at), 0, std::sin(at));
            s.limb(way * 0.08f, way * 0.13f, 0.018f, 0.004f, trimOf(l));
        }
    });
}

void skullStaff(Scene& s, const Look& l)
{
    pole(s, -0.32, 0.36, 0.02f);
    s.melt(0.02f, [&] {
        // Skull and jaw melt into one shape. The eyes are added outside the melt to keep their own
        // edge and colour, and they stand out a little from the bone.
        s.ball({0, 0, 0.42}, {0.075, 0.068, 0.068}, bone);
        s.ball({0.05, 0, 0.37}, {0.042, 0.042, 0.034}, bone);
    });
    for (const int side : {-1, 1}) {
        s.ball({0.066, side * 0.03, 0.42}, {0.016, 0.02, 0.022}, glow(l.light));
        s.limb({0, side * 0.05, 0.46}, {0.02, side * 0.13, 0.55}, 0.022f, 0.003f,
               smooth(rgb(0x8D7F78), 0.3f));
        s.limb({0, side * 0.02, 0.32}, {-0.01, side * 0.05, 0.2}, 0.014f, 0.02f, fur(l.cloth).withSize(0.4f));
    }
}

void drumstick(Scene& s, const Look&)
{
    s.limb({0, 0, -0.06}, {0, 0, 0.2}, 0.014f, 0.016f, bone);
    s.ball({0, 0, 0.22}, 0.042f, bone);
}

void lantern(Scene& s, const Look& l)
{
    s.limb({0, 0, -0.06}, {0.02, 0, 0.16}, 0.013f, 0.013f, trimOf(l));
    s.limb({0.02, 0, 0.16}, {0.1, 0, 0.17}, 0.012f, 0.01f, trimOf(l));
    // The whole lamp hangs at x = 0.1, where the arm ends; move both together.
    s.group(Place(0.1, 0, 0.0), [&] {
        s.ball({0, 0, 0.06}, {0.055, 0.055, 0.065}, glow(l.light));
        s.cone({0, 0, 0.11}, 0.06f, 0.01f, 0.045f, trimOf(l));
        s.cone({0, 0, -0.02}, 0.03f, 0.055f, 0.025f, trimOf(l));
    });
}

void pickaxe(Scene& s, const Look& l)
{
    pole(s, -0.16, 0.3, 0.017f);
    s.melt(0.01f, [&] {
        // Both halves start at the same point and melt into a single head that droops by 0.06 to
        // each side.
        for (const int side : {-1, 1})
            s.limb({0, 0, 0.28}, {side * 0.18, 0, 0.22}, 0.032f, 0.006f, metalOf(l));
    });
}

void openHand(Scene& s, const Look& l)
{
    s.melt(0.008f, [&] {
        s.ball({0, 0, 0.008}, {0.018, 0.033, 0.036}, skinOf(l));
        // The fingers spread by 1.4 towards their tips, and the outer two are shorter: they end at
        // 0.076, the inner ones at 0.084.
        for (const double y : {-0.024, -0.008, 0.008, 0.024})
            s.limb({0, y, 0.025}, {0.008, y * 1.4, 0.088 - 0.5 * std::abs(y)}, 0.0105f, 0.0085f, skinOf(l));
        // The thumb sits at positive y, so the shape fits one hand only; the other needs y
        // mirrored.
        s.limb({0.004, 0.02, 0}, {0.016, 0.058, 0.028}, 0.013f, 0.009f, skinOf(l));
    });
}

void roundShield(Scene& s, const Look& l)
{
    facing(s, [&] {
        s.cone({0, 0, 0}, 0.165f, 0.15f, 0.03f, smooth(l.cloth, 0.3f));
        // The bars are sunk into the disc and stand out by only 0.006 in front.
        for (const double turn : {0.0, 90.0})
            s.box({0, 0, 0.014}, {0.29, 0.036, 0.022}, secondOf(l))
                .turn(static_cast<float>(turn))
                .round(0.008f);
        s.ring({0, 0, 0.018}, 0.163f, 0.021f, trimOf(l));
        s.ball({0, 0, 0.034}, {0.045, 0.045, 0.03}, trimOf(l));
    });
}

void kiteShield(Scene& s, const Look& l)
{
    // Built standing, with x to the front already, so it needs no leaning as in `facing`.
    s.group(Place(0.06, -0.015, -0.02).turn(-18), [&] {
        // An upper box and a lower part that leans by 180 to taper downward, melted into one
        // outline. `grow` widens it on all sides.
        const auto plate = [&](double grow, double x, const Material& material) {
            s.melt(0.01f, [&] {
                s.box({x, 0, -0.02 - grow}, {0.03, 0.24 + 2 * grow, 0.19 + 2 * grow}, material).round(0.014f);
                s.group(Place(x, 0, -0.02).lean(180), [&] {
                    s.block({0, 0, 0}, {0.03, 0.24 + 2 * grow, 0.2 + grow}, {0.03, 0.02}, material)
                        .round(0.012f);
                });
            });
        };
        // The back plate is 0.022 larger all round and the front one lies 0.014 before it, so what
        // remains visible of the trim is the rim.
        plate(0.022, 0, trimOf(l));
        plate(0, 0.014, smooth(l.cloth, 0.3f));
        s.limb({0.034, 0, -0.15}, {0.034, 0, 0.13}, 0.016f, 0.016f, secondOf(l));
        s.limb({0.034, -0.09, 0.05}, {0.034, 0.09, 0.05}, 0.016f, 0.016f, secondOf(l));
        s.ball({0.036, 0, 0.05}, {0.022, 0.036, 0.036}, trimOf(l));
    });
}

void leafShield(Scene& s, const Look& l)
{
    s.group(Place(0.06, -0.015, 0).turn(-18), [&] {
        s.ball({0, 0, 0}, {0.032, 0.145, 0.21}, trimOf(l));
        // Smaller but further forward than the ball behind it, which leaves a rim as on the kite
        // shield.
        s.ball({0.012, 0, 0}, {0.032, 0.118, 0.18}, smooth(rgb(0x4E9B3A), 0.35f));
        s.limb({0.044, 0, -0.13}, {0.044, 0, 0.14}, 0.01f, 0.006f, trimOf(l));
        for (const double z : {-0.07, 0.0, 0.07})
            for (const int side : {-1, 1})
                s.limb({0.044, 0, z - 0.02}, {0.03, side * 0.075, z + 0.035}, 0.007f, 0.004f, trimOf(l));
        s.ball({0.048, 0, 0.0}, {0.018, 0.028, 0.028}, glow(l.light));
    });
}

void skullShield(Scene& s, const Look& l)
{
    facing(s, [&] {
        s.cone({0, 0, 0}, 0.18f, 0.17f, 0.03f, plank(rgb(0x9A5F33)).withSize(0.4f));
        s.ring({0, 0, 0.018}, 0.176f, 0.022f, smooth(l.cloth, 0.2f));
        for (int i = 0; i < 6; ++i)
            s.group(Place(0, 0, 0.018).turn(60.0f * static_cast<float>(i)), [&] {
                // The spikes begin inside the rim and point outward, one every 60 degrees.
                s.limb({0.18, 0, 0}, {0.245, 0, 0}, 0.022f, 0.003f, bone);
            });
        s.melt(0.015f, [&] { // upright when the shield is: its top points against x
            s.ball({-0.02, 0, 0.034}, {0.07, 0.07, 0.036}, bone);
            s.ball({0.055, 0, 0.034}, {0.036, 0.04, 0.026}, bone);
        });
        for (const int side : {-1, 1})
            s.ball({-0.012, side * 0.028, 0.062}, {0.02, 0.018, 0.012}, smooth(rgb(0x2A1B20)));
    });
}

void spellBook(Scene& s, const Look& l)
{
    s.group(Place(0.07, 0, 0.05).lean(38), [&] {
        for (const int side : {-1, 1}) {
            // The halves tilt in opposite directions and fall away from the middle like an open
            // book; cover and pages must keep the same tilt.
            s.box({0, side * 0.068, 0}, {0.17, 0.135, 0.02}, smooth(l.cloth, 0.3f)).tilt(-side * 10.0f);
            s.box({0, side * 0.064, 0.018}, {0.15, 0.12, 0.022}, smooth(rgb(0xFBF3DC)))
                .tilt(-side * 10.0f)
                .round(0.01f);
            for (const double x : {-0.04, -0.01, 0.02, 0.05})
                s.limb({x, side * 0.03, 0.046}, {x, side * 0.1, 0.034}, 0.004f, 0.004f,
                       smooth(rgb(0x9C7A52)));
        }
    });
}

void flame(Scene& s, const Look& l)
{
    // The wind of the look bends the flame, by 6 degrees for a wind of 1.
    facingForward(s, Place(0.02, 0, 0.06).turn(30).tilt(6 * l.wind), [&] {
        fire(s, {0, 0, 0}, 0.22f, l.light);
    });
}

void flask(Scene& s, const Look& l)
{
    s.ball({0.045, 0, 0.0}, {0.07, 0.07, 0.066}, smooth(l.light, 0.95f));
    s.cone({0.045, 0, 0.05}, 0.026f, 0.024f, 0.06f, smooth(mix(l.light, rgb(0xFFFFFF), 0.5f), 0.9f))
        .round(0.006f);
    // The stopper starts 0.01 below the end of the neck, so the two overlap.
    s.cone({0.045, 0, 0.1}, 0.022f, 0.026f, 0.035f, smooth(rgb(0xA8733F)));
}

void bomb(Scene& s, const Look&)
{
    s.ball({0.06, 0, 0.06}, 0.09f, smooth(rgb(0x33323E), 0.8f));
    s.cone({0.06, 0, 0.14}, 0.03f, 0.03f, 0.03f, metal(rgb(0x8E9BAB)));
    // The fuse rises out of the cap, and the spark covers its upper end.
    s.limb({0.06, 0, 0.16}, {0.09, 0, 0.23}, 0.009f, 0.009f, smooth(rgb(0xD9C49D)));
    s.ball({0.095, 0, 0.24}, 0.026f, glow(rgb(0xFFB52A)));
}

void rolledScroll(Scene& s, const Look& l)
{
    s.cone({0, 0, -0.09}, 0.019f, 0.03f, 0.23f, smooth(rgb(0xF6E7BF))).round(0.005f);
    // The band must be wider than the paper under it, which is about 0.027 thick there and grows
    // upward.
    s.cone({0, 0, 0.06}, 0.031f, 0.032f, 0.025f, smooth(rgb(0xD8243C), 0.3f)).round(0.004f);
    for (const double z : {-0.1, 0.15})
        s.ball({0, 0, z}, 0.018f, trimOf(l));
}

void purse(Scene& s, const Look& l)
{
    s.melt(0.02f, [&] {
        // Hangs below the hand, which holds it by the neck at the origin.
        s.ball({0.03, 0, -0.085}, {0.075, 0.075, 0.07}, leatherOf(l));
        s.limb({0.02, 0, -0.03}, {0.01, 0, 0.0}, 0.03f, 0.035f, leatherOf(l));
    });
    s.ring({0.018, 0, -0.03}, 0.032f, 0.012f, trimOf(l));
    // Three coins in a slanting row: each lies 0.02 further forward and 0.03 further to the side
    // than the last.
    for (const int i : {0, 1, 2})
        s.ball({0.04 + 0.02 * i, 0.05 - 0.03 * i, 0.0}, {0.028, 0.028, 0.01}, metal(rgb(0xF2B632)));
}

} // namespace qv
