/*
 * Draws the main city in its modest and its walled form, and the piece of wall that players see in
 * rows. Both forms stack the same parts: tier() makes a floor of the keep, summit() goes on top,
 * and gatehouse() stands in front. Their heights are passed on by hand, so whoever changes the
 * height of a tier has to move what stands on it. The chapter at the end ties each form to its
 * file names and stages.
 */
#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/buildings/signs.h"
#include "art/nature/trees.h"
#include "base/text.h"

namespace qv
{

namespace
{

/// One tier of the keep: square for people, round for the others.
void tier(Builder& b, Vec at, double half, double high)
{
    if (b.nation == Nation::Human)
        b.fort(at, {2 * half, 2 * half, high});
    else
        b.turret(at, half * 1.08, high);
    // Where the windows sit: `out` from the middle, fitted to each nation's wall, and 1.0 below
    // the top of the tier.
    const double out = half * b.pick(1.0, 0.93, 1.01), z = high - 1.0;
    b.s.group(at, [&] {
        // Two windows on each of the two sides that face the viewer, x and y. On a flat wall they
        // are shifted along it, by 0.585 either way for a half of 1.3; on a round one they are
        // turned by 22.5 degrees instead, so that they follow the curve.
        for (const double along : {-0.45, 0.45})
            for (const double side : {0, 90})
                if (b.nation == Nation::Human)
                    b.s.group(outward(out, side, z), [&] { b.window({along * half, 0, 0.15}); });
                else
                    b.window(outward(out, side + along * 50, z));
    });
}

/// What only the main city has: a spire, the elves' tree, the orcs' tusks. And the crown.
void summit(Builder& b, Vec at, double size)
{
    Scene& s = b.s;
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        b.drum({0, 0, 0.1}, 0.8, 0.75);
        s.cone({0, 0, 0}, 0.84, 0.84, 0.14, b.style.stone);
        s.cone({0, 0, 0.82}, 1.08, 0.42, 0.75, b.style.roof);
        s.ring({0, 0, 0.84}, 1.05, 0.07, b.style.ridge);
        royalCrown(s, Place(0, 0, 1.5).turn(-45).scale(1.15f));
        // To the left and right as the viewer sees it, so that neither hides the spire.
        for (const int side : {-1, 1}) {
            const Vec out{side * 0.7, side * -0.7, 0};
            if (b.nation == Nation::Orc)
                horn(s, out * 0.8f + Vec(0, 0, 0.3), out * 2.0f + Vec(0, 0, 0.6),
                     out * 1.35f + Vec(0, 0, 2.0), 0.22, bone);
            if (b.nation == Nation::Elf)
                bush(s, out * 1.15f + Vec(-0.4, -0.4, 0.25), 0.85, rgb(0xF490BC), side + 3);
        }
    });
}

void gatehouse(Builder& b, Vec at, double high)
{
    Scene& s = b.s;
    s.group(at, [&] {
        b.fort({0, 0, 0}, {1.5, 0.8, high});
        b.door({0, 0.44, 0}, 0.8, 1.05);
        s.box({0, 0.75, 0}, {0.7, 0.7, 0.1}, cloth(rgb(0xD8342A)));
        if (b.nation == Nation::Orc)
            hornedSkull(s, Place(0, 0.6, high - 0.35).scale(0.95f));
        for (const double x : {-0.85, 0.85})
            b.lamp({x, 0.75, 0}, 0.75);
    });
}

void modestKeep(Builder& b)
{
    const Vec middle{-0.2, -0.3, 0};
    b.s.box(middle, {3.9, 3.9, 0.14}, b.style.paving).round(0.06f);
    tier(b, middle, 1.3, 1.7);
    summit(b, middle + Vec(0, 0, 1.7), 0.92);
    gatehouse(b, {-0.2, 1.25, 0}, 1.3);
    b.tower({1.3, -1.5, 0}, 0.46, 2.1);
    b.flag({-2.1, 1.7, 0}, 2.3);
    fence(b, {1.1, 2.5, 0}, {2.5, 2.5, 0}, 0.5);
    fence(b, {2.5, 2.5, 0}, {2.5, -0.6, 0}, 0.5);
    barrel(b.s, {1.95, 0.4, 0}, 1.7);
    plant(b, {1.85, 1.8, 0}, 0.28);
}

