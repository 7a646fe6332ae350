/*
 * Draws three kinds of building: a dwelling that has three separate forms, and an infirmary and a
 * guild hall that grow through five stages. The Chapter at the end hands the functions to the
 * catalog's helpers, which ask for one finished picture or a set of stages. Inside, `b.stage`
 * decides which parts appear, and changes to `b.style` or a dye come first, because the parts
 * drawn after them take their colours from it.
 */
#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/buildings/signs.h"
#include "art/buildings/work.h"
#include "art/items/kit.h"
#include "art/nature/trees.h"

namespace qv
{

namespace
{

void cottage(Builder& b)
{
    Scene& s = b.s;
    b.style.roof.color = rgb(0xE2662E);
    b.house({-0.2, -0.25, 0}, {.wide = 1.65, .deep = 1.6, .high = 1.0, .roof = 1.0});
    // The chimney starts as far below cottageFlue as it is high, so its top ends exactly there;
    // the hut does the same with 1.2.
    b.chimney(cottageFlue - Vec(0, 0, 1), 1);
    fence(b, {0.35, 1.2, 0}, {1.2, 1.2, 0}, 0.36);
    fence(b, {1.2, 1.2, 0}, {1.2, -0.6, 0}, 0.36);
    flowers(s, Place(0.75, 0.85, 0).scale(1.5f), rgb(0xFF6F9C), 1);
    plant(b, {-1.05, 0.85, 0}, 0.2);
}

void treeHouse(Builder& b)
{
    Scene& s = b.s;
    const Material trunk = wood(rgb(0xA9733E)).withSize(2);
    s.melt(0.2f, [&] {
        s.cone({-0.15, -0.15, 0}, 0.68, 0.46, 2.1, trunk);
        for (const double angle : {20, 150, 230, 310})
            s.limb(Vec(-0.15, -0.15, 0.35), around(1.0, angle, 0.03), 0.3, 0.09, trunk);
    });
    b.door(Place(-0.1, 0.52, 0).turn(-8), 0.46, 0.72);
    s.cone({0.15, -0.05, 1.02}, 0.92, 0.95, 0.11, plank(rgb(0xD9AC68)));
    b.drum({0.25, -0.05, 1.12}, 0.62, 0.66);
    b.cap({0.25, -0.05, 1.74}, 0.82, 0.8);
    // The height also gives each bush its own last number: 2.2, 2.35 and 2.55 times 9 are cut to
    // 19, 21 and 22.
    for (const Vec at : {Vec(-0.95, 0.15, 2.2), Vec(-0.05, -1.05, 2.35), Vec(-0.6, -0.6, 2.55)})
        bush(s, at - Vec(0, 0, 0.3), 0.78, rgb(0xF490BC), static_cast<int>(at.z * 9));
    b.lamp({0.85, 0.95, 0}, 0.5);
    toadstools(s, Place(-0.95, 0.95, 0).scale(1.3f));
}

void hideHut(Builder& b)
{
    Scene& s = b.s;
    b.style.roof.color = rgb(0xC8763A);
    b.drum({-0.15, -0.15, 0}, 0.98, 0.85);
    b.cap({-0.15, -0.15, 0.85}, 1.12, 1.15);
    b.door(Place(-0.15, 0.85, 0), 0.46, 0.68);
    b.chimney(cottageFlue - Vec(0, 0, 1.2), 1.2, 0.3);
    for (int i = 0; i < 6; ++i)
        s.ball(Vec(0.92, 0.92, 0.04) + around(0.25, i * 60.0), 0.09, rock(rgb(0x9A8A84)));
    fire(s, {0.92, 0.92, 0}, 0.5);
}

/// White, with a green cross and a bed in the sun.
void infirmary(Builder& b)
{
    Scene& s = b.s;
    const Material linen = cloth(rgb(0xFFFDF4)), green = cloth(rgb(0x36BE68));
    b.dye(0xE4E4E0, 0xDCEAE0, 0xE8DEC8);
    if (b.stage == 3 || b.stage == 4)
        b.style.ridge = green;
    b.grown({-0.3, -0.55, 0}, [&] {
        // The upper floor starts with stage 4 and lifts what depends on it: the front wing goes
        // from 1.05 to 1.75 and the cross from 1.7 to 2.4. At stage 1 a tent stands in for the
        // house, and the cross hangs at 1.3.
        const double upper = b.stage >= 4 ? 0.7 : 0;
        if (b.stage == 1)
            tent(s, {0, 0, 0}, {2.5, 2.2, 1.9}, linen, green);
        else
            b.house(Place(0, -0.2, 0).turn(90), {.wide = 1.6, .deep = 2.8, .roof = 0.8, .upper = upper});
        if (b.stage >= 2)
            b.house({0, 0.55, 0}, {.wide = 1.25, .deep = 1.2, .high = 1.05 + upper, .roof = 0.5});
        healersCross(s, facing({0.15, 1.35, b.stage == 1 ? 1.3 : 1.7 + upper}).scale(1.35f));
    });
    s.group(Place(1.15, 1.05, 0).turn(90), [&] {
        s.box({0, 0, 0.12}, {1.15, 0.6, 0.2}, linen).round(0.06f);
        s.box({0.18, 0, 0.14}, {0.8, 0.64, 0.23}, green).round(0.07f);
        // The pillow marks the head of the bed; the board there, `end` -1, is 0.56 high, the one
        // at the foot 0.36.
        s.ball({-0.38, 0, 0.36}, {0.14, 0.22, 0.08}, linen);
        for (const int end : {-1, 1})
            s.box({end * 0.6, 0, 0}, {0.08, 0.64, 0.46 - end * 0.1}, bark).round(0.03f);
    });
    if (b.stage >= 2)
        herbBed(s, Place(-1.3, 1.45, 0).scale(1.15f));
    if (b.stage >= 3)
        potion(s, {1.55, -0.05, 0}, 0.55, smooth(rgb(0xF0404A), 0.9f));
    if (b.stage == 5)
        b.tower({1.3, -1.3, 0}, 0.4, 2.6);
}

/// Pennants in the colours of all members.
void bunting(Scene& s, Vec from, Vec to)
{
    static constexpr std::array colors{0xF0402Eu, 0xFFC62Eu, 0x2C8CF0u, 0x3CC85Au, 0xB45CF0u};
    constexpr int count = 6;
    // The cord sags by a parabola that is zero at both ends and 0.225 in the middle, so it still
    // meets `from` and `to`.
    const auto at = [&](float part) { return mix(from, to, part) - Vec(0, 0, 0.9 * part * (1 - part)); };
    for (int i = 0; i < count; ++i) {
        const Vec left = at(static_cast<float>(i) / count), right = at(static_cast<float>(i + 1) / count);
        s.limb(left, right, 0.02, 0.02, bark);
        // Tilting by 180 degrees turns the wide edge up to the cord. With five colours, the sixth
        // pennant repeats the first.
        s.block(mix(left, right, 0.5f), {0.3, 0.04, 0.38}, {0.01f, 0.04f},
                cloth(rgb(colors[static_cast<size_t>(i) % colors.size()])))
            .tilt(180)
            .turn(-25);
    }
}

/// Two rings that hold each other.
void guildBanner(Builder& b, const Place& at)
{
    Scene& s = b.s;
    s.group(at, [&] {
        s.limb({0, -0.06, 0}, {0, -0.06, 2.75}, 0.08, 0.06, b.style.beam);
        b.finial({0, -0.06, 2.75}, 1.1);
        s.limb({-0.68, 0.03, 2.55}, {0.68, 0.03, 2.55}, 0.06, 0.06, gold);
        s.box({0, 0.03, 1.5}, {1.2, 0.06, 1.05}, b.style.cloth);
        // The ring centres are 0.34 apart with a radius of 0.27, so they overlap like links.
        for (const int side : {-1, 1}) {
            s.block({side * 0.3, 0.03, 1.52}, {0.6, 0.06, 0.42}, {0.02f, 0.06f}, b.style.cloth).tilt(180);
            items::hoop(s, {side * 0.17, 0.09, 2.0}, 0.27, 0.06, side > 0 ? gold : bone);
        }
    });
}

/// A long hall in which a feast is going on.
void guildHall(Builder& b)
{
    Scene& s = b.s;
    b.dye(0xB02440, 0x2478C8, 0xD06E1A);
    b.grown({-0.1, -1.0, 0}, [&] {
        // Stages add up: barrels from 2, a tower from 3, the upper floor from 4, flags and a
        // taller tower at 5. The tower's foot rises with the upper floor.
        const double upper = b.stage >= 4 ? 0.8 : 0;
        b.house(Place(0, 0, 0).turn(90),
                {.wide = 2, .deep = 3.9, .high = 1.3, .roof = 1.2, .upper = upper, .open = true});
        b.house({0, 0.85, 0}, {.wide = 1.5, .deep = 1.2, .high = 1.3, .roof = 0.95, .upper = upper});
        for (const double x : {-1.35, 1.35})
            b.window({x, 1, 0.45}, 0.44, 0.55);
        if (b.stage >= 3)
            b.tower({0, 0, 1.9 + upper}, 0.4, b.stage == 5 ? 1.6 : 1.2);
        if (b.stage == 5)
            for (const double x : {-1.7, 1.7})
                b.flag({x, 0, 3.3}, 1);
    });
    guildBanner(b, Place(-1.65, 1.5, 0).turn(-30).scale(b.stage == 1 ? 0.95f : 1.1f));
    const Vec table{1.1, 1.25, 0};
    s.cone(table, 0.3, 0.3, 0.35, b.style.beam);
    s.cone(table + Vec(0, 0, 0.34), 0.66, 0.66, 0.1, plank(rgb(0xDCA660))).round(0.03f);
    s.ball(table + Vec(0, 0, 0.52), {0.24, 0.17, 0.15}, smooth(rgb(0xC4581E), 0.6f));
    // Stools at 0.92 stand clear of the table's 0.66, and cups use the same angles, so each seat
    // has one.
    for (int i = 0; i < 6; ++i) {
        s.cone(table + around(0.92, i * 60.0), 0.14, 0.17, 0.26, b.style.cloth).round(0.04f);
        s.cone(table + around(0.47, i * 60.0, 0.44), 0.06, 0.07, 0.14, b.style.trim);
    }
    const Vec pole{2.1, 0.35, 1.6};
    s.limb({pole.x, pole.y, 0}, pole, 0.06, 0.05, b.style.beam);
    bunting(s, {-0.1, 0.75, 1.6}, pole);
    if (b.stage >= 2)
        for (const Vec at : {Vec(-0.6, 1.9, 0), Vec(-0.2, 2.0, 0)})
            barrel(s, at, 1.6);
}

const Chapter homes([](Book& book) {
    // pick yields one of the three functions, which is then called with the same Builder.
    addFinished(book, 1, 3, 3, [](Builder& b) { b.pick(&cottage, &treeHouse, &hideHut)(b); });
    addGrowing(book, 21, 4, infirmary);
    addGrowing(book, 30, 5, guildHall);
});

} // namespace

} // namespace qv
