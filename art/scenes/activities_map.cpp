// The map of the activities: a coast with its woods, mountains and desert, and the five places on it.

#include "art/buildings/props.h"
#include "art/nature/trees.h"
#include "art/noise.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr Size whole{2053, 1024};
// Where Node_Active_Combat puts the places; here y runs downward.
constexpr Point town{1020, 414}, inn{560, 424}, ruins{800, 754}, altar{1540, 374}, anchorage{1520, 794};

Camera fromAbove(float unit)
{
    return {.turn = 45,
            .elevation = 30,
            .unit = unit,
            .outline = 1.6f,
            .shadow = 0.3f,
            .sun = {-0.47, 0.5, 0.8},
            .exposure = 1.15f};
}

// --- the land --------------------------------------------------------------------------------------------

float ramp(float value, float from, float to) { return std::clamp((value - from) / (to - from), 0.0f, 1.0f); }

/// About how far a point lies within an ellipse; below 0 outside.
float within(Point at, Point middle, Size radii)
{
    const float x = (at.x - middle.x) / radii.width, y = (at.y - middle.y) / radii.height;
    return (1 - std::sqrt(x * x + y * y)) * radii.height;
}

float ragged(Point at, int seed) { return (clouds(at.x / 170, at.y / 110, seed, 4) - 0.5f) * 110; }

/// How far from the shore; below 0 at sea.
float inland(Point at)
{
    const float coast = std::max({within(at, {520, 260}, {980, 440}), within(at, {700, 740}, {520, 240}),
                                  within(at, {1520, 270}, {450, 300}), within(at, {1890, 740}, {96, 56}),
                                  within(at, {170, 930}, {110, 44})});
    return coast + ragged(at, 3) * 0.8f;
}

float desert(Point at) { return ramp(within(at, {780, 800}, {520, 220}) + ragged(at, 11), -14, 22); }
float blight(Point at) { return ramp(within(at, {1620, 280}, {370, 330}) + ragged(at, 17), -14, 30); }

Color groundAt(Point at, float fromShore)
{
    const auto swell = [](Point place) { return clouds(place.x / 120, place.y / 70, 7, 3); };
    const float light = ramp(swell(at) - swell(at - Point{8, 8}) + (swell(at) - 0.5f) * 0.12f, -0.09f, 0.09f);
    const float dune = 0.5f + 0.5f * static_cast<float>(std::sin(at.y / 9 + at.x / 40 + swell(at) * 16));
    const Cell slab = cellAt(at.x / 70, at.y / 38, 5);
    const Color cracked = mix(rgb(0x3B2A58), mix(rgb(0x66568A), rgb(0x8A78AC), (light + slab.chance) / 2),
                              ramp(slab.fromEdge(), 0, 0.045f));

    Color ground = mix(rgb(0x6DB03C), rgb(0xA6D656), light);
    ground = mix(ground, mix(rgb(0xE0B066), rgb(0xF8DC9A), (light + dune * dune) / 2), desert(at));
    ground = mix(ground, cracked, blight(at));
    return mix(ground, rgb(0xFFF4C8), 0.45f * ramp(fromShore, 5, 1));
}

Color seaAt(Point at, float fromCliff)
{
    Color water = mix(rgb(0x6FE0DA), rgb(0x2E9AD8), ramp(fromCliff, 0, 60));
    water = mix(water, rgb(0x1F62B4), ramp(fromCliff, 50, 230));
    const float crest = ramp(noise(at.x / 34, at.y / 5, 9) * noise(at.x / 90, at.y / 50, 2), 0.56f, 0.66f);
    const float breaker = ramp(std::abs(fromCliff - 19), 2.5f, 0.5f) * noise(at.x / 50, at.y / 30, 4);
    return mix(water, rgb(0xFFFFFF), std::max({ramp(fromCliff, 7, 3) * 0.9f, breaker * 0.8f, crest * 0.4f}));
}

