/*
 * Adds the pictures of materials to the book in two chapters, one for potions and one for emblems.
 * Local helpers build what is used more than once, such as vials, ingots and leaves; the rest is
 * assembled in place from the shared kit. Things that stand upright go through addItem, while most
 * that lie or are heaped go through addCornerItem and are seen from a corner.
 */
#include "art/figures/strokes.h"
#include "art/items/kit.h"
#include "art/noise.h"

namespace qv::items
{

namespace
{

const Material clear = smooth(rgb(0xCBEAF4), 0.95f);

void vial(Scene& s, const Material& glass, const Material* liquid)
{
    s.group(Place(0, 0, 0).lean(14), [&] {
        s.limb({0, 0, -0.42}, {0, 0, 0.2}, 0.24f, 0.24f, glass);
        // A null liquid leaves the vial empty. The liquid is 0.005 wider than the glass and a
        // little forward, so it covers the outside of the lower part instead of being hidden
        // within it.
        if (liquid)
            s.limb({0, 0.02, -0.42}, {0, 0.02, 0.02}, 0.245f, 0.245f, *liquid);
        s.cone({0, 0, 0.3}, 0.13f, 0.13f, 0.22f, glass);
        s.ring({0, 0, 0.52}, 0.14f, 0.04f, glass);
        s.cone({0, 0, 0.46}, 0.11f, 0.13f, 0.2f, wood(rgb(0xC08A50)));
        s.ball({-0.11, 0.22, 0.02}, {0.035, 0.03, 0.16}, glow(rgb(0xFFFFFF)));
    });
}

void ingots(Scene& s, const Material& material)
{
    const auto bar = [&](const Place& at) {
        s.group(at, [&] { s.block({0, 0, 0}, {0.42, 1, 0.26}, {0.28f, 0.86f}, material).round(0.03f); });
    };
    bar(Vec(-0.24, 0, 0));
    bar(Vec(0.24, 0, 0));
    // Rests on the other two, whose height is 0.26, and is turned a little across them.
    bar(Place(0, 0, 0.26).turn(14));
}

void mushroom(Scene& s, const Place& at)
{
    s.group(at, [&] {
        const Material cap = smooth(rgb(0xE0281E), 0.7f);
        s.limb({0, 0, 0}, {0, 0, 0.45}, 0.14f, 0.1f, smooth(rgb(0xFFF0D8)));
        s.cone({0, 0, 0.4}, 0.34f, 0.3f, 0.06f, smooth(rgb(0xF4DCC0)));
        s.ball({0, 0, 0.46}, {0.4, 0.4, 0.26}, cap);
        for (int i = 0; i < 7; ++i) {
            // Steps of 2.4 radians, close to the golden angle, keep the spots from lining up while
            // they move outwards from 0.08 to about 0.31.
            const float angle = static_cast<float>(i) * 2.4f, out = 0.08f + 0.038f * static_cast<float>(i);
            // The height of the cap's surface at this distance; 0.16 is the square of its radius
            // 0.4. The first spot comes to about 0.71, the last to about 0.63. At 0.4 or more
            // there is no surface: a tenth spot, at 0.42, would take the root of a negative
            // number.
            const double high = 0.46 + 0.26 * std::sqrt(1 - out * out / 0.16f);
            s.ball({std::cos(angle) * out, std::sin(angle) * out, high}, {0.055, 0.055, 0.03},
                   smooth(rgb(0xFFF8EC)));
        }
    });
}

void leafBlade(Scene& s, const Place& at, double size, Color color)
{
    s.group(at, [&] {
        s.ball({0, 0, size * 0.5}, {size * 0.24, size * 0.05, size * 0.5}, smooth(color, 0.4f));
        // The vein lies at the front of the leaf's thickest part, so it shows along the whole
        // blade, and it ends before the tip.
        s.limb({0, size * 0.05, 0}, {0, size * 0.05, size * 0.85}, static_cast<float>(size * 0.025), 0.005f,
               smooth(rgb(0xC8EE8A)));
    });
}

const Chapter forPotions([](Book& book) {
    // Static, so the function below can use it without a capture and its address stays valid after
    // the chapter has run.
    static const Material water = smooth(rgb(0x2F9AF0), 0.95f);
    addItem(book, "50017", [](Scene& s) { vial(s, clear, &water); });
    addItem(book, "50019", [](Scene& s) { vial(s, clear, nullptr); });
    addItem(book, "50018", [](Scene& s) {
        for (int i = 0; i < 5; ++i)
            leafBlade(s, Place(0, 0.03 * (i % 2), -0.3).lean(static_cast<float>(i - 2) * 32),
                      i == 2 ? 0.95 : 0.8, i % 2 ? rgb(0x4FA82E) : rgb(0x74C838));
        s.limb({0, 0, -0.3}, {0.04, 0, -0.62}, 0.05f, 0.04f, smooth(rgb(0x6FA03A)));
        s.ring({0, 0, -0.36}, 0.08f, 0.05f, smooth(rgb(0xD2352A)));
    });
    addItem(book, "50020", [](Scene& s) {
        mushroom(s, Place(-0.1, 0, 0).lean(-6));
        mushroom(s, Place(0.36, 0.15, -0.02).lean(16).scale(0.58f));
        for (const double x : {-0.3, 0.14})
            leafBlade(s, Place(x, 0.2, -0.05).lean(static_cast<float>(x * 90)), 0.3, rgb(0x74C838));
    });
    addItem(book, "50045", [](Scene& s) { // with a fly
        // Three cones stacked with an overlap of 0.02, each starting as wide as the last one
        // ended.
        s.cone({0, 0, -0.46}, 0.3f, 0.56f, 0.36f, gem(rgb(0xFFA21E))).round(0.05f);
        s.cone({0, 0, -0.12}, 0.56f, 0.5f, 0.2f, gem(rgb(0xFFB63A))).round(0.05f);
        s.cone({0, 0, 0.06}, 0.5f, 0.2f, 0.36f, gem(rgb(0xFFA21E))).round(0.05f);
        s.ball({0, 0.3, -0.02}, {0.32, 0.24, 0.26}, glow(rgb(0xFFC65A)));
        // The body is centred at y 0.54, where the glow behind it ends, so it stays visible. The
        // wings lean 20 degrees to either side of the body's own 35.
        s.ball({-0.02, 0.54, 0}, {0.07, 0.05, 0.13}, smooth(rgb(0x5A2A10))).lean(35);
        for (const int side : {-1, 1})
            s.ball({side * 0.11, 0.52, 0.05}, {0.11, 0.03, 0.045}, smooth(rgb(0x9A5A1A), 0.8f))
                .lean(35 + side * 20.0f);
    });
    addItem(book, "50047", [](Scene& s) {
        vial(s, smooth(rgb(0x4A3AB0), 0.95f), nullptr);
        // The first two stars lie at y 0.26, just in front of the vial's radius of 0.24. The other
        // two float beside it.
        star(s, {-0.07, 0.26, -0.25}, 0.17, 0.06, glow(rgb(0xFFF2A0)));
        star(s, {0.1, 0.26, 0.08}, 0.1, 0.05, glow(rgb(0xFFFFFF)));
        star(s, {-0.42, 0.1, 0.32}, 0.13, 0.05, glow(rgb(0xFFE680)));
        star(s, {0.46, 0.1, -0.2}, 0.1, 0.05, glow(rgb(0xFFE680)));
    });
    addCornerItem(book, "50049", [](Scene& s) { // heaped in a dish
        s.cone({0, 0, 0}, 0.42f, 0.62f, 0.18f, wood(rgb(0xB5743F))).round(0.04f);
        s.cone({0, 0, 0.15}, 0.52f, 0.06f, 0.5f, rock(rgb(0x4A505C)).withSize(0.3f)).round(0.06f);
        for (int i = 0; i < 70; ++i) {
            // The root spreads the filings evenly over the area; without it they would crowd in
            // the middle. It runs from about 0.08 to just under 1.
            const float out = std::sqrt((static_cast<float>(i) + 0.5f) / 70);
            s.group(Place(0, 0, 0).turn(137.5f * static_cast<float>(i)), [&] {
                // The height falls from 0.66 to 0.18 as the distance grows, following the slope of
                // the cone below. Every third filing is silver.
                s.box({0.5 * out, 0, 0.66 - 0.48 * out}, {0.15, 0.045, 0.03}, i % 3 ? iron : silver)
                    .turn(360 * hashed(i, 1))
                    .lean(70 * hashed(i, 2) - 35)
                    .round(0.005f);
            });
        }
    });
    addItem(book, "50053", [](Scene& s) {
        feather(s, Place(-0.2, 0, -0.6).lean(24), 1.25, smooth(rgb(0x3A8AE8), 0.4f));
        bolt(s, {0.42, 0.1, -0.2}, 0.55, smooth(rgb(0xFFD83A), 0.6f));
    });
    addItem(book, "50054", [](Scene& s) { // red and horny: green, it would be a leaf
        const Outline scale = mirrored({{0, 0.26f}, {0.23f, 0.16f}, {0.21f, -0.1f}, {0, -0.38f}});
        for (int row = 0; row < 3; ++row)
            for (int i = 0; i < 2 + row % 2; ++i)
                s.group(Place(0.44 * (i - (1 + row % 2) / 2.0), -0.05 * row, -0.28 * row).tilt(-16), [&] {
                    s.plate({0, 0, 0}, scale, 0.08, 0.04, gold);
                    // The red plate is 0.86 of the gold one and lies in front of it, which leaves
                    // a gold rim.
                    s.group(Place(0, 0.03, 0.025).scale(0.86f), [&] {
                        s.plate({0, 0, 0}, scale, 0.24, 0.24, metal(rgb(0xD8322A)));
                    });
                });
    });
});

const Chapter forEmblems([](Book& book) {
    addCornerItem(book, "50046", [](Scene& s) { // folded
        for (const auto& [z, color] :
             {std::pair{0.0, rgb(0x2F66C4)}, {0.2, rgb(0xF4E3BC)}, {0.4, rgb(0xD2452F)}})
            for (const double fold : {0.0, 0.1})
                s.box({0, 0, z + fold}, {1 - fold * 0.3, 1.1, 0.095}, cloth(color)).round(0.045f);
    });
    addCornerItem(book, "50048", [](Scene& s) {
        s.limb({0, -0.55, 0.24}, {0, 0.55, 0.24}, 0.01f, 0.01f, leather);
        // The tilt lays the roll along y from -0.6 to 0.6. The rings at 1.2 thus sit on the end
        // that faces the viewer and draw the windings.
        s.group(Place(0, -0.6, 0.26).tilt(90), [&] {
            s.cone({0, 0, 0}, 0.26f, 0.26f, 1.2f, leather).round(0.02f);
            for (const double out : {0.17, 0.08})
                s.ring({0, 0, 1.2}, static_cast<float>(out), 0.02f, smooth(rgb(0x6A3E20)));
        });
        s.box({0.35, 0, 0}, {0.6, 1.2, 0.05}, leather).round(0.02f);
        for (const double y : {-0.28, 0.28}) {
            // Wider than the roll, 0.28 to 0.26, so the rope lies around it. Starting 0.03 back
            // roughly centres its thickness of 0.07 on y.
            s.group(Place(0, y - 0.03, 0.26).tilt(90), [&] { s.cone({0, 0, 0}, 0.28f, 0.28f, 0.07f, rope); });
        }
    });
    addCornerItem(book, "50055", [](Scene& s) { ingots(s, bronze); });
    addCornerItem(book, "50052", [](Scene& s) { ingots(s, metal(rgb(0x9FB2C8))); });
    addItem(book, "50051", [](Scene& s) {
        // The lean to the side is nested inside the lean back, so the leaf and its veins stay
        // together in both.
        leaningBack(s, [&] {
            s.group(Place(0, 0, -0.45).lean(20), [&] {
                s.ball({0, 0, 0.55}, {0.3, 0.06, 0.5}, gold);
                s.limb({0, 0.05, -0.15}, {0, 0.06, 0.95}, 0.035f, 0.01f, metal(rgb(0xFFE680)));
                for (const int side : {-1, 1})
                    for (const double z : {0.25, 0.45, 0.65})
                        s.limb({0, 0.06, z}, {side * 0.2, 0.03, z + 0.16}, 0.022f, 0.01f,
                               metal(rgb(0xFFE680)));
            });
        });
    });
    addItem(book, "50050", [](Scene& s) { brilliant(s, {0, 0, 0}, 0.5, gem(rgb(0xF02848))); });
});

} // namespace

} // namespace qv::items
