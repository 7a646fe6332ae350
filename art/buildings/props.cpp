/*
 * Puts together the things that stand around buildings from boxes, blocks, cones, balls, rings and
 * limbs. Functions given a Place open a group there and work in local coordinates, with z upwards
 * from the ground, while many of those given a Vec add it to each position themselves. Functions
 * with a Builder also take materials or shapes from its style and nation. Larger things reuse
 * smaller ones, as logPile and crane do with log, and cart with wheel. Nothing is kept between
 * calls.
 */
#include "art/buildings/props.h"

#include "art/buildings/signs.h"
#include "art/items/kit.h"
#include "art/noise.h"

namespace qv
{

namespace
{

const Material boards = plank(rgb(0xB8733A)).withSize(0.5f), cut = smooth(rgb(0xF6CF8C)),
               straw = fur(rgb(0xE6C25C)), rope = smooth(rgb(0xCFAE76));

} // namespace

void wheel(Scene& s, const Place& at, double radius, const Material& material)
{
    s.group(at, [&] {
        // The ring is made lying flat, and this inner group stands it up before `at` turns it, so
        // a caller can turn the wheel without minding the tilt.
        s.group(Place(0, 0, 0).tilt(90), [&] {
            s.ring({0, 0, 0}, radius, radius * 0.16, material);
            for (const double angle : {0, 60, 120})
                s.limb(around(radius, angle), around(-radius, angle), radius * 0.09, radius * 0.09, material);
            s.ball({0, 0, 0}, radius * 0.22, iron);
        });
    });
}

void log(Scene& s, const Place& at, double radius, double length)
{
    s.group(at, [&] {
        // The log is built upright from z 0 to `length` and then tilted to lie along y. Starting
        // at -length / 2 puts its middle at `at`.
        s.group(Place(0, -length / 2, 0).tilt(90), [&] {
            s.cone({0, 0, 0}, radius, radius, length, wood(rgb(0xA5622C)).withSize(1.6f));
            // The pale wood is narrower than the bark but 0.01 longer at either end, so it shows
            // as a cut face inside a rim of bark.
            s.cone({0, 0, -0.01}, radius * 0.82, radius * 0.82, length + 0.02, cut);
            s.ring({0, 0, length + 0.005}, radius * 0.42, radius * 0.07, smooth(rgb(0xD29C54)));
        });
    });
}

void tent(Scene& s, const Place& at, Vec size, const Material& first, const Material& second)
{
    constexpr int stripes = 5;
    // Each stripe is one slice along y, made 0.01 deeper than its share so that no gap opens
    // between neighbours. With size.y = 1 the slices are 0.2 deep and their middles run from -0.4
    // to 0.4. Five being odd, both ends get the first colour.
    const float deep = size.y / stripes, hem = size.z * 0.3f;
    s.group(at, [&] {
        for (int i = 0; i < stripes; ++i) {
            const Material& stripe = i % 2 ? second : first;
            const double y = (i - 2.0) * deep;
            // The cloth has two parts: up to the hem, at 30% of the height, it narrows only to 0.9
            // of the width, and from there it runs in to 0.06 at the ridge.
            s.block({0, y, 0}, {size.x, deep + 0.01, hem}, {size.x * 0.9f, deep + 0.01f}, stripe);
            s.block({0, y, hem}, {size.x, deep + 0.01, size.z - hem}, {0.06f, deep + 0.01f}, stripe);
        }
        s.block({0, size.y / 2, 0}, {size.x * 0.42, 0.06, size.z * 0.66}, {0.02f, 0.06f}, dark);
        s.limb({0, -size.y * 0.56, size.z}, {0, size.y * 0.56, size.z}, 0.06, 0.06, bark);
    });
}

void fire(Scene& s, Vec at, double size)
{
    s.group(Place(at).turn(-45).scale(static_cast<float>(size)), [&] {
        const Material outer = glow(rgb(0xFF6A1A));
        horn(s, {0, 0, 0.25}, {-0.12, 0, 0.65}, {0.08, 0, 1.05}, 0.3, outer);
        for (const int side : {-1, 1})
            horn(s, {side * 0.18, 0, 0.18}, {side * 0.42, 0, 0.36}, {side * 0.34, 0, 0.68}, 0.17, outer);
        // The yellow flame stands at y 0.2, in front of the outer ones, or they would hide it.
        horn(s, {0, 0.2, 0.24}, {0.06, 0.24, 0.45}, {-0.02, 0.24, 0.7}, 0.18, glow(rgb(0xFFD23E)));
    });
}

void barrel(Scene& s, Vec at, double size)
{
    s.cone(at, 0.12 * size, 0.12 * size, 0.3 * size, boards).round(0.03f);
    for (const double height : {0.07, 0.23})
        s.ring(at + Vec(0, 0, height * size), 0.12 * size, 0.016 * size, iron);
}

void crate(Scene& s, const Place& at, double size)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {size, size, size}, plank(rgb(0xB5743F)).withSize(0.45f).lying());
        // The corner posts reach 0.46 + 0.08 = 0.54 of the size from the middle, past the crate's
        // own 0.5, and are 4% taller, so they stand out on all sides.
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                s.box({x * size * 0.46, y * size * 0.46, 0}, {size * 0.16, size * 0.16, size * 1.04}, bark);
    });
}

