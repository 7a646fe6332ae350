// The three lands on which battles are fought. Their ground is calm and dull, so that all figures stand out.

#include "art/nature/soil.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "art/scenes/landscape.h"
#include "base/text.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr Size whole{1680, 960};
// Its centre is (840, 525), halfway across the picture. troddenAt measures the road and the
// meeting place from there, so moving the field moves them too.
constexpr Rect field{200, 345, 1280, 360};
constexpr float horizon = 292; // where the ground begins

// One land in numbers. The recipes keep references to these objects, so they must outlive the
// drawing; the three below live as long as the program.
struct Battlefield {
    Nation sky;
    uint32_t light, dark, earth, haze; // of the ground
    Color tuft, crown, blossom;
    float worn; // how much of the grass has been trodden away
    // The noise of the ground uses this seed and the five numbers after it. With 3, 17 and 29
    // those ranges do not overlap, so no two lands share a pattern.
    int seed;
};

const Battlefield meadow{Nation::Human, 0x9DB95C,      0x6F9B4E,      0xC9AE78, 0xB9CF8C,
                         rgb(0x5E8F3E), rgb(0x7DBB45), rgb(0xFFFFFF), 0.62f,    3};
const Battlefield glade{Nation::Elf,   0xB9D388,      0x8FB76B,      0xDCCCA4, 0xCFE6AE,
                        rgb(0x6FA455), rgb(0xA2D67C), rgb(0xE6B8FF), 0.56f,    17};
const Battlefield waste{Nation::Orc,   0xC7A866,      0xA88C54,      0xD9B684, 0xD9A468,
                        rgb(0x85763A), rgb(0xC98A34), rgb(0xF0D27A), 0.66f,    29};

/// The landscape of the screens, flattened, as it is seen from higher up.
void distance(Drawing& d, const Battlefield& place)
{
    constexpr float flat = 0.52f;
    Land land = landOf(place.sky);
    land.sun = {800, -200};
    // Offsets the squeeze by 0.52 below, which would otherwise flatten the trees along with the
    // hills.
    land.trees /= flat;
    land.flowers = 0;
    Drawing far(wholeScreen, d.scale());
    drawLandscape(far, land);
    d.fill(box({0, 0, whole.width, horizon}), land.sky.front().color);
    cairo_save(d.cairo());
    // Applied before the scaling, so it counts in units of this picture: 78 / 0.52 = 150 units of
    // the landscape are cut off at the top.
    cairo_translate(d.cairo(), 0, -78);
    cairo_scale(d.cairo(), whole.width / wholeScreen.width, flat);
    d.draw(far);
    cairo_restore(d.cairo());
}

/// From 0 to 1: a road from gate to gate, and a wide patch where armies meet.
float troddenAt(Point at, const Battlefield& place)
{
    const Point off = at - field.center();
    // The bend dies away towards the sides: at the picture's edge, 840 from the centre, the factor
    // is 1 - 840 / 900, about 0.07. The road therefore leaves the picture close to y = 539,
    // whatever the noise says.
    const float bend = 70 * (noise(at.x / 330, 0.5f, place.seed) - 0.5f) * (1 - std::abs(off.x) / 900);
    const float road = 1 - std::abs(off.y - bend - 14) / 92,
                meeting = 1 - std::hypot(off.x / 430, off.y / 230);
    const float ragged = clouds(at.x / 130, at.y / 42, place.seed + 1, 5);
    // Noise decides where the grass gives way, and the road only lowers the threshold. On the
    // meadow, worn adds 0.62 * 0.62 = 0.38. In the middle of the road, bare earth begins once
    // ragged passes about 0.09 and is complete at about 0.29; far from road and meeting place it
    // begins at about 0.72.
    return eased(0.96f, 1.12f,
                 0.5f * std::max({road, meeting * 0.9f, 0.0f}) + 0.8f * ragged + 0.62f * place.worn);
}