Color countryAt(Point at)
{
    constexpr float cliff = 26;
    const float here = inland(at), above = inland(at - Point{0, cliff});
    if (here > 1)
        return groundAt(at, here);
    const Color face = mix(rgb(0x8A5A38), rgb(0xC8955A), noise(at.x / 9, at.y / 40, 6));
    const Color rock =
        mix(mix(face, rgb(0x4A3A62), blight(at) * 0.75f), rgb(0x3A2A28), 0.45f * ramp(above, 16, 0));
    const Color below = mix(seaAt(at, -std::max(here, above)), rock, ramp(above, -1, 0.5f));
    return mix(below, groundAt(at, here), ramp(here, 0, 1));
}

/// From one point to another, drawn towards `bend`, and winding a little.
std::vector<Point> way(Point from, Point bend, Point to)
{
    constexpr int steps = 48;
    std::vector<Point> points;
    for (int i = 0; i <= steps; ++i) {
        const float t = static_cast<float>(i) / steps, rest = 1 - t;
        const Point at = from * (rest * rest) + bend * (2 * rest * t) + to * (t * t);
        points.push_back(at + Point{noise(at.y / 60, 1, 8) - 0.5f, noise(at.x / 70, 2, 8) - 0.5f} * 44);
    }
    return points;
}

const std::vector<Point> roads[] = {way(inn, {800, 560}, town), way(town, {1060, 680}, ruins),
                                    way(town, {1280, 540}, altar), way({-20, 560}, {280, 400}, inn)};
const std::vector<Point> river = way({1240, 150}, {1330, 380}, {1236, 610});

void country(Drawing& d)
{
    d.paint(box({0, 0, whole.width, whole.height}), countryAt);
    std::vector<Point> bed = river;
    std::erase_if(bed, [](Point at) { return inland(at) < -24; });
    d.stroke(line(bed), 30, rgb(0x4E9A8A, 0.8f));
    d.stroke(line(bed), 23, rgb(0x4CBCE0));
    d.stroke(line(bed), 8, rgb(0xA8ECF4, 0.7f));
    for (const auto& [width, color] : {std::pair{26.0f, rgb(0xA87C48)}, {19.0f, rgb(0xEED49A)}})
        for (const std::vector<Point>& road : roads)
            d.stroke(line(road), width, color);
    const std::vector<Point> route = way({1130, 700}, {1260, 860}, anchorage);
    for (size_t i = 0; i < route.size(); i += 3)
        if (inland(route[i] - Point{0, 30}) < -14)
            d.fill(circle(route[i], 4), rgb(0xFFFFFF, 0.8f));
}

// --- what stands on it -----------------------------------------------------------------------------------

void mountain(Scene& s, Color stone, const Material& top, int seed)
{
    for (int i = 0; i < 3; ++i) {
        const double size = i == 0 ? 1 : 0.5 + 0.2 * hashed(i, seed), high = 2.3 * size;
        const Vec foot = i == 0 ? Vec(0, 0, 0) : around(0.95, 140 * i - 160 + 30 * seed);
        const float turned = 20 + 50 * hashed(i, seed, 1);
        s.block(foot, {2.3 * size, 2.1 * size, high}, {0.1f, 0.05f}, rock(stone).withSize(2))
            .turn(turned)
            .round(0.1f);
        s.block(foot + Vec(0, 0, high * 0.64), {0.96 * size, 0.88 * size, high * 0.4}, {0.1f, 0.05f}, top)
            .turn(turned)
            .round(0.08f);
    }
}

void palm(Scene& s)
{
    horn(s, {0, 0, 0}, {0.05, 0, 1.2}, {0.35, -0.2, 1.7}, 0.11, bark);
    for (int i = 0; i < 7; ++i) {
        const Vec crown(0.3, -0.17, 1.6);
        horn(s, crown, crown + around(0.55, i * 51, 0.4), crown + around(0.85, i * 51, -0.25), 0.12,
             leaf(rgb(0x4FA83A)));
    }
}