void sack(Scene& s, Vec at, double size)
{
    // Melting joins body and neck into one soft shape. `size` is the radius of the body, so the
    // sack is twice that wide.
    s.melt(0.05f, [&] {
        s.ball(at + Vec(0, 0, size * 0.8), {size, size, size * 0.95}, cloth(rgb(0xD9BC8A)));
        s.cone(at + Vec(0, 0, size * 1.6), size * 0.3, size * 0.45, size * 0.35, cloth(rgb(0xD9BC8A)));
    });
    s.ring(at + Vec(0, 0, size * 1.65), size * 0.33, size * 0.08, rope);
}

void logPile(Scene& s, const Place& at, int lowest, int rows, double length)
{
    constexpr double radius = 0.125;
    s.group(at, [&] {
        for (int row = 0; row < rows; ++row)
            for (int i = 0; i < lowest - row; ++i) {
                // A row has one log less than the row below and is centred, so its logs lie over
                // the gaps. The 1.74 is close to the square root of 3, at which round logs just
                // touch. With `lowest` 2, the first row has x -0.125 and 0.125 at z 0.125, the
                // second x 0 at z 0.3425. Rows beyond `lowest` stay empty.
                const double x = (i - (lowest - row - 1) * 0.5) * 2 * radius,
                             z = radius + row * radius * 1.74;
                const double shift = 0.08 * (hashed(i, row, 3) - 0.5);
                log(s, {x, shift * 2, z}, radius * (0.92 + 0.1 * hashed(i, row)), length);
            }
    });
}

void stumpWithAxe(Scene& s, Vec at)
{
    s.cone(at, 0.2, 0.17, 0.24, bark).round(0.02f);
    s.cone(at + Vec(0, 0, 0.23), 0.15, 0.15, 0.03, cut);
    s.limb(at + Vec(0.0, 0.02, 0.3), at + Vec(0.26, 0.1, 0.62), 0.025, 0.022, wood(rgb(0xC48A50)));
    s.block(at + Vec(-0.02, 0, 0.2), {0.07, 0.2, 0.17}, {0.05f, 0.1f}, steel).turn(20).lean(35);
}

void crane(Scene& s, const Place& at, double height)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {0.4, 0.4, 0.09}, boards);
        s.limb({0, 0, 0}, {0, 0, height}, 0.075, 0.06, bark);
        // Heights follow `height`, but the arm's reach in y is fixed, so a taller crane does not
        // reach further. The rope, its load and the counterweight must keep to the arm's y values.
        s.limb({0, -0.35, height * 0.86}, {0, 0.8, height * 1.02}, 0.055, 0.045, bark);
        s.limb({0, 0, height * 0.55}, {0, 0.42, height * 0.95}, 0.04, 0.04, bark);
        s.limb({0, 0.75, height}, {0, 0.75, height * 0.52}, 0.016, 0.016, rope);
        s.ball({0, -0.36, height * 0.82}, 0.12, rock(rgb(0x9A938E)));
        log(s, Place(0, 0.75, height * 0.48).turn(-70), 0.13, 0.8);
    });
}

