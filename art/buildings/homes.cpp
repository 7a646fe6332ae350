#include "art/buildings/props.h"

namespace qv
{

namespace
{

void cottage(Builder& b, int)
{
    b.yard(3);
    b.house({-0.15, -0.15, 0}, {});
    b.chimney({-0.5, -0.65, 1.3}, b.pick(0.85, 0.3, 0.8));
    barrel(b.s, {1.05, 0.75, 0.05});
    crate(b.s, Place(1.08, 0.42, 0.05).turn(12), 0.22);
    plant(b, {1.1, -0.95, 0.04}, 0.12);
    plant(b, {-1.1, 1.15, 0.04}, 0.13);
    b.lamp({0.75, 1.2, 0.05}, 0.6);
}

/// The roof is white, and a green leaf stands over the door.
void infirmary(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    b.style.roof = b.pick(roofTile(rgb(0xF3EFE6)), roofTile(rgb(0xCFEFDF)), hide(rgb(0xE9DAB9)));
    b.style.ridge = b.pick(smooth(rgb(0x7DBB6A), 0.2f), b.style.ridge, b.style.ridge);
    b.house({-0.45, -0.45, 0}, {.wide = 1.9, .deep = 1.9, .high = 1.15});
    const auto sign = [&](const Place& at, double size) {
        s.group(Place(at).scale(static_cast<float>(size)), [&] {
            s.group(Place(0, 0, 0).tilt(90), [&] {
                s.cone({0, 0, 0}, 0.34, 0.34, 0.07, smooth(rgb(0xFFF9EA)));
            });
            s.ball({0, 0, 0.02}, {0.13, 0.1, 0.25}, smooth(rgb(0x4FAE46), 0.3f)).lean(28);
            s.limb({-0.13, 0.1, -0.22}, {0.1, 0.1, 0.18}, 0.022, 0.015, smooth(rgb(0xC9EFA8)));
        });
    };
    s.limb({0.7, 1.5, 0}, {0.7, 1.5, 1}, 0.06, 0.05, b.style.beam);
    sign(Place(0.7, 1.5, 1.25).turn(-20), 1.2);
    herbBed(s, Place(1.2, -0.2, 0.04).turn(90));
    if (stage >= 2) {
        herbBed(s, Place(1.2, -1.2, 0.04).turn(90));
        bench(b, Place(-1.35, 1.35, 0.04));
    }
    if (stage >= 3)
        well(b, {1.3, 1.2, 0.04});
    if (stage >= 4)
        b.house(Place(-1.2, 0.75, 0), {.wide = 1, .deep = 1, .high = 0.8, .roof = 0.65, .open = true});
    if (stage >= 5) {
        b.tower({0.85, -1.35, 0}, 0.4, 2.3);
        b.flag({-0.2, 1.5, 0}, 1.1);
    }
}

/// Its front rises above the roofs, with the shield of all members.
void guildHall(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(5);
    b.house({-0.4, -0.4, 0}, {.wide = 2.5, .deep = 2.5, .high = 1.5, .roof = 1.35, .stone = true});
    shieldWith(b, Place(-0.4, b.pick(0.95, 1.05, 0.98), b.pick(1.55, 1.0, 1.3)), 0.7);
    for (const double x : {-1.5, 0.7})
        b.lamp({x, 1.55, 0.05}, 0.75);
    s.cone({1.5, 0.9, 0.05}, 0.42, 0.42, 0.3, b.style.beam); // the round table
    s.cone({1.5, 0.9, 0.33}, 0.5, 0.5, 0.06, plank(rgb(0xC48A50)).withSize(0.6f));
    for (const double angle : {0, 72, 144, 216, 288}) {
        const float a = static_cast<float>(angle) * 0.01745f;
        s.cone({1.5 + 0.68 * std::cos(a), 0.9 + 0.68 * std::sin(a), 0.05}, 0.1, 0.12, 0.2, b.style.cloth);
    }
    if (stage >= 2)
        for (const double x : {-1.05, 0.25}) {
            b.pillar({x, 1.5, 0.05}, 0.13, 1.35);
            b.banner({x, 1.62, 1.25}, 0.75);
        }
    if (stage >= 3)
        b.tower({-1.75, 0.9, 0}, 0.44, 2.2);
    if (stage >= 4)
        b.tower({1.1, -1.7, 0}, 0.48, 2.8);
    if (stage >= 5) {
        b.flag({1.9, -0.4, 0.05}, 1.6);
        b.flag({-0.4, 1.9, 0.05}, 1.3);
        s.group(Place(-0.4, -0.4, b.pick(2.85, 3.55, 3.05)), [&] {
            s.ball({0, 0, 0.3}, 0.28, b.style.trim);
            s.ring({0, 0, 0.3}, 0.42, 0.045, b.style.trim).lean(25);
            s.ring({0, 0, 0.3}, 0.42, 0.045, b.style.trim).lean(-55);
        });
    }
}

const Chapter homes([](Book& book) {
    addBuilding(book, 1, 3, {1}, cottage);
    addBuilding(book, 21, 4, {1, 2, 3, 4, 5}, infirmary);
    addBuilding(book, 30, 5, {1, 2, 3, 4, 5}, guildHall);
});

} // namespace

} // namespace qv
