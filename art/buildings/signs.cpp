/*
 * Models the large emblems that tell buildings apart, along with the animals for mount(). Each
 * emblem opens a group at the given place and draws in its own small coordinates, mostly with y to
 * the front, so parts meant to be seen lie at a larger y than what they cover. Flesh and bone are
 * joined with melt(), and whatever needs a crisp edge is added outside it. The functions that take
 * a Builder use its nation, stage or style; the others look the same for everyone.
 */
#include "art/buildings/signs.h"

#include "art/buildings/props.h"
#include "art/items/kit.h"

namespace qv
{

namespace
{

const Material paper = smooth(rgb(0xF8ECD0)), scarlet = smooth(rgb(0xE5322A), 0.3f);

// A crest of six feathers fanned about the middle of the helmet's ball, at height 0.5. They go
// from 62 degrees, a little forward of the top, to 172, down the back. Each starts 0.45 out, just
// inside the shell of 0.5, so the roots are hidden.
void plume(Scene& s, const Material& feathers)
{
    s.melt(0.05f, [&] {
        for (int i = 0; i < 6; ++i) {
            const Vec way = around(1, 62 + i * 22.0);
            s.limb({0, way.x * 0.45, 0.5 + way.y * 0.45}, {0, way.x * 0.74, 0.5 + way.y * 0.76}, 0.06, 0.13,
                   feathers);
        }
    });
}

void horse(Builder& b)
{
    Scene& s = b.s;
    const bool unicorn = b.nation == Nation::Elf;
    const Material coat = smooth(unicorn ? rgb(0xFFFBF4) : rgb(0xF0E4D0), 0.25f);
    const Material mane = fur(unicorn ? rgb(0xB478F0) : rgb(0x5A3018));
    // Body, neck, head and legs are melted into one smooth shape. Hoofs, ears and eyes come after
    // it, as melting would blur them.
    s.melt(0.07f, [&] {
        s.limb({-0.27, 0, 0.62}, {0.22, 0, 0.63}, 0.21, 0.2, coat);
        s.limb({0.27, 0, 0.7}, {0.44, 0, 1.1}, 0.15, 0.11, coat);
        s.limb({0.47, 0, 1.14}, {0.72, 0, 0.98}, 0.125, 0.085, coat);
        // The shift by side sets the left and right legs apart along x, as in a walk. The hoofs
        // below repeat the same sum and must follow any change of the legs.
        for (const double x : {-0.34, 0.27})
            for (const int side : {-1, 1})
                s.limb({x, side * 0.11, 0.52}, {x + side * 0.06, side * 0.12, 0.1}, 0.085, 0.055, coat);
    });
    for (const int side : {-1, 1}) {
        for (const double x : {-0.34, 0.27})
            s.cone({x + side * 0.06, side * 0.12, 0}, 0.08, 0.06, 0.12, unicorn ? gold : dark);
        s.limb({0.41, side * 0.07, 1.22}, {0.39, side * 0.09, 1.38}, 0.045, 0.012, coat);
        s.ball({0.54, side * 0.105, 1.16}, 0.03, dark);
    }
    s.ball({0.75, 0, 0.96}, 0.075, smooth(rgb(0xC89C88)));
    s.limb({0.38, 0, 1.22}, {0.12, 0, 0.86}, 0.075, 0.075, mane);
    horn(s, {-0.47, 0, 0.73}, {-0.72, 0, 0.76}, {-0.66, 0, 0.22}, 0.085, mane);
    if (unicorn)
        s.limb({0.53, 0, 1.22}, {0.7, 0, 1.52}, 0.04, 0.008, gold);
    // The blanket is a box right through the body. It shows because it is 0.46 wide and the body
    // at most 0.42.
    s.box({-0.04, 0, 0.55}, {0.34, 0.46, 0.32}, b.style.cloth).round(0.1f);
}

// Shares the layout of horse(): it looks along x, its legs are staggered and a blanket in the
// nation's colour goes around the body.
void boar(Builder& b)
{
    Scene& s = b.s;
    const Material coat = smooth(rgb(0xC8846A), 0.15f);
    s.melt(0.08f, [&] {
        s.limb({-0.3, 0, 0.5}, {0.15, 0, 0.56}, 0.26, 0.33, coat);
        s.limb({0.42, 0, 0.56}, {0.72, 0, 0.44}, 0.24, 0.12, coat);
        for (const double x : {-0.34, 0.2})
            for (const int side : {-1, 1})
                s.limb({x, side * 0.15, 0.4}, {x + side * 0.05, side * 0.16, 0.06}, 0.1, 0.065, coat);
    });
    // The snout is a short cone tipped over: 90 degrees would point it straight ahead, 100 turns
    // it slightly to the ground.
    s.cone({0.78, 0, 0.43}, 0.11, 0.12, 0.08, smooth(rgb(0xF09A8A))).lean(100);
    for (const int side : {-1, 1}) {
        horn(s, {0.64, side * 0.14, 0.38}, {0.82, side * 0.26, 0.4}, {0.78, side * 0.24, 0.7}, 0.05, bone);
        s.limb({0.38, side * 0.15, 0.74}, {0.33, side * 0.24, 0.94}, 0.07, 0.015, coat);
        s.ball({0.55, side * 0.175, 0.62}, 0.035, dark);
    }
    // Bristles along the back, each 0.1 behind the last.
    for (int i = 0; i < 3; ++i)
        s.limb({0.34 - i * 0.1, 0, 0.8}, {0.26 - i * 0.1, 0, 1.02}, 0.07, 0.015, dark);
    horn(s, {-0.54, 0, 0.58}, {-0.72, 0, 0.6}, {-0.66, 0, 0.78}, 0.035, coat);
    s.box({-0.14, 0, 0.48}, {0.34, 0.62, 0.38}, b.style.cloth).round(0.14f);
}

} // namespace

void crossedSwords(Builder& b, const Place& at)
{
    const Material blade = smooth(rgb(0xC8DAF0), 0.6f);
    b.s.group(at, [&] {
        // Each sword starts 0.36 to its side and leans 42 degrees to the other, so they cross at
        // 0.36 / tan 42 = 0.4, the middle of the shield behind them. Their y differ by 0.05 to
        // keep one blade in front of the other.
        for (const int side : {-1, 1})
            swordUp(b.s, Place(side * 0.36, 0.06 + side * 0.025, 0).lean(static_cast<float>(side) * -42), 1.2,
                    blade, gold);
        items::disc(b.s, {0, -0.04, 0.4}, 0.27, 0.06, scarlet);
        items::hoop(b.s, {0, -0.02, 0.4}, 0.27, 0.03, b.style.trim);
    });
}

void openBook(Builder& b, const Place& at)
{
    Scene& s = b.s;
    s.group(at, [&] {
        // The halves turn by opposite angles about the spine, which brings both outer edges
        // forward like a book held open.
        for (const int side : {-1, 1})
            s.group(Place(0, 0, 0).turn(static_cast<float>(side) * 11), [&] {
                s.box({side * 0.27, -0.05, 0}, {0.56, 0.05, 0.74}, smooth(rgb(0xB8282E), 0.3f));
                s.box({side * 0.245, 0.01, 0.04}, {0.48, 0.11, 0.66}, paper).round(0.04f);
                for (int line = 0; line < 4; ++line)
                    s.box({side * 0.255, 0.06, 0.17 + line * 0.125}, {line ? 0.3 : 0.2, 0.02, 0.036},
                          smooth(rgb(0x6A5A78)));
            });
        // The ribbon starts at -0.14, so it hangs out below the covers.
        s.box({0, 0.05, -0.14}, {0.07, 0.03, 0.84}, b.style.cloth);
    });
}

void greatHelmet(Builder& b, const Place& at)
{
    Scene& s = b.s;
    const Material shell = smooth(b.pick(rgb(0xB4C4DA), rgb(0xBCD6DE), rgb(0x97A0B2)), 0.75f);
    // The edge is gilded from stage 4 for all nations, whatever their trim.
    const Material& edge = b.stage >= 4 ? gold : iron;
    s.group(at, [&] {
        s.ball({0, 0, 0.5}, {0.5, 0.5, 0.52}, shell);
        s.cone({0, 0, 0}, 0.54, 0.495, 0.5, shell);
        s.ring({0, 0, 0.56}, 0.495, 0.045, edge);
        s.ring({0, 0, 0.03}, 0.54, 0.04, edge);
        // Seven pieces make one curved slit. At this radius 13 degrees are about 0.11, less than a
        // piece's width of 0.15, so they overlap.
        for (int step = -3; step <= 3; ++step) // the slit for the eyes
            s.group(outward(0.485, 90 + step * 13.0, 0.34), [&] {
                s.box({0, 0, 0}, {0.15, 0.07, 0.14}, dark);
            });
        s.box({0, 0.5, 0.06}, {0.2, 0.1, 0.3}, dark);
        // The nose guard goes from 0.28 to 0.6 and lies further out than the slit, which it
        // crosses at 0.34 to 0.48.
        s.box({0, 0.53, 0.28}, {0.08, 0.07, 0.32}, edge).round(0.02f);
        // This leaves the group's function early: the plume is all that humans wear, and the horns
        // below are for the other two.
        if (b.nation == Nation::Human)
            return plume(s, cloth(scarlet.color));
        for (const int side : {-1, 1}) {
            if (b.nation == Nation::Orc) {
                horn(s, {side * 0.42, 0, 0.7}, {side * 0.92, 0, 0.72}, {side * 0.74, 0.05, 1.28}, 0.13, bone);
                continue;
            }
            // A wing of three feathers on each side; each next one ends 0.14 further out and 0.2
            // lower.
            for (int i = 0; i < 3; ++i)
                horn(s, {side * 0.46, 0, 0.6}, {side * (0.62 + i * 0.06), 0, 0.8 - i * 0.08},
                     {side * (0.64 + i * 0.14), 0, 1.28 - i * 0.2}, 0.085, paper);
        }
    });
}

void greatCoin(Scene& s, const Place& at)
{
    s.group(at, [&] {
        // Disc, rim and star lie one in front of the other. With equal y the star would sink into
        // the coin.
        items::disc(s, {0, 0, 0.5}, 0.48, 0.12, gold.withColor(rgb(0xF09A14)));
        items::hoop(s, {0, 0.05, 0.5}, 0.46, 0.055, gold);
        items::star(s, {0, 0.07, 0.5}, 0.32, 0.08, gold.withColor(rgb(0xFFDC5A)));
    });
}

void greatAxe(Scene& s, const Place& at)
{
    s.group(at, [&] { // its blade is down, at 0, 0, 0
        // The cutting edge is 0.03 thick and widens upwards to 0.07, where the red head takes over
        // with the same thickness.
        s.block({0, 0, -0.05}, {0.46, 0.03, 0.14}, {0.36f, 0.07f}, smooth(rgb(0xF2F7FF), 0.6f));
        s.block({0, 0, 0.08}, {0.37, 0.07, 0.34}, {0.18f, 0.13f}, smooth(rgb(0xD5382C), 0.5f));
        // The handle lies level along x, so callers lean the whole axe to raise it.
        s.limb({-0.16, 0, 0.33}, {0.85, 0, 0.33}, 0.045, 0.055, wood(rgb(0xE2AC62)));
    });
}

void greatPick(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.limb({0, 0, 0}, {0, 0, 1.15}, 0.06, 0.05, wood(rgb(0xE2AC62)));
        // Two mirrored horns form one curved head. The foot of the handle is the origin, so
        // leaning the pick keeps it on the ground.
        for (const int side : {-1, 1})
            horn(s, {0, 0, 1.08}, {side * 0.3, 0, 1.1}, {side * 0.52, 0, 0.86}, 0.085, steel);
    });
}