void cart(Scene& s, const Place& at, const Material& load, bool full)
{
    s.group(at, [&] {
        s.block({0, 0, 0.14}, {0.36, 0.52, 0.26}, {0.5f, 0.66f}, boards.lying());
        // A wheel faces y, so it is turned by 90 to face the side of the cart, which travels along
        // y.
        for (const int x : {-1, 1})
            for (const int y : {-1, 1})
                wheel(s, Place(x * 0.22, y * 0.17, 0.11).turn(90), 0.095, iron);
        s.box({0, 0, 0.38}, {0.4, 0.56, 0.025}, dark);
        // An empty cart skips this loop and shows the dark inside. The load is three by three
        // balls, with the middle one, i == 4, raised by 0.08 to make a heap.
        for (int i = 0; full && i < 9; ++i)
            s.ball({(i % 3 - 1) * 0.13, (i / 3 - 1) * 0.17, 0.4 + 0.07 * hashed(i, 4) + (i == 4 ? 0.08 : 0)},
                   0.1 + 0.02 * hashed(i, 5), load);
    });
}

void coinHeap(Scene& s, Vec at, double radius)
{
    const double high = radius * 0.95, coin = 0.08 + radius * 0.07;
    s.cone(at, radius * 0.94, radius * 0.12, high * 0.92, smooth(rgb(0xE08A10), 0.5f));
    // The number of coins grows with the area: a radius of 0.55 gives 14 + 33.275, cut to 47. It
    // is at least 14, so the division below is never by zero.
    const int coins = static_cast<int>(14 + radius * radius * 110);
    for (int i = 0; i < coins; ++i) {
        // The square root spreads the coins evenly over the area instead of crowding them in the
        // middle, and steps of 137.5 degrees, the golden angle, keep them from lining up in
        // spokes. The first coin lies on top, at `high`; later ones lie further out and lower. The
        // cast matters, as whole numbers would divide to 0.
        const double far = std::sqrt(static_cast<double>(i) / coins), angle = i * 137.5;
        const Vec spot = around((radius - coin * 0.6) * far, angle, high * (1 - far) * (0.95 + 0.25 * far));
        s.cone(at + spot, coin, coin, coin * 0.36, i % 3 ? gold : gold.withColor(rgb(0xFFD54A)))
            .lean(static_cast<float>(8 + 34 * hashed(i, 2)))
            .turn(static_cast<float>(angle + 70 * (hashed(i, 3) - 0.5)));
    }
}

void anvil(Scene& s, const Place& at, double size)
{
    const Material body = smooth(rgb(0x66718C), 0.6f);
    s.group(Place(at).scale(static_cast<float>(size)), [&] { // its horn points along x
        s.cone({0, 0, 0}, 0.21, 0.19, 0.12, bark);
        s.block({0, 0, 0.12}, {0.34, 0.22, 0.1}, {0.15f, 0.12f}, body);
        s.block({0, 0, 0.22}, {0.15, 0.12, 0.11}, {0.34f, 0.18f}, body);
        s.box({-0.03, 0, 0.32}, {0.46, 0.2, 0.11}, body).round(0.015f);
        // The steel face is 0.01 smaller than the body and starts 0.01 below its top, so 0.005 of
        // it shows above.
        s.box({-0.03, 0, 0.42}, {0.45, 0.19, 0.015}, steel);
        s.limb({0.18, 0, 0.365}, {0.42, 0, 0.41}, 0.065, 0.012, body);
    });
}

void potion(Scene& s, Vec at, double size, const Material& brew)
{
    // `size` is the width of the round part, which touches `at` with its lowest point. The neck
    // and cork above bring the whole bottle to 1.4 times `size`.
    s.ball(at + Vec(0, 0, size * 0.5), size * 0.5, brew);
    s.cone(at + Vec(0, 0, size * 0.85), size * 0.17, size * 0.17, size * 0.4, smooth(rgb(0xD7ECF2), 0.8f));
    s.ring(at + Vec(0, 0, size * 1.22), size * 0.17, size * 0.05, gold);
    s.cone(at + Vec(0, 0, size * 1.2), size * 0.13, size * 0.15, size * 0.2, bark);
    s.ball(at + Vec(size * 0.12, size * 0.36, size * 0.68), size * 0.1, glow(rgb(0xFFFFFF)));
}

