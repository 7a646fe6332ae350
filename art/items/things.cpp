/*
 * Draws keys, books, cards and a mixed set of goods, and enters them in a Book under their names.
 * Helpers build the shapes that several items share and take materials as parameters, so variants
 * differ by colour and a few switches. Books and cards also take a sign, a function that draws
 * into the same scene while the helper's group is open, so the sign turns and leans with its
 * carrier. Sacks, log piles and coins are reused from the other item code. Boxes stand on the
 * height they are given and are centred sideways, which is why many heights are half a size below
 * zero.
 */
#include "art/figures/strokes.h"
#include "art/items/kit.h"
#include "art/noise.h"

#include <array>

namespace qv::items
{

void key(Scene& s, const Material& material, const Material& stone)
{
    leaningBack(s, [&] {
        // The key is built upright around the vertical axis and leaned as a whole, so its parts
        // can be moved without working out slanted positions.
        s.group(Place(0, 0, 0).lean(38), [&] {
            hoop(s, {0, 0, 0.42}, 0.26, 0.085, material);
            for (const int side : {-1, 1})
                s.ball({side * 0.3, 0, 0.42}, 0.1f, material);
            s.ball({0, 0, 0.76}, 0.1f, material);
            disc(s, {0, 0, 0.42}, 0.15, 0.12, stone);
            s.limb({0, 0, 0.12}, {0, 0, -0.78}, 0.08f, 0.075f, material);
            s.ring({0, 0, 0.06}, 0.09f, 0.05f, material);
            // Both teeth start at 0.02 from the axis, well inside the shaft, so no gap shows: 0.16
            // less half of 0.28 here, 0.13 less half of 0.22 below.
            s.box({0.16, 0, -0.76}, {0.28, 0.1, 0.13}, material);
            s.box({0.13, 0, -0.54}, {0.22, 0.1, 0.13}, material);
        });
    });
}

namespace
{

/// Stands a little open to the side, so that its pages show.
void bookWith(Scene& s, const Material& cover, const Material& edges, bool thick,
              const std::function<void()>& sign)
{
    // Everything in depth is measured from this value, so thick and thin books need no other
    // numbers.
    const double deep = thick ? 0.36 : 0.2;
    s.group(Place(0, 0, 0).turn(30).tilt(-12), [&] {
        for (const int side : {-1, 1})
            s.box({0, side * deep / 2, -0.55}, {0.84, 0.07, 1.1}, cover).round(0.03f);
        s.box({-0.42, 0, -0.55}, {0.1, deep + 0.06, 1.1}, cover).round(0.04f);
        // The pages reach 0.02 into either cover, since they are 0.03 thinner than deep while the
        // covers leave 0.07 less than deep between them. In width and height they stay behind the
        // covers' edges.
        s.box({0.0, 0, -0.5}, {0.78, deep - 0.03, 1}, fur(rgb(0xFFF3D8)).withSize(0.4f));
        for (const double z : {-0.5, 0.42})
            for (const double x : {-0.34, 0.36})
                s.box({x, deep / 2 + 0.02, z - 0.03}, {0.15, 0.07, 0.14}, edges).round(0.02f);
        // The sign's origin lies just in front of the cover and its metal corners, whatever the
        // thickness, so signs can be drawn around zero.
        s.group(Place(0.02, deep / 2 + 0.07, 0.02), sign);
    });
}

void card(Scene& s, const Material& face, const Material& rim, const std::function<void()>& sign)
{
    leaningBack(s, [&] {
        s.group(Place(0, 0, 0).lean(9), [&] {
            s.box({0, 0, -0.42}, {1.2, 0.07, 0.84}, rim).round(0.06f);
            // The face is 0.16 smaller both ways, which leaves a rim of 0.08 all round, and stands
            // 0.03 in front of it. Its surface is at 0.065, and sign gets no offset of its own
            // here, so signs have to start beyond that.
            s.box({0, 0.03, -0.34}, {1.04, 0.07, 0.68}, face).round(0.05f);
            sign();
        });
    });
}

void crown(Scene& s, Vec at, double size, const Material& material, const Material& stones)
{
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        s.box({0, 0, -0.22}, {0.62, 0.1, 0.16}, material).round(0.03f);
        for (const int i : {-1, 0, 1}) {
            // The middle point is the tallest: it ends at 0.26, the outer two at 0.2, and the
            // stones sit on those tips. The points begin at -0.1, below the band's upper edge at
            // -0.06, so that they grow out of it.
            s.block({i * 0.21, 0, -0.1}, {0.24, 0.09, 0.36 - 0.06 * std::abs(i)}, {0, 0.05f}, material);
            s.ball({i * 0.235, 0, 0.27 - 0.05 * std::abs(i)}, 0.06f, stones);
        }
    });
}