/// The keep within walls and towers; stage 5 gives it one more tier.
void castle(Builder& b)
{
    const bool grand = b.stage == 5;
    const double corner = 2.1, wall = grand ? 1.25 : 1.05, keep = grand ? 2.5 : 2.7;
    b.s.box({0, 0, 0}, {2 * corner, 2 * corner, 0.5}, b.style.paving);
    for (const int turned : {0, 90, 180, 270})
        b.s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
            b.rampart({-corner, corner, 0}, {corner, corner, 0}, wall, 0.36);
        });
    b.turret({corner, corner, 0}, 0.55, wall + 0.45); // low, so that the keep is seen
    // The two side corners. The one at the back gets no tower.
    for (const int side : {-1, 1})
        b.tower({side * corner, -side * corner, 0}, 0.56, grand ? 2.9 : 2.3);
    gatehouse(b, {-0.1, corner - 0.1, 0}, wall + 0.4);
    for (const double y : {-0.75, 0.75})
        b.banner(Place(corner + 0.2, y, wall - 0.05).turn(-90), 0.85);

    const Vec middle{-0.35, -0.35, 0};
    tier(b, middle, grand ? 1.45 : 1.3, keep);
    // Stage 4 ends here, with the summit at 2.7. The grand castle goes on with a second tier on
    // the first, which puts its summit at 2.5 + 1.3 = 3.8, and adds side towers and a flag.
    if (!grand)
        return summit(b, middle + Vec(0, 0, keep), 1.15);
    tier(b, middle + Vec(0, 0, keep), 1.0, 1.3);
    summit(b, middle + Vec(0, 0, keep + 1.3), 1.15);
    for (const int side : {-1, 1})
        b.tower(middle + Vec(side * 1.25, -side * 1.25, 1), 0.36, keep);
    // Starts at the top of the low corner turret, wall + 0.45.
    b.flag({corner, corner, wall + 0.45}, 1.2);
}

/// A narrow walk between merlons, crossed by another: so a row joins in either direction. Where they meet a
/// low platform hides the ends that no neighbour continues.
void wallPiece(Builder& b)
{
    Scene& s = b.s;
    constexpr double high = 0.95, wide = 0.74, platform = 1.14;
    const Material walk = b.pick(cobble(rgb(0xDFD3BC)), cobble(rgb(0xD2E2D2)), plank(rgb(0xDCAE74)));
    // The same strip twice, along x and along y. It is rounded by a mere 0.004, since softer ends
    // would show as a notch where two pieces join.
    for (const int turned : {0, 90})
        s.group(Place(0, 0, 0).turn(static_cast<float>(turned)), [&] {
            s.box({0, 0, 0}, {2, wide, high}, b.style.strong).round(0.004f);
            s.box({0, 0, 0}, {2, wide + 0.12, 0.2}, b.style.stone).round(0.004f);
            s.box({0, 0, high - 0.02}, {2, wide - 0.3, 0.05}, walk).round(0.004f);
            for (const int side : {-1, 1})
                for (const int end : {-1, 1})
                    b.merlon(Place(end * 0.84, side * (wide / 2 - 0.08), high), 0.95);
        });
    // Rises 0.06 above the strips, so that it covers their crossing.
    s.box({0, 0, 0}, {platform, platform, high + 0.06}, b.style.strong).round(0.03f);
    s.box({0, 0, 0}, {platform + 0.1, platform + 0.1, 0.22}, b.style.stone).round(0.03f);
    s.box({0, 0, high + 0.04}, {platform - 0.3, platform - 0.3, 0.05}, walk);
    // 0.62 of the platform's width along the diagonal is 0.5 in x and in y, just within its edge
    // at 0.57.
    for (const double angle : {45, 135, 225, 315}) {
        const Vec corner = around(platform * 0.62, angle, high + 0.04);
        if (b.nation == Nation::Human)
            s.box(corner, {0.34, 0.34, 0.34}, smooth(b.style.strong.color)).round(0.04f);
        else
            b.merlon(outward(platform * 0.62, angle, corner.z), 1.3);
    }
}

const Chapter castles([](Book& book) {
    const Camera camera = inDaylight(plotCamera(6));
    // The number is part of the file name and not the stage: picture 5 shows stage 4, and picture
    // 6 shows stage 5.
    const auto picture = [](int number) {
        return [number](Nation nation) { return concat(nameOf(nation, 9), "_", number); };
    };
    addForNations(book, picture(1), camera, 3, modestKeep);
    addForNations(book, picture(5), camera, 4, castle);
    addForNations(book, picture(6), camera, 5, castle);
    addIcon(book, 9, 4, castle);
    // One name for all nations; the folder of each nation keeps the files apart.
    const auto wall = [](Nation) { return "build013"; };
    addForNations(book, wall, inDaylight(plotCamera(2)), 3, wallPiece);
});

} // namespace

} // namespace qv