void lighthouse(Scene& s)
{
    for (int band = 0; band < 4; ++band) {
        const float radius = 0.5f - 0.045f * static_cast<float>(band);
        s.cone({0, 0, band * 0.5}, radius, radius - 0.045f, 0.5,
               plaster(band % 2 ? rgb(0xD8483A) : rgb(0xFFF4E0)));
    }
    s.cone({0, 0, 2}, 0.45, 0.45, 0.08, iron);
    s.cone({0, 0, 2.08}, 0.26, 0.26, 0.34, glow(rgb(0xFFE07A)));
    s.cone({0, 0, 2.42}, 0.42, 0, 0.4, roofTile(rgb(0xD8483A)));
    boulder(s, {0.7, -0.3, 0}, 0.35);
}

bool isFree(Point at)
{
    const auto isNear = [at](const std::vector<Point>& path) {
        return std::ranges::any_of(path, [at](Point on) {
            return within(at, on + Point{0, 10}, {36, 36}) > 0;
        });
    };
    return inland(at) > 16 && !isNear(river) && std::ranges::none_of(roads, isNear) &&
           std::ranges::none_of(std::array{town, inn, ruins, altar}, [at](Point place) {
               return within(at, place + Point{0, 30}, {200, 125}) > 0;
           });
}

/// What grows or lies at a point, or nothing. There are only a few of each, so that they are rendered once.
std::function<void(Scene&)> growthAt(Point at, float chance)
{
    const int kind = static_cast<int>(chance * 1000) % 3;
    if (desert(at) > 0.4f) {
        if (chance > 0.13f)
            return {};
        return [kind](Scene& s) { kind == 0 ? boulder(s, {0, 0, 0}, 0.45) : palm(s); };
    }
    if (blight(at) > 0.4f) {
        if (chance > 0.25f)
            return {};
        return [kind](Scene& s) {
            kind == 0 ? crystal(s, {0, 0, 0}, 0.9, gem(rgb(0xC07AF0))) : deadTree(s, {0, 0, 0}, 1.7, kind);
        };
    }
    const float woods = clouds(at.x / 200, at.y / 140, 21, 2) + 0.3f * ramp(at.x, 600, 200);
    if (chance > (woods > 0.52f ? 0.85f : 0.12f))
        return {};
    if (at.y < 300 || kind == 0)
        return [](Scene& s) { pine(s, {0, 0, 0}, 2.1); };
    return [kind](Scene& s) { leafTree(s, {0, 0, 0}, 1.7, kind == 1 ? rgb(0x58A83A) : rgb(0x86C040), kind); };
}

/// From back to front.
std::vector<Recipe> scenery()
{
    std::vector<std::pair<float, Recipe>> things;
    const auto stand = [&things](std::function<void(Scene&)> build, Point foot, float unit) {
        things.emplace_back(foot.y, Recipe({}, std::move(build)).standing(fromAbove(unit), foot));
    };
    for (int i = 0; i < 26; ++i) {
        const Point foot{static_cast<float>(i) * 74 + 20, (i % 2 ? 165 : 95) + 40 * hashed(i, 4)};
        const bool isDark = blight(foot) > 0.4f;
        const auto build = [isDark, seed = i % 3](Scene& s) {
            mountain(s, rgb(isDark ? 0x54446E : 0x8E94A8), smooth(rgb(isDark ? 0xB48AE8 : 0xF6FAFF)), seed);
        };
        if (inland(foot) > 50)
            stand(build, foot, i % 5 < 2 ? 68 : 54);
    }
    for (int row = 8; row < 37; ++row)
        for (int column = 0; column < 52; ++column) {
            const Point at{(static_cast<float>(column) + hashed(column, row, 1)) * 40,
                           (static_cast<float>(row) + hashed(column, row, 2)) * 28};
            if (const auto build = growthAt(at, hashed(column, row, 3)); build && isFree(at) && at.x < 1820)
                stand(build, at, 30);
        }
    stand(lighthouse, {1886, 742}, 48);
    std::ranges::stable_sort(things, {}, &std::pair<float, Recipe>::first);
    std::vector<Recipe> sorted;
    for (const auto& [depth, thing] : things)
        sorted.push_back(thing);
    return sorted;
}