const Chapter keys([](Book& book) {
    addItem(book, "box_key", [](Scene& s) { key(s, metal(rgb(0x96A2B2)), smooth(rgb(0x4A525E))); });
    addItem(book, "box_key_gold", [](Scene& s) { key(s, gold, smooth(rgb(0xE8304A), 0.8f)); });
    addItem(book, "box_key_purple",
            [](Scene& s) { key(s, metal(rgb(0xB06AE8)), smooth(rgb(0xFFD04A), 0.8f)); });
    addItem(book, "box_key_yin", [](Scene& s) { key(s, metal(rgb(0xD8E2F0)), smooth(rgb(0x3FA2F2), 0.8f)); });
});

const Chapter books([](Book& book) {
    const auto both = [&](const char* primer, const char* tome, Color cover, const Material& edges,
                          Color light) {
        // The parameters end with the call of both, but the functions given to the book may run
        // later, so sign and the item functions copy what they use. The inner functions can refer
        // to their surroundings, as they are drawn within the same call.
        const auto sign = [=](Scene& s) {
            star(s, {0, 0, 0}, 0.25, 0.07, edges);
            s.ball({0, 0.03, 0}, {0.1, 0.06, 0.1}, glow(light));
        };
        addItem(book, primer, [=](Scene& s) { bookWith(s, hide(cover), edges, false, [&] { sign(s); }); });
        addItem(book, tome, [=](Scene& s) {
            bookWith(s, hide(cover), edges, true, [&] {
                hoop(s, {0, 0, 0}, 0.27, 0.045, edges);
                sign(s);
            });
        });
    };
    both("59239", "59240", rgb(0x2F74D0), silver, rgb(0x8FF7FF));
    both("59236", "59237", rgb(0x8136B8), gold, rgb(0xFFB0F8));
    both("59233", "59234", rgb(0xB82A30), gold, rgb(0xFFE680));
    addItem(book, "58012", [](Scene& s) { // torn out
        s.group(Place(0, 0, 0).lean(-8).tilt(-12), [&] {
            s.box({0, 0, -0.3}, {0.85, 0.05, 0.85}, paper);
            // Five wedges, turned to point down, make the ragged lower edge. They are 0.18 wide at
            // steps of 0.17 and start 0.01 inside the sheet, so no slit opens between them.
            for (int i = 0; i < 5; ++i)
                s.block({-0.34 + i * 0.17, 0, -0.29}, {0.18, 0.05, 0.1 + 0.14 * hashed(i, 2)}, {0.03f, 0.05f},
                        paper)
                    .lean(180);
            for (const double z : {0.38, 0.26, 0.14})
                s.box({0, 0.02, z}, {0.6 - z * 0.3, 0.04, 0.045}, smooth(rgb(0x8A6A48)));
            star(s, {0, 0.02, -0.07}, 0.18, 0.05, smooth(rgb(0x8E5BD0)));
        });
    });
});

