/*
 * Draws season badges, hero medals and a podium, and enters them in a Book. A stage number drives
 * each badge: rankOf gives its materials, and the conditions in trophyBadge and heroBadge decide
 * which laurels, swords, wings and crowns are put around it. addBadge fixes the camera and binds
 * the builder to its stage, so the loops in the chapter at the end just run through the stages and
 * sizes.
 */
#include "art/items/kit.h"

#include "base/text.h"

namespace qv::items
{

namespace
{

/// The stages of a season, from the lowest.
struct Rank {
    Material rim, field, sign;
};

// Stages count from 1 to 7, and nothing checks this: 0 or 8 would read outside the table.
// heroBadge passes its stage plus one, so its limit is 6. The reference stays valid, as the table
// is static.
const Rank& rankOf(int stage)
{
    static const Rank ranks[] = {
        {brownWood, plank(rgb(0xC58C50)), silver}, {bronze, smooth(rgb(0x3C8A3A), 0), silver},
        {silver, smooth(rgb(0x2A5CC0), 0), gold},  {gold, smooth(rgb(0xC4302A), 0), gold},
        {silver, smooth(rgb(0x128C8C), 0), gold},  {gold, smooth(rgb(0x7436B8), 0), gold},
        {gold, smooth(rgb(0x2A2048), 0), gold}};
    return ranks[stage - 1];
}

void crossedSwords(Scene& s, const Material& hilt)
{
    // Placed high up at x 0.62 on either side and leaned by 135, so the blades run down and
    // inwards. At y -0.14 they pass behind the shield.
    for (const int side : {-1, 1})
        sword(s, Place(side * 0.62, -0.14, 0.66).lean(side * -135.0f), 1.15, silver, hilt);
}

void laurels(Scene& s, int count, const Material& leaves)
{
    // Leaves sit on a circle of radius 0.74, counted from the foot upwards: the first is at 166
    // degrees from the top, the next at 146, and the fifth at 86.
    for (const int side : {-1, 1})
        for (int i = 0; i < count; ++i)
            s.group(Place(0, -0.04, 0).lean(side * (166.0f - 20.0f * static_cast<float>(i))), [&] {
                s.ball({0, 0, 0.74}, {0.085, 0.05, 0.19}, leaves).lean(side * -52.0f);
            });
}

void wings(Scene& s, int feathers, const Material& vane)
{
    // Feathers fan out from 42 degrees in steps of 17. Each is 0.1 shorter than the last, and its
    // middle moves with its length so that its root stays at the same point: the first is 1 long,
    // the fifth 0.6. The growing distance in y makes them overlap in order.
    for (const int side : {-1, 1})
        for (int i = 0; i < feathers; ++i)
            s.group(Place(side * 0.3, -0.1 - 0.02 * i, -0.05)
                        .lean(side * (42.0f + 17.0f * static_cast<float>(i))),
                    [&] {
                        s.ball({0, 0, 0.5 - 0.05 * i}, {0.13, 0.06, 0.5 - 0.05 * i}, vane);
                    });
}

void crown(Scene& s, double foot, int points)
{
    const double wide = 0.16 * points;
    s.box({0, 0.06, foot}, {wide, 0.2, 0.13}, gold).round(0.03f);
    for (int i = 0; i < points; ++i) {
        // Dividing by 2.0 keeps the half for an even number of points. With five, x goes from
        // -0.33 to 0.33, and the heights are about 0.24, 0.29, 0.34, 0.29 and 0.24.
        const double x = (i - (points - 1) / 2.0) * 0.165, high = 0.34 - 0.3 * std::abs(x);
        s.block({x, 0.08, foot + 0.1}, {0.17, 0.12, high}, {0, 0.03f}, gold);
        s.ball({x, 0.08, foot + 0.1 + high}, 0.05f, smooth(rgb(0xFF3050), 0.8f));
    }
}

void cup(Scene& s, const Material& metal)
{
    s.ball({0, 0, 0.17}, {0.21, 0.12, 0.24}, metal);
    // Ends at 0.41, just where the ball does, and is a little wider, so it swallows the round top
    // and leaves a bowl below a straight rim.
    s.box({0, 0, 0.24}, {0.46, 0.25, 0.17}, metal).round(0.03f);
    s.limb({0, 0, -0.22}, {0, 0, 0}, 0.05f, 0.05f, metal);
    s.box({0, 0, -0.29}, {0.3, 0.16, 0.09}, metal).round(0.03f);
    for (const int side : {-1, 1})
        hoop(s, {side * 0.25, 0, 0.22}, 0.09, 0.03, metal);
}

/// Three steps that wait for the best.
void podium(Scene& s)
{
    const Material stone = brick(rgb(0xD9CDBE)).withSize(0.7f), carpet = cloth(rgb(0xC9303A));
    // Goes with metals by index, from -x to +x: second, first and third place.
    constexpr double heights[] = {0.62, 1, 0.4};
    const Material* const metals[] = {&silver, &gold, &bronze};
    for (int i = 0; i < 3; ++i) {
        const double x = (i - 1) * 1.02, high = heights[i];
        s.box({x, 0, 0}, {1, 0.9, high}, stone).round(0.03f);
        s.box({x, 0, high}, {1.06, 0.96, 0.08}, *metals[i]).round(0.03f);
        s.box({x, 0, high + 0.05}, {0.7, 0.8, 0.05}, carpet).round(0.02f);
        disc(s, {x, 0.45, high / 2}, 0.17, 0.08, *metals[i]);
        // Red in the middle, because gold would be lost on the gold disc there.
        star(s, {x, 0.52, high / 2}, 0.13, 0.05, i == 1 ? smooth(rgb(0xC9303A), 0.5f) : gold);
    }
    // The heights of the cups are numbers of their own, not worked out from heights, so a step
    // that changes needs its cup moved too.
    s.group(Place(0, 0, 1.55).scale(1.35f), [&] { cup(s, gold); });
    s.group(Place(-1.02, 0, 1.0).scale(0.85f), [&] { cup(s, silver); });
    s.group(Place(1.02, 0, 0.78).scale(0.85f), [&] { cup(s, bronze); });
}

/// A shield with a cup. Each stage adds a part.
void trophyBadge(Scene& s, int stage)
{
    const Rank& rank = rankOf(stage);
    shieldPlate(s, 1.12, 1.32, 0, rank.rim);
    shieldPlate(s, 0.92, 1.08, 0.05, rank.field);
    s.group(Place(0, 0.16, 0.03), [&] { cup(s, rank.sign); });
    // Three leaves instead of five from stage 5 on, when the wings need the room. At stage 5 the
    // rim is silver, but the leaves stay gold.
    if (stage >= 2)
        laurels(s, stage >= 5 ? 3 : 5, stage >= 4 ? gold : rank.rim);
    // Some parts also go again: the swords leave when the wings come, and the star when the crown
    // takes its place at stage 6.
    if (stage == 3 || stage == 4)
        crossedSwords(s, rank.rim);
    if (stage == 4 || stage == 5)
        star(s, {0, 0.12, 0.68}, 0.26, 0.16, gold);
    // Gives 3, 4 and 5 feathers for stages 5, 6 and 7.
    if (stage >= 5)
        wings(s, stage - 2, stage == 7 ? gold : smooth(rgb(0xFFF6E4), 0.4f));
    if (stage >= 6)
        crown(s, 0.56, stage == 7 ? 5 : 3);
    if (stage == 7)
        s.ball({0, 0.14, -0.62}, {0.14, 0.1, 0.18}, gem(rgb(0x58D8FF)));
}

/// A medal with a star, for what one hero has won.
void heroBadge(Scene& s, int stage)
{
    // One further on than the stage, so medals start with bronze and the wooden rank is left to
    // the trophies.
    const Rank& rank = rankOf(stage + 1);
    for (const int side : {-1, 1})
        s.box({side * 0.12, -0.12, -0.2}, {0.3, 0.05, 0.75}, cloth(rank.field.color))
            .lean(180 - side * 16.0f);
    disc(s, {0, 0, 0}, 0.54, 0.14, rank.rim);
    hoop(s, {0, 0.07, 0}, 0.49, 0.055, rank.rim);
    disc(s, {0, 0.03, 0}, 0.46, 0.12, rank.field);
    star(s, {0, 0.1, 0}, 0.38, 0.2, rank.sign);
    // Reaches 0.86 from behind a disc of 0.54, so just the points show, as rays.
    if (stage >= 2)
        star(s, {0, -0.04, 0}, 0.86, 0.12, rank.rim, stage == 2 ? 8 : 12);
    if (stage >= 3)
        around(
            s, {0, 0.12, 0}, 6,
            [&](int) {
                s.ball({0, 0, 0.5}, 0.065f, smooth(rgb(0x58D8FF), 0.9f));
            },
            30);
    if (stage >= 4)
        wings(s, stage - 1, stage == 6 ? gold : smooth(rgb(0xFFF6E4), 0.4f));
    if (stage >= 5)
        crown(s, 0.52, stage == 6 ? 5 : 3);
}

/// All in one scale, so that a higher one is larger.
void addBadge(Book& book, const std::string& name, float side, void (*build)(Scene&, int), int stage)
{
    Camera camera = itemCamera({side, side});
    camera.turn = 90;
    camera.elevation = 0;
    // A fixed scale instead of one fitted to the badge: 2.4 units fill the side, about 58 pixels
    // each at 140. Parts further than about 1.2 from the middle would be cut off, and the wings
    // already reach about 1.17.
    camera.unit = side / 2.4f;
    camera.middle = {0, 0, 0.05};
    camera.outline = side / 64;
    // The outer closure copies build and stage, as it may run after addBadge has returned.
    book.add("task_saiji", "task_saiji_" + name + ".png",
             {camera, [=](Scene& s) { leaningBack(s, [&] { build(s, stage); }); }});
}

const Chapter ranks([](Book& book) {
    Camera camera = itemCamera({300, 230});
    camera.turn = 78;
    camera.elevation = 14;
    camera.outline = 2;
    book.add("ranking", "ranking_podium.png", {camera, podium});
    // Each trophy is built for two sizes, so stage 1 gives task_saiji_new_level_1.png at 140 and
    // task_saiji_new_level_result_1.png at 260.
    for (int stage = 1; stage <= 7; ++stage) {
        addBadge(book, concat("new_level_", stage), 140, trophyBadge, stage);
        addBadge(book, concat("new_level_result_", stage), 260, trophyBadge, stage);
    }
    for (int stage = 1; stage <= 6; ++stage)
        addBadge(book, concat("hero_badge", stage), 200, heroBadge, stage);
});

} // namespace

} // namespace qv::items