void greatHammer(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.limb({0, 0, 0}, {0, 0, 1.04}, 0.06, 0.055, wood(rgb(0xD49A52)));
        s.box({0, 0, 0.7}, {0.56, 0.28, 0.28}, steel).round(0.04f);
        // The bands are 0.03 thicker than the head and start 0.015 lower, so they stand out
        // equally on all sides.
        for (const int side : {-1, 1})
            s.box({side * 0.17, 0, 0.685}, {0.07, 0.31, 0.31}, gold).round(0.02f);
    });
}

void healersCross(Scene& s, const Place& at)
{
    const Material green = smooth(rgb(0x12B04A), 0.35f);
    s.group(at, [&] {
        items::disc(s, {0, 0, 0.5}, 0.5, 0.1, paper);
        items::hoop(s, {0, 0.03, 0.5}, 0.5, 0.04, green);
        // Both bars have their middle at 0.5, the centre of the disc: 0.15 + 0.7 / 2 here and 0.38
        // + 0.24 / 2 for the other.
        s.box({0, 0.06, 0.15}, {0.24, 0.08, 0.7}, green).round(0.03f);
        s.box({0, 0.06, 0.38}, {0.7, 0.08, 0.24}, green).round(0.03f);
    });
}

void horseshoe(Scene& s, const Place& at, const Material& material)
{
    // Steps 0 to 10 go from 135 degrees down through 270 and up to 405, which is 45. The quarter
    // left out is at the top, so the shoe is open upwards. Heights are stretched by 1.15 to make
    // it longer than wide.
    const auto point = [](int step) {
        const Vec way = around(0.36, 135 + step * 27.0);
        return Vec(way.x, 0, 0.5 + way.y * 1.15);
    };
    s.group(at, [&] {
        for (int step = 0; step < 10; ++step)
            s.limb(point(step), point(step + 1), 0.1, 0.1, material);
        // The nails sit at equal distances from step 5, the lowest point, and lie forward in y to
        // show on the face.
        for (const int step : {1, 3, 7, 9})
            s.ball(point(step) + Vec(0, 0.09, 0), 0.03, dark);
    });
}

