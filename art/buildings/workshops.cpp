#include "art/buildings/props.h"

namespace qv
{

namespace
{

const Material brew = smooth(rgb(0xB44DF0), 0.9f), green = smooth(rgb(0x58D66A), 0.9f),
               blue = smooth(rgb(0x4FB6FF), 0.9f);

/// Battle items: scrolls and potions.
void magicWorkshop(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    b.style.roof = b.pick(roofTile(rgb(0x7A4FC0)), roofTile(rgb(0x8A6AD8)), hide(rgb(0x7A3A86)));
    b.style.ridge = b.pick(smooth(rgb(0x5D3A9C), 0.2f), b.style.ridge, b.style.ridge);
    b.style.light = glow(rgb(0xE9A0FF));
    b.house({-0.6, -0.6, 0}, {.wide = 2, .deep = 2, .high = 1.3, .roof = 1.25});
    cauldron(s, {0.95, 1.1, 0.05}, glow(rgb(0xC86BFF)));
    scroll(s, Place(-0.75, 1.4, 0.05).turn(-12), 0.85);
    if (stage >= 2) { // the shelf
        s.box({1.1, -0.35, 0.05}, {0.36, 1.1, 0.4}, plank(rgb(0xA8673A)).lying());
        const std::array brews{brew, green, blue};
        for (int i = 0; i < 3; ++i)
            potion(s, {1.1, -0.72 + i * 0.37, 0.45}, 0.3, brews[static_cast<size_t>(i)]);
    }
    if (stage >= 3) { // a flask as large as a man
        potion(s, {-1.4, 0.95, 0.05}, 0.78, brew);
        s.ring({-1.4, 0.95, 0.1}, 0.3, 0.07, b.style.trim);
    }
    if (stage >= 4) {
        b.tower({0.7, -1.35, 0}, 0.45, 2.2);
        b.lamp({0.2, 1.6, 0.05}, 0.6);
    }
    if (stage >= 5) {
        const Vec top{1.4, 0.4, 0.05};
        s.cone(top, 0.28, 0.22, 0.3, b.style.stone);
        crystal(s, top + Vec(0, 0, 0.45), 0.95, brew);
        s.ring(top + Vec(0, 0, 0.95), 0.36, 0.035, b.style.trim).lean(20);
        for (const Vec at : {Vec(0.35, 0.05, 1.2), Vec(-0.3, 0.2, 0.75), Vec(-0.1, -0.35, 1.45)})
            crystal(s, top + at, 0.2, blue);
    }
}

void hammer(Scene& s, const Place& at, double size)
{
    s.group(Place(at).scale(static_cast<float>(size)), [&] {
        s.limb({0, 0, 0}, {0, 0, 1}, 0.06, 0.055, bark);
        s.box({0, 0, 0.82}, {0.62, 0.32, 0.32}, metal(rgb(0x8E9BAB))).round(0.05f);
        for (const int side : {-1, 1})
            s.box({side * 0.26, 0, 0.8}, {0.1, 0.36, 0.36}, gold).round(0.04f);
    });
}

/// Emblems, weapons and shields for soldiers.
void armoury(Builder& b, int stage)
{
    Scene& s = b.s;
    b.yard(4);
    b.house({-0.65, -0.65, 0}, {.wide = 1.9, .deep = 2, .high = 1.15, .roof = 1, .stone = true});
    furnace(b, Place(1.05, -0.7, 0.04).turn(-90));
    anvil(s, Place(0.95, 0.75, 0.05).turn(30), 1.25);
    if (stage >= 2)
        weaponRack(b, Place(-0.75, 1.35, 0.05));
    if (stage >= 3) {
        shieldWith(b, Place(0.35, 1.45, 0.05).tilt(-10), 0.8);
        barrel(s, {1.5, 0.35, 0.05});
        for (const double x : {-0.04, 0.05})
            s.limb({1.5 + x, 0.35, 0.2}, {1.5 + x * 2, 0.32 + x, 0.62}, 0.02, 0.02, steel);
    }
    if (stage >= 4) {
        b.chimney({-1.2, -1.2, 1.1}, 1.75);
        b.chimney({-0.55, -1.35, 1.1}, 1.45);
        b.awning(Place(0.33, -0.2, 1.15).turn(-90), 1.1, 0.5);
    }
    if (stage >= 5) {
        s.cone({1.35, 1.3, 0.05}, 0.3, 0.24, 0.22, b.style.stone);
        hammer(s, Place(1.35, 1.3, 0.2).turn(45), 1.15);
        b.flag({-1.55, 0.7, 0.05}, 1.7);
    }
}

/// Where heroes have their equipment made stronger: an open hall around a river
/// of fire.
void forge(Builder& b, int)
{
    Scene& s = b.s;
    b.yard(4);
    for (const int x : {-1, 1})
        for (const int y : {-1, 1})
            b.pillar({-0.4 + x * 1.05, -0.4 + y * 1.05, 0.05}, 0.16, 1.5);
    b.roof({-0.4, -0.4, 1.5}, {2.4, 2.4, b.pick(1.1, 1.7, 1.3)});
    furnace(b, Place(-0.9, -0.9, 0.05).scale(1.3f));
    s.box({0.0, 0.2, 0.05}, {0.4, 1.5, 0.14}, b.style.stone);
    s.box({0.0, 0.2, 0.14}, {0.26, 1.36, 0.07}, glow(rgb(0xFF8A2A)));
    anvil(s, Place(0.9, 0.95, 0.05).turn(20), 2);
    hammer(s, Place(-1.2, 1.3, 0.05).lean(12), 1);
    swordUp(s, Place(1.45, -0.6, 0.05), 0.95, metal(rgb(0xBFE3FF)), gold);
    shieldWith(b, Place(1.4, 0.05, 0.05).turn(-60), 0.6);
    b.lamp({0.2, 1.6, 0.05}, 0.7);
}

const Chapter workshops([](Book& book) {
    addBuilding(book, 19, 4, {1, 2, 3, 4, 5}, magicWorkshop);
    addBuilding(book, 20, 4, {1, 2, 3, 4, 5}, armoury);
    addBuilding(book, 28, 4, {1}, forge);
});

} // namespace

} // namespace qv
