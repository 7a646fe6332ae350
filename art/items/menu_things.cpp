/*
 * Builds the things that buttons show out of plates, balls, limbs and boxes. Flat outlines lie in
 * x and z and are set at a depth y, where a larger y is nearer to the viewer; much of the work is
 * choosing depths so that one layer shows before another. Groups move, lean or scale several parts
 * together, and bigger things reuse smaller ones, as the tower does with the shield and the map
 * with the cross. Nothing is kept between calls, as the shared outlines and materials are
 * constant.
 */
#include "art/items/menu_things.h"

#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"
#include "art/items/kit.h"

namespace qv::items::menu
{

namespace
{

const Material parchment = smooth(rgb(0xF6E2B0)), inkLine = smooth(rgb(0x8A6038));

// Half an outline, from the top down the side to the point, which mirrored completes. Mirroring
// comes before curving so that the curve runs on across the middle line. A point given twice stays
// a corner, here at the shoulder.
const Outline shieldShape = curved(mirrored({{0, 0.5f},
                                             {0.18f, 0.41f},
                                             {0.42f, 0.42f},
                                             {0.42f, 0.42f},
                                             {0.44f, -0.04f},
                                             {0.28f, -0.38f},
                                             {0, -0.56f}}));
// Left uncurved so that its corners stay sharp. The long arm goes to +x. Both tick and taskList
// use it, with different depths.
const Outline tickShape{{-0.5f, 0.02f}, {-0.3f, 0.22f}, {-0.13f, 0.02f},
                        {0.33f, 0.5f},  {0.53f, 0.3f},  {-0.13f, -0.42f}};

/// A shape with a rim of another material around it.
void rimmed(Scene& s, const Outline& shape, const Material& rim, const Material& field)
{
    // The same outline is laid twice, the second at 0.8 and 0.03 further forward. Scaling works
    // from the origin, so the origin has to lie inside the shape, and the rim is wider where the
    // edge is far from it: for the shield about 0.08 at the sides and 0.11 at the point.
    s.plate({0, 0, 0}, shape, 0.12, 0.04, rim);
    s.group(Place(0, 0.03, 0).scale(0.8f), [&] { s.plate({0, 0, 0}, shape, 0.18, 0.2, field); });
}

void flag(Scene& s, int side, const Material& cloth)
{
    // The pole runs through the origin, so a caller that leans the flag swings it about a spot
    // near the middle of the pole and not about its foot.
    s.limb({0, 0, -0.55}, {0, 0, 0.6}, 0.04f, 0.04f, brownWood);
    s.ball({0, 0, 0.64}, 0.075f, gold);
    // toSide lets the cloth fly to +x or -x, as side is 1 or -1. The doubled points keep the two
    // tips, the notch between them and the corners at the pole sharp, while the single ones make
    // the waves.
    s.plate({0, 0, 0.55},
            toSide(side, curved({{0, 0},
                                 {0, 0},
                                 {0.2f, 0.06f},
                                 {0.35f, -0.04f},
                                 {0.56f, 0},
                                 {0.56f, 0},
                                 {0.42f, -0.22f},
                                 {0.42f, -0.22f},
                                 {0.56f, -0.44f},
                                 {0.56f, -0.44f},
                                 {0.35f, -0.48f},
                                 {0.2f, -0.38f},
                                 {0, -0.44f},
                                 {0, -0.44f}})),
            0.08, 0.1, cloth);
}

// Runs from the foot up to the battlements. The last point is at x 0.05 and not on the middle
// line, so the mirrored halves join into a middle merlon 0.1 wide.
const Outline towerShape = mirrored({{0.19f, 0},
                                     {0.14f, 0.26f},
                                     {0.21f, 0.3f},
                                     {0.21f, 0.48f},
                                     {0.12f, 0.48f},
                                     {0.12f, 0.4f},
                                     {0.05f, 0.4f},
                                     {0.05f, 0.48f}});

} // namespace

void head(Scene& s, const Place& at, Look look)
{
    // look is a copy, so this replaces the gaze for the picture without touching the caller's.
    // Whatever gaze a caller sets is lost.
    look.face.gaze = 0.3f;
    // The usual turn and lean are in the inner group and the caller's place in the outer one. So
    // soldier, with a turn of -22, takes back part of the 72.
    s.group(at, [&] { s.group(Place(0, 0, 0).turn(72).lean(-12), [&] { headOf(s, look); }); });
}

void shield(Scene& s, const Material& rim, const Material& field) { rimmed(s, shieldShape, rim, field); }

void crossedSwords(Scene& s)
{
    onBothSides([&](int side) {
        // Each sword starts on the side opposite to its lean: for side 1 the guard is at x -0.26,
        // z -0.26, and 42 degrees bring the point of the 0.95 blade to about x 0.38, z 0.45. The y
        // of 0.07 either way lets one blade pass before the other instead of through it.
        s.group(Place(-side * 0.26, side * 0.07, -0.26).lean(side * 42.0f), [&] {
            s.plate({0, 0, 0}, mirrored({{0.1f, 0}, {0.125f, 0.72f}, {0, 0.95f}}), 0.1, 0.12,
                    metal(rgb(0xD4DEEC)));
            s.limb({-0.21, 0.02, 0}, {0.21, 0.02, 0}, 0.065f, 0.065f, gold);
            s.limb({0, 0, 0}, {0, 0, -0.22}, 0.055f, 0.055f, leather);
            s.ball({0, 0, -0.27}, 0.085f, gold);
            s.ball({0, 0.07, 0}, 0.05f, blue);
        });
    });
}

void shieldAndFlag(Scene& s)
{
    s.group(Place(0.12, -0.16, 0.06).lean(16), [&] { flag(s, 1, red); });
    // Stands in front of the flag, which is at y -0.16, so the pole disappears behind the shield.
    s.group(Place(-0.05, 0, -0.08).tilt(-10), [&] {
        shield(s, silver, blue);
        star(s, {0, 0.13, 0.02}, 0.24, 0.12, gold);
    });
}

void hammerAndSaw(Scene& s)
{
    s.group(Place(0, -0.1, 0).lean(-46), [&] {
        // The two corners of the straight back; the loop adds the toothed edge from the tip down
        // to the handle.
        Outline blade{{0.14f, -0.3f}, {0.1f, 0.62f}};
        // Even points are tips and odd ones notches. The first is at x -0.15, z 0.62, the next at
        // about -0.08, 0.53, and the last at -0.23, -0.3, level with the first corner of the back.
        // The 0.008 per step makes the blade wider towards the handle.
        for (int i = 0; i < 11; ++i)
            blade.push_back({(i % 2 ? -0.07f : -0.15f) - 0.008f * i, 0.62f - 0.092f * i});
        s.plate({0, 0, 0}, blade, 0.05, 0.02, metal(rgb(0xD4DEEC)));
        s.box({-0.03, 0, -0.4}, {0.36, 0.1, 0.14}, red).round(0.04f);
        hoop(s, {-0.02, 0, -0.46}, 0.13, 0.055, red);
    });
    s.group(Place(0, 0.1, 0).lean(40), [&] {
        s.limb({0, 0, -0.58}, {0, 0, 0.4}, 0.08f, 0.065f, wood(rgb(0xC98442)));
        s.box({0, 0, 0.22}, {0.6, 0.28, 0.3}, metal(rgb(0x8494AC))).round(0.05f);
        // A band around the head, larger by 0.015 above, below, in front and behind, so that its
        // faces don't fall together with those of the steel.
        s.box({0, 0, 0.205}, {0.16, 0.31, 0.33}, gold).round(0.03f);
    });
}

void soldier(Scene& s)
{
    // Fields that aren't named keep the defaults of Look. The named ones must stand in the order
    // in which Look declares them, or it won't compile.
    head(s, Place(0, 0, 0).turn(-22),
         {.cloth = rgb(0xE0342C),
          .metal = rgb(0x8E9BAB), // lighter steel looks like white hair
          .face = {.smile = 0.8f, .brows = 8},
          .hairdo = fringe,
          .hat = crestedHelmet});
}

void king(Scene& s)
{
    head(s, {0, 0, 0},
         {.hair = rgb(0xB9702C),
          .eyes = rgb(0x2E7FD8),
          .cloth = rgb(0xC82A34),
          .face = {.smile = 0.8f, .brows = 6},
          .hairdo = shortHair,
          .beard = fullBeard,
          .hat = crown});
}

void builder(Scene& s)
{
    head(s, {0, 0, 0},
         {.metal = rgb(0xFFC21E), .face = {.smile = 1, .laughs = true}, .hairdo = fringe, .hat = kettleHat});
}

void friends(Scene& s)
{
    // Further back and 0.18 higher than the other head, and leaning the other way, so that both
    // faces can be seen.
    head(s, Place(0.12, -0.2, 0.14).lean(8),
         {.hair = rgb(0xF2C24E), .eyes = rgb(0x2E7FD8), .face = {.smile = 1, .lashes = true}, .hairdo = bun});
    head(s, Place(-0.12, 0.08, -0.04).lean(-8), {.face = {.smile = 1, .laughs = true}, .hairdo = shortHair});
}

void warFlags(Scene& s)
{
    onBothSides([&](int side) {
        // Both poles cross near the middle while the cloths fly outwards. They are 0.1 apart in
        // depth, more than the 0.08 of their two radii, so they don't run into each other.
        s.group(Place(0, side * 0.05, 0).lean(side * 22.0f), [&] { flag(s, side, side > 0 ? red : blue); });
    });
}

void guildBanner(Scene& s)
{
    const Outline cloth = mirrored({{0.42f, 0.46f}, {0.42f, -0.3f}, {0, -0.6f}});
    rimmed(s, cloth, gold, smooth(rgb(0x8E3FD0), 0.3f));
    s.limb({-0.5, 0.08, 0.46}, {0.5, 0.08, 0.46}, 0.06f, 0.06f, brownWood);
    onBothSides([&](int side) { s.ball({side * 0.54, 0.08, 0.46}, 0.09f, gold); });
    // The outline starts at its foot, so z -0.22 puts it between -0.22 and 0.26, about the middle
    // of the cloth.
    s.plate({0, 0.13, -0.22}, towerShape, 0.08, 0.02, white);
}

void tower(Scene& s)
{
    const Material stone = smooth(rgb(0xC8C4CC), 0.2f);
    // The parts overlap in height so that no gap shows: the wall ends at 0.2, the ledge goes from
    // 0.14 to 0.3, and the merlons start at 0.28.
    s.cone({0, 0, -0.5}, 0.4f, 0.32f, 0.7f, brick(rgb(0xC8C4CC)).withSize(1.3f));
    s.cone({0, 0, 0.14}, 0.4f, 0.44f, 0.16f, stone);
    for (int i = 0; i < 6; ++i)
        s.group(Place(0, 0, 0.28).turn(60.0f * i + 18), [&] {
            // Moved out along x before the group turns it, so six of them make a ring. They reach
            // from 0.27 to 0.43 and stay on the ledge, whose radius is 0.44 at the top.
            s.box({0.35, 0, 0}, {0.16, 0.26, 0.2}, stone);
        });
    // The wall's radius is about 0.37 at this height, so y 0.4 hangs the shield just before it.
    s.group(Place(0.08, 0.4, -0.2).scale(0.5f), [&] { shield(s, gold, blue); });
}

void taskList(Scene& s)
{
    s.group(Place(0, 0, 0).lean(-7), [&] {
        s.box({0, 0, -0.45}, {0.74, 0.05, 0.9}, parchment);
        onBothSides([&](int end) {
            s.limb({-0.34, 0.04, end * 0.46}, {0.34, 0.04, end * 0.46}, 0.105f, 0.105f,
                   smooth(rgb(0xE8C888)));
            onBothSides([&](int side) { s.ball({side * 0.47, 0.04, end * 0.46}, 0.075f, red); });
        });
        // Lower lines are shorter, ending at x 0.22, about 0.12 and about 0.02, which leaves room
        // for the tick at the lower corner.
        for (const double z : {0.2, 0.03, -0.14})
            s.limb({-0.24, 0.02, z}, {0.1 + z * 0.6, 0.02, z}, 0.03f, 0.03f, inkLine);
    });
    s.group(Place(0.27, 0.22, -0.14).scale(0.62f), [&] { s.plate({0, 0, 0}, tickShape, 0.18, 0.1, green); });
}

void calendar(Scene& s)
{
    s.group(Place(0, 0, 0).lean(6), [&] {
        s.box({0, 0, -0.5}, {0.94, 0.16, 0.8}, white).round(0.07f);
        s.box({0, 0, 0.18}, {0.98, 0.2, 0.28}, red).round(0.07f);
        onBothSides([&](int side) {
            s.limb({side * 0.25, 0.1, 0.36}, {side * 0.25, 0.06, 0.54}, 0.06f, 0.06f, gold);
        });
        s.plate({0, 0.1, -0.17}, starOutline(5, 0.33f, 0.16f), 0.16, 0.16, gold);
    });
}

void stall(Scene& s)
{
    s.box({0, 0, -0.52}, {0.92, 0.4, 0.32}, boards.lying());
    s.box({0, -0.2, -0.3}, {0.84, 0.04, 0.6}, smooth(rgb(0x5A3020)));
    onBothSides([&](int side) {
        s.limb({side * 0.42, 0.14, -0.3}, {side * 0.42, 0.14, 0.3}, 0.045f, 0.045f, brownWood);
    });
    for (int i = -2; i <= 2; ++i) {
        // i % 2 is -1 or 1 for the odd stripes, and both count as true, so those are white, and
        // the middle and the outer ones red.
        const Material& stripe = i % 2 ? white : red;
        // Stripes spread from 0.16 apart at the back to 0.215 at the front. Their radius grows
        // from 0.095 to 0.12, so neighbours always overlap and the roof stays closed.
        s.limb({i * 0.16, -0.05, 0.5}, {i * 0.215, 0.22, 0.25}, 0.095f, 0.12f, stripe);
    }
    brilliant(s, {-0.16, 0.26, -0.27}, 0.23, gem(rgb(0x4FC3FF)));
    coinFacing(s, {0.24, 0.27, -0.16}, 0.19, gold);
}

void lantern(Scene& s)
{
    const Material paper = smooth(rgb(0xF0303E), 0.5f);
    // Five balls make the ribbed body. Outer ones are narrower and lower but reach further: the
    // edges are at 0.3, 0.38 and 0.46 from the middle, so each leaves a rib showing.
    for (int rib = -2; rib <= 2; ++rib)
        s.ball({rib * 0.13, 0, 0}, {0.3 - 0.05 * std::abs(rib), 0.4, 0.37 - 0.03 * std::abs(rib)}, paper);
    for (const double z : {-0.42, 0.31})
        s.cone({0, 0, z}, 0.22f, 0.22f, 0.11f, gold).round(0.03f);
    s.limb({0, 0, 0.42}, {0, 0, 0.6}, 0.04f, 0.04f, gold);
    s.limb({0, 0, -0.42}, {0, 0, -0.74}, 0.05f, 0.09f, smooth(rgb(0xFFC83A), 0.4f));
    s.plate({0, 0.38, -0.02}, starOutline(5, 0.2f, 0.1f), 0.1, 0.1, gold);
}

void cog(Scene& s)
{
    const Material steel = metal(rgb(0xB4C2D4));
    s.group(Place(0, 0, 0).tilt(-8), [&] {
        around(s, {0, 0, 0}, 8, [&](int) {
            // The foot of a tooth is at 0.3, inside the disc of radius 0.41, so the tooth grows
            // out of it without a seam and stands out by 0.15.
            s.block({0, 0, 0.3}, {0.27, 0.2, 0.26}, {0.17f, 0.18f}, steel).round(0.03f);
        });
        disc(s, {0, 0, 0}, 0.41, 0.22, steel).round(0.04f);
        hoop(s, {0, 0.11, 0}, 0.19, 0.06, gold);
        // A dark disc that passes for a hole, without anything being cut out. The gold hoop
        // reaches inwards to 0.13 and so covers its edge at 0.16.
        disc(s, {0, 0.03, 0}, 0.16, 0.2, smooth(rgb(0x2A3450)));
    });
}

void knapsack(Scene& s)
{
    const Material bag = smooth(rgb(0xB86E34), 0.25f), flap = smooth(rgb(0x86461F), 0.25f);
    s.box({0, 0, -0.5}, {0.84, 0.5, 0.8}, bag).round(0.2f);
    // The layers come forward step by step: the bag ends at y 0.25, the flap at 0.3, the straps at
    // 0.315 and the buckles at 0.345. Making one of them thicker can hide the next.
    s.box({0, 0.04, -0.12}, {0.88, 0.52, 0.44}, flap).round(0.15f);
    s.limb({-0.38, 0, 0.42}, {0.38, 0, 0.42}, 0.15f, 0.15f, smooth(rgb(0x3FA850)));
    onBothSides([&](int side) {
        s.box({side * 0.45, 0, -0.44}, {0.18, 0.3, 0.36}, flap).round(0.07f);
        s.box({side * 0.22, 0.29, -0.3}, {0.11, 0.05, 0.5}, parchment);
        s.box({side * 0.22, 0.31, -0.17}, {0.19, 0.07, 0.16}, gold).round(0.03f);
        // A ring lies flat, as on the rim of the trophy. Leaning it by 90 stands it up around the
        // rolled blanket, which runs along x.
        s.ring({side * 0.22, 0, 0.42}, 0.145f, 0.035f, parchment).lean(90);
    });
}

void trophy(Scene& s)
{
    s.box({0, 0, -0.56}, {0.56, 0.4, 0.17}, smooth(rgb(0x86461F), 0.4f)).round(0.03f);
    // Foot, bowl and rim flow into one another here; the ring, the handles and the base stay
    // outside to keep their edges.
    s.melt(0.08f, [&] {
        s.cone({0, 0, -0.4}, 0.2f, 0.05f, 0.2f, gold);
        s.ball({0, 0, 0.1}, {0.31, 0.31, 0.33}, gold);
        s.cone({0, 0, 0.12}, 0.31f, 0.37f, 0.36f, gold);
    });
    s.ring({0, 0, 0.48}, 0.36f, 0.045f, gold);
    // The bowl is solid, so this brown lid just inside the ring stands for its hollow.
    s.cone({0, 0, 0.47}, 0.32f, 0.32f, 0.035f, smooth(rgb(0x9A5410)));
    onBothSides([&](int side) {
        // Both ends lie inside the gold, at x 0.33 where the cup is about 0.35 wide and at 0.22
        // where it is about 0.27, so no open end can be seen.
        bent(s,
             {Vec(side * 0.33, 0, 0.36), {side * 0.68, 0, 0.48}, {side * 0.6, 0, 0}, {side * 0.22, 0, -0.06}},
             0.055, 0.045, gold);
    });
    s.plate({0.06, 0.34, 0.17}, starOutline(5, 0.19f, 0.09f), 0.1, 0.1, red);
}

void speech(Scene& s)
{
    const Outline bubble = curved({{-0.55f, 0.42f},
                                   {0.55f, 0.42f},
                                   {0.55f, -0.3f},
                                   {-0.05f, -0.3f},
                                   {-0.05f, -0.3f},
                                   {-0.38f, -0.55f},
                                   {-0.38f, -0.55f},
                                   {-0.3f, -0.28f},
                                   {-0.3f, -0.28f},
                                   {-0.55f, -0.2f}});
    // The second bubble is the same outline mirrored, further back and higher, so its tail points
    // the other way.
    s.plate({0.2, -0.14, 0.2}, toSide(-1, bubble), 0.14, 0.08, green);
    s.plate({0, 0, 0}, bubble, 0.16, 0.08, white);
    for (const double x : {-0.25, 0.0, 0.25})
        s.ball({x, 0.07, 0.05}, 0.08f, blue);
}

void letter(Scene& s)
{
    s.group(Place(0, 0, 0).lean(-9), [&] {
        s.box({0, 0, -0.37}, {1.08, 0.08, 0.74}, smooth(rgb(0xEBCD94))).round(0.035f);
        // The folds lie on the front of the envelope at y 0.04, each layer nearer than the last.
        // The white flap's point at z -0.12 overlaps the lower fold's at 0.1, and the seal around
        // z -0.05 covers that point.
        s.plate({0, 0.04, 0}, {{-0.52f, -0.35f}, {0.52f, -0.35f}, {0, 0.1f}}, 0.04, 0, parchment);
        s.plate({0, 0.08, 0}, {{-0.53f, 0.36f}, {0.53f, 0.36f}, {0, -0.12f}}, 0.05, 0, white);
        disc(s, {0, 0.12, -0.05}, 0.17, 0.07, red).round(0.03f);
        hoop(s, {0, 0.16, -0.05}, 0.1, 0.022, red);
    });
}

void royalCrown(Scene& s)
{
    s.group(Place(0, 0, 0).turn(78).lean(8), [&] { crown(s, {.cloth = rgb(0xC82A34)}); });
}

void treasureMap(Scene& s)
{
    // Turned by 20 one way and the other to look folded. A panel of 0.36 turned like this is about
    // 0.34 wide, so at 0.33 apart they just meet.
    for (const int i : {-1, 0, 1})
        s.box({i * 0.33, 0, -0.42}, {0.36, 0.04, 0.84}, parchment).turn(i == 0 ? -20 : 20);
    for (const Point at : {Point{-0.36f, -0.26f}, {-0.24f, -0.12f}, {-0.08f, -0.14f}, {0.04f, -0.02f}})
        s.ball({at.x, 0.06, at.y}, 0.045f, inkLine);
    s.ball({-0.28, 0.03, 0.2}, {0.14, 0.06, 0.12}, green);
    s.group(Place(0.26, 0.1, 0.16).scale(0.4f), [&] { cross(s); });
}

void arrowUp(Scene& s)
{
    s.plate({0, 0, 0}, mirrored({{0.22f, -0.5f}, {0.22f, 0}, {0.52f, 0}, {0, 0.56f}}), 0.24, 0.1, green);
}

void arrowsAhead(Scene& s)
{
    // The second is 0.1 nearer and starts at x 0.46, before the first ends at 0.6, so it overlaps
    // the first one's point.
    for (const int i : {0, 1})
        s.plate({0.46 * i, 0.1 * i, 0}, {{0, 0.44f}, {0.6f, 0}, {0, -0.44f}}, 0.22, 0.1, gold);
}

void information(Scene& s)
{
    hoop(s, {0, 0, 0}, 0.48, 0.06, gold);
    s.ball({0, 0, 0}, {0.48, 0.1, 0.48}, white);
    s.ball({0, 0.1, 0.24}, 0.085f, blue);
    s.limb({0, 0.09, 0.02}, {0, 0.09, -0.25}, 0.08f, 0.08f, blue);
}

void tick(Scene& s) { s.plate({0, 0, 0}, tickShape, 0.22, 0.09, green); }

void cross(Scene& s)
{
    const Outline plus = mirrored(
        {{0.15f, 0.55f}, {0.15f, 0.15f}, {0.55f, 0.15f}, {0.55f, -0.15f}, {0.15f, -0.15f}, {0.15f, -0.55f}});
    // Drawn as an upright plus and then turned by 45, which brings it to about 0.99 in height and
    // width.
    s.plate({0, 0, 0}, plus, 0.22, 0.09, red).lean(45);
}

} // namespace qv::items::menu
