#include "art/book.h"
#include "art/cores.h"
#include "art/nature/soil.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "art/palette.h"

#include <algorithm>
#include <array>

namespace qv
{

namespace
{

// The map is shown in twice this size.
constexpr float width = 2 * 2503, height = 2 * 1365;
constexpr float tile = 61.4f;         // its width on the picture; it is half as high
constexpr Point corner{2500, 710.7f}; // the upper one of the land that players build on
constexpr float land = 48;            // tiles along its sides

Point placeOf(Point at)
{
    const float across = (at.x - corner.x) / tile, down = (at.y - corner.y) / tile * 2;
    return {down + across, down - across};
}
Point pointOf(Point place)
{
    return corner + Point{(place.x - place.y) * tile / 2, (place.x + place.y) * tile / 4};
}

/// Tiles from the land; below 0 on it.
float outside(Point p) { return std::max({-p.x, -p.y, p.x - land, p.y - land}); }

/// A rectangle's inside, in tiles from its sides.
float within(Point p, float left, float top, float right, float bottom)
{
    return std::min({p.x - left, p.y - top, right - p.x, bottom - p.y});
}

/// The river below the land, and a lake to its right.
float riverMiddle(float x) { return 62.5f + 2.2f * std::sin(x * 0.13f) + 1.2f * std::sin(x * 0.31f + 1); }

float depthAt(Point p)
{
    const float river = 2.6f + 0.5f * std::sin(p.x * 0.21f) - std::abs(p.y - riverMiddle(p.x)) * 0.93f;
    const float dx = p.x - 79, dy = (p.y - 17) * 1.15f;
    const float angle = std::atan2(dy, dx);
    const float lake =
        13 + 1.8f * std::sin(angle * 3 + 1) + 1.1f * std::sin(angle * 5) - std::sqrt(dx * dx + dy * dy);
    return std::max(river, lake);
}

/// How far a place is within a road or a square.
float roadAt(Point p)
{
    const auto road = [](float from, float half) { return half - std::abs(from); };
    float inside = road(outside(p) - 0.75f, 0.6f); // around the land
    const float sway = 0.8f * std::sin(p.y * 0.2f), swing = 0.8f * std::sin(p.x * 0.2f);
    if (p.y > land)
        inside = std::max(inside, road(p.x - 24 - sway, 0.9f)); // over the bridge
    if (p.y < 0)
        inside = std::max(inside, road(p.x - 21 - sway * std::min(1.0f, -(p.y + 7) / 8), 0.9f));
    if (p.x < 0)
        inside = std::max(inside, road(p.y - 23.5f - swing * std::min(1.0f, -(p.x + 6) / 8), 0.9f));
    if (p.x > land && p.x < 66)
        inside = std::max(inside, road(p.y - 24 - swing * std::min(1.0f, (p.x - land) / 8), 0.9f));
    inside = std::max(inside, within(p, 9.4f, -7.6f, 31.6f, -2.4f));  // where the cages stand
    inside = std::max(inside, within(p, -6.6f, 20.4f, -0.4f, 26.6f)); // and the guild's hall
    return inside;
}

/// How thick the wood is, from 0 to 1.
float woodAt(Point p)
{
    const bool lower = p.x > land || p.y > land; // treasure lies there
    const float far = outside(p) - (lower ? 8 : 5);
    if (far < 0 || depthAt(p) > -1.2f || roadAt(p) > -1.3f || roadAt(p - Point{1.5f, 1.5f}) > -0.3f ||
        within(p, 7, -10, 34, 0) > 0 || within(p, -9, 18, 0, 29) > 0)
        return 0;
    return std::clamp(far / 7, 0.0f, 1.0f) *
           eased(0.3f, 0.6f, clouds(p.x / 8, p.y / 8, 331, 2) + far * 0.006f);
}

Layer groundAt(Point at)
{
    const Point place = placeOf(at);
    const float far = outside(place), wood = woodAt(place);
    Vec color = grassAt(place, at, far < 0 ? 0 : std::min(1.0f, 0.35f * eased(0, 2.5f, far) + 0.65f * wood));
    const auto lay = [&](const Layer& layer) { color = mix(color, layer.color, layer.cover); };
    if (const float deep = depthAt(place); deep > -1.2f)
        lay(waterAt(place, at, deep));
    if (far > 0 && roadAt(place) > -1 && depthAt(place) < 0.2f)
        lay(pavingAt(place, roadAt));
    return {color, 1};
}

/// What stands on the ground, small as the map shows it.
struct Sprite {
    Drawing drawing;
    Point foot; // of the drawing, from its upper left
};

using Build = std::function<void(Scene&)>;

std::vector<Sprite> spritesOf(const std::vector<Build>& builds, float scale)
{
    Camera camera = cityCamera();
    camera.unit /= 2;
    camera.outline /= 2;
    std::vector<std::optional<Sprite>> made(builds.size());
    onAllCores(static_cast<int>(builds.size()), [&](int i) {
        const auto at = static_cast<size_t>(i);
        Scene scene;
        builds[at](scene);
        Rendering one = render(scene, camera, scale, 3);
        const Size size = one.drawing.size();
        made[at] =
            Sprite{std::move(one.drawing), {one.anchor.x * size.width, (1 - one.anchor.y) * size.height}};
    });
    std::vector<Sprite> sprites;
    for (auto& one : made)
        sprites.push_back(std::move(*one));
    return sprites;
}

/// Of wood, along y, over the river.
void bridge(Scene& s)
{
    const Material board = plank(rgb(0xB5743F)), post = wood(rgb(0x8A5530));
    constexpr int spans = 9;
    constexpr double length = 7.6, wide = 2.1;
    const auto high = [](double part) { return 0.12 + 0.75 * (1 - (2 * part - 1) * (2 * part - 1)); };
    for (int i = 0; i < spans; ++i) {
        const double from = static_cast<double>(i) / spans, to = (i + 1.0) / spans;
        const Vec a{0, (from - 0.5) * length, high(from)}, b{0, (to - 0.5) * length, high(to)};
        const float tip = std::atan2(b.z - a.z, b.y - a.y) * 57.2958f;
        s.group(Place(mix(a, b, 0.5f)).tilt(-tip), [&] {
            s.box({0, 0, -0.12}, {wide, length / spans + 0.06, 0.12}, board.lying());
        });
        for (const int side : {-1, 1}) {
            const Vec rail{side * wide / 2, 0, 0.5};
            s.limb(a + rail, b + rail, 0.05f, 0.05f, post);
            if (i % 2 == 0)
                s.limb(a + Vec(rail.x, 0, -0.6), a + Vec(rail.x, 0, 0.56), 0.075f, 0.075f, post);
        }
    }
    for (const int side : {-1, 1})
        s.limb({side * wide / 2, length / 2, 0}, {side * wide / 2, length / 2, 0.7}, 0.075f, 0.075f, post);
}

/// Into the lake, along x, with a boat.
void pier(Scene& s)
{
    const Material board = plank(rgb(0xB5743F)), post = wood(rgb(0x8A5530));
    s.box({0, 0, 0.22}, {4.6, 1.2, 0.1}, board);
    for (const double x : {-1.4, 0.0, 1.4, 2.25})
        for (const int side : {-1, 1})
            s.limb({x, side * 0.6, -0.2}, {x, side * 0.6, 0.55}, 0.08f, 0.08f, post);
    s.group(Place(1.6, 1.5, 0).turn(8), [&] {
        s.melt(0.05, [&] { s.ball({0, 0, 0.12}, {1, 0.42, 0.26}, plank(rgb(0xA8502E)).lying()); });
        s.ball({0, 0, 0.32}, {0.78, 0.29, 0.1}, smooth(rgb(0x5A3018)));
        for (const double x : {-0.3, 0.3})
            s.box({x, 0, 0.32}, {0.16, 0.66, 0.05}, board);
    });
}

/// Everything in the order in which it hides what is behind it.
struct Thing {
    Point place;
    size_t sprite;
};

void plant(Drawing& d, Point quarter)
{
    std::vector<Build> builds;
    for (int i = 0; i < 4; ++i) {
        builds.emplace_back([i](Scene& s) { pine(s, Place(0, 0, 0), 2 + 0.35 * i, i); });
        builds.emplace_back([i](Scene& s) {
            leafTree(s, Place(0, 0, 0), 1.8 + 0.3 * i, i % 2 ? rgb(0x6DB03A) : rgb(0x82BC42), i);
        });
    }
    const size_t trees = builds.size();
    builds.emplace_back([](Scene& s) { birch(s, Place(0, 0, 0), 2.3, 1); });
    builds.emplace_back([](Scene& s) { bush(s, Place(0, 0, 0), 0.42, rgb(0x74B03A), 1); });
    builds.emplace_back([](Scene& s) { boulder(s, Place(0, 0, 0), 0.6, 1); });
    builds.emplace_back([](Scene& s) { boulder(s, Place(0, 0, 0), 1.1, 4); });
    builds.emplace_back([](Scene& s) { reeds(s, Place(0, 0, 0), 2); });
    const size_t all = builds.size();
    builds.emplace_back(bridge);
    builds.emplace_back(pier);
    const std::vector<Sprite> sprites = spritesOf(builds, d.scale());

    std::vector<Thing> things;
    constexpr float step = 1.3f;
    for (int row = -55; row < 90; ++row)
        for (int column = -55; column < 90; ++column) {
            const auto chance = [&](int what) { return hashed(column, row, 337 + what); };
            const Point place{(static_cast<float>(column) + chance(0)) * step,
                              (static_cast<float>(row) + chance(1)) * step};
            const float wood = woodAt(place), deep = depthAt(place);
            if (chance(2) < 0.85f * wood) {
                // Pines high up, leaves below.
                const bool dark =
                    clouds(place.x / 11, place.y / 11, 347, 2) + 0.004f * (place.x + place.y) < 0.55f;
                const size_t one = static_cast<size_t>(chance(3) * 4) * 2 + (dark ? 0 : 1);
                things.push_back(
                    {place, chance(4) < 0.06f ? trees + static_cast<size_t>(chance(5) * 4) : one});
            } else if (deep > -0.45f && deep < -0.05f && chance(2) < 0.35f && roadAt(place) < -1) {
                things.push_back({place, chance(3) < 0.6f ? all - 1 : trees + 2});
            } else if (outside(place) > 5 && deep < -1 && roadAt(place) < -0.5f && chance(2) < 0.03f) {
                things.push_back({place, trees + 1 + static_cast<size_t>(chance(3) * 2)});
            }
        }
    const float crossing = riverMiddle(24);
    things.push_back({{24 + 0.8f * std::sin(crossing * 0.2f), crossing}, all});
    things.push_back({{67.5f, 24 + 0.8f * std::sin(66 * 0.2f)}, all + 1});
    std::sort(things.begin(), things.end(),
              [](const Thing& a, const Thing& b) { return a.place.x + a.place.y < b.place.x + b.place.y; });
    for (const Thing& thing : things) {
        const Sprite& sprite = sprites[thing.sprite];
        const Point at = pointOf(thing.place) - quarter - sprite.foot;
        const Size size = sprite.drawing.size();
        if (at.x < d.size().width && at.y < d.size().height && at.x + size.width > 0 &&
            at.y + size.height > 0)
            d.draw(sprite.drawing, {std::round(at.x), std::round(at.y)});
    }
}

const Chapter ground([](Book& book) {
    const std::pair<const char*, Point> quarters[] = {{"top_left", {0, 0}},
                                                      {"top_right", {width / 2, 0}},
                                                      {"under_left", {0, height / 2}},
                                                      {"under_right", {width / 2, height / 2}}};
    for (const auto& [name, from] : quarters)
        book.add(std::string("commonbg/bg_") + name + ".jpg",
                 {{width / 2, height / 2}, [from = from](Drawing& d) {
                      paintGround(d, [=](Point at) { return groundAt(at + from); });
                      plant(d, from);
                      reduceColors(d);
                  }});
});

} // namespace

} // namespace qv
