/*
 * Draws potions, scrolls and hourglasses and enters them in a Book by name. For most items a
 * shared vessel is drawn first and a sign is then drawn on it, passed in as a function and run
 * inside a group, so that it works around its own zero point and moves with the vessel. The vessel
 * takes its colours as parameters, so one shape serves many items. Flask and hourglass can also do
 * without a sign and can be called from elsewhere; the scroll is kept to this code.
 */
#include "art/items/kit.h"

namespace qv::items
{

namespace
{

const Material cork = wood(rgb(0xC08A50));

} // namespace

void flask(Scene& s, Color brew, const std::function<void()>& sign)
{
    // Belly and neck have the same material and melt together, so that the glass shows no seam
    // where the neck begins.
    s.melt(0.1, [&] {
        s.ball({0, 0, 0.42}, 0.42f, smooth(brew, 0.95f));
        s.cone({0, 0, 0.7}, 0.17f, 0.13f, 0.25f, smooth(brew, 0.95f));
    });
    s.ring({0, 0, 0.94}, 0.14f, 0.045f, gold);
    // The cork starts at 0.93, a little below the neck's end at 0.95, so it looks pushed in rather
    // than laid on top.
    s.cone({0, 0, 0.93}, 0.1f, 0.13f, 0.16f, cork);
    s.ball({-0.17, 0.31, 0.58}, {0.07, 0.05, 0.1}, glow(rgb(0xFFFFFF))).lean(-30);
    // Calling an empty std::function throws, so a flask without a sign skips the group. The origin
    // is 0.42 to the front, the radius of the belly, which puts the sign at its surface.
    if (sign)
        s.group(Place(0, 0.42, 0.36).tilt(-8), sign);
}

void hourglass(Scene& s, const Material& frame, Color sand, const std::function<void()>& sign)
{
    const Material glass = smooth(rgb(0xD8F0FA), 0.95f), grain = smooth(sand, 0.3f);
    for (const double z : {-0.62, 0.5})
        s.cone({0, 0, z}, 0.43f, 0.43f, 0.12f, frame).round(0.03f);
    for (const int side : {-1, 1})
        s.limb({side * 0.36, -0.05, -0.55}, {side * 0.36, -0.05, 0.55}, 0.045f, 0.045f, frame);
    // Four cones stacked from -0.5 to 0.5 form the glass, and two of them are drawn as sand: the
    // foot of the lower half and the foot of the upper. Each begins with the radius at which the
    // one below ends, 0.2, 0.05 and 0.25, so the outline has no steps; change such a pair
    // together.
    s.cone({0, 0, -0.5}, 0.3f, 0.2f, 0.26f, grain).round(0.1f);
    s.cone({0, 0, -0.25}, 0.2f, 0.05f, 0.25f, glass);
    s.cone({0, 0, 0}, 0.05f, 0.25f, 0.28f, grain);
    s.cone({0, 0, 0.28}, 0.25f, 0.3f, 0.22f, glass).round(0.05f);
    if (sign)
        s.group(Place(0.27, 0.42, -0.42), sign);
}

namespace
{

/// Rolled out between its two sticks, with a sign on it.
void scroll(Scene& s, const Material& sticks, const std::function<void()>& sign)
{
    s.group(Place(0, 0, 0).lean(7), [&] {
        s.box({0, 0, -0.5}, {0.78, 0.05, 1}, paper);
        for (const int end : {-1, 1}) {
            const double z = end * 0.52;
            // The rolled paper is thicker but shorter than the stick inside it, so the stick comes
            // out by 0.13 at either side and carries the knobs.
            s.limb({-0.4, 0.03, z}, {0.4, 0.03, z}, 0.1f, 0.1f, paper.withColor(rgb(0xE9CF98)));
            s.limb({-0.53, 0.03, z}, {0.53, 0.03, z}, 0.055f, 0.055f, sticks);
            for (const int side : {-1, 1})
                s.ball({side * 0.56, 0.03, z}, 0.085f, sticks);
        }
        // The sign is passed on without a check for an empty function, so a scroll has to be given
        // one, as the items below do.
        s.group(Place(0, 0.06, 0), sign);
    });
}

const Chapter potions([](Book& book) {
    addItem(book, "56002", [](Scene& s) {
        flask(s, rgb(0xE8304A), [&] { heart(s, {0, 0, 0}, 0.42, glow(rgb(0xFFE0DC))); });
    });
    addItem(book, "56003", [](Scene& s) {
        flask(s, rgb(0xF07A18), [&] { flame(s, {0, 0, -0.2}, 0.46, rgb(0xFFD84A), rgb(0xFFF6C8)); });
    });
    addItem(book, "56004", [](Scene& s) {
        flask(s, rgb(0xE8C020), [&] { bolt(s, {0, 0, 0}, 0.62, glow(rgb(0xFFFBE0))); });
    });
    addItem(book, "56006", [](Scene& s) {
        flask(s, rgb(0x8A93A6), [&] {
            s.ball({0, 0, 0.02}, {0.18, 0.05, 0.21}, silver);
            s.ball({0, 0.04, 0.02}, {0.12, 0.04, 0.15}, rock(rgb(0x6F7785)));
        });
    });
    addItem(book, "56213", [](Scene& s) { // a cup of tea
        s.cone({0, 0, 0}, 0.3f, 0.46f, 0.55f, smooth(rgb(0xFFF4E0), 0.7f)).round(0.08f);
        s.ring({0, 0, 0.5}, 0.44f, 0.035f, smooth(rgb(0x57A81C), 0.6f));
        s.cone({0, 0, 0.5}, 0.4f, 0.4f, 0.03f, smooth(rgb(0xB8782A), 0.8f));
        // The handle is a whole ring centred near the wall of the cup; its inner part is hidden in
        // the cup and the outer part is what shows.
        hoop(s, {0.5, 0, 0.3}, 0.17, 0.05, smooth(rgb(0xFFF4E0), 0.7f));
        s.cone({0, 0, -0.06}, 0.6f, 0.66f, 0.07f, smooth(rgb(0xEFDCC0), 0.7f));
        for (const int side : {-1, 1})
            s.ball({side * 0.12, 0.08, 0.6}, {0.17, 0.08, 0.06}, smooth(rgb(0x7FCE2E), 0.5f))
                .lean(side * -25.0f);
    });
});

const Chapter scrolls([](Book& book) {
    addItem(book, "56104", [](Scene& s) {
        scroll(s, gold, [&] { heart(s, {0, 0, 0}, 0.62, smooth(rgb(0xE8304A), 0.6f)); });
    });
    // The name light ends with its round of the loop, while the function given to the book may run
    // later, so it keeps its own copy.
    for (const auto& [name, light] :
         {std::pair{"56012", rgb(0x2FA8E8)}, {"56014", rgb(0x9A48E0)}}) // to learn from
        addItem(book, name, [light = light](Scene& s) {
            scroll(s, smooth(light, 0.6f), [&] { star(s, {0, 0, 0}, 0.36, 0.12, smooth(light, 0.6f)); });
        });
    addItem(book, "56105", [](Scene& s) {
        scroll(s, brownWood, [&] { // broken ground
            s.box({0, 0, -0.3}, {0.62, 0.09, 0.6}, rock(rgb(0xE0AE70))).round(0.08f);
            bolt(s, {0, 0.03, 0.02}, 0.95, smooth(rgb(0x3A2018)));
        });
    });
    addItem(book, "56110", [](Scene& s) {
        scroll(s, metal(rgb(0xD2452F)), [&] {
            // The swords lean to opposite sides and cross. Their depths differ, 0.05 and -0.01, so
            // that one passes in front of the other instead of cutting through it.
            for (const int side : {-1, 1})
                sword(s, Place(side * -0.22, 0.02 + side * 0.03, -0.16).lean(side * 40.0f), 0.8, silver,
                      gold);
        });
    });
    addItem(book, "56112", [](Scene& s) {
        scroll(s, silver, [&] {
            // A whirlwind: the lumps grow from 0.07 to 0.29 on the way up and step to the left and
            // right in turn.
            for (int i = 0; i < 5; ++i)
                s.ball({0.05 * (i % 2 ? 1 : -1), 0, -0.28 + i * 0.14}, {0.07 + i * 0.055, 0.06, 0.055},
                       smooth(rgb(0x6FB8D8), 0.7f))
                    .lean(i % 2 ? 9 : -9);
        });
    });
    addItem(book, "56201", [](Scene& s) {
        scroll(s, metal(rgb(0x7A52C8)), [&] {
            for (const double x : {-0.15, 0.15})
                s.ball({x, 0, 0.2}, {0.17, 0.07, 0.14}, smooth(rgb(0x5A6488), 0.4f));
            s.ball({0, 0, 0.27}, {0.18, 0.08, 0.16}, smooth(rgb(0x6C779C), 0.4f));
            bolt(s, {0, 0.04, -0.13}, 0.72, smooth(rgb(0xFFC81E), 0.6f));
        });
    });
    addItem(book, "56202", [](Scene& s) {
        scroll(s, metal(rgb(0x3FA2F2)), [&] { bolt(s, {0, 0, 0}, 1.0, smooth(rgb(0x2F9AF0), 0.7f)); });
    });
    addItem(book, "56211", [](Scene& s) {
        scroll(s, iron, [&] {
            const Material faint = smooth(rgb(0x8E4FC0), 0.5f);
            s.box({0, 0, -0.02}, {0.2, 0.1, 0.34}, faint);
            // Turned over, the block narrows to a point below, which makes an arrow downwards with
            // the box as its shaft. The two overlap by 0.04.
            s.block({0, 0, 0.02}, {0.5, 0.1, 0.34}, {0, 0.1f}, faint).lean(180);
        });
    });
    addItem(book, "56212", [](Scene& s) {
        scroll(s, metal(rgb(0xA01828)), [&] {
            s.melt(0.06, [&] {
                s.ball({0, 0, -0.09}, {0.21, 0.09, 0.21}, smooth(rgb(0xC01028), 0.9f));
                // The limb narrows from 0.15 to 0.01 and melts with the ball into a drop.
                s.limb({0, 0, 0}, {0, 0, 0.34}, 0.15f, 0.01f, smooth(rgb(0xC01028), 0.9f));
            });
        });
    });
});

const Chapter hourglasses([](Book& book) {
    addItem(book, "50000", [](Scene& s) {
        hourglass(s, metal(rgb(0xD2452F)), rgb(0xFFB83A),
                  [&] { sword(s, Place(0, 0, 0).lean(20), 0.75, silver, gold); });
    });
    addItem(book, "50001", [](Scene& s) {
        hourglass(s, metal(rgb(0x8E5BD0)), rgb(0xFF7AC8), [&] {
            s.ball({0, 0, 0}, 0.2f, smooth(rgb(0x7FE04A), 0.95f));
            s.cone({0, 0, 0.15}, 0.07f, 0.09f, 0.14f, cork);
        });
    });
    addItem(book, "50002", [](Scene& s) {
        hourglass(s, iron, rgb(0xFF7A2A), [&] { // a hammer
            s.limb({0.05, 0, -0.25}, {-0.05, 0, 0.25}, 0.045f, 0.045f, brownWood);
            // The head leans by 11 to stay square to the handle, which moves 0.1 sideways over a
            // height of 0.5, or about 11 degrees.
            s.box({-0.06, 0, 0.2}, {0.42, 0.2, 0.2}, silver).lean(-11).round(0.04f);
        });
    });
    addItem(book, "50003", [](Scene& s) {
        hourglass(s, gold, rgb(0xFF5A2A), [&] {
            flame(s, {0, 0, -0.25}, 0.6, rgb(0xFF6A1A), rgb(0xFFE070));
        });
    });
    addItem(book, "50004", [](Scene& s) {
        hourglass(s, brownWood, rgb(0xF0D08A), [&] {
            // Rows of two, two and one brick make an unfinished wall. The middle row is shifted by
            // 0.05 so that its joints do not line up with the others: its bricks are at -0.08 and
            // 0.18, those of the lowest row at -0.13 and 0.13. Steps of 0.26 and 0.14 leave a
            // joint of 0.01 between bricks.
            for (const int row : {0, 1, 2})
                for (const int i : {0, 1})
                    if (row < 2 || i == 0)
                        s.box({(i - 0.5) * 0.26 + (row == 1 ? 0.05 : 0), 0, -0.24 + row * 0.14},
                              {0.25, 0.2, 0.13}, plaster(rgb(0xD9694A)))
                            .round(0.02f);
        });
    });
});

} // namespace

} // namespace qv::items
