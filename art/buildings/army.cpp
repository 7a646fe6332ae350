/*
 * Draws the buildings that have to do with soldiers and enters them in the book. Each recipe gets
 * a Builder for one nation and one stage and adds solids to its scene. The main body goes through
 * b.grown, which scales it with the stage; what is added outside, such as the drill dummy, keeps
 * the size given here. Colours in b.style have to be set before the parts that use them. The
 * chapter at the end only stores the recipes, which run when a picture is made.
 */
#include "art/buildings/catalog.h"
#include "art/buildings/props.h"
#include "art/buildings/signs.h"
#include "art/buildings/work.h"
#include "art/nature/trees.h"
#include "base/text.h"

namespace qv
{

namespace
{

const Material canvas = cloth(rgb(0xFFF4DC));

/// A tent, then a low fort, under crossed swords.
void barracks(Builder& b)
{
    Scene& s = b.s;
    b.dye(0xC8362C, 0xC8407A, 0xB02C1E);
    b.grown({-0.45, -0.6, 0}, [&] {
        if (b.stage == 1) {
            tent(s, {0, 0, 0}, {2.6, 2.4, 1.7}, b.style.cloth, canvas);
            // Leaves only the lambda: stage 1 gets no fort, but the dummy below is still drawn.
            return crossedSwords(b, facing({0.1, 0.7, 1.5}).scale(2.1f));
        }
        b.fort({0, 0, 0}, {2.4, 2.1, 1.15});
        b.door({0, 1.1, 0}, 0.7, 0.88);
        for (const double y : {-0.5, 0.45})
            b.window(Place(1.2, y, 0.42).turn(-90), 0.19, 0.42);
        if (b.stage >= 3)
            for (const Vec at : {Vec(-1.1, 1.0, 0), Vec(1.15, -0.9, 0)})
                b.turret(at, 0.4, b.stage >= 4 ? 2.0 : 1.55);
        if (b.stage >= 4)
            b.fort({-0.25, -0.25, 1.15}, {1.4, 1.3, 0.75});
        if (b.stage == 5)
            for (const Vec at : {Vec(-1.1, 1.0, 2), Vec(1.15, -0.9, 2)})
                b.flag(at, 1);
        // The upper fort ends at 1.15 + 0.75 = 1.9, so from stage 4 on the sign moves up to 1.95
        // to stay clear of it.
        crossedSwords(b, facing({0.15, 0.15, b.stage >= 4 ? 1.95 : 1.35}).scale(1.9f));
    });
    dummy(s, Place(drillDummy).turn(-20).scale(1.3f));
    if (b.stage >= 2)
        weaponRack(b, Place(-0.95, 1.4, 0));
}

/// Where soldiers learn: a dome, and a book as large as its door.
void academy(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x1290A0, 0x3C78E0, 0x2E8C9C);
    b.grown({-0.55, -0.35, 0}, [&] {
        // The second floor, 0 before stage 4. The dome moves up with it, from 1.38 to 2.13; the
        // telescope needs no such sum, since stage 5 has both floors.
        const double upper = b.stage >= 4 ? 0.75 : 0;
        b.drum({0, 0, 0}, 1.1, 1.3, b.stage >= 3);
        b.door(outward(1.08, 72));
        if (b.stage >= 3) {
            // Steps of 36 degrees from 18 put pillars at 54 and 90, so the door at 72 stands in
            // the gap between them.
            for (int i = 0; i < 10; ++i)
                b.pillar(around(1.25, 18 + i * 36.0), 0.1, 1.25);
            s.cone({0, 0, 1.22}, 1.4, 1.42, 0.16, b.stage == 5 ? gold : b.style.wall).round(0.04f);
        }
        if (upper > 0)
            b.drum({0, 0, 1.35}, 1.0, upper);
        b.dome({0, 0, 1.38 + upper}, b.stage >= 3 ? 1.02 : 1.18);
        if (b.stage == 5) { // a telescope
            s.limb({0.3, -0.3, 2.6}, {0.85, -0.85, 3.3}, 0.13, 0.2, gold);
            s.ball({0.92, -0.88, 3.4}, 0.16, glow(rgb(0xA8E8FF)));
        }
    });
    s.cone({1.15, 0.65, 0}, 0.42, 0.22, 0.5, b.stage >= 3 ? b.style.stone : b.style.beam).round(0.04f);
    openBook(b, Place(1.42, 0.98, 0.3).turn(-36).tilt(-38).scale(1.5f));
    static constexpr std::array covers{0x2C6FE0u, 0xE8A020u, 0x30A850u, 0xC8362Cu};
    // One book fewer than the stage: none at stage 1, four at stage 5, which uses up the covers,
    // so a longer pile needs more colours. The books turn by -15, -8, -1 and 6 degrees, which
    // keeps the pile from looking too neat.
    for (int i = 0; i < b.stage - 1; ++i)
        s.group(Place(-0.9, 1.45, i * 0.22).turn(static_cast<float>(i * 47 % 40 - 15)), [&] {
            s.box({0, 0, 0.04}, {0.66, 0.5, 0.14}, canvas);
            for (const double z : {0.0, 0.17})
                s.box({0, 0, z}, {0.74, 0.56, 0.05}, smooth(rgb(covers[static_cast<size_t>(i)]), 0.3f));
        });
}

/// The four that send soldiers into battle stand on three tiles. This one is all tower.
void guardTower(Builder& b)
{
    Scene& s = b.s;
    // 2.15 at stage 1, 2.95 at stage 5. Window, shield and top are placed from it and move along.
    const double high = 1.95 + 0.2 * b.stage;
    b.grown({-0.05, -0.05, 0}, [&] {
        b.turret({0, 0, 0}, 0.82, high);
        b.door(outward(0.86, 92), 0.5, 0.78);
        b.window(outward(0.8, 15, high * 0.4), 0.19, 0.42);
        shieldWith(b, outward(0.9, 55, high - 1.15), 0.85);
        if (b.stage >= 4)
            b.tower({-0.1, -0.1, high}, 0.42, 0.75);
        else
            b.flag({0, 0, high}, 1.15);
        for (const Vec at : {Vec(-0.85, 0.85, 0), Vec(0.9, -0.8, 0)}) { // halberds stand guard
            s.limb(at, at + Vec(0, 0, 1.5), 0.04, 0.04, bark);
            s.block(at + Vec(0, 0, 1.45), {0.22, 0.06, 0.45}, {0.01f, 0.02f}, steel).turn(-35);
        }
    });
    if (b.stage >= 3) {
        b.rampart({0.45, 1.2, 0}, {1.3, 1.2, 0}, 0.36, 0.22);
        b.rampart({1.2, 1.1, 0}, {1.2, -0.4, 0}, 0.36, 0.22);
    }
}

void archery(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x3C8C3A, 0x14A089, 0x6E8A2A);
    b.grown({-0.62, -0.62, 0}, [&] {
        // From 0.35 at stage 1 to 1.35 at stage 5, and everything above stands on it. Posts of 0.9
        // and a roof of 0.6 make the 1.5 at which the flag starts.
        const double floor = 0.1 + 0.25 * b.stage;
        b.walls({0, 0, 0}, {1.15, 1.15, floor}, true);
        s.box({0, 0, floor}, {1.45, 1.45, 0.1}, plank(rgb(0xD9A35C)).lying());
        b.shed({0, 0, floor}, {1.3, 1.3, 0.6}, 0.9);
        if (b.stage == 5)
            b.flag({0, 0, floor + 1.5}, 0.9);
    });
    target(s, facing({0.7, 0.5, 0}).scale(1.35f + 0.05f * static_cast<float>(b.stage)));
    s.group(facing({-0.75, 0.95, 0.78}), [&] { // a bow
        // Two mirrored halves share the grip at -0.28; their tips, 0.76 up and down, meet the ends
        // of the string.
        for (const int end : {-1, 1})
            horn(s, {-0.28, 0, 0}, {-0.3, 0, end * 0.5}, {0.14, 0, end * 0.76}, 0.075,
                 b.stage >= 4 ? gold : wood(rgb(0xC8742C)));
        s.limb({0.13, 0, -0.75}, {0.13, 0, 0.75}, 0.018, 0.018, canvas);
    });
    if (b.stage >= 3)
        target(s, Place(1.05, -0.85, 0).turn(-50).scale(0.75f));
}

