#include "art/buildings/props.h"
#include "art/nature/trees.h"
#include "base/text.h"

namespace qv
{

namespace
{

void crossedSwords(Scene& s, const Place& at, double size)
{
    s.group(at, [&] {
        for (const int side : {-1, 1})
            swordUp(s, Place(side * size * 0.34, side * 0.02, 0).lean(static_cast<float>(side) * -38), size,
                    steel, gold);
    });
}

void barracks(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    b.house({-0.45, -0.75, 0}, {.wide = 2.3, .deep = 1.7, .high = 1.3, .roof = 1.15, .stone = true});
    weaponRack(b, Place(1.1, 0.75, 0.05).turn(-25));
    if (stage >= 2) {
        target(s, Place(-0.35, 1.45, 0.05).turn(-20), 0.3);
        dummy(s, Place(0.45, 1.45, 0.05));
    }
    if (stage >= 3)
        b.tower({-1.4, 0.65, 0}, 0.42, 2.1);
    if (stage >= 4) {
        b.tower({1.3, -1.3, 0}, 0.42, 2.6);
        b.banner(Place(0.75, -0.7, 1.2).turn(-90), 0.85);
    }
    if (stage >= 5) {
        b.rampart({-1.25, 1.68, 0}, {-0.6, 1.68, 0}, 0.42, 0.2);
        b.rampart({0.85, 1.68, 0}, {1.7, 1.68, 0}, 0.42, 0.2);
        b.rampart({1.68, 1.65, 0}, {1.68, -0.7, 0}, 0.42, 0.2);
        if (b.nation != Nation::Elf) // whose roofs reach over the wall
            crossedSwords(s, Place(-0.45, 0.52, 1.25), 0.95);
        b.flag({-0.45, -0.75, b.pick(2.5, 3.3, 2.6)}, 0.9);
    }
}

/// Where soldiers learn: a round hall with a sword in the stone.
void academy(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    const Vec hall{-0.5, -0.5, 0};
    b.rotunda(hall, 1.1, 1.3, b.pick(1.25, 1.9, 1.5));
    b.door(Place(hall + Vec(0, 1.1, 0.05)), 0.55, 0.9);
    b.window(Place(hall + Vec(1.05, 0.05, 0.5)).turn(-90));
    b.window(Place(hall + Vec(0.75, 0.73, 0.5)).turn(-45));
    s.ball({1.05, 1.05, 0.08}, {0.42, 0.4, 0.3}, rock(rgb(0xA9A3A0)));
    swordUp(s, Place(1.05, 1.05, 0.25).turn(45), 1, steel, gold);
    if (stage >= 2)
        for (const double x : {-0.5, 0.5}) {
            b.pillar(hall + Vec(x, 1.5, 0.05), 0.11, 1.15);
            b.s.box(hall + Vec(x / 2 * 1.0, 1.5, 1.18), {0.62, 0.3, 0.13}, b.style.trim).round(0.03f);
        }
    if (stage >= 3) { // the ring in which they fight
        s.ring({1.15, -0.45, 0.06}, 0.5, 0.05, b.style.cloth);
        s.cone({1.15, -0.45, 0.03}, 0.5, 0.5, 0.05, plaster(rgb(0xE9CB8E)));
        dummy(s, Place(1.15, -0.45, 0.06).turn(-45));
    }
    if (stage >= 4) {
        b.tower({-1.45, 0.8, 0}, 0.36, 1.9);
        b.banner(Place(hall + Vec(0, 1.66, 1.1)), 0.6);
    }
    if (stage >= 5) { // a lantern on the roof
        const double top = b.pick(2.15, 2.75, 2.35);
        s.cone(hall + Vec(0, 0, top - 0.3), 0.36, 0.32, 0.5, b.style.stone);
        for (const double angle : {0.0, 45.0, 90.0})
            b.window(Place(hall + Vec(std::sin(static_cast<float>(angle) * 0.01745f) * 0.31,
                                      std::cos(static_cast<float>(angle) * 0.01745f) * 0.31, top - 0.12))
                         .turn(static_cast<float>(-angle)),
                     0.16, 0.24);
        b.cap(hall + Vec(0, 0, top + 0.2), 0.48, 0.7);
        b.tower({1.3, -1.45, 0}, 0.32, 2.1);
    }
}

/// The buildings that send soldiers into battle stand on three tiles.
void guardTower(Builder& b, int stage)
{
    b.yard(3);
    b.tower({-0.3, -0.3, 0}, 0.62, 1.7);
    b.door(Place(-0.3, 0.34, 0.05), 0.42, 0.72);
    shieldWith(b, Place(0.85, 0.8, 0.05).turn(-20), 0.62);
    if (stage >= 2)
        for (const auto& [from, to] : {std::pair{Vec(-1.2, 1.2, 0), Vec(-0.65, 1.2, 0)},
                                       {Vec(0.1, 1.2, 0), Vec(1.2, 1.2, 0)},
                                       {Vec(1.2, 1.2, 0), Vec(1.2, -1.2, 0)}})
            b.rampart(from, to, 0.38, 0.18);
    if (stage >= 3)
        b.tower({-1, 0.55, 0}, 0.32, 1.3);
    if (stage >= 4)
        b.tower({0.75, -0.95, 0}, 0.34, 1.7);
    if (stage >= 5) {
        b.lamp({0.3, 0.75, 0.05}, 0.7);
        b.banner(Place(0.3, -0.25, 1.35).turn(-90), 0.75);
        b.flag({-0.3, -0.3, b.pick(3.05, 3.7, 2.95)}, 0.9);
    }
}

void archery(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(3);
    const double high = 1.15; // of the platform
    for (const int x : {-1, 1})
        for (const int y : {-1, 1}) {
            const Vec foot{-0.3 + x * 0.62, -0.3 + y * 0.62, 0.04};
            s.limb(foot, {-0.3 + x * 0.5, -0.3 + y * 0.5, 2.0}, 0.08, 0.07, b.style.beam);
            s.limb(foot, {-0.3 + x * 0.55, -0.3 - y * 0.55, high}, 0.04, 0.04, b.style.beam);
            s.limb(foot, {-0.3 - x * 0.55, -0.3 + y * 0.55, high}, 0.04, 0.04, b.style.beam);
        }
    s.box({-0.3, -0.3, high}, {1.45, 1.45, 0.1},
          b.nation == Nation::Elf ? b.style.wall : plank(rgb(0xA8673A)).lying());
    for (const int side : {0, 1, 2, 3})
        s.group(Place(-0.3, -0.3, high + 0.1).turn(static_cast<float>(side * 90)), [&] {
            fence(b, {-0.68, 0.68, 0}, {0.68, 0.68, 0}, 0.32);
        });
    b.roof({-0.3, -0.3, 2.0}, {1.2, 1.2, b.pick(0.7, 1.15, 0.9)});
    target(s, Place(0.95, 0.55, 0.05).turn(-35), 0.28);
    s.limb({0.36, 0.2, 0.04}, {0.36, 0.42, high}, 0.03, 0.03,
           b.style.beam); // the ladder
    s.limb({0.6, 0.2, 0.04}, {0.6, 0.42, high}, 0.03, 0.03, b.style.beam);
    for (int i = 1; i < 5; ++i)
        s.limb({0.36, 0.2 + i * 0.04, i * 0.22}, {0.6, 0.2 + i * 0.04, i * 0.22}, 0.02, 0.02, b.style.beam);
    if (stage >= 2) { // a barrel full of arrows
        barrel(s, {0.25, 1.05, 0.05}, 1.2);
        for (int i = 0; i < 5; ++i) {
            const double x = 0.19 + (i % 3) * 0.06, y = 1 + (i / 3) * 0.08;
            s.limb({x, y, 0.3}, {x - 0.02, y, 0.68}, 0.012, 0.012, wood(rgb(0xC48A50)));
            s.ball({x - 0.02, y, 0.66}, {0.03, 0.03, 0.06}, cloth(rgb(0xF3E6C6)));
        }
    }
    if (stage >= 3)
        target(s, Place(-0.85, 1.05, 0.05), 0.28);
    if (stage >= 4)
        b.tower({0.85, -0.9, 0}, 0.34, 1.8);
    if (stage >= 5) {
        b.banner({-0.3, 0.4, high}, 0.75);
        b.flag({-0.3, -0.3, b.pick(2.7, 3.2, 2.95)}, 0.95);
        b.lamp({1.15, 1.15, 0.05}, 0.65);
    }
}

void stable(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(3);
    b.house({-0.35, -0.45, 0}, {.wide = 1.5, .deep = 1.4, .high = 1.05, .roof = 0.85});
    fence(b, {1.2, -1.15, 0.04}, {1.2, 0.55, 0.04});
    fence(b, {0.5, 1.2, 0.04}, {1.2, 1.2, 0.04});
    trough(s, Place(0.85, -0.3, 0.05).turn(90));
    haystack(s, {-0.95, 0.85, 0.05}, 0.3);
    if (stage >= 2) { // a saddle on its stand
        s.limb({0.05, 0.85, 0.05}, {0.05, 0.85, 0.35}, 0.04, 0.04, b.style.beam);
        s.limb({-0.15, 0.85, 0.38}, {0.25, 0.85, 0.38}, 0.1, 0.1, b.style.beam);
        s.ball({0.05, 0.85, 0.42}, {0.2, 0.17, 0.14}, b.style.cloth);
        s.ball({0.2, 0.85, 0.52}, {0.05, 0.1, 0.1}, b.style.trim);
    }
    if (stage >= 3)
        b.house(Place(0.85, -0.95, 0), {.wide = 0.75, .deep = 0.75, .high = 1.3, .roof = 0.55, .open = true});
    if (stage >= 4)
        b.tower({-1.05, 0.2, 0}, 0.32, 1.9);
    if (stage >= 5) { // a golden horseshoe over the yard
        s.group(Place(0.85, 1.2, 0.85).tilt(90), [&] { s.ring({0, 0, 0}, 0.24, 0.06, b.style.trim); });
        s.limb({0.62, 1.2, 0.05}, {0.62, 1.2, 0.85}, 0.05, 0.05, b.style.beam);
        s.limb({1.08, 1.2, 0.05}, {1.08, 1.2, 0.85}, 0.05, 0.05, b.style.beam);
        b.flag({-0.35, 1.1, 0.05}, 1.4);
    }
}

void mageTower(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(3);
    const Material shine = smooth(b.pick(rgb(0x5AC8FF), rgb(0xB98BFF), rgb(0xFF7A3A)), 0.9f);
    s.cone({-0.25, -0.25, 0.03}, 0.85, 0.75, 0.22, b.style.stone);
    s.cone({-0.25, -0.25, 0.2}, 0.6, 0.42, 1.45, b.pick(b.style.stone, b.style.wall, b.style.wall));
    s.ring({-0.25, -0.25, 0.85}, 0.53, 0.05, b.style.trim);
    b.door(Place(-0.25, 0.36, 0.2), 0.4, 0.65);
    for (int i = 0; i < 5; ++i) { // claws hold the crystal
        const float a = static_cast<float>(i * 72 + 10) * 0.01745f;
        const Vec way{std::cos(a), std::sin(a), 0}, top{-0.25, -0.25, 1.55};
        s.limb(top + way * 0.36f, top + way * 0.58f + Vec(0, 0, 0.4), 0.075, 0.06, b.style.trim);
        s.limb(top + way * 0.58f + Vec(0, 0, 0.4), top + way * 0.42f + Vec(0, 0, 0.8), 0.06, 0.015,
               b.style.trim);
    }
    crystal(s, {-0.25, -0.25, 1.6}, 1.15, shine);
    b.lamp({0.85, 0.95, 0.05}, 0.6);
    if (stage >= 2)
        for (const Vec at : {Vec(0.9, -0.1, 0.05), Vec(1.05, 0.15, 0.05)})
            crystal(s, at, 0.55, shine);
    if (stage >= 3) {
        s.cone({0.2, 1.0, 0.05}, 0.2, 0.13, 0.4,
               b.style.stone); // a book on its desk
        s.box({0.2, 1.0, 0.44}, {0.42, 0.3, 0.06}, b.style.cloth).tilt(20);
        s.box({0.2, 1.0, 0.49}, {0.36, 0.25, 0.04}, cloth(rgb(0xFFF4DC))).tilt(20);
    }
    if (stage >= 4)
        for (const Vec at : {Vec(-1, 0.75, 0), Vec(0.75, -1, 0)}) {
            b.pillar(at, 0.15, 1.2);
            crystal(s, at + Vec(0, 0, 1.25), 0.5, shine);
        }
    if (stage >= 5) {
        s.ring({-0.25, -0.25, 2.2}, 0.8, 0.05, b.style.trim).lean(18);
        s.ring({-0.25, -0.25, 2.2}, 0.95, 0.04, b.style.trim).tilt(-22);
        b.banner(Place(0.28, -0.25, 1.35).turn(-90), 0.7);
    }
}

/// Raises the attack of all: a drum that is heard everywhere.
void warDrum(Builder& b, int)
{
    Scene& s = b.s;
    b.yard(2);
    for (const int side : {-1, 1}) {
        s.limb({side * 0.55, -0.25, 0.04}, {side * 0.62, -0.1, 1.15}, 0.07, 0.06, b.style.beam);
        s.limb({side * 0.55, 0.35, 0.04}, {side * 0.6, -0.1, 0.85}, 0.06, 0.05, b.style.beam);
    }
    s.limb({-0.75, -0.1, 1.15}, {0.75, -0.1, 1.15}, 0.07, 0.07, b.style.beam);
    s.group(Place(0, -0.3, 0.62).tilt(90), [&] {
        s.cone({0, 0, 0}, 0.44, 0.44, 0.4, b.style.cloth);
        s.cone({0, 0, 0.38}, 0.42, 0.42, 0.05, cloth(rgb(0xFFF0D0)));
        for (const double z : {0.03, 0.38})
            s.ring({0, 0, z}, 0.44, 0.045, b.style.trim);
    });
    s.limb({0.3, 0.6, 0.06}, {-0.2, 0.66, 0.1}, 0.03, 0.03, b.style.beam);
    s.ball({-0.25, 0.66, 0.1}, 0.08, b.style.trim);
    b.flag({-0.7, 0.45, 0.04}, 1.1);
}

/// Raises the defence of all.
void shieldShrine(Builder& b, int)
{
    Scene& s = b.s;
    b.yard(2);
    s.box({0, -0.1, 0.04}, {1.15, 0.8, 0.2}, b.style.stone);
    s.box({0, -0.15, 0.2}, {0.85, 0.5, 0.15}, b.style.stone);
    shieldWith(b, Place(0, -0.1, 0.36), 1.25);
    for (const int side : {-1, 1}) {
        b.pillar({side * 0.68, -0.3, 0.04}, 0.1, 1.0);
        b.lamp({side * 0.6, 0.6, 0.04}, 0.45);
    }
}

const Chapter army([](Book& book) {
    const std::vector<int> stages{1, 2, 3, 4, 5};
    addBuilding(book, 4, 4, stages, barracks);
    addBuilding(book, 12, 4, stages, academy);
    addBuilding(book, 22, 3, stages, guardTower);
    addBuilding(book, 23, 3, stages, archery);
    addBuilding(book, 24, 3, stages, stable);
    addBuilding(book, 25, 3, stages, mageTower);
    using Send = void (*)(Builder&, int);
    for (const auto& [number, build] :
         {std::pair<int, Send>{22, guardTower}, {23, archery}, {24, stable}, {25, mageTower}})
        for (const int nation : {0, 1, 2})
            book.add("fight_world", concat("qv_fw_build", nation, number, ".png"),
                     {itemCamera({64, 64}), [nation, build = build](Scene& s) {
                          Builder b(s, static_cast<Nation>(nation));
                          build(b, 3);
                      }});
    addBuilding(book, 26, 2, {1}, warDrum);
    addBuilding(book, 27, 2, {1}, shieldShrine);
});

} // namespace

} // namespace qv