Layer groundAt(Point at, const Battlefield& place)
{
    // Depends on x alone, so the ground has one wavy upper edge. Above it the layer is fully
    // transparent, and the distance drawn before it stays visible; below it the ground fades in
    // over 14 units.
    const float edge = horizon + 22 * (clouds(at.x / 260, 0, place.seed, 3) - 0.5f);
    if (at.y < edge)
        return {{}, 0};
    const float patches = clouds(at.x / 210, at.y / 60, place.seed + 2, 4);
    const float blades = noise(at.x / 1.6f, at.y / 4.5f, place.seed + 3) - 0.5f;
    Vec color = mix(tone(place.dark), tone(place.light), eased(0.25f, 0.72f, patches + 0.22f * blades));
    const float grit = clouds(at.x / 9, at.y / 4, place.seed + 4, 2) - 0.5f;
    const float ruts = clouds(at.x / 150, at.y / 7, place.seed + 5, 2) - 0.5f;
    // The blade noise also shifts the point at which the wear is looked up, so grass and earth
    // meet in a frayed border instead of a smooth line.
    const float bare = troddenAt(at + Point{0, 9 * blades}, place);
    // At most 0.86, so that some of the grass colour shows even through the barest earth.
    color = mix(color, tone(place.earth) * (1 + 0.1f * grit + 0.14f * ruts), 0.86f * bare);
    color = mix(color, tone(place.haze), 0.6f * (1 - eased(horizon, horizon + 80, at.y)));
    // Darker below the field, where the cards lie.
    color = mix(color, color * Vec(0.55, 0.66, 0.68), eased(field.top() - 10, field.top() + 190, at.y));
    return {color, eased(edge, edge + 14, at.y)};
}

void tuftsAndPebbles(Drawing& d, const Battlefield& place)
{
    // All chances are hashed from the index and the seed, so the same land gets the same tufts
    // whenever it is drawn. Changing the meaning of one chance number leaves the others as they
    // are.
    for (int i = 0; i < 1100; ++i) {
        const auto chance = [&](int what) { return hashed(i, what, place.seed); };
        const Point at{chance(0) * whole.width, horizon + 24 + chance(1) * (whole.height - horizon)};
        // Grows towards the viewer: before the random factor, 3.3 at y = 316 and about 10.5 at the
        // lower edge of the picture.
        const float size = (3 + 7 * (at.y - horizon) / 600) * (0.7f + 0.6f * chance(2));
        // Asks the same function that coloured the ground, so pebbles lie on earth and tufts grow
        // on grass. If troddenAt changes, both follow.
        if (troddenAt(at, place) > 0.5f) {
            const Rect stone{at.x, at.y, size * 0.9f, size * 0.5f};
            d.fill(box({stone.x, stone.y + 1, stone.width + 1, stone.height}, size / 4),
                   rgb(0x3A2818, 0.22f));
            d.fill(box(stone, size / 4), mix(rgb(place.earth), rgb(0xFFFFFF), 0.3f * chance(3)));
            continue;
        }
        for (const float lean : {-0.55f, 0.05f, 0.6f})
            d.stroke(line({at, at + Point{lean * size, size * (0.4f * std::abs(lean) - 1)}}), size * 0.2f,
                     faded(place.tuft, 0.7f));
        // Flowers are rarer within the field, 5 in 100 tufts against 12 elsewhere, to keep the
        // ground behind the figures calm.
        if (chance(3) < (field.contains(at) ? 0.05f : 0.12f)) {
            d.fill(circle(at - Point{0, size * 1.1f}, size * 0.32f), place.blossom);
            d.fill(circle(at - Point{0, size * 1.1f}, size * 0.13f), rgb(0xF2A92C));
        }
    }
}

/// One of the four kinds that grow in this land.
void tree(Scene& s, const Battlefield& place, int kind)
{
    const Place here(0, 0, 0);
    // The waste has a boulder for kind 0 and dead trees for 1 and 2. Kind 3 passes all the tests
    // and ends at the leaf tree in all three lands.
    if (place.sky == Nation::Orc && kind < 3)
        return kind == 0 ? boulder(s, here, 0.5) : deadTree(s, here, 1.5, kind);
    if (kind == 0)
        return place.sky == Nation::Elf ? birch(s, here) : pine(s, here);
    if (kind == 1)
        return pine(s, here, 2.1, 1);
    if (kind == 2)
        return fruitTree(s, here, 1.5, place.crown, place.sky == Nation::Elf ? place.blossom : rgb(0xE0402A));
    leafTree(s, here, 1.6, place.crown);
}

Camera sideCamera(float unit)
{
    return {.elevation = 20,
            .unit = unit,
            .outline = 1.2f,
            .shadow = 0.26f,
            .sun = {-0.3, 0.74, 0.6},
            .exposure = 1.1f};
}