void stable(Builder& b)
{
    Scene& s = b.s;
    b.dye(0x585468, 0xD0741E, 0x8A3424);
    // Comes before the house, because walls already drawn would keep the old material. The style
    // belongs to this builder, so other pictures are not affected.
    if (b.stage >= 3) // darker than the animal
        b.style.wall = plank(b.pick(rgb(0xC03A26), rgb(0x3A7A6A), rgb(0x8A5634))).withSize(1.3f);
    b.grown({-0.1, -0.72, 0}, [&] {
        const double upper = b.stage >= 4 ? 0.6 : 0;
        b.house(Place(0, 0, 0).turn(90),
                {.wide = 1.15, .deep = 2.2, .high = 1.0, .roof = 0.65, .upper = upper, .open = true});
        // The dark box is 0.8 high and the door in front of it only 0.4, so the upper half looks
        // like an opening.
        for (const double x : {-0.52, 0.52}) { // half doors
            s.box({x, 0.6, 0}, {0.66, 0.1, 0.8}, dark).round(0.04f);
            s.box({x, 0.64, 0}, {0.66, 0.1, 0.4}, b.style.door);
        }
        horseshoe(s, facing({0, 0.3, 1.5 + upper}).scale(0.95f), b.stage >= 4 ? gold : steel);
    });
    mount(b, Place(0.2, 0.72, 0).turn(128).scale(1.22f));
    haystack(s, {1.12, 0.1, 0}, 0.26);
    if (b.stage >= 2)
        fence(b, {1.32, 1.32, 0}, {1.32, 0.35, 0}, 0.36);
    if (b.stage >= 3)
        trough(s, Place(-0.95, 1.05, 0).turn(90));
}