void crystal(Scene& s, Vec at, double size, const Material& material)
{
    const float wide = static_cast<float>(size * 0.42);
    // The two blocks meet at 0.55 of the height, where both are `wide`: the lower one widens up to
    // there, the upper one runs to a point. Both need the same turn, or their edges would not
    // meet.
    s.block(at, {wide * 0.6, wide * 0.6, size * 0.55}, {wide, wide}, material).turn(20).round(0.01f);
    s.block(at + Vec(0, 0, size * 0.55), {wide, wide, size * 0.45}, {0.01f, 0.01f}, material)
        .turn(20)
        .round(0.01f);
}

void trough(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.block({0, 0, 0.08}, {0.6, 0.2, 0.2}, {0.72f, 0.3f}, boards.lying());
        // The trough is a solid block that ends at 0.28, so the water rises to 0.29 to be seen at
        // all.
        s.box({0, 0, 0.22}, {0.62, 0.22, 0.07}, smooth(rgb(0x5FC3DB), 0.8f));
        for (const int x : {-1, 1})
            s.box({x * 0.24, 0, 0}, {0.08, 0.3, 0.12}, bark);
    });
}

void fence(Builder& b, Vec from, Vec to, double height)
{
    Scene& s = b.s;
    const Vec way = to - from;
    // Counts the gaps, and the loop sets one post more. A length of 1 gives 2 gaps, so 3 posts 0.5
    // apart. The least is 1, which gives even a very short fence a post at both ends and avoids
    // dividing by zero.
    const int posts = std::max(1, static_cast<int>(length(way) / 0.42f));
    for (int i = 0; i <= posts; ++i) {
        const Vec at = from + way * (static_cast<float>(i) / static_cast<float>(posts));
        s.limb(at, at + Vec(0, 0, height), 0.06, 0.055, b.style.beam);
        if (b.nation == Nation::Elf)
            s.ball(at + Vec(0, 0, height + 0.03), 0.055, b.style.trim);
        if (b.nation == Nation::Orc)
            s.cone(at + Vec(0, 0, height), 0.045, 0, 0.13, b.style.trim);
    }
    for (const double part : {0.4, 0.78})
        s.limb(from + Vec(0, 0, height * part), to + Vec(0, 0, height * part), 0.038, 0.038, b.style.beam);
}

void herbBed(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.box({0, 0, 0}, {0.9, 0.42, 0.12}, boards.lying());
        s.box({0, 0, 0.06}, {0.8, 0.33, 0.09}, rock(rgb(0x6B4A34)).withSize(0.3f));
        static constexpr std::array colors{0x7DBB45u, 0xE9649Cu, 0x9BD25Au, 0xF6D04Eu};
        for (int i = 0; i < 10; ++i) {
            // Two rows of five, split by the whole-number `i / 5`. Plants opposite each other are
            // 5 apart in i, which is 1 apart in the four colours, so they never match.
            const Vec spot((i % 5 - 2) * 0.16, i / 5 ? 0.08 : -0.08, 0.17);
            s.ball(spot, {0.07, 0.07, 0.08}, leaf(rgb(0x6AA83A)).withSize(0.4f));
            s.ball(spot + Vec(0.01, 0.02, 0.08), 0.035, smooth(rgb(colors[static_cast<size_t>(i) % 4])));
        }
    });
}

void well(Builder& b, Vec at)
{
    Scene& s = b.s;
    s.cone(at, 0.3, 0.28, 0.3, b.style.stone.withSize(0.7f));
    s.ring(at + Vec(0, 0, 0.3), 0.26, 0.05, smooth(rgb(0xC9C2BB)));
    s.cone(at + Vec(0, 0, 0.26), 0.22, 0.22, 0.03, smooth(rgb(0x4FB4D6), 0.9f));
    for (const int side : {-1, 1})
        s.limb(at + Vec(side * 0.27, 0, 0.2), at + Vec(side * 0.27, 0, 0.85), 0.035, 0.035, b.style.beam);
    b.cap(at + Vec(0, 0, 0.8), 0.42, 0.34);
    s.limb(at + Vec(0, 0, 0.8), at + Vec(0, 0, 0.56), 0.012, 0.012, rope);
    // The bucket reaches up to 0.58 and the rope down to 0.56, so the rope ends inside it; move
    // them together.
    s.cone(at + Vec(0, 0, 0.46), 0.06, 0.08, 0.12, boards);
}