/// A loose row between two places; the same tree is rendered once.
void plant(std::vector<Recipe>& things, const Battlefield& place, Point from, Point to, int count, float unit)
{
    for (int i = 0; i < count; ++i) {
        // The start of the row is part of the hash, so rows of one land that start at different x
        // get different trees.
        const auto chance = [&](int what) { return hashed(i, what + static_cast<int>(from.x), place.seed); };
        // Gives a tree its own slice of the row and a random place within it: with 20 trees, the
        // first stands somewhere in the first twentieth. The row is uneven but has no large holes,
        // and its order from left to right is kept.
        const float along = (static_cast<float>(i) + chance(0)) / static_cast<float>(count);
        const int kind = static_cast<int>(chance(1) * 4);
        const Recipe one({}, [&place, kind](Scene& s) { tree(s, place, kind); });
        things.push_back(
            one.standing(sideCamera(unit), from + (to - from) * along + Point{0, 8 * chance(2)}));
    }
}

Recipe background(const Battlefield& place)
{
    std::vector<Recipe> things;
    // The far rows stand along the horizon and leave a gap from 740 to 940. The two small groups
    // beside the gap stand lower and are larger, 28 against 20, and so seem nearer.
    plant(things, place, {0, 288}, {740, 296}, 20, 20);
    plant(things, place, {940, 296}, {1680, 288}, 20, 20);
    plant(things, place, {600, 312}, {700, 316}, 3, 28);
    plant(things, place, {990, 316}, {1090, 312}, 3, 28);
    return {whole,
            [&place](Drawing& d) {
                // The order matters: the ground is transparent above its edge and must lie over
                // the distance, and the tufts must lie over the ground.
                distance(d, place);
                Drawing ground(whole, d.scale());
                paintGround(ground, [&](Point at) { return groundAt(at, place); });
                d.draw(ground);
                tuftsAndPebbles(d, place);
            },
            things};
}

/// Behind the field, beside a city.
Recipe grove(const Battlefield& place, int seed)
{
    std::vector<Recipe> things;
    // Moves only the starts of the rows. As plant hashes the start, 0 and 7 also give different
    // trees, so left and right are not copies.
    const auto shift = static_cast<float>(seed);
    plant(things, place, {40 + shift, 96}, {200, 96}, 5, 32);
    plant(things, place, {50 + shift, 110}, {190, 110}, 3, 38);
    return {{240, 140}, [](Drawing&) {}, things};
}

/// Before the field, in a corner of the screen.
Recipe thicket(const Battlefield& place, float way)
{
    const auto grow = [&place, way](Scene& s) {
        const Color green = mix(place.crown, rgb(0x1E4A3A), 0.3f);
        // Sizes fall from the outer side of the screen inwards, from 0.62 to 0.24. A way of -1
        // mirrors the x of everything here for the right corner.
        const Vec bushes[] = {
            {-1.9, 0, 0.62}, {-1.1, 0.4, 0.5}, {0.5, 0.9, 0.36}, {1.5, 1.2, 0.24}}; // z: size
        int seed = 0;
        for (const Vec at : bushes)
            bush(s, {way * at.x, at.y, 0}, at.z, green, ++seed);
        boulder(s, {way * -0.3, 0.5, 0}, 0.42, 1);
        stump(s, {way * 1.05, 0.3, 0}, 0.2);
        toadstools(s, {way * 0.2, 1.3, 0});
        reeds(s, {way * 2.0, 1.0, 0});
    };
    Camera camera = sideCamera(78);
    camera.turn = 90;
    return {{440, 180}, [](Drawing&) {}, {Recipe({}, grow).standing(camera, {220, 110})}};
}

const Chapter battlefields([](Book& book) {
    int number = 0;
    // Pointers, not copies: the recipes keep references to the land, and copies in this list would
    // be gone after the loop.
    for (const Battlefield* place : {&meadow, &glade, &waste}) {
        const std::string sheet = concat("fight_land", ++number);
        const std::string land = concat("fight_bg/fight_land_embattle_", number, ".jpg");
        book.add(land, background(*place));
        book.makeCoarse(land);
        book.add(sheet, sheet + "_left.png", grove(*place, 0));
        book.add(sheet, sheet + "_right.png", grove(*place, 7));
        book.add(sheet, sheet + "_under_left.png", thicket(*place, 1));
        book.add(sheet, sheet + "_under_right.png", thicket(*place, -1));
    }
});

} // namespace

} // namespace qv