/// Slender, with a crystal afloat above it.
void mageTower(Builder& b)
{
    Scene& s = b.s;
    const Material shine = smooth(b.pick(rgb(0x38C0FF), rgb(0xC070FF), rgb(0xFF6A2A)), 0.9f);
    const double high = 1.45 + 0.24 * b.stage;
    b.dye(0x4A48C8, 0x5A50D0, 0x5A3A6A);
    b.grown({0, 0, 0}, [&] {
        s.cone({0, 0, 0}, 1.0, 0.92, 0.16, b.style.stone).round(0.04f);
        s.cone({0, 0, 0.1}, 0.7, 0.38, high, b.style.strong);
        s.cone({0, 0, high * 0.5}, 0.86, 0.48, 0.3, b.style.roof);
        s.cone({0, 0, high - 0.1}, 0.38, 0.62, 0.28, b.style.roof);
        s.ring({0, 0, high + 0.18}, 0.58, 0.07, b.style.ridge);
        b.door(outward(0.64, 80, 0.14), 0.38, std::min(0.66, high * 0.42));
        // No horn at 45 degrees, the side towards the viewer, where it would cover the crystal.
        for (const double angle : {-45, 135, 225})
            horn(s, around(0.5, angle, high + 0.15), around(0.95, angle, high + 0.5),
                 around(0.55, angle, high + 1.05), 0.1, b.stage <= 2 ? b.style.beam : b.style.trim);
        crystal(s, {0, 0, high + 0.35}, 1.4, shine);
        if (b.stage == 5)
            s.ring({0, 0, high + 1.05}, 0.95, 0.05, glow(shine.color)).lean(14);
    });
    const std::array spots{Vec(0.95, 0.75, 0), Vec(-0.95, 0.95, 0), Vec(1.0, -0.9, 0)};
    // None at stage 1, one at stage 2, three from stage 4 on; the limit keeps the index within
    // spots at stage 5. Being outside b.grown, they grow by their own size, from 0.6 to 0.9.
    for (int i = 0; i < std::min(b.stage - 1, 3); ++i)
        crystal(s, spots[static_cast<size_t>(i)], 0.4 + 0.1 * b.stage, shine);
}

/// Raises the attack of all: a drum that is heard everywhere.
void warDrum(Builder& b)
{
    Scene& s = b.s;
    const Material skin = smooth(rgb(0xFFF0CE)), body = smooth(rgb(0xD8342A), 0.4f);
    s.cone({0, 0, 0}, 0.85, 0.8, 0.14, b.style.stone).round(0.04f);
    s.cone({0, 0, 0.14}, 0.68, 0.68, 0.78, body).round(0.06f);
    s.cone({0, 0, 0.9}, 0.64, 0.64, 0.05, skin);
    for (const double z : {0.22, 0.9})
        s.ring({0, 0, z}, 0.68, 0.07, b.nation == Nation::Orc ? bone : gold);
    // Cords in a zigzag: from each of eight points at the top, two run down to 22.5 degrees on
    // either side. Neighbours meet below, as 0 + 22.5 and 45 - 22.5 are the same angle.
    for (int i = 0; i < 8; ++i)
        for (const int side : {-1, 1})
            s.limb(around(0.71, i * 45.0, 0.86), around(0.71, i * 45 + side * 22.5, 0.26), 0.03, 0.03, skin);
    for (const int side : {-1, 1}) {
        const Vec head{side * 0.14, side * -0.14, 1.16};
        s.limb(head, {side * 0.58, side * -0.58, 1.72}, 0.05, 0.05, bark);
        s.ball(head, 0.16, b.style.cloth);
    }
}

/// Raises the defence of all.
void shieldShrine(Builder& b)
{
    Scene& s = b.s;
    s.cone({0, 0, 0}, 0.88, 0.82, 0.14, b.style.stone).round(0.04f);
    s.cone({0, 0, 0.12}, 0.6, 0.55, 0.16, b.style.strong).round(0.04f);
    shieldWith(b, facing({0.08, 0.08, 0.3}), 1.65);
    for (const int side : {-1, 1})
        b.lamp({0.2 + side * 0.48, 0.2 - side * 0.48, 0.1}, 0.35);
}

const Chapter army([](Book& book) {
    addGrowing(book, 4, 4, barracks);
    addGrowing(book, 12, 4, academy);
    const std::pair<int, BuildingRecipe> senders[] = {
        {22, guardTower}, {23, archery}, {24, stable}, {25, mageTower}};
    for (const auto& [number, build] : senders) {
        addGrowing(book, number, 3, build);
        // A small extra picture for each nation, at stage 3. The recipe holds its own copy of
        // build, because senders is gone once this chapter has been entered.
        for (const Nation nation : allNations)
            book.add("fight_world", concat("qv_fw_", nameOf(nation, number), ".png"),
                     {itemCamera({64, 64}), [nation, build = build](Scene& s) {
                          Builder b(s, nation, 3);
                          build(b);
                      }});
    }
    // These do not grow: one picture for each nation, in the style of stage 4.
    addFinished(book, 26, 2, 4, warDrum);
    addFinished(book, 27, 2, 4, shieldShrine);
});

} // namespace

} // namespace qv
