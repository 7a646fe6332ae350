/*
 * Models plants, stones and other ground scenery by adding simple solids and limbs to a scene.
 * Apart from the haystack, which works from a bare point, the builders open a group at the given
 * place and work in local coordinates with z upward and the ground at 0. Most measures are
 * fractions of the height or size passed in, so a model scales as a whole. Variation comes from
 * hashed numbers and not from a running generator, so the same arguments give the same model
 * again. The leafy plants share one helper for their crowns, and the fruit tree builds on the leaf
 * tree.
 */
#include "art/nature/trees.h"

#include "art/noise.h"

namespace qv
{

namespace
{

const Material bark = wood(rgb(0x85552F)), birchBark = wood(rgb(0xF0E9DA));

// Depends on nothing but `i` and `seed`, so the same pair gives the same number again. Callers
// shift `i` or `seed` to get a fresh one, and a new draw does not disturb the others.
float chance(int i, int seed) { return hashed(i, seed, 307); }

/// Balls around a middle that melt into one crown: `reach` wide and high.
void crown(Scene& s, Vec middle, double wide, double high, int balls, const Material& leaves, int seed)
{
    // A flattened ball fills the core, a ring of smaller ones breaks the outline and one more
    // rounds off the top. They must share this melt to become one surface.
    s.melt(0.09, [&] {
        s.ball(middle, {wide * 0.72, wide * 0.72, high * 0.78}, leaves);
        for (int i = 0; i < balls; ++i) {
            // Every ball has its own sector of the circle and strays over at most 0.6 of it. With
            // 6 balls a sector is about 1.05 rad and the stray below 0.63, so neighbours cannot
            // swap or coincide.
            const float angle =
                (static_cast<float>(i) + 0.6f * chance(i, seed)) * 6.2832f / static_cast<float>(balls);
            // Odd balls sit high and even ones low: 0.225 to 0.475 of `high` above the middle
            // against 0.075 to 0.325 below it.
            const double up = (i % 2 ? 0.35 : -0.2) + 0.25 * (chance(i + 20, seed) - 0.5);
            const double size = wide * (0.4 + 0.12 * chance(i + 40, seed));
            s.ball(middle + Vec(std::cos(angle) * wide * 0.55, std::sin(angle) * wide * 0.55, up * high),
                   static_cast<float>(size), leaves);
        }
        s.ball(middle + Vec(0, 0, high * 0.5), static_cast<float>(wide * 0.5), leaves);
    });
}

} // namespace

void pine(Scene& s, const Place& at, double height, int seed)
{
    s.group(at, [&] {
        const Material needles = leaf(mix(rgb(0x2F8A52), rgb(0x4A9E4A), chance(1, seed)));
        // Between 0.27 and 0.30 of the height, so a pine of 1.9 gets 0.51 to 0.57.
        const float wide = static_cast<float>(height * (0.27 + 0.03 * chance(2, seed)));
        // The trunk ends at 0.25 of the height, inside the lowest tier, which starts at 0.14.
        s.cone({0, 0, 0}, wide * 0.24f, wide * 0.17f, static_cast<float>(height * 0.25), bark);
        constexpr int tiers = 4;
        for (int i = 0; i < tiers; ++i) {
            // Runs 0, 0.25, 0.5, 0.75 and stays below 1, so the top tier keeps 0.46 of the width.
            // It starts at 0.635 of the height and is 0.34 high, which puts the tip at 0.975. The
            // tiers overlap: the first reaches 0.54, the second starts at 0.305.
            const float part = static_cast<float>(i) / tiers;
            const float radius = wide * (1 - 0.72f * part);
            s.cone({0, 0, height * (0.14 + 0.66 * part)}, radius, radius * 0.12f,
                   static_cast<float>(height) * (0.4f - 0.08f * part), needles)
                .round(radius * 0.22f)
                .tilt(5 * (chance(i + 5, seed) - 0.5f));
        }
    });
}

void leafTree(Scene& s, const Place& at, double height, Color color, int seed)
{
    s.group(at, [&] {
        const double wide = height * 0.33;
        // Trunk and branches end at 0.55 of the height. The crown's core reaches down to about
        // 0.43, so the ends stay hidden in the leaves; keep that overlap when changing either.
        s.limb({0, 0, 0}, {0.04 * (chance(1, seed) - 0.5), 0, height * 0.55},
               static_cast<float>(height * 0.065), static_cast<float>(height * 0.04), bark);
        // `side` flips both x and y, so the two branches point in opposite directions.
        for (const int side : {-1, 1})
            s.limb({0, 0, height * 0.3}, {side * wide * 0.5, side * wide * -0.3, height * 0.55},
                   static_cast<float>(height * 0.03), 0.02f, bark);
        crown(s, {0, 0, height * 0.66}, wide, height * 0.3, 6, leaf(color), seed);
    });
}

// In here `crown` is the colour and hides the helper of the same name.
void fruitTree(Scene& s, const Place& at, double height, Color crown, Color fruit, int seed)
{
    // Stays outside the group below, because leafTree opens its own at `at`; nested, the place
    // would be applied twice.
    leafTree(s, at, height, crown, seed);
    s.group(at, [&] {
        for (int i = 0; i < 12; ++i) { // where the viewer and the sun see them
            // The angle spans -0.5 to 2.1 rad, and `up` runs from -0.35 to 0.65, so more fruits
            // hang above the middle than below. `seed + 1` keeps these draws apart from those of
            // the crown.
            const float angle = 0.8f + 2.6f * (chance(i, seed + 1) - 0.5f),
                        up = chance(i + 30, seed + 1) - 0.35f;
            // Follows the crown's bulge, slightly outside its width of 0.33, so that fruits stick
            // out of the leaves. At `up` 0 this is 0.335 of the height, at 0.65 about 0.30.
            const double out = height * 0.335 * std::sqrt(1 - 0.5 * up * up);
            s.ball({std::cos(angle) * out, std::sin(angle) * out, height * (0.66 + 0.26 * up)},
                   static_cast<float>(height * 0.034), smooth(fruit, 0.5f));
        }
    });
}

void birch(Scene& s, const Place& at, double height, int seed)
{
    s.group(at, [&] {
        // The trunk's end and the crown's middle both use this bend and must keep the same
        // offsets, or the crown slips off the trunk.
        const double bend = 0.12 * (chance(1, seed) - 0.5);
        s.limb({0, 0, 0}, {bend, -bend, height * 0.7}, static_cast<float>(height * 0.042), 0.025f, birchBark);
        // Flat dark marks, pushed off the axis towards +x and +y, the side on which fruitTree
        // centres its fruits.
        for (const double z : {0.12, 0.24, 0.33})
            s.ball({0.03 + bend * z, 0.03, height * z}, {0.05, 0.05, 0.016}, smooth(rgb(0x4A4038)));
        const Material leaves = leaf(rgb(0xB9C94A));
        crown(s, {bend, -bend, height * 0.7}, height * 0.2, height * 0.27, 5, leaves, seed);
    });
}

void poplar(Scene& s, const Place& at, double height, int seed)
{
    s.group(at, [&] {
        s.limb({0, 0, 0}, {0, 0, height * 0.4}, static_cast<float>(height * 0.04), 0.04f, bark);
        // Far higher than wide, which gives the column shape. The core starts at about 0.23 of the
        // height, so the trunk's end at 0.4 is covered.
        crown(s, {0, 0, height * 0.56}, height * 0.16, height * 0.42, 5, leaf(rgb(0x57A048)), seed);
    });
}

void deadTree(Scene& s, const Place& at, double height, int seed)
{
    s.group(at, [&] {
        const Material dry = wood(rgb(0x8E7A66));
        const Vec top{0.1 * height * (chance(1, seed) - 0.5), 0.06 * height, height * 0.62};
        s.limb({0, 0, 0}, top, static_cast<float>(height * 0.085), static_cast<float>(height * 0.05), dry);
        for (int i = 0; i < 5; ++i) {
            // Steps of 2.3 rad wind the branches around the trunk, so that successive ones point
            // in clearly different directions.
            const float angle = static_cast<float>(i) * 2.3f + chance(i, seed);
            // Roots lie at 0.5 to 0.98 of the way up the trunk. A sixth branch would start at 1.1,
            // beyond the top.
            const Vec root = mix({0, 0, 0}, top, 0.5f + 0.12f * static_cast<float>(i));
            const Vec elbow =
                root + Vec(std::cos(angle) * height * 0.16, std::sin(angle) * height * 0.16, height * 0.12);
            s.limb(root, elbow, static_cast<float>(height * 0.035), static_cast<float>(height * 0.025), dry);
            // The outer half turns by 0.6 rad and climbs more steeply, 0.16 up for 0.06 out, which
            // makes the knee.
            s.limb(elbow,
                   elbow + Vec(std::cos(angle + 0.6f) * height * 0.06, std::sin(angle + 0.6f) * height * 0.06,
                               height * 0.16),
                   static_cast<float>(height * 0.024), 0.008f, dry);
        }
        // Three roots slope from the trunk down to the ground.
        for (const float angle : {0.4f, 2.3f, 4.2f})
            s.limb({0, 0, height * 0.06},
                   {std::cos(angle) * height * 0.15, std::sin(angle) * height * 0.15, 0},
                   static_cast<float>(height * 0.05), 0.02f, dry);
    });
}

void bush(Scene& s, const Place& at, double size, Color color, int seed)
{
    // The core reaches 0.546 of the size below a middle at 0.5, so it dips just under the ground
    // and needs no trunk.
    s.group(at, [&] { crown(s, {0, 0, size * 0.5}, size, size * 0.7, 5, leaf(color), seed); });
}

void boulder(Scene& s, const Place& at, double size, int seed)
{
    s.group(at, [&] {
        const Material stone = rock(mix(rgb(0xB4ADA6), rgb(0x9A98A4), chance(1, seed)));
        // The melt grows with the size, so small and large boulders keep the same softness. Both
        // blocks start at -0.04 to leave no gap above the ground.
        s.melt(size * 0.12, [&] {
            s.block({0, 0, -0.04}, {size * 1.5, size * 1.25, size * 0.95},
                    {static_cast<float>(size * 0.7), static_cast<float>(size * 0.6)}, stone)
                .turn(90 * chance(2, seed))
                .round(static_cast<float>(size * 0.22));
            s.block({size * 0.6, size * 0.25, -0.04}, {size * 0.9, size * 0.8, size * 0.55},
                    {static_cast<float>(size * 0.4), static_cast<float>(size * 0.4)}, stone)
                .turn(30 + 90 * chance(3, seed))
                .round(static_cast<float>(size * 0.16));
        });
        // Outside the melt, so this pebble stays a separate stone beside the boulder.
        s.ball({-size * 0.75, size * 0.65, size * 0.08}, {size * 0.22, size * 0.2, size * 0.16}, stone);
    });
}

void stump(Scene& s, const Place& at, double size)
{
    const float wide = static_cast<float>(size);
    s.group(at, [&] {
        s.cone({0, 0, 0}, wide * 1.1f, wide * 0.9f, wide * 1.1f, bark);
        // The cut face starts just under the trunk's top at 1.1 of the size, so no gap shows. Its
        // 0.8 against the trunk's 0.9 leaves a rim of bark.
        s.cone({0, 0, size * 1.09}, wide * 0.8f, wide * 0.8f, 0.02f, smooth(rgb(0xE9C58C)));
        s.ring({0, 0, size * 1.11}, wide * 0.42f, 0.008f, wood(rgb(0xB98A50)));
        for (const float angle : {0.3f, 2.0f, 3.9f, 5.2f})
            s.limb({0, 0, size * 0.25}, {std::cos(angle) * size * 1.6, std::sin(angle) * size * 1.6, 0},
                   wide * 0.3f, wide * 0.1f, bark);
    });
}

void fallenTrunk(Scene& s, const Place& at, double length)
{
    s.group(at, [&] {
        // The cone is built upright and then laid along x; starting at half the length before the
        // middle centres it on the place. Only the trunk and its cut face use these leaning
        // coordinates, while the stub and the moss below use the outer ones.
        s.group(Place(-length / 2, 0, 0.17).lean(90), [&] {
            s.cone({0, 0, 0}, 0.19f, 0.15f, static_cast<float>(length), bark);
            s.cone({0, 0, length - 0.01}, 0.13f, 0.13f, 0.03f, smooth(rgb(0xE9C58C)));
        });
        s.limb({length * 0.1, 0, 0.25}, {length * 0.2, 0.12, 0.55}, 0.05f, 0.03f, bark);
        s.melt(0.05, [&] {
            s.ball({-length * 0.2, 0.02, 0.32}, {0.24, 0.14, 0.06}, leaf(rgb(0x7FB03C)));
            s.ball({-length * 0.05, 0.08, 0.31}, {0.14, 0.1, 0.05}, leaf(rgb(0x7FB03C)));
        });
    });
}

void toadstools(Scene& s, const Place& at)
{
    s.group(at, [&] {
        // `spot.z` is the height of the stem and also the scale of everything on it, so a lower
        // toadstool is smaller in all its parts.
        for (const Vec spot : {Vec(0, 0, 0.3), Vec(0.24, 0.08, 0.19), Vec(0.02, 0.26, 0.15)}) {
            s.limb({spot.x, spot.y, 0}, spot, spot.z * 0.22f, spot.z * 0.16f, smooth(rgb(0xFFF0D8)));
            s.ball(spot, {spot.z * 0.62, spot.z * 0.62, spot.z * 0.42}, smooth(rgb(0xDE2E22), 0.6f));
            // The dots lie on the cap's surface: (0.42 / 0.62)² + (0.31 / 0.42)² is about 1.
            // Change the cap's proportions and these together.
            for (const float angle : {0.5f, 1.3f, 2.4f})
                s.ball(spot + Vec(std::cos(angle) * spot.z * 0.42, std::sin(angle) * spot.z * 0.42,
                                  spot.z * 0.31),
                       spot.z * 0.085f, smooth(rgb(0xFFF8EC)));
        }
    });
}

void reeds(Scene& s, const Place& at, int seed)
{
    s.group(at, [&] {
        for (int i = 0; i < 9; ++i) {
            // Separate seeds for x, y, lean and height keep the values of one reed independent of
            // each other.
            const Vec foot{0.34 * (chance(i, seed) - 0.5), 0.34 * (chance(i, seed + 1) - 0.5), 0};
            const Vec tip = foot + Vec(0.14 * (chance(i, seed + 2) - 0.5), 0.14 * (chance(i, seed + 3) - 0.5),
                                       0.45 + 0.3 * chance(i, seed + 4));
            s.limb(foot, tip, 0.022f, 0.008f, smooth(rgb(0x7FA83E)));
            // Reeds 0, 3 and 6 carry a thick brown head, which stands upright even where the stalk
            // leans.
            if (i % 3 == 0)
                s.limb(tip, tip + Vec(0, 0, 0.14), 0.036f, 0.034f, smooth(rgb(0x7A4A26)));
        }
    });
}

void flowers(Scene& s, const Place& at, Color petals, int seed)
{
    s.group(at, [&] {
        // Only the green cushion melts. Its top is at 0.14, just below the lowest blossom's middle
        // at 0.15.
        s.melt(0.05, [&] {
            for (int i = 0; i < 4; ++i)
                s.ball({0.2 * (chance(i, seed) - 0.5), 0.2 * (chance(i, seed + 1) - 0.5), 0.05},
                       {0.14, 0.14, 0.09}, leaf(rgb(0x6FAE3A)));
        });
        for (int i = 0; i < 8; ++i) {
            const Vec spot{0.42 * (chance(i, seed + 2) - 0.5), 0.42 * (chance(i, seed + 3) - 0.5),
                           0.15 + 0.08 * chance(i, seed + 4)};
            s.ball(spot, {0.05, 0.05, 0.035}, smooth(petals, 0.3f));
            // Raised by 0.03 with a size of 0.02, the yellow heart reaches 0.05 and so shows above
            // petals that are 0.035 high.
            s.ball(spot + Vec(0.01, 0.01, 0.03), 0.02f, smooth(rgb(0xFFD84A)));
        }
    });
}

// Without a group each position has to add `at` itself, and the stack cannot be turned.
void haystack(Scene& s, Vec at, double size)
{
    const Material straw = fur(rgb(0xE6C25C));
    s.melt(0.08f, [&] {
        s.cone(at, size, size * 0.75, size * 0.9, straw).round(0.08f);
        s.ball(at + Vec(0, 0, size * 0.95), {size * 0.78, size * 0.78, size * 0.55}, straw);
    });
    // The pole leans in from outside the base and ends at twice the size, above the straw's top at
    // 1.5.
    s.limb(at + Vec(size * 1.25, size * 0.1, 0), at + Vec(size * 0.45, -size * 0.2, size * 2), 0.022, 0.022,
           wood(rgb(0x8A5A34)));
}

} // namespace qv