const Chapter cards([](Book& book) {
    const Material blue = smooth(rgb(0x2A66C8)), violet = smooth(rgb(0x7A2FB0));
    const auto vip = [&](const char* name, const Material& face, const Material& rim, int stars) {
        addItem(book, name, [=](Scene& s) {
            card(s, face, rim, [&] {
                // With stars below it the crown shrinks and moves up: its foot is then at 0.1 -
                // 0.22 * 0.75 = -0.065, above the stars, whose tops are near -0.09.
                crown(s, {0, 0.09, stars ? 0.1 : 0.02}, stars ? 0.75 : 1, gold, smooth(rgb(0xFF4060), 0.8f));
                // The row is centred for any count: two stars stand at -0.12 and 0.12, three at
                // -0.24, 0 and 0.24.
                for (int i = 0; i < stars; ++i)
                    star(s, {(i - (stars - 1) / 2.0) * 0.24, 0.08, -0.2}, 0.11, 0.05, gold);
            });
        });
    };
    vip("71000", blue, gold, 0);
    vip("71001", violet, gold, 0);
    vip("71002", blue, silver, 1);
    vip("71003", blue, silver, 2);
    vip("71004", blue, silver, 3);
    addItem(book, "58026", [](Scene& s) { // a broom clears the field
        card(s, smooth(rgb(0xFFE9B0)), smooth(rgb(0xE8862A), 0.4f), [&] {
            s.group(Place(0.1, 0.1, 0).lean(52), [&] {
                s.limb({0, 0, -0.05}, {0, 0, 0.48}, 0.035f, 0.035f, brownWood);
                // Turned over, the block widens downwards from 0.12 to 0.42. The stick reaches
                // 0.05 into it, and the red band covers the narrow part.
                s.block({0, 0, 0.0}, {0.12, 0.1, 0.36}, {0.42f, 0.1f}, rope).lean(180);
                s.box({0, 0.01, -0.1}, {0.22, 0.12, 0.06}, smooth(rgb(0xD2352A)));
            });
        });
    });
});

