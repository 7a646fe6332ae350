/*
 * Builds one small house out of boxes, balls, cones and limbs, and hands it to the Book as a
 * single picture. The house function sets the measures and passes them on to the roof, door and
 * window helpers, so walls, beams and roof change size together. Parts overlap a little where they
 * meet, which leaves no gaps. The materials stand above the Chapter, so they are initialised
 * before it.
 */
#include "art/book.h"

#include <numbers>

namespace qv
{

namespace
{

const Material stone = brick(rgb(0xB9B3B0)), wall = plaster(rgb(0xF0DCB4)), beam = wood(rgb(0x7A4B2B)),
               tiles = roofTile(rgb(0x2F60AD)), ridge = smooth(rgb(0x2A55A0), 0.2f),
               gold = metal(rgb(0xF2B632));

/// Faces y, as all that hangs on a wall does; `at` is the middle of its lower edge.
void window(Scene& s, const Place& at, double width, double height)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {width, 0.1, height}, beam);
        // Panes are shares of the window's size: each is 0.3 of the width, centred 0.2 from the
        // middle, so a bar of 0.1 stays between them. The rows cover 0.13 to 0.47 and 0.53 to 0.87
        // of the height.
        for (const int side : {-1, 1})
            for (const int row : {0, 1})
                s.box({side * width * 0.2, 0.03, height * (0.13 + 0.4 * row)},
                      {width * 0.3, 0.07, height * 0.34}, glow(rgb(0xFFD873)))
                    .round(0.01f);
        s.box({0, 0.03, -0.03}, {width + 0.08, 0.14, 0.05}, beam.lying());
    });
}

void door(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {0.66, 0.1, 0.92}, stone.withSize(0.6f));
        s.box({0, 0.03, 0}, {0.46, 0.1, 0.8}, plank(rgb(0x9A5F33)).withSize(0.7f));
        s.ball({0.14, 0.1, 0.38}, 0.035f, gold);
        s.box({0, 0.14, 0}, {0.6, 0.3, 0.08}, smooth(rgb(0xB9B3B0))).round(0.03f);
    });
}

/// The ridge runs along y.
void gableRoof(Scene& s, Vec at, Vec size, double eaves)
{
    const double half = size.x / 2, slope = std::sqrt(half * half + size.z * size.z);
    const float angle = static_cast<float>(std::atan2(size.z, half) * 180 / std::numbers::pi);
    for (const int side : {-1, 1}) {
        const double length = slope + eaves, thick = 0.09;
        // The slab runs past the wall by the eaves, so its middle lies beyond the middle of the
        // slope. For the cottage, half is 0.85 and slope 1.275, so length is 1.445 and middle
        // 0.567, which puts the centre 0.48 out and 0.41 above the walls.
        const double middle = length / 2 / slope; // of the slab, counted from the ridge
        const Vec center = at + Vec(side * half * middle, 0, size.z * (1 - middle));
        s.box(center, {length, size.y + 2 * eaves, thick}, tiles).lean(side * angle).round(0.02f);
        for (const int end : {-1, 1})
            s.box(center + Vec(0, end * (size.y / 2 + eaves), -0.03), {length + 0.04, 0.1, thick + 0.07},
                  ridge)
                .lean(side * angle)
                .round(0.03f);
    }
    const double long_ = size.y / 2 + eaves + 0.07;
    s.limb(at + Vec(0, -long_, size.z + 0.07), at + Vec(0, long_, size.z + 0.07), 0.07f, 0.07f, ridge);
}

void barrel(Scene& s, Vec at)
{
    s.cone(at, 0.12f, 0.12f, 0.3f, plank(rgb(0xA8673A)).withSize(0.5f)).round(0.03f);
    for (const double height : {0.07, 0.23})
        s.ring(at + Vec(0, 0, height), 0.12f, 0.016f, metal(rgb(0x6F7785)));
}

void bush(Scene& s, Vec at, double size)
{
    s.melt(0.08f, [&] {
        s.ball(at + Vec(0, 0, size * 0.6), static_cast<float>(size), leaf(rgb(0x79B13C)));
        s.ball(at + Vec(size, size * 0.4, size * 0.4), static_cast<float>(size * 0.7), leaf(rgb(0x79B13C)));
    });
}

void cottage(Scene& s)
{
    constexpr double wide = 1.7, deep = 1.9, high = 1.12, roof = 0.95;
    s.box({0, 0, 0}, {2.6, 2.6, 0.05}, cobble(rgb(0xD2BE98))).round(0.02f);
    s.box({0, 0, 0.04}, {wide + 0.1, deep + 0.1, 0.2}, stone);
    s.box({0, 0, 0.2}, {wide, deep, high - 0.2}, wall);
    s.block({0, 0, high}, {wide, deep, roof}, {0, deep}, wall);
    gableRoof(s, {0, 0, high}, {wide, deep, roof}, 0.17);

    const double x = wide / 2, y = deep / 2;
    for (const int side : {-1, 1})
        s.box({side * (x - 0.04), y - 0.04, 0.2}, {0.13, 0.13, high - 0.2}, beam);
    s.box({x - 0.04, -y + 0.04, 0.2}, {0.13, 0.13, high - 0.2}, beam);
    s.box({0, y, high - 0.06}, {wide + 0.1, 0.12, 0.12}, beam.lying());
    // At 0.85 of the gable's height the wall is still 0.255 wide, so the post's 0.11 stays within
    // it; at full height it would stick out at the tip.
    s.box({0, y, high}, {0.11, 0.1, roof * 0.85}, beam);
    s.box({x, 0, high - 0.06}, {0.1, deep, 0.12}, beam);

    door(s, {-0.3, y + 0.01, 0.05});
    window(s, {0.42, y, 0.42}, 0.34, 0.42);
    window(s, {0, y + 0.03, high + 0.18}, 0.3, 0.36);
    for (const double along : {-0.42, 0.38})
        window(s, Place(x, along, 0.42).turn(-90), 0.34, 0.42);

    // The shaft starts inside the roof, which is 0.38 above the walls at the shaft's outer edge,
    // and ends 0.2 above the ridge.
    s.box({-0.36, -0.5, high + 0.3}, {0.3, 0.3, 0.85}, stone.withSize(0.8f));
    s.box({-0.36, -0.5, high + 1.13}, {0.38, 0.38, 0.09}, smooth(rgb(0xC4BEBA))).round(0.02f);

    barrel(s, {1.08, 0.88, 0.05});
    s.box({1.1, 0.55, 0.05}, {0.24, 0.24, 0.22}, plank(rgb(0xB5743F)).withSize(0.5f)).turn(12);
    bush(s, {1.2, -0.9, 0}, 0.12);
    bush(s, {-1.2, 1.2, 0}, 0.13);
    bush(s, {0.75, 1.25, 0}, 0.09);
}

const Chapter cottages([](Book& book) { book.add("build_human/build001_1.png", {cityCamera(), cottage}); });

} // namespace

} // namespace qv