void bench(Builder& b, const Place& at)
{
    b.s.group(at, [&] {
        for (const int side : {-1, 1})
            b.s.box({side * 0.24, 0, 0}, {0.08, 0.2, 0.18}, b.style.stone.withSize(0.5f));
        b.s.box({0, 0, 0.17}, {0.66, 0.24, 0.06}, b.style.beam.lying()).round(0.02f);
        b.s.box({0, -0.11, 0.28}, {0.66, 0.05, 0.16}, b.style.beam.lying()).round(0.02f);
    });
}

void signpost(Builder& b, const Place& at)
{
    b.s.group(at, [&] {
        b.s.limb({0, 0, 0}, {0, 0, 0.85}, 0.045, 0.04, b.style.beam);
        b.s.box({0.1, 0.03, 0.58}, {0.46, 0.06, 0.15}, boards.lying()).turn(10).round(0.02f);
        b.s.box({-0.08, 0.03, 0.38}, {0.4, 0.06, 0.14}, boards.lying()).turn(-14).round(0.02f);
        b.s.ball({0, 0, 0.88}, 0.06, b.style.trim);
    });
}

void swordUp(Scene& s, const Place& at, double length, const Material& blade, const Material& hilt)
{
    s.group(Place(at).scale(static_cast<float>(length)), [&] { // its pommel is at 0, 0, 0
        s.ball({0, 0, 0.04}, 0.055, hilt);
        s.limb({0, 0, 0.05}, {0, 0, 0.22}, 0.032, 0.032, bark);
        s.limb({-0.14, 0, 0.23}, {0.14, 0, 0.23}, 0.04, 0.04, hilt);
        s.box({0, 0, 0.24}, {0.14, 0.04, 0.62}, blade).round(0.015f);
        // The point begins 0.01 inside the blade and ends at 1.01, so a sword of scale 1 is about
        // one unit long and `length` works as its real length.
        s.block({0, 0, 0.85}, {0.14, 0.04, 0.16}, {0.005f, 0.02f}, blade).round(0.005f);
        // This darker strip is 0.05 thick against the blade's 0.04, so it stands out by 0.005 on
        // both faces.
        s.box({0, 0, 0.26}, {0.03, 0.05, 0.58}, blade.withColor(mix(blade.color, rgb(0x50607A), 0.4f)));
    });
}

void shieldWith(Builder& b, const Place& at, double size)
{
    Scene& s = b.s;
    // Draws one layer of the shield, `grow` wider on each side. It is called twice: first for the
    // metal rim, then for the coloured face, which lies 0.025 further forward and leaves 0.07 of
    // rim showing around it.
    const auto plate = [&](double y, double grow, const Material& material) {
        if (b.nation == Nation::Orc) {
            s.cone({0, y - 0.05, 0.45}, 0.38 + grow, 0.38 + grow, 0.1, material).tilt(90).round(0.03f);
            return;
        }
        // The orc shield is round and has already returned, so the 0.0 given as the third choice
        // here is never used.
        const double wide = b.pick(0.68, 0.58, 0.0) + 2 * grow;
        s.box({0, y, 0.42}, {wide, 0.1, b.pick(0.44, 0.3, 0.0) + grow}, material).round(0.03f);
        // A block narrows upwards, so it is tilted by 180 to hang down from z 0.44 and form the
        // shield's lower point.
        s.block({0, y, 0.44}, {wide, 0.1, 0.38 + grow * 1.5}, {0.08f, 0.1f}, material).tilt(180);
        if (b.nation == Nation::Elf)
            s.block({0, y, 0.7 + grow}, {wide, 0.1, 0.2 + grow * 0.4}, {0.02f, 0.1f}, material);
    };
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        plate(0, 0.07, b.nation == Nation::Orc ? steel : b.stage >= 4 ? gold : steel);
        plate(0.025, 0, smooth(b.style.cloth.color, 0.4f));
        // This leaves only the group's lambda. The orc shield gets a skull in place of the golden
        // cross and boss below.
        if (b.nation == Nation::Orc)
            return hornedSkull(s, Place(0, 0.04, 0.24).scale(0.42f));
        s.ball({0, 0.08, 0.5}, {0.07, 0.04, 0.27}, gold);
        s.ball({0, 0.08, 0.53}, {0.23, 0.04, 0.07}, gold);
        s.ball({0, 0.1, 0.52}, {0.1, 0.07, 0.1}, gold);
    });
}