const Chapter others([](Book& book) {
    addItem(book, "50068", [](Scene& s) { // with a flap, a buckle and stitches
        const Material skin = smooth(rgb(0xB06A34), 0.25f), flap = smooth(rgb(0x8A4A22), 0.3f);
        s.box({0, 0, -0.5}, {1.06, 0.5, 0.82}, skin).round(0.2f);
        // The outline is written out in full, so a change on one side needs the same change on the
        // other.
        s.plate({0, 0.24, 0},
                curved({{-0.54f, 0.36f},
                        {-0.54f, 0.36f},
                        {0.54f, 0.36f},
                        {0.54f, 0.36f},
                        {0.5f, 0.04f},
                        {0, -0.2f},
                        {-0.5f, 0.04f}}),
                0.12, 0.05, flap);
        s.box({0, 0, 0.28}, {1.08, 0.5, 0.1}, flap).round(0.04f);
        s.box({0, 0.33, -0.2}, {0.2, 0.1, 0.22}, gold).round(0.04f);
        bent(s, {Vec(-0.46, 0, 0.32), {-0.4, 0, 0.86}, {0.4, 0, 0.86}, {0.46, 0, 0.32}}, 0.06, 0.06, flap);
        for (const double x : {-0.36, -0.18, 0.18, 0.36})
            s.ball({x, 0.26, -0.38}, 0.035f, smooth(rgb(0xF2D9A8)));
    });
    addCornerItem(book, "50075", [](Scene& s) {
        sack(s, {0, 0, 0}, 1.1, cloth(rgb(0xD9A860)));
        coinHeap(s, {0, 0, 0.93}, 0.27, 0.14, 6);
        coinLying(s, Place(0.55, 0.2, 0.08).tilt(30).turn(-20), 0.24, gold);
    });
    addCornerItem(book, "50110", [](Scene& s) {
        sack(s, {0, 0, 0}, 1.1, cloth(rgb(0xD2282A)));
        // Badge and bow share the turn of -56, so that they face the same way; change both
        // together.
        s.group(Place(0.32, 0.22, 0.42).turn(-56).tilt(-12), [&] {
            disc(s, {0, 0.26, 0}, 0.22, 0.06, gold);
            star(s, {0, 0.3, 0}, 0.17, 0.06, smooth(rgb(0xD2282A), 0.5f));
        });
        s.group(Place(0, 0, 0.85).turn(-56), [&] { ribbon(s, {0, 0.2, 0}, 0.5, gold); });
    });
    addCornerItem(book, "50073", [](Scene& s) {
        logPile(s, {0, 0, 0}, 3, 2, 1.15);
        // Two bands hold the pile, each made of a flat piece on top and two slanted ones. The
        // slant of 60 follows the sides of logPile: from one row to the next the outer log moves
        // 0.163 inwards and 0.278 up, which is 59.6 degrees. The first entry names the type for
        // the other two.
        for (const double y : {-0.25, 0.25})
            for (const auto& [x, z, wide, lean] :
                 {std::array{0.0, 0.62, 0.36, 0.0}, {0.37, 0.3, 0.46, 60.0}, {-0.37, 0.3, 0.46, -60.0}})
                s.box({x, y, z}, {wide, 0.09, 0.05}, rope).lean(static_cast<float>(lean)).round(0.02f);
    });
    addCornerItem(book, "50076", [](Scene& s) {
        s.box({0, 0, 0.34}, {0.95, 1.4, 0.08}, boards.lying());
        for (const int side : {-1, 1}) {
            s.box({side * 0.48, 0, 0.34}, {0.07, 1.4, 0.24}, boards.lying());
            // A wheel of radius 0.3 at height 0.3 just meets the ground. The turn makes it face
            // sideways, and the hub is thicker than the wheel so that it shows on both sides.
            s.group(Place(side * 0.58, 0.1, 0.3).turn(90), [&] {
                disc(s, {0, 0, 0}, 0.3, 0.09, brownWood);
                hoop(s, {0, 0, 0}, 0.29, 0.045, iron);
                disc(s, {0, 0, 0}, 0.08, 0.18, iron);
            });
            s.limb({side * 0.3, 0.65, 0.4}, {side * 0.26, 1.15, 0.16}, 0.04f, 0.04f, brownWood);
        }
        // The logs rest on the cart's floor, whose top is at 0.34 + 0.08 = 0.42.
        logPile(s, {0, -0.02, 0.42}, 3, 2, 1.5);
    });
    addCornerItem(book, "50099",
                  [](Scene& s) { present(s, smooth(rgb(0x3FA2F2), 0.3f), smooth(rgb(0xFFC83A), 0.5f)); });
    addItem(book, "50107", [](Scene& s) { // a voucher of the event shop
        leaningBack(s, [&] {
            const Material paper = smooth(rgb(0x1C6CCC), 0.3f), rim = smooth(rgb(0xF2FAFF), 0.3f);
            s.box({0, 0, -0.43}, {1.36, 0.12, 0.86}, paper).round(0.05f);
            for (const double side : {-1, 1}) {
                // Half the bar's height is taken off, because a box is placed by its foot; both
                // bars then lie equally far from the middle.
                s.box({0, 0.07, side * 0.33 - 0.025}, {1.15, 0.04, 0.05}, rim).round(0.02f);
                s.box({side * 0.55, 0.07, -0.35}, {0.05, 0.04, 0.7}, rim).round(0.02f);
            }
            star(s, {0, 0.08, 0}, 0.28, 0.1, gold, 8);
        });
    });
    const auto activity = [](Scene& s) { leaningBack(s, [&] { star(s, {0, 0, 0}, 0.6, 0.24, gold); }); };
    addItem(book, "50109", activity);
    addItem(book, "taskScore", activity);
    addItem(book, "exp", [](Scene& s) {
        leaningBack(s, [&] {
            star(s, {0, 0, 0}, 0.6, 0.24, smooth(rgb(0x3FC8F8), 0.8f));
            s.ball({0, 0.08, 0}, {0.22, 0.13, 0.22}, smooth(rgb(0xE8FBFF), 0.5f));
        });
    });
    addItem(book, "57000", [](Scene& s) { // the builder's hat and hammer
        s.group(Place(0.28, -0.18, 0.05).lean(32), [&] {
            s.limb({0, 0, -0.5}, {0, 0, 0.5}, 0.065f, 0.065f, brownWood);
            s.box({0, 0, 0.4}, {0.52, 0.24, 0.24}, silver).round(0.04f);
        });
        const Material shell = smooth(rgb(0xFFC21E), 0.6f);
        s.cone({-0.08, 0, -0.32}, 0.5f, 0.48f, 0.26f, shell).round(0.01f);
        // The dome has the same radius, 0.48, as the top of the cone below, so the shell runs on
        // without a step. The two limbs further down follow its curve from front to top.
        s.ball({-0.08, 0, -0.08}, {0.48, 0.48, 0.34}, shell);
        s.cone({-0.08, 0.06, -0.34}, 0.66f, 0.62f, 0.09f, shell).round(0.04f);
        s.limb({-0.08, 0.47, -0.1}, {-0.08, 0.25, 0.2}, 0.075f, 0.075f, smooth(rgb(0xFFE37A), 0.6f));
        s.limb({-0.08, 0.25, 0.2}, {-0.08, -0.1, 0.26}, 0.075f, 0.075f, smooth(rgb(0xFFE37A), 0.6f));
    });
});

} // namespace

} // namespace qv::items
