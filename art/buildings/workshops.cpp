/*
 * Builds a hut with a cauldron, a hall under a great helmet, and a furnace with an anvil. Each
 * building function gets a Builder, which carries the scene, the style and the stage; it dyes the
 * style, raises the main house and then sets things around it, and the first two add more as the
 * stage goes up. The cauldron, the grindstone and the anvil stand at the places in work.h, because
 * the clips of work.cpp are laid over them: move them there and not here.
 */
#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/buildings/signs.h"
#include "art/buildings/work.h"

namespace qv
{

namespace
{

void cauldron(Builder& b)
{
    Scene& s = b.s;
    const Material pot = smooth(rgb(0x45405C), 0.6f), brew = glow(rgb(0x62E83C));
    s.group(cauldronFoot, [&] {
        s.ball({0, 0, 0.64}, {0.76, 0.76, 0.52}, pot);
        s.ring({0, 0, cauldronHeight - 0.02}, 0.6, 0.1, b.stage >= 4 ? gold : pot);
        // The brew reaches from 0.92 to 1.17, which is `cauldronHeight` + 0.05, the very height at
        // which the bubbles of `brewing` start. A change to one needs the other.
        s.cone({0, 0, cauldronHeight - 0.2}, 0.56, 0.56, 0.25, brew);
        for (const auto& [angle, size] : {std::pair{30, 0.13}, {160, 0.1}, {280, 0.16}})
            s.ball(around(0.27, angle, cauldronHeight + 0.06), size, smooth(rgb(0xB4FF78), 0.9f));
        s.limb(around(0.68, 70, cauldronHeight + 0.02), around(0.77, 70, 0.8), 0.08, 0.06, brew);
        for (const double angle : {-15, 105, 225})
            s.limb(around(0.66, angle), around(0.52, angle, 0.35), 0.09, 0.12, pot);
        // The flames stand between the legs at -15 and 105 degrees, on the side towards the
        // viewer.
        for (const double angle : {15, 45, 75})
            fire(s, around(0.6, angle), 0.42);
    });
}

/// A roof like a wizard's hat.
void crookedHat(Builder& b, Vec at, double radius)
{
    Scene& s = b.s;
    // Modelled for a radius of 1 and then scaled. The turn by -45 makes x point to the right of
    // the screen, so the bent tip is seen from the side.
    s.group(Place(at).turn(-45).scale(static_cast<float>(radius)), [&] {
        s.cone({0, 0, 0}, 1, 0.62, 0.2, b.style.roof);
        s.ring({0, 0, 0.02}, 0.98, 0.05, b.style.ridge);
        s.cone({0, 0, 0.18}, 0.64, 0.3, 0.75, b.style.roof);
        s.cone({0, 0, 0.19}, 0.67, 0.59, 0.16, b.stage >= 4 ? gold : cloth(rgb(0xE858B8)));
        horn(s, {0, 0, 0.86}, {0.05, 0, 1.5}, {0.62, 0, 1.3}, 0.31, b.style.roof);
        s.ball({0.64, 0, 1.2}, 0.09, glow(rgb(0xFFE25A)));
    });
}

void toadstoolCap(Builder& b, Vec at, double radius)
{
    Scene& s = b.s;
    s.group(Place(at).scale(static_cast<float>(radius)), [&] {
        s.ball({0, 0, 0.3}, {1, 1, 0.36}, smooth(b.style.roof.color, 0.3f));
        s.ball({0, 0, 0.42}, {0.8, 0.8, 0.62}, smooth(b.style.roof.color, 0.3f));
        if (b.stage >= 4)
            s.ring({0, 0, 0.28}, 0.99, 0.045, gold);
        // Seven spots, 38 degrees apart from -65 to 163, cover the side that is seen, in two rows
        // by turns.
        for (int i = 0; i < 7; ++i) { // its spots
            const float down = i % 2 ? 28 : 58;
            // `down` is the angle from the top of the dome. At 58 a spot sits 0.66 out and 0.74
            // up, at 28 it sits 0.37 out and 0.95 up: both just under the surface of the dome, so
            // that they bulge out of it.
            const Vec part = around(1, down);
            s.ball(around(0.78 * part.y, i * 38.0 - 65, 0.42 + 0.6 * part.x), {0.15, 0.15, 0.05}, bone)
                .lean(down * 0.85f)
                .turn(static_cast<float>(i * 38 - 65));
        }
    });
}

void shamansTent(Builder& b, Vec at, double radius)
{
    b.cap(at, radius * 0.92, radius * 1.35);
    hornedSkull(b.s, facing(at + Vec(0.55, 0.7, 0.35)).scale(0.8f));
}

/// Battle items: a cauldron before an odd hut.
void magicWorkshop(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x8440DC, 0x8A4CE0, 0x8A36B0);
    b.style.light = glow(rgb(0xF0A0FF));
    b.grown({-0.7, -0.7, 0}, [&] {
        // From stage 4 a second, slightly wider drum lifts the roof from 1.25 to 1.95. Before that
        // `upper` is 0 and the drum is left out.
        const double upper = b.stage >= 4 ? 0.7 : 0;
        b.drum({0, 0, 0}, 0.98, 1.25, upper > 0);
        if (upper > 0)
            b.drum({0, 0, 1.25}, 1.06, upper);
        b.door(outward(0.97, 100));
        // The three roofs take the same arguments, so that `pick` can choose one and it is called
        // at once.
        b.pick(&crookedHat, &toadstoolCap, &shamansTent)(b, {0, 0, 1.25 + upper}, 1.3);
    });
    // Stands outside the grown house and in one place at all stages, since the brewing clips of
    // the five stages are alike.
    cauldron(b);
    potion(s, {-1.2, 1.25, 0}, 0.55 + 0.08 * b.stage, smooth(rgb(0xE83CC0), 0.9f));
    if (b.stage >= 2)
        potion(s, {-0.5, 1.55, 0}, 0.5, smooth(rgb(0x30A8FF), 0.9f));
    if (b.stage >= 3) { // a still
        const Material copper = metal(rgb(0xC8703A));
        s.ball({1.2, -1.05, 0.5}, 0.52, copper);
        s.cone({1.2, -1.05, 0.85}, 0.3, 0.12, 0.55, copper);
        s.cone({1.2, -1.05, 0}, 0.5, 0.46, 0.22, b.style.stone);
        s.ring({1.2, -1.05, 0.52}, 0.52, 0.05, iron);
        for (int i = 0; i < 3; ++i)
            s.ring({1.2, -1.05, 1.32 + i * 0.13}, 0.16, 0.045, iron).lean(10);
        s.ball({1.2, -1.05, 1.85}, 0.2, smooth(rgb(0xE83CC0), 0.9f));
    }
    if (b.stage == 5)
        for (const Vec at : {Vec(1.6, -0.25, 0), Vec(-1.7, 0.45, 0)})
            crystal(s, at, 1.1, smooth(rgb(0xC878FF), 0.9f));
}

/// Weapons and armour for soldiers: its roof is a helmet.
void armoury(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x56627C, 0x4A7A96, 0x5E5660);
    b.grown({-0.55, -0.55, 0}, [&] {
        // Roof, helmet and shields are all placed from `high`, so they rise with the wall by 0.5
        // at stage 4. Only then is there room for the window at 0.85.
        const double high = b.stage >= 4 ? 1.5 : 1.0;
        b.walls({0, 0, 0}, {2.1, 2.1, high}, true);
        s.block({0, 0, high}, {2.5, 2.5, 0.32}, {1.6f, 1.6f}, b.style.roof).round(0.05f);
        s.box({0, 0, high - 0.05}, {2.54, 2.54, 0.1}, b.style.ridge).round(0.04f);
        b.door({0.3, 1.08, 0}, 0.55, 0.78);
        greatHelmet(b, Place(0, 0, high + 0.25).turn(-32).scale(1.6f));
        for (const double y : {-0.5, 0.45})
            shieldWith(b, Place(1.14, y, high - 0.85).turn(-90), 0.7);
        if (b.stage >= 4)
            b.window({-0.55, 1.05, 0.85});
    });
    // Spin is left at 0 here; `grinding` draws the same wheel at the same foot and turns it.
    grindstone(s);
    weaponRack(b, Place(-1.05, 1.3, 0).scale(1.35f));
    if (b.stage >= 2) {
        barrel(s, {1.4, -0.2, 0}, 1.9);
        for (const int side : {-1, 1})
            swordUp(s, Place(1.4, -0.2, 0.3).turn(-35).lean(static_cast<float>(side) * 14), 1, steel, gold);
    }
    if (b.stage >= 3)
        crate(s, Place(1.35, -1.2, 0).turn(12), 0.55);
    if (b.stage == 5)
        for (const Vec at : {Vec(1.15, -1.65, 0), Vec(-1.75, 0.8, 0)})
            b.flag(at, 2.5);
}