void weaponRack(Builder& b, const Place& at)
{
    Scene& s = b.s;
    s.group(at, [&] {
        for (const int side : {-1, 1})
            s.limb({side * 0.42, 0, 0}, {side * 0.42, 0, 0.62}, 0.04, 0.04, b.style.beam);
        for (const double z : {0.2, 0.5})
            s.limb({-0.46, 0, z}, {0.46, 0, z}, 0.032, 0.032, b.style.beam);
        for (int i = 0; i < 4; ++i) {
            const double x = -0.3 + 0.2 * i;
            // The shafts stand 0.14 in front of the rack and lean back to 0.02 at the top, where
            // the blades sit.
            s.limb({x, 0.14, 0}, {x, 0.02, 0.8}, 0.028, 0.028, wood(rgb(0xB5804A)));
            s.block({x, 0, 0.78}, {0.14, 0.04, 0.28}, {0.01f, 0.01f}, steel);
        }
    });
}

void dummy(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.limb({0, 0, 0}, {0, 0, 0.6}, 0.04, 0.04, bark);
        s.limb({-0.3, 0, 0.5}, {0.3, 0, 0.5}, 0.045, 0.045, straw);
        s.ball({0, 0, 0.46}, {0.13, 0.11, 0.19}, straw);
        s.ball({0, 0, 0.76}, 0.12, cloth(rgb(0xE0C08A)));
        s.ring({0, 0, 0.64}, 0.07, 0.025, cloth(rgb(0xD23B2A)));
        s.ring({0, 0, 0.4}, 0.13, 0.02, rope);
    });
}

void plant(Builder& b, Vec at, double size)
{
    Scene& s = b.s;
    const Material green = leaf(b.pick(rgb(0x4F9E30), rgb(0x3AA060), rgb(0x7F8F30)));
    // Melting the three balls gives one bush with a single outline. The blossoms come after it,
    // outside the melt, so that they stay separate dots.
    s.melt(0.08f, [&] {
        s.ball(at + Vec(0, 0, size * 0.6), size, green);
        s.ball(at + Vec(size, size * 0.4, size * 0.4), size * 0.7, green);
        s.ball(at + Vec(-size * 0.3, size * 0.9, size * 0.35), size * 0.6, green);
    });
    if (b.nation == Nation::Orc)
        return;
    for (int i = 0; i < 6; ++i)
        s.ball(at + around(size * 0.85, i * 60.0 + 10, size * (0.8 + 0.5 * hashed(i, 6))), size * 0.17,
               smooth(b.nation == Nation::Elf ? rgb(0xC98BF2) : rgb(0xF6E36A)));
}

void treasureChest(Scene& s, const Material& boards, const Material& bands, float open, double squeezed,
                   double raised)
{
    // The parameter `boards` hides this file's constant of that name, so the caller chooses the
    // wood.
    s.group(Place(0, 0, raised).turn(22), [&] {
        items::chest(s, {boards, bands, bands}, open, squeezed);
        // A closed or barely open chest gets no coins, so the still picture, which uses the
        // default of 0, has none. These heaps come from items::coinHeap, not from the coinHeap
        // above.
        if (open > 0.05f)
            for (const double y : {-0.2, 0.2})
                items::coinHeap(s, {0, y, 0.42}, 0.25, 0.25, 12);
    });
}

} // namespace qv