void target(Scene& s, const Place& at)
{
    s.group(at, [&] {
        for (const int side : {-1, 1})
            s.limb({side * 0.36, -0.08, 0}, {side * 0.14, -0.08, 0.9}, 0.045, 0.045, bark);
        items::hoop(s, {0, 0, 0.62}, 0.46, 0.055, fur(rgb(0xE6B84C)));
        const std::array rings{paper, scarlet, paper, scarlet};
        // Radii go 0.45, 0.34, 0.23, 0.12. Each disc is 0.008 further forward than the larger one,
        // or their faces would coincide.
        for (size_t i = 0; i < rings.size(); ++i) {
            const double step = static_cast<double>(i);
            items::disc(s, {0, 0.008 * step, 0.62}, 0.45 - 0.11 * step, 0.08, rings[i]);
        }
        const Vec hit{0.02, 0.05, 0.63}, nock{-0.4, 0.5, 0.92};
        s.limb(hit, nock, 0.02, 0.02, bark);
        // The feathers cover the last quarter of the shaft, measured from the hit, so they follow
        // if the arrow is moved.
        s.limb(mix(hit, nock, 0.74f), nock, 0.03, 0.065, smooth(rgb(0x2C8CF0)));
    });
}

void royalCrown(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.cone({0, 0, 0}, 0.42, 0.47, 0.24, gold);
        s.ring({0, 0, 0.03}, 0.43, 0.055, gold);
        s.ball({0, 0, 0.26}, {0.38, 0.38, 0.24}, cloth(scarlet.color));
        // Six points 60 degrees apart at radius 0.42 are also 0.42 from each other, the width of a
        // point's foot, so they close the circle. Point 0 faces the front and has a scarlet jewel;
        // blue ones alternate with it.
        for (int i = 0; i < 6; ++i)
            s.group(outward(0.42, 90 + i * 60.0, 0.2).tilt(12), [&] {
                s.block({0, 0, 0}, {0.42, 0.08, 0.38}, {0.03f, 0.05f}, gold);
                s.ball({0, 0, 0.42}, 0.07, gold);
                s.ball({0, 0.05, -0.04}, 0.06, smooth(i % 2 ? rgb(0x2CA0F0) : scarlet.color, 0.9f));
            });
    });
}