// --- the places ------------------------------------------------------------------------------------------

void heroTown(Scene& s)
{
    Builder b(s, Nation::Human, 5);
    s.cone({0, 0, 0}, 2.75, 2.6, 0.2, cobble(rgb(0xC4B69C)));
    for (int i = 0; i < 6; ++i) {
        b.rampart(around(2.2, 15 + 60 * i, 0.2), around(2.2, 75 + 60 * i, 0.2), 0.6);
        b.tower(around(2.2, 15 + 60 * i, 0.2), 0.3, 0.95);
    }
    b.door(outward(2.08, 45, 0.2), 0.55, 0.6);
    b.turret({0, 0, 0.2}, 1.2, 1.3);
    b.turret({0, 0, 1.5}, 0.88, 1.05);
    b.tower({0, 0, 2.55}, 0.58, 0.95);
    for (const double angle : {5, 85})
        b.banner(outward(1.22, angle, 1.35), 0.8);
}

void bountyInn(Scene& s)
{
    Builder b(s, Nation::Human, 3);
    b.dye(0xC9543A, 0xC9543A, 0xC9543A);
    s.cone({0, 0, 0}, 2.5, 2.45, 0.04, rock(rgb(0xC8A26A)));
    b.house(Place(-0.6, -0.6, 0), {.wide = 2, .deep = 2.1, .high = 1.1, .roof = 1.1, .upper = 0.8});
    b.chimney({-0.1, -1.1, 2.1}, 1.1);
    tent(s, Place(-1.1, 1.55, 0), {1.1, 1, 0.85}, cloth(rgb(0xFFF0D0)), cloth(rgb(0x3F7FD0)));
    s.group(facing({1.65, 0.1, 0}), [&] { // the board with the offers
        for (const double side : {-1, 1})
            s.box({side * 0.7, 0, 0}, {0.12, 0.12, 1.6}, bark);
        s.box({0, 0, 0.55}, {1.4, 0.08, 0.95}, plank(rgb(0x8A5A34)));
        s.block({0, 0, 1.55}, {1.8, 0.5, 0.25}, {1.8f, 0}, roofTile(rgb(0xC9543A)));
        for (const double x : {-0.42, 0.0, 0.42}) {
            s.box({x, 0.06, 0.72 + x * x * 0.4}, {0.32, 0.02, 0.48}, smooth(rgb(0xFFF0C8)));
            s.ball({x, 0.08, 1.0 + x * x * 0.4}, {0.08, 0.02, 0.1}, smooth(rgb(0xB0281E)));
        }
    });
    fire(s, {0.7, 1.5, 0}, 0.35);
    barrel(s, {0.7, -1.4, 0}, 1.8);
}

void templeRuins(Scene& s)
{
    const Material sandstone = brick(rgb(0xD89A52)).withSize(1.5f), pale = rock(rgb(0xF4DCA8));
    for (int step = 0; step < 4; ++step) {
        const double wide = 3.3 - 0.65 * step;
        s.box({-0.3, -0.3, step * 0.45}, {wide, wide, 0.45}, sandstone).round(0.04f);
    }
    for (int stair = 0; stair < 12; ++stair)
        s.box({-0.3, 1.5 - stair * 0.11, stair * 0.15}, {0.8, 0.5, 0.15}, pale);
    for (const double angle : {45, 135, 225, 315})
        s.cone(Vec(-0.3, -0.3, 1.8) + around(0.68, angle), 0.11, 0.1, 0.75, pale);
    s.block({-0.3, -0.3, 2.55}, {1.45, 1.45, 0.6}, {0, 0}, gold);
    s.ball({-0.3, -0.3, 2.1}, 0.25, glow(rgb(0x5AE8D8)));
    for (const auto& [at, high] :
         {std::pair{Vec(-1.4, 2, 0), 1.3f}, {Vec(2, -1.4, 0), 1.5f}, {Vec(2, -0.3, 0), 0.6f}}) {
        s.box(at, {0.5, 0.5, 0.15}, pale);
        s.cone(at, 0.19, 0.17, high, pale);
    }
    s.group(Place(1.75, 1.2, 0).turn(-30).scale(0.6f),
            [&] { treasureChest(s, plank(rgb(0xB5743F)), gold, 0.8f); });
}

