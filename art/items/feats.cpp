/*
 * Builds 25 skill pictures, each from a function that piles simple solids into a scene. The
 * functions share a few materials and small helpers, and use y, which runs towards the viewer, to
 * decide what covers what. The table feats pairs each function with the colour of its background.
 * The chapter at the end walks that table, wraps each function in a recipe under one common camera
 * and hands it to the book with the slot behind it. A row's position in the table sets the name of
 * its picture, so the order matters.
 */
#include "art/figures/strokes.h"
#include "art/figures/wardrobe.h"
#include "art/items/kit.h"
#include "art/items/menu_things.h"
#include "art/theme/slot.h"
#include "base/text.h"

namespace qv::items
{

namespace
{

using namespace menu;

const Material ice = smooth(rgb(0xA8E8FF), 0.9f), snow = smooth(rgb(0xF4FBFF), 0.4f),
               ivory = smooth(rgb(0xF6E8C8), 0.4f), dark = smooth(rgb(0x2A1830)),
               steel = metal(rgb(0xC4D0E0));

/// A crystal that stands on `at`.
void shard(Scene& s, const Place& at, float high, const Material& material = ice)
{
    // Two blocks stacked at 62% of the height: the lower one widens from 0.2 to 0.3 of the height,
    // the upper one starts with that same width and closes to a point. With high 0.9 they meet at
    // about 0.56, both 0.27 wide. Change the two widths together, or a step appears at the joint.
    s.group(at, [&] {
        s.block({0, 0, 0}, {high * 0.2, high * 0.2, high * 0.62}, {0.3f * high, 0.3f * high}, material);
        s.block({0, 0, high * 0.62}, {high * 0.3, high * 0.3, high * 0.38}, {0, 0}, material);
    });
}

void flake(Scene& s, Vec at, double size)
{
    // Six arms, 60 degrees apart, each drawn as if it stood upright. The twigs leave the arm at
    // 0.55 of its length and end at 0.85, so the tip of the arm stays the outermost point.
    around(s, at, 6, [&](int) {
        const float thin = static_cast<float>(size * 0.09);
        s.limb({0, 0, 0}, {0, 0, size}, thin, thin, snow);
        onBothSides([&](int side) {
            s.limb({0, 0, size * 0.55}, {side * size * 0.28, 0, size * 0.85}, thin, thin, snow);
        });
    });
}

void eyes(Scene& s, Vec at, double apart, double size, Color color)
{
    // The parameter apart is measured from the middle to one eye, so the two eyes are twice that
    // far from each other: 0.18 puts them 0.36 apart.
    onBothSides(
        [&](int side) { s.ball(at + Vec(side * apart, 0, 0), static_cast<float>(size), glow(color)); });
}

void hammer(Scene& s, const Place& at)
{
    s.group(at, [&] {
        s.limb({0, 0, -0.5}, {0, 0, 0.4}, 0.06f, 0.055f, wood(rgb(0xC98442)));
        s.box({0, 0, 0.26}, {0.46, 0.26, 0.28}, steel).round(0.05f);
        // The band is a little deeper and higher than the steel head, 0.29 to 0.26 and 0.3 to
        // 0.28. With equal sizes their faces would coincide and the gold would not stand out.
        s.box({0, 0, 0.25}, {0.13, 0.29, 0.3}, gold).round(0.03f);
    });
}

// Each is the skill of one hero, in the order of their numbers.

void sunGate(Scene& s)
{
    // The light of the doorway is a disc on a box. The box ends at z 0.1, the middle of the disc,
    // and is 0.7 wide against a diameter of 0.72, so the two read as one opening with a round top.
    disc(s, {0, -0.06, 0.1}, 0.36, 0.06, glow(rgb(0xFFE870)));
    s.box({0, -0.06, -0.5}, {0.7, 0.06, 0.6}, glow(rgb(0xFFE870)));
    bent(s, {Vec(-0.42, 0, -0.1), {-0.42, 0, 0.66}, {0.42, 0, 0.66}, {0.42, 0, -0.1}}, 0.1, 0.1, gold);
    // The pillars reach from -0.56 to -0.06 and so overlap the ends of the arch, which start at
    // -0.1. The feet overlap the pillars in the same way.
    onBothSides([&](int side) {
        s.cone({side * 0.42, 0, -0.56}, 0.11f, 0.1f, 0.5f, gold);
        s.box({side * 0.42, 0, -0.62}, {0.3, 0.3, 0.12}, gold);
    });
    // Five rays fan out around a point just below the middle of the disc. Each starts 0.6 away
    // from it, outside the light, and narrows to an edge.
    for (const float lean : {-64.0f, -32.0f, 0.0f, 32.0f, 64.0f})
        s.group(Place(0, 0, 0.04).lean(lean), [&] {
            s.block({0, 0, 0.6}, {0.14, 0.08, 0.24}, {0, 0.04f}, gold);
        });
}

void iceSplinters(Scene& s)
{
    // The first row names the type, std::array of three doubles, and the others take it over as
    // bare braces. This is why lean and high must be cast to float afterwards.
    for (const auto& [x, lean, high] : {std::array{-0.3, -34.0, 0.9}, {0.3, 34.0, 0.9}, {0.0, 0.0, 1.25}})
        shard(s, Place(x, 0, 0).lean(static_cast<float>(lean)), static_cast<float>(high));
}

void ringOfFrost(Scene& s)
{
    hoop(s, {0, 0, 0}, 0.42, 0.1, ice);
    // The group turns around the middle of the hoop, and the shard stands 0.42 up from there,
    // which is the hoop's radius. So each of the eight grows outwards from the hoop, with its tip
    // at 0.82.
    for (int i = 0; i < 8; ++i)
        s.group(Place(0, 0, 0).lean(45.0f * static_cast<float>(i)),
                [&] { shard(s, Place(0, 0, 0.42), 0.4f); });
    flake(s, {0, 0.05, 0}, 0.26);
}

void oathlight(Scene& s)
{
    // Long and short rays alternate: even ones are 0.52 long, odd ones 0.34. They start 0.24 from
    // the middle and lie at y -0.2, behind the sword. The count must stay even, or two long rays
    // end up side by side.
    around(s, {0, -0.2, 0.06}, 8, [&](int i) {
        s.block({0, 0, 0.24}, {0.16, 0.05, i % 2 ? 0.34 : 0.52}, {0.01f, 0.02f}, glow(rgb(0xFFE45A)));
    });
    sword(s, Place(0, 0.1, -0.24), 1.2, smooth(rgb(0xFFFFFF), 0.6f), gold);
}

void bannerOfTheRealm(Scene& s)
{
    s.limb({-0.46, 0, -0.8}, {-0.46, 0, 0.66}, 0.055f, 0.055f, brownWood);
    s.ball({-0.46, 0, 0.74}, 0.1f, gold);
    // Five corners of the cloth, the notch on the right among them, are listed twice, the points
    // between them once. Move both entries of a corner together. The cloth starts at x -0.44,
    // inside the pole, so that no gap shows.
    s.plate({-0.44, 0, 0.6},
            curved({{0, 0},
                    {0, 0},
                    {0.4f, 0.08f},
                    {0.7f, -0.06f},
                    {1, 0},
                    {1, 0},
                    {0.78f, -0.36f},
                    {0.78f, -0.36f},
                    {1, -0.74f},
                    {1, -0.74f},
                    {0.7f, -0.8f},
                    {0.4f, -0.66f},
                    {0, -0.74f},
                    {0, -0.74f}}),
            0.1, 0.08, blue);
    star(s, {-0.02, 0.1, 0.24}, 0.25, 0.1, gold);
}

void rainOfStars(Scene& s)
{
    // The tail runs from the star up to the right and thins to 0.01, so the star seems to fall to
    // the lower left. For the first row it goes from (-0.3, -0.3) to about (0.2, 0.31). It lies
    // behind the star in y.
    for (const auto& [x, z, size] : {std::array{-0.3, -0.3, 0.36}, {0.28, -0.02, 0.3}, {-0.14, 0.42, 0.24}}) {
        s.limb({x, -0.06, z}, {x + size * 1.4, -0.06, z + size * 1.7}, static_cast<float>(size * 0.34), 0.01f,
               glow(rgb(0xFFC44A)));
        star(s, {x, 0.08, z}, size, 0.14, smooth(rgb(0xFFF0A0), 0.5f));
    }
}

void springOfLife(Scene& s)
{
    const Material water = smooth(rgb(0x49BDF2), 0.95f);
    // A ball and a limb that tapers upwards make the drop; they share one melt, so that they join
    // without a hard edge.
    s.melt(0.1, [&] {
        s.ball({0, 0, -0.16}, 0.38f, water);
        s.limb({0, 0, 0}, {0, 0, 0.64}, 0.24f, 0.01f, water);
    });
    heart(s, {0, 0.36, -0.14}, 0.4, glow(rgb(0xF4FFE0)));
    onBothSides([&](int side) {
        s.plate({side * 0.24, 0.2, -0.56}, leafOutline(0.3f, 0.62f), 0.08, 0.04, green).lean(side * 62.0f);
    });
}

void hornOfTheWoods(Scene& s)
{
    horn(s);
    for (const auto& [x, lean] : {std::pair{-0.2, -30.0f}, {0.0, 18.0f}})
        s.plate({x, 0.24, -0.42}, leafOutline(0.26f, 0.5f), 0.07, 0.04, green).lean(lean);
}

void stampede(Scene& s)
{
    const Material fell = smooth(rgb(0x8A4A26), 0.2f);
    s.melt(0.1, [&] {
        s.ball({0, 0, 0.06}, {0.42, 0.34, 0.38}, fell);
        s.ball({0, 0.3, -0.28}, {0.3, 0.26, 0.24}, smooth(rgb(0xD9A27A), 0.2f));
    });
    // Multiplying x by side mirrors each part. The brows have their inner ends lower than the
    // outer ones, which gives the angry look.
    onBothSides([&](int side) {
        bent(s,
             {Vec(side * 0.3, 0, 0.24),
              {side * 0.85, 0, 0.16},
              {side * 0.92, 0.1, 0.5},
              {side * 0.62, 0.2, 0.78}},
             0.13, 0.02, ivory);
        s.ball({side * 0.2, 0.33, 0.14}, {0.08, 0.05, 0.09}, glow(rgb(0xFFE34A)));
        s.limb({side * 0.08, 0.4, 0.2}, {side * 0.32, 0.32, 0.34}, 0.045f, 0.045f, dark);
        s.ball({side * 0.13, 0.53, -0.22}, {0.06, 0.04, 0.07}, dark);
    });
    // Hangs at the front of the muzzle, which ends at y 0.56. Its top, about z -0.28, comes just
    // below the nostrils.
    hoop(s, {0, 0.55, -0.4}, 0.12, 0.035, gold);
}

void bloodRoar(Scene& s)
{
    const Material fell = smooth(rgb(0x9A3A26), 0.2f);
    s.melt(0.08, [&] {
        s.ball({0, 0, 0}, {0.52, 0.36, 0.54}, fell);
        onBothSides([&](int side) { s.ball({side * 0.4, 0, 0.46}, {0.16, 0.1, 0.16}, fell); });
    });
    // Reaches y 0.44 while the head ends at 0.36, so it shows on the surface instead of vanishing
    // inside. The tongue and teeth lie still further forward for the same reason.
    s.ball({0, 0.24, -0.16}, {0.36, 0.2, 0.34}, smooth(rgb(0x5A0A14), 0.4f)); // the open mouth
    s.ball({0, 0.36, -0.3}, {0.18, 0.12, 0.12}, smooth(rgb(0xF06A7A), 0.5f));
    onBothSides([&](int side) {
        // A lean of 180 turns the block over around its base, so the upper teeth hang from z 0.1
        // down to -0.14. The lower teeth stand upright from -0.46 to -0.28.
        s.block({side * 0.18, 0.42, 0.1}, {0.11, 0.09, 0.24}, {0, 0}, ivory).lean(180);
        s.block({side * 0.2, 0.42, -0.46}, {0.1, 0.09, 0.18}, {0, 0}, ivory);
        s.ball({side * 0.2, 0.34, 0.26}, {0.08, 0.05, 0.07}, glow(rgb(0xFFE34A)));
        s.limb({side * 0.06, 0.38, 0.3}, {side * 0.34, 0.3, 0.42}, 0.05f, 0.05f, dark);
    });
}

void earthsplitter(Scene& s)
{
    const Material ground = rock(rgb(0xA98A68));
    // The glow is 0.4 deep against 0.54 for the ground, so it stays recessed in the crack. At the
    // bottom it is slightly wider than the gap between the halves, which leaves no opening beside
    // it.
    s.block({0, 0, -0.5}, {0.36, 0.4, 0.86}, {0.1f, 0.3f}, glow(rgb(0xFF8A1E)));
    onBothSides([&](int side) {
        s.group(Place(side * 0.36, 0, -0.5).lean(side * 14.0f), [&] {
            s.box({side * 0.04, 0, 0}, {0.5, 0.54, 0.56}, ground).round(0.05f);
            // Starts at 0.54 on a block 0.56 high, so the grass sinks a little into the ground.
            // Both are in one group and lean outwards together.
            s.box({side * 0.06, 0, 0.54}, {0.46, 0.56, 0.12}, smooth(rgb(0x7FC23A))).round(0.04f);
        });
        s.ball({side * 0.26, 0.1, 0.5}, {0.12, 0.1, 0.1}, ground);
    });
    s.ball({0.02, 0.1, 0.66}, {0.14, 0.1, 0.12}, ground);
}

void swampBreath(Scene& s)
{
    const Material gas = smooth(rgb(0x86C83A), 0.5f);
    s.melt(0.12, [&] {
        // The four puffs share one melt and become one cloud. The bubbles further down are outside
        // it and stay separate.
        for (const auto& [x, z, size] :
             {std::array{-0.34, -0.2, 0.3}, {0.32, -0.22, 0.32}, {0.0, 0.1, 0.4}, {0.0, -0.26, 0.34}})
            s.ball({x, 0, z}, static_cast<float>(size), gas);
    });
    onBothSides([&](int side) { s.ball({side * 0.17, 0.38, 0.06}, {0.1, 0.06, 0.13}, dark); });
    s.ball({0, 0.36, -0.22}, {0.13, 0.08, 0.09}, dark);
    for (const auto& [x, z, size] : {std::array{-0.44, 0.36, 0.1}, {0.46, 0.3, 0.13}, {0.14, 0.62, 0.08}})
        s.ball({x, 0.1, z}, static_cast<float>(size), smooth(rgb(0xC8F07A), 0.9f));
}

void callOfTheBones(Scene& s)
{
    onBothSides([&](int side) { // crossed behind
        // The sign of x changes between the two ends, so each bone passes from one side to the
        // other and the pair crosses. At y -0.2 they stay behind the skull.
        const Vec low{-side * 0.6, -0.2, -0.62}, high{side * 0.6, -0.2, 0.1};
        s.limb(low, high, 0.07f, 0.07f, ivory);
        for (const Vec end : {low, high})
            s.ball(end, 0.12f, ivory);
    });
    s.melt(0.08, [&] {
        s.ball({0, 0, 0.16}, {0.46, 0.4, 0.42}, ivory);
        s.box({0, 0.14, -0.42}, {0.44, 0.34, 0.34}, ivory).round(0.08f);
    });
    onBothSides([&](int side) { s.ball({side * 0.18, 0.36, 0.1}, {0.13, 0.08, 0.15}, dark); });
    // Uses the same 0.18 and z 0.1 as the sockets, to sit in their middle, and a larger y to shine
    // in front of the dark. Move the sockets and the eyes together.
    eyes(s, {0, 0.43, 0.1}, 0.18, 0.05, rgb(0x8FFF6A));
    s.block({0, 0.38, -0.14}, {0.1, 0.08, 0.13}, {0.01f, 0.06f}, dark);
    for (const double x : {-0.12, 0.0, 0.12})
        s.box({x, 0.32, -0.42}, {0.025, 0.04, 0.2}, dark);
}

void comeHere(Scene& s)
{
    for (int i = 0; i < 4; ++i) {
        // The links sit at 0.7, 0.5, 0.3 and 0.1, and x is 0.9 of that. Neighbours are about 0.27
        // apart, less than the width of a link, so they reach into each other; the alternating
        // tilt shows one flat and the next on edge.
        const double at = 0.7 - 0.2 * i;
        s.group(Place(at * 0.9, 0, at).lean(45), [&] {
            s.ring({0, 0, 0}, 0.12f, 0.045f, iron).tilt(i % 2 ? 90 : 20);
        });
    }
    bent(s, {Vec(0.02, 0, 0), {-0.5, 0, -0.5}, {-0.1, 0, -1.1}, {0.36, 0, -0.5}}, 0.12, 0.05, steel);
    // The barb starts just below the end of the hook at z -0.5 and comes to a point above it.
    s.block({0.36, 0, -0.54}, {0.2, 0.1, 0.26}, {0, 0}, steel);
    s.ball({0.04, 0, 0.02}, 0.14f, gold);
}

void skinOfIron(Scene& s)
{
    // The head gets no colours of its own, unlike the one in kingsTemper, because it is drawn
    // within a cast of a single metal.
    s.cast(metal(rgb(0x98A6BC)), [&] {
        head(s, {0, 0, 0}, {.face = {.smile = -0.2f, .brows = -12}, .hairdo = shortHair, .beard = fullBeard});
    });
}

void threeHammers(Scene& s)
{
    for (const auto& [x, lean] : {std::pair{-0.3, -34.0f}, {0.3, 34.0f}, {0.0, 0.0f}})
        hammer(s, Place(x, x == 0 ? 0.2 : 0, x == 0 ? 0.1 : -0.04).lean(lean));
}

void flyingSparks(Scene& s)
{
    anvilAndHammer(s);
    // Four points make star take its branch of tapering blocks rather than the cut outline for
    // five.
    for (const auto& [x, z, size] : {std::array{-0.5, 0.3, 0.16}, {0.66, 0.4, 0.14}, {-0.24, 0.56, 0.12}})
        star(s, {x, 0.3, z}, size, 0.06, glow(rgb(0xFFD23E)), 4);
}

void emberDragon(Scene& s)
{
    const Material scales = smooth(rgb(0xC8321E), 0.4f);
    // The turn applies to the head and neck only. The flame comes after the group, so its place is
    // in the scene's own coordinates and must be moved by hand if the turn changes.
    s.group(Place(0, 0, 0).turn(-24), [&] {
        s.melt(0.08, [&] {
            s.ball({0, -0.06, 0.2}, {0.34, 0.36, 0.3}, scales);
            s.limb({0, 0.1, 0.1}, {0, 0.62, -0.06}, 0.24f, 0.18f, scales);
            s.limb({0, -0.2, 0.1}, {0, -0.3, -0.7}, 0.26f, 0.34f, scales);
        });
        onBothSides([&](int side) {
            bent(s,
                 {Vec(side * 0.2, -0.1, 0.4),
                  {side * 0.34, -0.3, 0.66},
                  {side * 0.4, -0.5, 0.8},
                  {side * 0.3, -0.6, 1}},
                 0.1, 0.02, ivory);
            s.ball({side * 0.22, 0.24, 0.26}, {0.08, 0.08, 0.07}, glow(rgb(0xFFE34A)));
            s.ball({side * 0.08, 0.78, 0.04}, 0.04f, dark);
            s.plate({side * 0.3, -0.1, 0.1},
                    toSide(side, {{0, 0}, {0.4f, 0.24f}, {0.3f, 0}, {0.36f, -0.2f}, {0, -0.2f}}), 0.06, 0.03,
                    smooth(rgb(0xF08A2A)));
        });
    });
    flame(s, {0.34, 0.72, -0.62}, 0.6, rgb(0xFF7A1A), rgb(0xFFE070));
}

void firestorm(Scene& s)
{
    // Size is the height of the flame: this one rises from -0.5 to 0.7. The small ones stand
    // further forward and are paler, so they stand out before it.
    flame(s, {0, 0, -0.5}, 1.2, rgb(0xFF5A1A), rgb(0xFFD84A));
    for (const int side : {-1, 1})
        flame(s, {side * 0.48, 0.16, -0.54}, 0.66, rgb(0xFF8A1E), rgb(0xFFF0A0));
}

void threeShadows(Scene& s)
{
    for (const auto& [x, y, size] : {std::array{-0.42, -0.2, 0.82}, {0.42, -0.2, 0.82}, {0.0, 0.2, 1.0}})
        s.group(Place(x, y, -0.6).scale(static_cast<float>(size)), [&] {
            // The size also picks the colour: below 1 the cloak is darker, which marks the two at
            // the back. Shrinking the middle figure below 1 would darken it as well.
            const Material cloak = smooth(size < 1 ? rgb(0x5A3A8A) : rgb(0x7A4AC0), 0.3f);
            s.melt(0.08, [&] {
                s.cone({0, 0, 0}, 0.36f, 0.16f, 0.7f, cloak);
                s.ball({0, 0, 0.82}, {0.27, 0.26, 0.3}, cloak);
                s.limb({0, 0, 1}, {0.06, -0.1, 1.24}, 0.14f, 0.02f, cloak);
            });
            s.ball({0, 0.17, 0.8}, {0.17, 0.12, 0.2}, dark);
            eyes(s, {0, 0.29, 0.82}, 0.07, 0.045, rgb(0xFF7AF0));
        });
}

void whispers(Scene& s)
{
    heart(s, {0, 0, 0}, 1.05, smooth(rgb(0xC04AE0), 0.7f));
    for (int i = 0; i < 7; ++i) {
        // Runs from -1 for the first link over 0 to 1 for the last; dividing by 3.0 avoids integer
        // division. Squared, it pulls the ends back to y 0.16 while the middle stays at 0.3, so
        // the chain bends around the heart.
        const double along = (i - 3) / 3.0;
        s.group(Place(along * 0.5, 0.3 - 0.14 * along * along, along * 0.22), [&] {
            s.ring({0, 0, 0}, 0.1f, 0.038f, silver).tilt(i % 2 ? 90 : 25);
        });
    }
}

void blizzard(Scene& s)
{
    s.melt(0.1, [&] {
        for (const auto& [x, z, size] : {std::array{-0.36, 0.26, 0.24}, {0.36, 0.26, 0.26}, {0.0, 0.4, 0.34}})
            s.ball({x, 0, z}, static_cast<float>(size), smooth(rgb(0x9AB4E0), 0.2f));
    });
    // The three flakes differ in size and height, and lie at y 0.1, a little in front of the
    // clouds' middle plane.
    flake(s, {-0.34, 0.1, -0.26}, 0.22);
    flake(s, {0.32, 0.1, -0.2}, 0.2);
    flake(s, {0.0, 0.1, -0.52}, 0.24);
}

void winterTide(Scene& s)
{
    const Material wave = smooth(rgb(0x3FA8E8), 0.9f);
    bent(s, {Vec(-0.6, 0, -0.5), {-0.5, 0, 0.5}, {0.2, 0, 0.9}, {0.46, 0, 0.14}}, 0.36, 0.08, wave);
    s.ball({0.1, 0, -0.56}, {0.66, 0.3, 0.18}, wave);
    // Foam along the crest: the balls sit near the curling end of the wave, slightly forward.
    for (const auto& [x, z, size] : {std::array{0.46, 0.1, 0.12}, {0.3, 0.4, 0.13}, {0.02, 0.54, 0.12}})
        s.ball({x, 0.08, z}, static_cast<float>(size), snow);
    shard(s, Place(0.2, 0.24, -0.5).lean(16), 0.5f);
    shard(s, Place(0.46, 0.2, -0.52).lean(30), 0.36f);
}

void kingsTemper(Scene& s)
{
    // Designated fields must keep the order in which the struct declares them; a field left out
    // takes its default.
    head(s, {0, 0, 0},
         {.skin = rgb(0xE8684A),
          .hair = rgb(0x8A3A1E),
          .cloth = rgb(0xC82A34),
          .face = {.smile = -1, .brows = -22},
          .hairdo = shortHair,
          .beard = fullBeard,
          .hat = crown});
}

void bellyFlop(Scene& s)
{
    const Material skin = smooth(rgb(0x8AB04A), 0.2f);
    // Body, arms and legs share one melt and one skin. The head is added after it and only
    // overlaps the belly, so its outline stays distinct.
    s.melt(0.06, [&] {
        s.ball({0, 0, 0.1}, {0.5, 0.42, 0.44}, skin);
        onBothSides([&](int side) {
            s.limb({side * 0.4, 0, 0.3}, {side * 0.72, 0, 0.56}, 0.14f, 0.12f, skin);
            s.limb({side * 0.24, 0, -0.2}, {side * 0.44, 0, -0.48}, 0.15f, 0.13f, skin);
        });
    });
    s.ball({0, 0.42, 0.06}, {0.05, 0.03, 0.07}, dark);
    s.ball({0, 0.02, 0.6}, {0.24, 0.22, 0.2}, skin);
    onBothSides([&](int side) {
        s.ball({side * 0.09, 0.22, 0.64}, 0.04f, dark);
        s.block({side * 0.08, 0.22, 0.5}, {0.05, 0.04, 0.1}, {0, 0}, ivory);
        s.block({side * 0.6, 0.1, -0.4}, {0.1, 0.08, 0.34}, {0, 0}, glow(rgb(0xFFD23E))).lean(side * 64.0f);
    });
    // Turned over, it points straight down from -0.42 to -0.72, as the middle one of three glowing
    // spikes below the body.
    s.block({0, 0.1, -0.42}, {0.12, 0.08, 0.3}, {0, 0}, glow(rgb(0xFFD23E))).lean(180);
}

// A plain function pointer and a colour, so that the whole table can be constexpr.
struct Feat {
    void (*show)(Scene&);
    Color field;
};

constexpr Color redField = rgb(0xD8343F), orangeField = rgb(0xE79A1F), violetField = rgb(0x9A4BE0),
                blueField = rgb(0x2F84E0), greenField = rgb(0x4CAF3C), greyField = rgb(0x9A938A);

// The first row becomes skill_30001 and the last skill_30025. Inserting or swapping rows renames
// the pictures after them, so new ones belong at the end.
constexpr Feat feats[] = {
    {sunGate, blueField},        {iceSplinters, blueField},    {ringOfFrost, violetField},
    {oathlight, blueField},      {bannerOfTheRealm, redField}, {rainOfStars, greenField},
    {springOfLife, greenField},  {hornOfTheWoods, greenField}, {stampede, orangeField},
    {bloodRoar, redField},       {earthsplitter, orangeField}, {swampBreath, greenField},
    {callOfTheBones, greyField}, {comeHere, redField},         {skinOfIron, greyField},
    {threeHammers, orangeField}, {flyingSparks, orangeField},  {emberDragon, redField},
    {firestorm, redField},       {threeShadows, greyField},    {whispers, violetField},
    {blizzard, blueField},       {winterTide, blueField},      {kingsTemper, redField},
    {bellyFlop, orangeField}};

const Chapter chapter([](Book& book) {
    // The thing is framed at 76 and centred in a slot of 96, which leaves a margin of 10 on each
    // side.
    constexpr float side = 96, inside = 76;
    Camera camera = itemCamera({inside, inside});
    camera.turn = 78;
    camera.elevation = 12;
    camera.outline = 2.6f;
    camera.exposure = 1.15f;
    for (size_t i = 0; i < std::size(feats); ++i) {
        const Recipe thing = Recipe(camera, feats[i].show).standing(camera, {side / 2, side / 2});
        book.add("icon_skill", concat("skill_", 30001 + i, ".png"),
                 {{side, side},
                  [field = feats[i].field](Drawing& d) {
                      drawSlot(d, {0, 0, side, side}, field);
                  },
                  {thing}});
    }
});

} // namespace

} // namespace qv::items
