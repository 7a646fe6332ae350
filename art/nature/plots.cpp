/*
 * Builds the pictures of plots of land: ten woods, the ground below them and a sales board. A wood
 * is a function that fills a Scene, and the chapter pairs it with the camera of wholePlot, while
 * the ground is painted point by point as a flat picture. Plain woods consist of forest alone; the
 * special ones put boulders, an old tree, water or pillars into a clearing that forest leaves
 * open. Each wood passes its own seed to forest, from which positions, sizes and kinds follow.
 */
#include "art/book.h"
#include "art/nature/daylight.h"
#include "art/nature/soil.h"
#include "art/nature/trees.h"
#include "art/noise.h"

#include <algorithm>
#include <array>
#include <tuple>

namespace qv
{

namespace
{

constexpr double side = 6; // tiles

/// Its middle is that of the plot.
Camera wholePlot()
{
    Camera camera = inDaylight(cityCamera());
    camera.exposure = 1.05f; // darker than the city
    // The plot is 6 * 122.8 = 736.8 points wide, so 60 remain at either side for crowns that
    // overhang.
    camera.size = {side * 122.8f + 120, 760};
    return camera;
}

// The second number keeps the draws for one tree apart: 1 is its size, 2 its colour, 3 and 4 its
// position, 5 its kind.
float chance(int i, int seed) { return hashed(i, seed, 311); }

enum class Tree { Pine, Oak, Birch, Poplar, Maple };

void plantTree(Scene& s, Tree tree, Vec at, int seed)
{
    const double size = 0.85 + 0.3 * chance(seed, 1);
    // Squat, so that their crowns close and yet hide little of the city behind them.
    const Place sunk(at - Vec(0, 0, 0.3));
    switch (tree) {
    case Tree::Pine:
        return pine(s, at, 2.7 * size, seed);
    case Tree::Oak:
        return leafTree(s, sunk, 2.5 * size, mix(rgb(0x3E8C2C), rgb(0x6CAC30), chance(seed, 2)), seed);
    case Tree::Maple:
        return leafTree(s, sunk, 2.3 * size, mix(rgb(0xE0602A), rgb(0xF0982E), chance(seed, 2)), seed);
    case Tree::Birch:
        return birch(s, at, 2.5 * size, seed);
    case Tree::Poplar:
        return poplar(s, at, 2.9 * size, seed);
    }
}

/// Fills the plot with trees, most of them of one kind. Around a `clearing` of this radius, and before it,
/// only bushes grow.
void forest(Scene& s, int seed, Tree most, Tree some, float clearing = 0)
{
    constexpr int rows = 4;
    for (int i = 0; i < rows * rows; ++i) {
        // A wood uses 16 of the 50 numbers of its seed, so two seeds share no tree.
        const int own = seed * 50 + i;
        // The grid stands at -2.13, -0.71, 0.71 and 2.13, moved by up to 0.3. Trunks thus stay
        // within 2.43 of the middle on each axis, while the plot reaches to 3.
        const Vec at{(i % rows - 1.5) * 1.42 + 0.6 * (chance(own, 3) - 0.5),
                     (i / rows - 1.5) * 1.42 + 0.6 * (chance(own, 4) - 0.5), 0};
        if (length(at) < clearing)
            continue;
        // Larger x + y is nearer to the viewer, so this is the strip in front of the clearing. For
        // a clearing of 1.3 it takes x - y up to 1.69 either way: the spot around {2.13, 2.13}
        // gets a bush instead of a tree that would hide the middle.
        if (clearing > 0 && at.x + at.y > 0 && std::abs(at.x - at.y) < clearing * 1.3f) {
            bush(s, at, 0.5, rgb(0x4E9630), own);
            continue;
        }
        plantTree(s, chance(own, 5) < 0.25f ? some : most, at, own);
        // The last column and row face the viewer. The bush moves 0.65 along that edge, about half
        // the distance between trees, and 0.3 outwards. A wood without a clearing gets seven, as
        // the corner belongs to both.
        if (i % rows == rows - 1 || i / rows == rows - 1) // undergrowth, where it is seen
            bush(s, at + (i % rows == rows - 1 ? Vec(0.3, -0.65, 0) : Vec(-0.65, 0.3, 0)), 0.38,
                 rgb(0x4E9630), own);
    }
}

void rocks(Scene& s)
{
    forest(s, 4, Tree::Pine, Tree::Oak, 1.3f);
    boulder(s, {0.1, 0.1, 0}, 1.15, 1);
    boulder(s, Place(1.3, 1.4, 0).turn(70), 0.6, 2);
}

void oldOak(Scene& s)
{
    forest(s, 5, Tree::Oak, Tree::Pine, 1.3f);
    leafTree(s, Place(0.1, 0.1, -0.3), 3.5, rgb(0x4C9630), 3);
    toadstools(s, Place(1.5, 1.4, 0).scale(1.8f));
}

void pond(Scene& s)
{
    // The water starts 0.01 higher than the sand and is as thick, so it covers the sand but for a
    // rim. The sand reaches 1.83 from the plot's middle, which the clearing of 1.9 below encloses.
    s.cone({0.2, 0.2, -0.06}, 1.55f, 1.5f, 0.1f, smooth(rgb(0xD9C48E)));
    s.cone({0.2, 0.2, -0.05}, 1.36f, 1.34f, 0.1f, smooth(rgb(0x4FB6DC), 0.9f));
    for (int i = 0; i < 13; ++i) {
        // A thirteenth of a full turn. Steps 1, 4, 7 and 10 get reeds, the other nine a stone.
        const float angle = static_cast<float>(i) * 0.4833f;
        const Vec at{0.2 + std::cos(angle) * 1.5, 0.2 + std::sin(angle) * 1.5, 0};
        if (i % 3 == 1)
            reeds(s, at, i);
        else
            s.ball(at, {0.2, 0.17, 0.13}, rock(rgb(0xB4ADA6)));
    }
    for (const Vec at : {Vec(0.7, -0.3, 0.06), Vec(0.9, 0.1, 0.06), Vec(-0.3, 0.8, 0.06)})
        s.cone(at, 0.15f, 0.15f, 0.02f, smooth(rgb(0x5DB04A), 0.4f));
    s.ball({0.72, -0.26, 0.13}, {0.08, 0.08, 0.06}, smooth(rgb(0xFFB6D8), 0.4f));
    forest(s, 7, Tree::Oak, Tree::Poplar, 1.9f);
}

void ruin(Scene& s)
{
    const Material stone = brick(rgb(0xB7B2A6)), ivy = leaf(rgb(0x6A9E38));
    // Two rows of pillars meet in the far corner and crumble towards the viewer, from 1.6 down to
    // 0.5 and 0.4. Three are higher than 1 and carry a capital.
    for (const auto& [x, y, high] : {std::array{-1.4, -1.4, 1.6},
                                     {0.2, -1.4, 1.1},
                                     {1.7, -1.4, 0.5},
                                     {-1.4, 0.3, 1.2},
                                     {-1.4, 1.8, 0.4}}) {
        s.cone({x, y, 0}, 0.36f, 0.32f, 0.14f, stone);
        s.cone({x, y, 0.1}, 0.25f, 0.22f, static_cast<float>(high), stone);
        if (high > 1)
            s.box({x, y, high + 0.08}, {0.62, 0.62, 0.14}, stone);
        s.melt(0.06, [&, x = x, y = y, high = high] {
            s.ball({x + 0.14, y + 0.14, high * 0.3}, {0.17, 0.17, high * 0.34}, ivy);
            s.ball({x + 0.2, y, 0.08}, {0.26, 0.26, 0.14}, ivy);
        });
    }
    s.box({-0.6, -1.4, 1.68}, {2, 0.4, 0.26}, stone).lean(9);
    s.group(Place(1.2, 0.9, 0.22).turn(35).lean(90), [&] {
        s.cone({0, 0, -0.7}, 0.24f, 0.22f, 1.5f, stone);
    });
    for (const Vec at : {Vec(0.1, 0.1, 0), Vec(0.5, 2.1, 0), Vec(2.2, 0.2, 0), Vec(-0.5, 1.4, 0)})
        boulder(s, at, 0.22, static_cast<int>(at.y * 5));
    forest(s, 9, Tree::Pine, Tree::Oak, 1.9f);
}

/// Wild ground that fades towards its edges, where a rope of stones marks the plot.
void wildGround(Drawing& d)
{
    const float tile = 122.8f, width = d.size().width;
    paintGround(d, [=](Point at) {
        const float across = (at.x - width / 2) / tile, down = at.y / tile * 2;
        const Point place{down + across, down - across};
        // Tiles to the nearest side: 3 in the middle of the picture, below 0 in its corners, which
        // stay transparent.
        const float edge = std::min(
            {place.x, place.y, static_cast<float>(side) - place.x, static_cast<float>(side) - place.y});
        if (edge <= 0)
            return Layer{};
        const float ragged = edge + 0.5f * (clouds(place.x * 1.3f, place.y * 1.3f, 313, 2) - 0.5f);
        const float damp = clouds(place.x / 1.1f, place.y / 1.1f, 317, 2);
        // Noise alone could leave half the cover at the border: with clouds at 1, edge 0 gives
        // ragged 0.25. The last factor brings the cover to 0 there, so the ground does not end in
        // a hard line.
        Layer ground{grassAt(place, at * 0.6f, 1) * (0.8f + 0.14f * damp),
                     0.94f * eased(0.08f, 0.42f, ragged) * eased(0, 0.1f, edge)};
        return ground;
    });
}

/// "Land for sale": a board on two posts, with a coin and a spade.
void forSale(Scene& s)
{
    const Material post = wood(rgb(0x8A5530)), gold = metal(rgb(0xF2B632));
    s.group(Place(0, 0, 0).turn(-45), [&] { // faces the viewer
        for (const int end : {-1, 1}) {
            s.limb({end * 0.62, 0, 0}, {end * 0.62, 0, 1.5}, 0.085f, 0.075f, post);
            s.ball({end * 0.62, 0, 1.56}, 0.1f, gold);
        }
        s.box({0, 0.06, 0.62}, {1.7, 0.12, 0.86}, plank(rgb(0xC98B4E)).lying()).round(0.04f);
        s.box({0, 0.1, 0.69}, {1.5, 0.1, 0.72}, plank(rgb(0xE8B878)).lying()).round(0.03f);
        s.group(Place(-0.05, 0.24, 1.02).lean(50), [&] { // an axe: this wood can go
            s.limb({0, 0, -0.62}, {0, 0, 0.36}, 0.06f, 0.055f, wood(rgb(0xA8542A)));
            s.plate({0.02, 0.02, 0.2},
                    curved({{0, 0.16f},
                            {0, 0.16f},
                            {0.3f, 0.3f},
                            {0.3f, 0.3f},
                            {0.38f, 0},
                            {0.3f, -0.3f},
                            {0.3f, -0.3f},
                            {0, -0.14f},
                            {0, -0.14f}}),
                    0.12, 0.06, metal(rgb(0xC4D0E0)));
        });
        s.group(Place(0.98, 0.25, 0.05).lean(12), [&] { // a spade
            s.limb({0, 0, 0.3}, {0, 0, 1.0}, 0.04f, 0.04f, post);
            s.box({0, 0, 0}, {0.26, 0.06, 0.36}, metal(rgb(0x9AA6B5))).round(0.05f);
            s.limb({-0.12, 0, 1.0}, {0.12, 0, 1.0}, 0.045f, 0.045f, post);
        });
    });
    for (const Vec at : {Vec(-0.65, 0.55, 0), Vec(0.35, -0.75, 0)})
        flowers(s, at, rgb(0xFFE25A), static_cast<int>(at.x * 9));
    s.ball({0.8, -0.2, 0}, {0.24, 0.2, 0.14}, rock(rgb(0xB4ADA6)));
}

const Chapter plots([](Book& book) {
    const auto plain = [](int seed, Tree most, Tree some) {
        return [=](Scene& s) { forest(s, seed, most, some); };
    };
    const std::function<void(Scene&)> woods[] = {plain(1, Tree::Pine, Tree::Pine),
                                                 plain(2, Tree::Oak, Tree::Oak),
                                                 plain(3, Tree::Oak, Tree::Birch),
                                                 rocks,
                                                 oldOak,
                                                 plain(6, Tree::Pine, Tree::Maple),
                                                 pond,
                                                 plain(8, Tree::Oak, Tree::Poplar),
                                                 ruin,
                                                 plain(10, Tree::Pine, Tree::Oak)};
    // The position in the list makes the file name, ext_tree1 to ext_tree10, so reordering the
    // woods would swap their pictures.
    int number = 0;
    for (const auto& wood : woods)
        book.add("build_exland", "build_exland_ext_tree" + std::to_string(++number) + ".png",
                 {wholePlot(), wood});
    book.add("build_exland", "common_build_ext_bg.png", {{side * 122.8f, side * 61.4f}, wildGround});
    // The game shows the one and asks the other where it is opaque.
    book.add("build_exland", "ext_new.png", {inDaylight(cityCamera()), forSale});
    // Camera and scene have to match those of the picture above, or the opaque area would differ
    // from what is shown.
    book.add("build/exland/build_ext_new.png", {inDaylight(cityCamera()), forSale});
});

} // namespace

} // namespace qv