void summoningRing(Scene& s)
{
    const Material basalt = rock(rgb(0x4A4462)), magic = glow(rgb(0xE07AFF));
    s.cone({0, 0, 0}, 2.6, 2.45, 0.22, basalt);
    s.cone({0, 0, 0.22}, 1.75, 1.65, 0.2, cobble(rgb(0x726A90)));
    for (const float radius : {0.8f, 1.35f})
        s.ring({0, 0, 0.42}, radius, 0.05, magic);
    for (const double angle : {0, 90, 135, 315}) {
        s.block(around(2.1, angle, 0.2), {0.42, 0.42, 1.15}, {0.25f, 0.25f}, basalt).round(0.06f);
        s.ball(around(2.1, angle, 1.55), 0.15, magic);
    }
    s.group(facing({-0.35, -0.35, 0.4}), [&] { // the gate through which they come
        s.ring({0, 0, 1.3}, 1.15, 0.2, basalt).tilt(90);
        s.ball({0, 0, 1.3}, {1.05, 0.05, 1.05}, glow(rgb(0x7A2CD8)));
        s.ball({0, 0.05, 1.3}, {0.7, 0.05, 0.7}, magic);
        s.ball({0, 0.1, 1.3}, {0.32, 0.05, 0.32}, glow(rgb(0xFFE8FF)));
        for (const double side : {-1, 1})
            horn(s, {side * 1.2, 0, 0}, {side * 2.3, 0, 1.9}, {side * 1.1, 0, 3.1}, 0.26, bone);
    });
}

void ship(Scene& s)
{
    const Material hull = plank(rgb(0x8A5230)).lying(), canvas = cloth(rgb(0xFFF6E4));
    s.group(Place(0, 0, 0).turn(-20), [&] {
        s.ball({0, 0, 0}, {2.35, 0.95, 0.04}, smooth(rgb(0xD8F4FF)));
        s.plate(
            {0, 0, 0},
            {{-1.7f, 0}, {1.4f, 0}, {2.2f, 0.95f}, {1.2f, 0.7f}, {-0.9f, 0.7f}, {-0.9f, 1.15f}, {-2, 1.25f}},
            1.2, 0.25, hull);
        s.limb({2, 0, 0.85}, {2.8, 0, 1.25}, 0.05, 0.03, bark);
        for (const auto& [x, high] : {std::pair{0.95, 2.9}, {-0.35, 3.5}}) {
            s.limb({x, 0, 0.6}, {x, 0, high}, 0.06, 0.04, bark);
            s.ball({x + 0.14, 0, 1.65}, {0.2, 0.8, 0.62}, canvas).turn(28);
            s.ball({x + 0.12, 0, high - 0.6}, {0.16, 0.56, 0.42}, canvas).turn(28);
            s.plate({x, 0, high - 0.1}, {{0, 0}, {0.6f, 0.14f}, {0, 0.3f}}, 0.03, 0, cloth(rgb(0xD8483A)));
        }
    });
}

const Chapter activities([](Book& book) {
    book.add("active_combat_bg.png", {whole, country, scenery()});

    Camera camera = fromAbove(60);
    camera.size = {400, 360};
    camera.middle = {0, 0, 1.73}; // the ground lies at a quarter of the height
    const std::pair<const char*, void (*)(Scene&)> places[] = {{"active_town.png", heroTown},
                                                               {"active_bounties.png", bountyInn},
                                                               {"active_ruins.png", templeRuins},
                                                               {"active_trial.png", summoningRing},
                                                               {"active_ship.png", ship}};
    for (const auto& [name, build] : places)
        book.add("active_combat", name, {camera, build});
});

} // namespace

} // namespace qv
