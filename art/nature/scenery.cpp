/*
 * Renders a set of small sprites once and sets them on painted land. At the first draw, make turns
 * each recipe from builds into a picture at the scale of that drawing and keeps it with the point
 * where it touches the ground. Each draw then takes the list of places from things, sorted from
 * far to near, and draws the sprites that overlap the picture. A Thing holds an index into the
 * sprites, so the recipes and the Sprites enum must keep the same order.
 */
#include "art/nature/scenery.h"

#include "art/cores.h"
#include "art/nature/country.h"
#include "art/nature/daylight.h"
#include "art/nature/trees.h"
#include "art/noise.h"

#include <algorithm>
#include <optional>

namespace qv
{

namespace
{

const Material board = plank(rgb(0xB5743F)), post = wood(rgb(0x8A5530));

/// Of wood, along y, over the river.
void bridge(Scene& s)
{
    constexpr int spans = 9;
    constexpr double length = 7.6, wide = 2.1;
    // A parabola: 0.12 at both ends, 0.87 in the middle.
    const auto high = [](double part) { return 0.12 + 0.75 * (1 - (2 * part - 1) * (2 * part - 1)); };
    for (int i = 0; i < spans; ++i) {
        const double from = static_cast<double>(i) / spans, to = (i + 1.0) / spans;
        const Vec a{0, (from - 0.5) * length, high(from)}, b{0, (to - 0.5) * length, high(to)};
        // Each span is a straight piece turned to its own slope, in degrees. The first rises 0.296
        // over 0.844, which is about 19 degrees.
        const float tip = std::atan2(b.z - a.z, b.y - a.y) * 57.2958f;
        s.group(Place(mix(a, b, 0.5f)).tilt(-tip), [&] {
            // 0.06 longer than its span, so that no gap opens at the bends.
            s.box({0, 0, -0.12}, {wide, length / spans + 0.06, 0.12}, board.lying());
        });
        for (const int side : {-1, 1}) {
            const Vec rail{side * wide / 2, 0, 0.5};
            s.limb(a + rail, b + rail, 0.05f, 0.05f, post);
            if (i % 2 == 0)
                s.limb(a + Vec(rail.x, 0, -0.6), a + Vec(rail.x, 0, 0.56), 0.075f, 0.075f, post);
        }
    }
    // The posts above stand at the beginning of every other span. No span begins at the far end,
    // so it gets its own pair here.
    for (const int side : {-1, 1})
        s.limb({side * wide / 2, length / 2, 0}, {side * wide / 2, length / 2, 0.7}, 0.075f, 0.075f, post);
}

/// Into the lake, along x, with a boat.
void pier(Scene& s)
{
    s.box({0, 0, 0.22}, {4.6, 1.2, 0.1}, board);
    for (const double x : {-1.4, 0.0, 1.4, 2.25})
        for (const int side : {-1, 1})
            s.limb({x, side * 0.6, -0.2}, {x, side * 0.6, 0.55}, 0.08f, 0.08f, post);
    s.group(Place(1.6, 1.5, 0).turn(8), [&] {
        s.ball({0, 0, 0.12}, {1, 0.42, 0.26}, plank(rgb(0xA8502E)).lying());
        s.ball({0, 0, 0.32}, {0.78, 0.29, 0.1}, smooth(rgb(0x5A3018)));
        for (const double x : {-0.3, 0.3})
            s.box({x, 0, 0.32}, {0.16, 0.66, 0.05}, board);
    });
}

/// Of whatever nation the farmer is.
void barn(Scene& s)
{
    constexpr double wide = 2.4, deep = 3.2, high = 1.3, roof = 1.15;
    const Material walls = plank(rgb(0xB04A36)), trim = wood(rgb(0xF2E4CC)), straw = fur(rgb(0xD9AE52));
    s.box({0, 0, 0}, {wide, deep, high}, walls);
    s.block({0, 0, high}, {wide, deep, roof * 0.9}, {0, static_cast<float>(deep)}, walls);
    for (const int side : {-1, 1}) // the ridge runs along y
        s.box({side * wide * 0.27, 0, high + roof * 0.42}, {1.8, deep + 0.4, 0.16}, straw)
            .lean(static_cast<float>(side) * 42)
            .round(0.06f);
    s.limb({0, -deep / 2 - 0.2, high + roof}, {0, deep / 2 + 0.2, high + roof}, 0.13f, 0.13f, straw);
    s.box({0, deep / 2, 0}, {1.1, 0.08, 1.15}, trim);
    s.box({0, deep / 2 + 0.03, 0}, {0.94, 0.08, 1.05}, plank(rgb(0x7A3A28)));
    s.box({0, deep / 2, high + 0.15}, {0.42, 0.1, 0.42}, trim);
    s.box({0, deep / 2 + 0.03, high + 0.2}, {0.3, 0.1, 0.32}, smooth(rgb(0x4A2A20)));
    for (const double y : {-0.9, 0.6})
        s.box({wide / 2, y, 0.55}, {0.1, 0.5, 0.45}, trim);
    for (int i = 0; i < 3; ++i)
        s.cone({1.5, 0.4 + 0.5 * i, 0}, 0.2f, 0.2f, 0.36f, board);
}

// Indexes into what builds returns. Pines and Trees name the first of four variants each, so trees
// are 4 to 7 and Birch is 8. An entry added or moved here needs the same change there, or places
// show the wrong sprite.
enum Sprites : size_t { Pines, Trees = 4, Birch = 8, Bush, Stone, Rock, Reeds, Hay, Barn, Bridge, Pier };

std::vector<std::function<void(Scene&)>> builds()
{
    std::vector<std::function<void(Scene&)>> all;
    const Vec here;
    for (int i = 0; i < 4; ++i)
        all.emplace_back([=](Scene& s) { pine(s, here, 2 + 0.35 * i, i); });
    for (int i = 0; i < 4; ++i)
        all.emplace_back(
            [=](Scene& s) { leafTree(s, here, 1.8 + 0.3 * i, i % 2 ? rgb(0x6DB03A) : rgb(0x82BC42), i); });
    all.emplace_back([=](Scene& s) { birch(s, here, 2.3, 1); });
    all.emplace_back([=](Scene& s) { bush(s, here, 0.42, rgb(0x74B03A), 1); });
    all.emplace_back([=](Scene& s) { boulder(s, here, 0.6, 1); });
    all.emplace_back([=](Scene& s) { boulder(s, here, 1.1, 4); });
    all.emplace_back([=](Scene& s) { reeds(s, here, 2); });
    all.emplace_back([](Scene& s) { haystack(s, {0, 0, 0}, 0.62); });
    all.insert(all.end(), {barn, bridge, pier});
    return all;
}

struct Thing {
    Point place;
    size_t sprite;
};

/// In the order in which they hide what is behind them.
std::vector<Thing> things()
{
    std::vector<Thing> all{{{bridgeRoad(riverMiddle(24)), riverMiddle(24)}, Bridge}, {{67.5f, 24.5f}, Pier}};
    for (const Point place : farms)
        all.push_back({place, Barn});
    for (const Point place : {Point{11, 75},
                              {15, 73},
                              {16, 77},
                              {31, 82},
                              {34, 85},
                              {-22, 30},
                              {-18, 32},
                              {-17, 29},
                              {29, -24},
                              {32, -21}})
        all.push_back({place, Hay});
    constexpr float step = 1.3f;
    // One try per cell of 1.3 tiles, from -71.5 to 117 both ways. What grows there follows from
    // hashes of the cell, so each quarter gets the same list, and a tree cut by a border continues
    // on the next picture.
    for (int row = -55; row < 90; ++row)
        for (int column = -55; column < 90; ++column) {
            const auto chance = [&](int what) { return hashed(column, row, 337 + what); };
            const auto anyOf = [&](size_t first, int count) {
                // Birch with a count of 4 picks birch, bush, stone or rock, 8 to 11; Bush with 2
                // picks bush or stone. The draw has to stay below 1, or the index would leave its
                // group.
                return first + static_cast<size_t>(chance(3) * static_cast<float>(count));
            };
            const Point place{(static_cast<float>(column) + chance(0)) * step,
                              (static_cast<float>(row) + chance(1)) * step};
            const float deep = depthAt(place);
            const bool shore = deep > -0.45f && deep < -0.05f;
            // The branches share chance(2). A bush in the last one needs a draw below 0.03 that
            // has already failed the test for trees, so it appears where woodAt is below about
            // 0.035.
            if (shore && chance(2) < 0.35f && roadAt(place) < -1) {
                all.push_back({place, chance(3) < 0.6f ? Reeds : Stone});
            } else if (chance(2) < 0.85f * woodAt(place)) {
                // Pines high up, leaves below.
                const bool dark =
                    clouds(place.x / 11, place.y / 11, 347, 2) + 0.004f * (place.x + place.y) < 0.55f;
                all.push_back({place, chance(4) < 0.06f ? anyOf(Birch, 4) : anyOf(dark ? Pines : Trees, 4)});
            } else if (outside(place) > 5 && deep < -1 && roadAt(place) < -0.5f &&
                       fieldAt(place).inside < -0.5f && chance(2) < 0.03f) {
                all.push_back({place, anyOf(Bush, 2)});
            }
        }
    std::sort(all.begin(), all.end(),
              [](const Thing& a, const Thing& b) { return a.place.x + a.place.y < b.place.x + b.place.y; });
    return all;
}

} // namespace

void Scenery::make(float scale)
{
    Camera camera = inDaylight(cityCamera());
    // Half the size of the city, where a tile is 122.8 wide, to match the 61.4 of the map.
    camera.unit /= 2;
    camera.outline /= 2;
    const auto recipes = builds();
    // One slot per recipe, so the cores write without a lock and the order stays that of the enum.
    std::vector<std::optional<Rendering>> made(recipes.size());
    onAllCores(static_cast<int>(made.size()), [&](int i) {
        Scene scene;
        recipes[static_cast<size_t>(i)](scene);
        made[static_cast<size_t>(i)] = render(scene, camera, scale, 3);
    });
    for (auto& one : made) {
        // The anchor is a share of the size, counted from below, while the foot is counted from
        // the upper left: anchor {0.5, 0.1} of a drawing of 100 by 200 gives {50, 180}.
        const Size size = one->drawing.size();
        sprites_.push_back(
            {std::move(one->drawing), {one->anchor.x * size.width, (1 - one->anchor.y) * size.height}});
    }
}

void Scenery::draw(Drawing& drawing, const std::function<Point(Point)>& pointOf)
{
    // The sprites keep the scale of the first drawing, so later ones need the same.
    std::call_once(made_, [&] { make(drawing.scale()); });
    const Rect all{0, 0, drawing.size().width, drawing.size().height};
    for (const Thing& thing : things()) {
        const Sprite& sprite = sprites_[thing.sprite];
        const Point at = pointOf(thing.place) - sprite.foot;
        const Size size = sprite.drawing.size();
        // Positions are rounded to whole units. The quarters of the map begin at whole units too,
        // so a sprite on their border is rounded alike in both.
        if (all.overlaps({at.x, at.y, size.width, size.height}))
            drawing.draw(sprite.drawing, {std::round(at.x), std::round(at.y)});
    }
}

} // namespace qv