void hornedSkull(Scene& s, const Place& at)
{
    s.group(at, [&] {
        // Skull and jaw are melted together. The dark hollows are flat balls set into the front
        // afterwards, so they keep their outline.
        s.melt(0.08f, [&] {
            s.ball({0, 0, 0.55}, {0.4, 0.3, 0.36}, bone);
            s.box({0, 0.08, 0.12}, {0.42, 0.32, 0.3}, bone).round(0.08f);
        });
        s.ball({0, 0.27, 0.31}, {0.05, 0.03, 0.07}, dark);
        for (const int side : {-1, 1}) {
            s.ball({side * 0.16, 0.24, 0.5}, {0.115, 0.07, 0.09}, dark).lean(static_cast<float>(side) * -25);
            // The teeth below hang down to -0.04, a little under the place given.
            horn(s, {side * 0.3, 0, 0.7}, {side * 0.8, 0, 0.7}, {side * 0.66, 0.08, 1.2}, 0.12, bone);
            for (const double x : {0.055, 0.16})
                s.limb({side * x, 0.19, 0.14}, {side * x, 0.19, -0.04}, 0.05, 0.02, bone);
        }
    });
}

void mount(Builder& b, const Place& at)
{
    // Only orcs ride the boar; horse() itself tells elves from humans.
    b.s.group(at, [&] { b.nation == Nation::Orc ? boar(b) : horse(b); });
}

} // namespace qv
