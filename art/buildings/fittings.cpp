/*
 * Draws the parts that are fixed to a building or stand beside it, and lets the nation decide the
 * form: Orc and Elf variants leave the drawing early or swap single pieces, while the rest falls
 * to the common form. A part works in the coordinates of the place it is given, with y pointing
 * out of the wall, or counts upward from a given foot. Colours come mainly from `style`, so a
 * change to it must come before the call.
 */
#include "art/buildings/builder.h"

namespace qv
{

void Builder::door(const Place& at, double w, double h)
{
    // The box ends where the round top begins, so `h` is the full height before `grow`, and it
    // must exceed half of `w`. With 1.15 by 1.4 the box is 0.825 high and the arch adds 0.575.
    // Growing widens the opening and lifts its crown by the same amount, which leaves an even
    // frame.
    const auto arch = [&](double y, double grow, const Material& material) {
        const double half = w / 2 + grow, spring = h - w / 2;
        s.box({0, y, 0}, {2 * half, 0.14, spring}, material);
        s.cone({0, y - 0.07, spring}, half, half, 0.14, material).tilt(90);
        // At 0.6 of its radius the circle is 0.8 wide to either side, exactly the block's 1.6, so
        // the point grows out of it without a step.
        if (nation == Nation::Elf) // pointed
            s.block({0, y, spring + half * 0.6}, {half * 1.6, 0.14, half * 0.9}, {0, 0.14f}, material);
    };
    s.group(at, [&] {
        if (nation == Nation::Orc) { // a hide between two tusks
            arch(0, 0.03, dark);
            s.box({-w * 0.16, 0.04, 0.04}, {w * 0.62, 0.12, h * 0.82}, style.door).round(0.04f);
            for (const int side : {-1, 1})
                horn(s, {side * w * 0.66, 0.1, 0}, {side * w * 1.05, 0.14, h * 0.8},
                     {side * w * 0.12, 0.2, h * 1.2}, 0.05 + w * 0.1, bone);
            // Leaves the drawing, so hide doors get no knob or step.
            return;
        }
        arch(0, 0.09, stage <= 2 ? style.beam : style.trim);
        arch(0.035, 0, style.door);
        s.ball({w * 0.26, 0.12, h * 0.42}, 0.045, gold);
        s.box({0, 0.16, 0}, {w + 0.24, 0.36, 0.08}, smooth(style.stone.color)).round(0.03f);
    });
}

void Builder::window(const Place& at, double w, double h)
{
    s.group(at, [&] {
        if (nation == Nation::Elf) {
            s.ball({0, 0, h / 2}, {w / 2 + 0.03, 0.08, h * 0.72}, style.trim);
            s.ball({0, 0.03, h / 2}, {w / 2 - 0.03, 0.075, h * 0.6}, style.light);
            return;
        }
        s.box({0, 0, 0}, {w, 0.1, h}, style.beam);
        // Below a width of 0.2 four panes would each be narrower than 0.06, so one takes their
        // place.
        if (nation == Nation::Orc || w < 0.2) {
            s.box({0, 0.03, 0.05}, {w - 0.09, 0.07, h - 0.1}, style.light);
            if (nation == Nation::Orc)
                for (const double x : {-0.28, 0.28})
                    s.limb({x * w, 0.07, 0}, {-x * w, 0.07, h}, 0.02, 0.02, style.trim);
            return;
        }
        for (const int side : {-1, 1})
            for (const int row : {0, 1})
                s.box({side * w * 0.2, 0.03, h * (0.13 + 0.4 * row)}, {w * 0.3, 0.07, h * 0.34}, style.light)
                    .round(0.01f);
        s.box({0, 0.03, -0.03}, {w + 0.08, 0.14, 0.05}, style.beam.lying());
    });
}

void Builder::banner(const Place& at, double height)
{
    s.group(at, [&] {
        // `at` is the top edge. The cloth takes 0.8 of the height, and the tails, turned upside
        // down to point downward, add the last 0.2.
        const double wide = height * 0.46;
        s.box({0, 0.06, -height * 0.8}, {wide, 0.05, height * 0.8}, style.cloth);
        for (const int side : {-1, 1}) // two tails
            s.block({side * wide / 4, 0.06, -height * 0.8}, {wide / 2, 0.05, height * 0.2}, {0.01f, 0.04f},
                    style.cloth)
                .tilt(180);
        s.limb({-wide * 0.62, 0.07, 0}, {wide * 0.62, 0.07, 0}, 0.03, 0.03, style.trim);
        s.ball({0, 0.1, -height * 0.42}, {wide * 0.24, 0.03, wide * 0.24}, style.trim);
    });
}

void Builder::flag(Vec at, double height)
{
    s.limb(at, at + Vec(0, 0, height), 0.04, 0.03, style.beam);
    s.ball(at + Vec(0, 0, height + 0.03), 0.07, style.trim);
    // It waves to the right of the screen.
    const double size = std::min(height, 0.8 + height * 0.2), wide = size * 0.22, high = size * 0.4;
    s.melt(0.07f, [&] {
        for (int i = 0; i < 4; ++i) {
            // Pieces follow each other at about 0.73 of `wide` and are 0.95 long, so neighbours
            // overlap for the melt. Odd ones hang 0.035 lower and turn differently, which makes
            // the wave.
            const double along = wide * (i * 0.72 + 0.4), down = i & 1 ? 0.035 : 0;
            s.box(at + Vec(along * 0.72, -along * 0.72, height - high - down - 0.02),
                  {wide * 0.95, 0.05, high * (1 - 0.1 * i)}, style.cloth)
                .turn(i & 1 ? -22 : -54)
                .round(0.02f);
        }
    });
}

void Builder::sails(const Place& at, double length)
{
    s.group(at, [&] {
        s.group(Place(0, -0.2, 0).tilt(-90), [&] { s.cone({0, 0, -0.3}, 0.08, 0.08, 0.35, style.beam); });
        s.ball({0, 0.12, 0}, 0.12, style.trim);
        for (const int quarter : {0, 1, 2, 3})
            s.group(Place(0, 0.1, 0).lean(static_cast<float>(quarter * 90 + 25)), [&] {
                s.limb({0, 0, 0}, {0, 0, length}, 0.035, 0.025, style.beam);
                if (nation == Nation::Elf) {
                    s.ball({0.1, 0.02, length * 0.6}, {0.16, 0.03, length * 0.42}, leaf(rgb(0x8CCB4E)));
                    // Ends this arm alone; the loop goes on to the others.
                    return;
                }
                s.box({0.14, 0.01, length * 0.22}, {0.26, 0.03, length * 0.74},
                      style.cloth.withColor(rgb(0xFFF4DC)));
                for (const double part : {0.24, 0.58, 0.93})
                    s.limb({0, 0.03, length * part}, {0.28, 0.03, length * part}, 0.018, 0.018, style.beam);
            });
    });
}

void Builder::lamp(Vec at, double height)
{
    if (nation == Nation::Orc) { // a bowl of fire
        // Three legs, 120 degrees apart, lean together at 0.85 of the height and carry the bowl.
        for (const double angle : {30, 150, 270}) {
            s.limb(at + around(0.14, angle), at + Vec(0, 0, height * 0.85), 0.03, 0.03, style.beam);
        }
        s.cone(at + Vec(0, 0, height * 0.7), 0.08, 0.17, 0.14, metal(rgb(0x5E5A60)));
        s.ball(at + Vec(0, 0, height * 0.96), {0.11, 0.11, 0.14}, style.light);
        s.ball(at + Vec(0, 0, height * 1.12), {0.06, 0.06, 0.15}, glow(rgb(0xFFD04A)));
        return;
    }
    s.cone(at, 0.07, 0.05, 0.08, style.stone);
    s.limb(at, at + Vec(0, 0, height), 0.03, 0.025,
           nation == Nation::Human ? metal(rgb(0x6F7785)) : style.trim);
    if (nation == Nation::Human) {
        s.box(at + Vec(0, 0, height), {0.13, 0.13, 0.16}, style.light).round(0.02f);
        s.block(at + Vec(0, 0, height + 0.15), {0.2, 0.2, 0.1}, {0.02f, 0.02f}, metal(rgb(0x6F7785)));
    } else {
        s.ball(at + Vec(0, 0, height + 0.1), {0.08, 0.08, 0.14}, style.light);
        s.ring(at + Vec(0, 0, height + 0.07), 0.09, 0.018, style.trim);
    }
}

} // namespace qv