/// Where heroes have their equipment made stronger: an anvil before a furnace.
void forge(Builder& b)
{
    Scene& s = b.s;
    const Material masonry = b.pick(brick(rgb(0xB85E40)).withSize(1.6f), b.style.stone, b.style.stone);
    b.dye(0x4A4A5C, 0x3E6478, 0x5A4440);
    // The parts are stacked with a little overlap, as 1.26 to 1.4 for the iron band on a block 1.3
    // high, so that no gap shows between them.
    s.group({-1.0, -0.15, 0}, [&] {
        s.block({0, 0, 0}, {1.7, 1.7, 1.3}, {1.5f, 1.5f}, masonry).round(0.08f);
        s.box({0, 0, 1.26}, {1.66, 1.66, 0.14}, iron).round(0.04f);
        s.block({0, 0, 1.4}, {1.45, 1.45, 0.6}, {0.8f, 0.8f}, masonry).round(0.06f);
        s.block({0, 0, 1.95}, {0.8, 0.8, 0.9}, {0.66f, 0.66f}, masonry).round(0.05f);
        s.box({0, 0, 2.75}, {0.84, 0.84, 0.16}, b.style.trim).round(0.04f);
        fire(s, {0, 0, 2.8}, 0.8);
        s.box({0, 0.76, 0.1}, {1.1, 0.2, 0.95}, dark).round(0.09f);
        // The glow is smaller than the dark box and comes 0.02 further forward, which leaves a
        // dark frame around the fire.
        s.box({0, 0.8, 0.16}, {0.9, 0.16, 0.76}, glow(rgb(0xE8481A))).round(0.07f);
        fire(s, {0, 0.95, 0.1}, 0.8);
    });
    b.house({0.4, -1.0, 0},
            {.wide = 1.3, .deep = 1.3, .high = 0.95, .roof = 0.6, .open = true, .strong = true});
    anvil(s, Place(forgeAnvil).turn(-30), forgeAnvilSize);
    s.box(forgeAnvil + Vec(0, 0, 0.435 * forgeAnvilSize), {0.75, 0.2, 0.09}, glow(rgb(0xFF8A22))).turn(-20);
    greatHammer(s, Place(1.55, -0.45, 0).turn(-35).lean(10).scale(1.55f));
    barrel(s, {-0.55, 1.6, 0}, 1.7);
}

const Chapter workshops([](Book& book) {
    addGrowing(book, 19, 4, magicWorkshop);
    addGrowing(book, 20, 4, armoury);
    addFinished(book, 28, 4, 4, forge);
});

} // namespace

} // namespace qv
