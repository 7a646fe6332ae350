/*
 * Builds round emblems for items: soldiers before the shield of their nation, medals for heroes,
 * and broken pieces of such medals. A device is a function that adds a motif around the origin;
 * the medal and the fragment of a hero are given the same one and set it in front of their own
 * background. Two chapters enter the results into the book, one by walking over the soldiers, one
 * from a table of heroes.
 */
#include "art/figures/unit.h"
#include "art/items/kit.h"
#include "base/value.h"

namespace qv::items
{

namespace
{

/// What an emblem shows. It faces y, its middle is 0, 0, 0, and it is about 0.7 high.
using Device = std::function<void(Scene&)>;

const Material red = smooth(rgb(0xE0382E), 0.5f), white = smooth(rgb(0xFFF6E4), 0.5f),
               bone = smooth(rgb(0xF1E2C0), 0.3f);

/// Broader than a real one, to be seen at the size of a stamp.
void broadSword(Scene& s, const Place& at)
{
    // The origin is at the guard: the blade reaches up to 0.57, the pommel down to -0.3. Leans
    // given in `at` therefore swing the sword about its guard.
    s.group(at, [&] {
        s.box({0, 0, 0}, {0.15, 0.05, 0.42}, silver);
        s.block({0, 0, 0.42}, {0.15, 0.05, 0.15}, {0, 0}, silver);
        s.box({0, 0.01, -0.05}, {0.4, 0.1, 0.085}, gold).round(0.03f);
        s.limb({0, 0, -0.05}, {0, 0, -0.2}, 0.045f, 0.04f, leather);
        s.ball({0, 0, -0.23}, 0.07f, gold);
    });
}

void sunDisc(Scene& s)
{
    star(s, {0, 0, 0}, 0.4, 0.08, gold, 8);
    disc(s, {0, 0.03, 0}, 0.18, 0.1, smooth(rgb(0xFFE680), 0.6f));
}

/// A shield of each nation.
void shield(Scene& s, size_t nation)
{
    // Far back at y -0.45, so that the soldier, who is placed at the origin, stands in front.
    s.group(Place(-0.1, -0.45, -0.14).tilt(-12).scale(1.1f), [&] {
        if (nation == 0) {
            shieldPlate(s, 1.12, 1.32, 0, gold);
            shieldPlate(s, 0.94, 1.1, 0.05, smooth(rgb(0x6FAEF2)));
        } else if (nation == 1) {
            // An oval with a point above and one below; the lower one is the same block turned
            // over. It is called twice, first larger for the rim, then smaller and 0.05 further
            // forward for the face.
            const auto leafShape = [&](double size, double y, const Material& material) {
                s.ball({0, y, -0.02}, {0.56 * size, 0.1, 0.6 * size}, material);
                for (const int end : {-1, 1})
                    s.block({0, y, end * 0.35 * size}, {0.74 * size, 0.1, 0.42 * size}, {0, 0.02f}, material)
                        .lean(end > 0 ? 0 : 180);
            };
            leafShape(1.05, 0, metal(rgb(0xF3D26A)));
            leafShape(0.86, 0.05, smooth(rgb(0xA8E6B0), 0.2f));
        } else {
            // Eight spikes are 45 degrees apart. The 22.5 shifts them by half a step, so that none
            // points straight up.
            around(
                s, {0, 0, 0}, 8,
                [&](int) {
                    s.limb({0, 0, 0.5}, {0, 0, 0.66}, 0.09f, 0.01f, bone);
                },
                22.5f);
            disc(s, {0, 0, 0}, 0.58, 0.12, iron);
            disc(s, {0, 0.05, 0}, 0.48, 0.12, smooth(rgb(0xF08A54)));
        }
    });
}

const Chapter soldiers([](Book& book) {
    // By nation, in the order of its soldiers.
    constexpr int items[][11] = {
        {59200, 59203, 59218, 59219, 59214, 59209, 59230, 59206, 59224, 59212, 59226},
        {59201, 59210, 59215, 59207, 59213, 59204, 59228, 59231, 59222, 59220, 59225},
        {59202, 59211, 59217, 59205, 59232, 59223, 59208, 59216, 59227, 59221, 59229}};
    for (const Unit& unit : soldiersOfNations()) {
        // The last three characters of the name are a number: the hundreds give the nation, from
        // 0, and the rest the soldier, from 1. A name that ends in 102 means nation 1, second
        // column, item 59210. Names need at least three characters, a nation below 3 and a soldier
        // from 1 to 11 to stay within the table.
        const auto number = static_cast<size_t>(Value(unit.name.substr(unit.name.size() - 3)).toInt());
        const size_t nation = number / 100;
        // Captures by value, so the recipe holds its own copy of the unit after the loop has moved
        // on.
        addItem(book, std::to_string(items[nation][number % 100 - 1]), [=](Scene& s) {
            shield(s, nation);
            s.group(Place(0, 0, 0).turn(70).lean(-10), [&] { likeness(s, unit); });
        });
    }
});

void crownDevice(Scene& s)
{
    s.cone({0, 0, -0.24}, 0.25f, 0.29f, 0.2f, gold);
    for (int i = 0; i < 5; ++i) {
        const double x = -0.28 + i * 0.14;
        // The points follow the round front of the band: y falls from 0.12 in the middle to about
        // 0.08 at the outermost, x 0.28.
        s.block({x, 0.12 - 0.5 * x * x, -0.08}, {0.15, 0.06, 0.3}, {0, 0.02f}, gold);
        s.ball({x, 0.12 - 0.5 * x * x, 0.24}, 0.045f, red);
    }
    s.ball({0, 0.26, -0.14}, {0.07, 0.05, 0.07}, gem(rgb(0xFF3050)));
}

void starArrow(Scene& s)
{
    star(s, {0.08, 0, 0.1}, 0.3, 0.1, smooth(rgb(0xFFF0A0), 0.7f));
    s.limb({-0.34, 0.02, -0.36}, {0.08, 0.02, 0.1}, 0.03f, 0.03f, white);
    // The feathers point backwards along the shaft: 200 and 250 lie 25 degrees to either side of
    // 225, which is opposite to the flight up and to the right.
    for (const int side : {-1, 1})
        s.block({-0.25, 0.03, -0.27}, {0.12, 0.04, 0.22}, {0, 0.04f}, red).lean(side > 0 ? 200 : 250);
}

void antlers(Scene& s)
{
    for (const int side : {-1, 1}) {
        const Vec root{side * 0.07, 0, -0.2}, bend{side * 0.27, 0, 0.04}, tip{side * 0.24, 0, 0.38};
        s.limb(root, bend, 0.06f, 0.05f, bone);
        s.limb(bend, tip, 0.05f, 0.015f, bone);
        // The side branches start at points mixed from the ends of the beam, so they stay attached
        // when the beam is moved.
        s.limb(mix(root, bend, 0.6f), {side * 0.1, 0, 0.24}, 0.042f, 0.012f, bone);
        s.limb(mix(bend, tip, 0.35f), {side * 0.42, 0, 0.26}, 0.04f, 0.012f, bone);
    }
    s.block({0, 0.03, -0.12}, {0.2, 0.1, 0.28}, {0.1f, 0.08f}, wood(rgb(0xA8673A))).lean(180);
}

void axe(Scene& s)
{
    s.limb({0, 0, -0.42}, {0, 0, 0.36}, 0.045f, 0.045f, brownWood);
    for (const int side : {-1, 1})
        s.block({side * 0.04, 0, 0.14}, {0.44, 0.07, 0.26}, {0.16f, 0.12f}, silver).lean(side * -90.0f);
}

void skull(Scene& s)
{
    s.ball({0, 0, 0.07}, {0.27, 0.16, 0.25}, bone);
    s.box({0, 0.04, -0.3}, {0.28, 0.18, 0.22}, bone).round(0.05f);
    for (const int side : {-1, 1})
        s.ball({side * 0.11, 0.13, 0.03}, {0.075, 0.06, 0.085}, smooth(rgb(0x3A2238)));
    s.block({0, 0.14, -0.13}, {0.07, 0.05, 0.09}, {0, 0.02f}, smooth(rgb(0x3A2238)));
    for (const double x : {-0.07, 0.0, 0.07})
        s.box({x, 0.13, -0.29}, {0.016, 0.02, 0.12}, smooth(rgb(0x3A2238)));
}

void towerShield(Scene& s)
{
    s.box({0, 0, -0.36}, {0.5, 0.1, 0.72}, iron).round(0.06f);
    s.box({0, 0.03, -0.28}, {0.36, 0.1, 0.56}, plank(rgb(0x8A5A38)));
    s.ball({0, 0.1, 0}, 0.1f, silver);
}

void hammer(Scene& s)
{
    s.limb({0, 0, -0.42}, {0, 0, 0.2}, 0.05f, 0.05f, leather);
    s.box({0, 0, 0.08}, {0.62, 0.24, 0.28}, silver).round(0.05f);
    for (const int side : {-1, 1})
        s.box({side * 0.24, 0, 0.07}, {0.07, 0.26, 0.3}, gold);
}

void lantern(Scene& s)
{
    s.cone({0, 0, -0.34}, 0.22f, 0.2f, 0.09f, gold);
    s.cone({0, 0, 0.16}, 0.24f, 0.06f, 0.16f, gold);
    hoop(s, {0, 0, 0.36}, 0.08, 0.025, gold);
    for (const int side : {-1, 1})
        s.limb({side * 0.2, 0.02, -0.3}, {side * 0.2, 0.02, 0.18}, 0.025f, 0.025f, gold);
    flame(s, {0, 0.02, -0.26}, 0.42, rgb(0xFF6A1A), rgb(0xFFE890));
}

// Swords turned upside down, with their guards at x 0.17 on either side. The extra 10 degrees
// bring the points together, to about 0.07 from the middle, but they do not cross.
void daggers(Scene& s)
{
    for (const int side : {-1, 1})
        broadSword(s, Place(side * 0.17, 0, 0.18).lean(180 + side * 10.0f));
}

void snowflake(Scene& s)
{
    const Material ice = smooth(rgb(0xDDF6FF), 0.9f);
    // Draws one arm with its two twigs; around repeats it six times.
    around(s, {0, 0, 0}, 6, [&](int) {
        s.limb({0, 0, 0}, {0, 0, 0.4}, 0.04f, 0.03f, ice);
        for (const int side : {-1, 1})
            s.limb({0, 0, 0.22}, {side * 0.11, 0, 0.33}, 0.03f, 0.02f, ice);
    });
}

// The table below fills this by position. The two numbers have the same type, so swapping them
// would compile and exchange the medal with its fragment.
struct HeroEmblem {
    int item, fragment;
    Device device;
    Color field;
};

/// A round medal with a ribbon, finer than those of soldiers.
void medal(Scene& s, const HeroEmblem& hero)
{
    leaningBack(s, [&] {
        // From back to front: twelve points, a gold disc, then the field, smaller and further
        // forward. The hoop at 0.54 covers the step between the discs.
        around(s, {0, -0.03, 0}, 12, [&](int) { s.block({0, 0, 0.5}, {0.24, 0.08, 0.2}, {0, 0.04f}, gold); });
        disc(s, {0, 0, 0}, 0.59, 0.12, gold);
        hoop(s, {0, 0.06, 0}, 0.54, 0.05, gold);
        disc(s, {0, 0.04, 0}, 0.49, 0.12, smooth(hero.field));
        s.group(Place(0, 0.15, 0).scale(1.05f), [&] { hero.device(s); });
    });
}

/// A piece that broke off a stone medal.
void fragment(Scene& s, Color field, const Device& device)
{
    const Material rim = metal(rgb(0xD8B060)), face = rock(field);
    leaningBack(s, [&] {
        // Two tapering blocks make the slab, the second turned almost upside down. Their leans, -9
        // and 172, differ from half a turn by a degree, and the tapers differ too, which keeps the
        // outline uneven.
        s.block({0.02, 0, -0.05}, {0.95, 0.16, 0.62}, {0.5f, 0.16f}, rim).lean(-9);
        s.block({0.05, 0, -0.02}, {0.95, 0.16, 0.55}, {0.1f, 0.16f}, rim).lean(172);
        // The same pair again, smaller and 0.05 further forward, so that the rim shows around the
        // face.
        s.block({0.02, 0.05, -0.04}, {0.78, 0.14, 0.52}, {0.42f, 0.14f}, face).lean(-9);
        s.block({0.05, 0.05, -0.01}, {0.78, 0.14, 0.43}, {0.1f, 0.14f}, face).lean(172);
        // Two chips that have come loose, below the slab.
        s.block({0.36, 0, -0.5}, {0.2, 0.12, 0.22}, {0.05f, 0.1f}, face).lean(30);
        s.block({-0.33, 0, -0.5}, {0.16, 0.12, 0.16}, {0.02f, 0.1f}, rim).lean(-50);
        s.group(Place(0.03, 0.17, 0.04).scale(0.82f), [&] { device(s); });
    });
}

void question(Scene& s)
{
    // Holds the end of the previous stroke, and after the loop the end of the hook, where the stem
    // begins.
    Vec last;
    for (int i = 0; i <= 7; ++i) {
        // Eight points on a circle of radius 0.17, from 2.9 down to -1.3 radians: from the left
        // over the top and the right side to the bottom. Seven strokes join them; the first point
        // has nothing to be joined to.
        const float angle = 2.9f - static_cast<float>(i) * 0.6f;
        const Vec at{std::cos(angle) * 0.17, 0, std::sin(angle) * 0.17 + 0.17};
        if (i > 0)
            s.limb(last, at, 0.06f, 0.06f, white);
        last = at;
    }
    s.limb(last, {0, 0, -0.12}, 0.06f, 0.06f, white);
    s.ball({0, 0, -0.32}, 0.075f, white);
}

const Chapter heroes([](Book& book) {
    const HeroEmblem all[] = {
        {51001, 58001, sunDisc, rgb(0x3F86E0)},     // Seraphine
        {51101, 58002, starArrow, rgb(0x2E8A6A)},   // Liriel
        {51201, 58003, axe, rgb(0xC2402C)},         // Grokk
        {51003, 58004, crownDevice, rgb(0x2F52B0)}, // Aldric
        {51102, 58005, antlers, rgb(0x4F8F2E)},     // Thalan
        {51202, 58006, skull, rgb(0x7A3FA0)},       // Mazga
        {51203, 58007, towerShield, rgb(0x9A6A3A)}, // Durgan
        {51301, 58008, hammer, rgb(0x3A62D8)},      // Brannoc
        {51302, 58009, lantern, rgb(0x7A1E28)},     // Ignar
        {51303, 58010, daggers, rgb(0x3A2F52)},     // Nyra
        {51306, 58011, snowflake, rgb(0x2A8AD0)},   // Isveig
    };
    for (const HeroEmblem& hero : all) {
        // The recipes copy the hero, because the table is local and is gone when this function
        // returns.
        addItem(book, std::to_string(hero.item), [=](Scene& s) { medal(s, hero); });
        addItem(book, std::to_string(hero.fragment), [=](Scene& s) { fragment(s, hero.field, hero.device); });
    }
    // Fragments that belong to no hero in the table. They show a question mark, and their field
    // tells them apart.
    addItem(book, "58000", [](Scene& s) { fragment(s, rgb(0x5C88B8), question); });
    addItem(book, "58013", [](Scene& s) { fragment(s, rgb(0xB02848), question); });
});

} // namespace

} // namespace qv::items
