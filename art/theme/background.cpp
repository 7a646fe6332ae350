/*
 * Paints one wide landscape from back to front and enters it in the book as a single picture.
 * drawLoginBackground calls the painters layer by layer, and what comes later covers what was
 * there, so the order of calls is the order of distance. Sky, clouds and lake share one sun point,
 * which keeps the glow, the lit sides and the path on the water in agreement. A hill's ridge is a
 * function of x that its outline, its shading, its trees and the castle's place all read.
 */
#include "art/book.h"
#include "art/noise.h"
#include "art/sheet.h"
#include "art/theme/tower.h"

namespace qv
{

namespace
{

// The screen shows the middle 1280 x 720, and more of the sides on wider devices.
constexpr float width = 1600, height = 900;
constexpr Rect everywhere{0, 0, width, height};
constexpr Point sun{450, 500};
constexpr float shore = 668;

void sky(Drawing& d)
{
    d.fill(box(everywhere), Brush::down(0, 620,
                                        {{0, rgb(0x2C5FB8)},
                                         {0.3f, rgb(0x5B93DD)},
                                         {0.55f, rgb(0x9CC0EA)},
                                         {0.75f, rgb(0xF3CFC4)},
                                         {0.88f, rgb(0xFFCF9C)},
                                         {1, rgb(0xFFD89A)}}));
    // Light adds to the sky; covering it would turn the blue grey.
    cairo_set_operator(d.cairo(), CAIRO_OPERATOR_SCREEN);
    d.fill(box(everywhere), Brush::round(sun, 620,
                                         {{0, rgb(0xFFE9A8)},
                                          {0.1f, rgb(0xFFD888, 0.75f)},
                                          {0.35f, rgb(0xFFB867, 0.35f)},
                                          {1, rgb(0xFF9A50, 0)}}));
    // The operator stays set in the cairo context until it is changed. Without this line the sun's
    // disc would be screened onto the sky too, instead of covering it.
    cairo_set_operator(d.cairo(), CAIRO_OPERATOR_OVER);
    d.fill(circle(sun, 44),
           Brush::round(sun, 44, {{0, rgb(0xFFFFFF)}, {0.82f, rgb(0xFFFDF0)}, {1, rgb(0xFFF6D0, 0)}}));
}

/// A heap of soft balls on a flat base, lit from the sun's side.
void cloud(Drawing& d, Point middle, float size, int seed, float opacity)
{
    // The cloud gets a drawing of its own, because the blur and the fading of its base would
    // otherwise work on the sky already painted in d.
    Drawing body({size * 2.6f, size * 1.5f}, d.scale());
    const Point base{size * 1.3f, size * 1.05f};
    struct Ball {
        Point at;
        float radius;
    };
    std::vector<Ball> balls;
    constexpr int count = 17;
    for (int i = 0; i < count; ++i) {
        // Runs from -1 to 1 through the middles of 17 equal steps; high is 1 in the middle and
        // falls towards both ends. With size 220 and a hash of 0.5, the middle ball (i = 8, across
        // 0) gets the radius 220 * 0.27 = 59, the first one (across -0.94, high 0.11) only 26.
        const float across = (static_cast<float>(i) + 0.5f) / count * 2 - 1;
        const float high = 1 - across * across;
        const float radius = size * (0.1f + 0.2f * high * (0.55f + 0.6f * hashed(i, 0, seed)));
        balls.push_back(
            {base + Point{across * size * 1.05f, -radius * 0.5f - size * 0.32f * high * hashed(i, 1, seed)},
             radius});
    }
    const Path shape = [&](cairo_t* cr) {
        for (const Ball& ball : balls)
            circle(ball.at, ball.radius)(cr);
    };
    body.fill(shape, Brush::down(base.y - size * 0.7f, base.y + size * 0.1f,
                                 {rgb(0xF6E4E2), rgb(0xD3CBE8), rgb(0xB4BDE6)}));
    // Of length 1, and only its x is used; the upward shift below is fixed. For the cloud at
    // {1200, 330} x is -750 / 769 = -0.98, so its highlights move 0.39 of a ball's radius to the
    // left. A cloud must not lie exactly on the sun, as the distance divides.
    const Point toSun = (sun - middle) * (1 / sun.distance(middle));
    body.inside(shape, [&] {
        for (const Ball& ball : balls) {
            const Point lit = ball.at + Point{toSun.x * 0.4f, -0.3f} * ball.radius;
            body.fill(circle(lit, ball.radius),
                      Brush::round(
                          lit, ball.radius,
                          {{0, rgb(0xFFFDF4, 0.95f)}, {0.6f, rgb(0xFFF1DC, 0.6f)}, {1, rgb(0xFFF1DC, 0)}}));
        }
    });
    body.blur(size * 0.03f);
    // The base melts into the air.
    cairo_set_operator(body.cairo(), CAIRO_OPERATOR_DEST_IN);
    // DEST_IN keeps what is already there, multiplied by the brush's alpha, so only the two alphas
    // count here and not the colour. Shapes have to be filled before this, while the usual
    // operator is still set.
    body.fill(box({0, 0, body.size().width, body.size().height}),
              Brush::down(base.y - size * 0.3f, base.y + size * 0.14f, {rgb(0, 1), rgb(0, 0)}));
    d.draw(body, middle - base, opacity);
}

/// Far peaks: each slope is light or dark by the side of the crest it lies on.
void mountains(Drawing& d, float foot, float high, float wave, int seed, Color light, Color dark, Color mist)
{
    // Folding the noise at 0.5 makes pointed peaks: sharp is 1 where the noise crosses 0.5 and
    // drops on both sides. y grows downward, so height is subtracted from foot. Outline and
    // shading both call this and so cannot drift apart.
    const auto crest = [=](float x) {
        const float sharp = 1 - std::abs(noise(x / wave, 0, seed) * 2 - 1);
        return foot - high * (0.25f + 0.6f * sharp * clouds(x / wave * 0.7f, 3, seed, 2) * 1.5f +
                              0.1f * (clouds(x / wave * 3, 7, seed, 3) - 0.5f));
    };
    std::vector<Point> outline{{0, height}};
    for (float x = 0; x <= width; x += 2)
        outline.push_back({x, crest(x)});
    outline.push_back({width, height});
    d.paint(polygon(outline), [=](Point p) {
        const float deep = (p.y - crest(p.x)) / high;
        // A slope that looks towards the sun is light; the line between the two wanders downward from the
        // peak.
        const float x = p.x + (clouds(p.x / 70, p.y / 30, seed + 5, 3) - 0.5f) * 190 * deep;
        // Positive where the ground climbs to the right, so that the slope faces left. A
        // difference of 2 over these 14 units gives 0.5 + 0.32 = 0.82 of light; beyond 3.125
        // either way the clamp holds it.
        const float rise = crest(x - 7) - crest(x + 7);
        const float lit = std::clamp(0.5f + rise * 0.16f, 0.0f, 1.0f);
        return mix(mix(dark, light, lit), mist, std::clamp(deep * 1.15f, 0.0f, 1.0f));
    });
}

struct Hill {
    float base, swing, wave;
    int seed;
    Color sunny, shady, mist; // mist lies at its foot
    float tree;               // height of its trees
    float hazy;               // how much of them the air hides

    float ridge(float x) const { return base - swing * (clouds(x / wave, 0.5f, seed, 3) - 0.5f) * 2; }
};

void tree(Drawing& d, Point foot, float tall, Color light, Color dark, bool pointed)
{
    const float half = tall * 0.2f;
    // Dark stands twice, so that the light ends in the middle and the right half is all shade.
    const Brush brush = Brush::along({foot.x - half, 0}, {foot.x + half, 0}, {light, dark, dark});
    if (pointed)
        for (int tier = 0; tier < 3; ++tier) {
            const float low = foot.y - tall * 0.22f * static_cast<float>(tier),
                        spread = half * (1 - 0.24f * static_cast<float>(tier));
            d.fill(polygon({{foot.x - spread, low}, {foot.x, low - tall * 0.5f}, {foot.x + spread, low}}),
                   brush);
        }
    else
        d.fill(both(circle(foot + Point{0, -tall * 0.42f}, half * 1.25f),
                    circle(foot + Point{half * 0.7f, -tall * 0.25f}, half)),
               brush);
}

/// Groups of trees with clearings between them, thick along the ridge and thin below it.
void wood(Drawing& d, const Hill& hill)
{
    constexpr int rows = 9;
    const float step = hill.tree * 0.26f;
    // From the ridge downward, so that a lower, nearer tree covers those behind it.
    for (int row = 0; row < rows; ++row)
        for (int i = 0; static_cast<float>(i) * step < width + hill.tree; ++i) {
            // A number of its own for each tree, as long as a row holds no more than 1000. Trees
            // of height 16 stand 4.16 apart, which makes 389 in a row.
            const int at = i + row * 1000;
            const auto chance = [&](int what) { return hashed(at, what, hill.seed); };
            const float x = (static_cast<float>(i) + chance(2)) * step;
            const float down = static_cast<float>(row) * hill.tree * 0.2f;
            const float dense = noise(x / (hill.tree * 7), down / (hill.tree * 1.2f), hill.seed + 7);
            // The noise changes slowly, over some seven tree heights, which makes the groups; the
            // hash frays their borders. Each row raises the bar by 0.02, so row 8 needs 0.16 more
            // than the ridge.
            if (dense < 0.5f + 0.2f * chance(6) + 0.02f * static_cast<float>(row))
                continue;
            const Color dark =
                mix(mix(hill.shady, rgb(0x123048), 0.25f + 0.15f * chance(4)), hill.mist, hill.hazy);
            tree(d, {x, hill.ridge(x) + down + hill.tree * 0.1f}, hill.tree * (0.6f + 0.5f * chance(3)),
                 mix(dark, hill.sunny, 0.5f), dark, chance(5) < 0.75f);
        }
}

void hill(Drawing& d, const Hill& hill)
{
    std::vector<Point> outline{{0, height}};
    for (float x = 0; x <= width; x += 3)
        outline.push_back({x, hill.ridge(x)});
    outline.push_back({width, height});
    d.paint(polygon(outline), [&](Point p) {
        // 0 on the ridge, 1 at two swings below it. Where slope is 0, light is 0.62 + 0.3 = 0.92
        // on the ridge and 0.37 at depth 1, so the hill stands out with a bright rim.
        const float deep = (p.y - hill.ridge(p.x)) / (hill.swing * 2);
        // Seen from the side, so patches are wide and low.
        const float u = p.x / hill.wave * 3, v = (p.y / hill.wave) * 14;
        const float slope = clouds(u, v, hill.seed + 3, 3) - clouds(u + 0.12f, v, hill.seed + 3, 3);
        const float lit =
            std::clamp(0.62f + slope * 2.2f - deep * 0.25f + std::max(0.0f, 0.25f - deep) * 1.2f, 0.0f, 1.0f);
        return mix(mix(hill.shady, hill.sunny, lit), hill.mist, std::clamp(deep * 0.75f - 0.1f, 0.0f, 0.8f));
    });
    wood(d, hill);
}

/// Still water with the path of the sun on it.
void lake(Drawing& d)
{
    d.paint(box({0, shore, width, height - shore}), [](Point p) {
        const float deep = (p.y - shore) / 120;
        const Color water = mix(rgb(0xFFE0B4), rgb(0x6FA9D8),
                                std::clamp(deep * 1.2f + std::abs(p.x - sun.x) / 900, 0.0f, 1.0f));
        const float wave = clouds(p.x / 60, p.y / 2.5f, 71, 2);
        // The path reaches 50 units to each side at the shore and 140 at 120 units below it, so it
        // widens towards the viewer.
        const float path = std::max(0.0f, 1 - std::abs(p.x - sun.x) / (50 + deep * 90));
        return mix(water, rgb(0xFFFBE6),
                   std::clamp(path * (0.4f + wave) + (wave - 0.5f) * 0.25f, 0.0f, 1.0f));
    });
}

void castle(Drawing& d, Point foot, float size)
{
    const Path mound = [&](cairo_t* cr) {
        cairo_move_to(cr, foot.x - size * 1.5f, foot.y + size * 0.3f);
        cairo_curve_to(cr, foot.x - size * 0.9f, foot.y + size * 0.2f, foot.x - size * 0.8f,
                       foot.y - size * 0.1f, foot.x - size * 0.3f, foot.y - size * 0.1f);
        cairo_curve_to(cr, foot.x + size * 0.9f, foot.y - size * 0.12f, foot.x + size * 0.8f,
                       foot.y + size * 0.2f, foot.x + size * 1.6f, foot.y + size * 0.3f);
    };
    d.fill(mound, Brush::along({foot.x - size, 0}, {foot.x + size, 0},
                               {rgb(0xC9D6A8), rgb(0x9DBFA4), rgb(0x7FAAB0)}));
    const TowerColors colors{rgb(0xFFF0D6), rgb(0xA3A5C4), rgb(0x6C9CE0),
                             rgb(0x4A68A8), rgb(0xF2C77A), rgb(0x6A6488)};
    const auto tower = [&](float x, float wide, float high, float roof) {
        drawTower(d, foot + Point{x, 0} * size, wide * size, high * size, roof * size, colors);
    };
    const auto wall = [&](float from, float to, float high) {
        const Rect stones{foot.x + from * size, foot.y - high * size, (to - from) * size, high * size};
        d.fill(box(stones), Brush::along({stones.x, 0}, {stones.right(), 0}, {rgb(0xEFDFCE), rgb(0xC3BBCB)}));
        // The wall is 114.4 long at size 130, so the last of its 19 battlements starts at 108 and
        // ends at 111.4, still on the wall. They reach 1 unit down into it, so that no gap shows.
        for (float x = stones.x; x < stones.right() - 2; x += 6)
            d.fill(box({x, stones.y - 3, 3.4f, 4}), rgb(0xDDCFCB));
    };
    // Back to front: three tall towers, the wall that hides their feet, the towers at its ends,
    // then the pair beside the gate.
    tower(-0.16f, 0.2f, 0.95f, 0.42f);
    tower(0.2f, 0.17f, 0.78f, 0.36f);
    tower(0.03f, 0.26f, 1.15f, 0.5f);
    wall(-0.42f, 0.46f, 0.42f);
    tower(-0.42f, 0.18f, 0.58f, 0.32f);
    tower(0.46f, 0.18f, 0.58f, 0.32f);
    tower(-0.1f, 0.14f, 0.5f, 0.26f);
    tower(0.15f, 0.14f, 0.5f, 0.26f);
    d.fill(box({foot.x - size * 0.02f, foot.y - size * 0.2f, size * 0.09f, size * 0.22f}, size * 0.045f),
           rgb(0x8C6F6C));
    // In multiples of size, counted upward from the foot. They follow height plus roof of the
    // first five towers above, as 0.95 + 0.42 = 1.37 does for the flag at 1.38, so whoever changes
    // a tower has to move its flag.
    for (const Point tip : {Point{-0.16f, 1.38f}, Point{0.2f, 1.15f}, Point{0.03f, 1.66f},
                            Point{-0.42f, 0.9f}, Point{0.46f, 0.9f}}) {
        const Point at = foot + Point{tip.x, -tip.y} * size;
        d.stroke(line({at + Point{0, 4}, at + Point{0, -8}}), 1.2f, rgb(0x8C6F6C));
        d.fill(polygon({at + Point{0, -9}, at + Point{12, -6}, at + Point{0, -3}}), rgb(0xE88A6E));
    }

    // The town below, and trees that hide where the walls meet the ground.
    for (int i = 0; i < 26; ++i) {
        const float across = (static_cast<float>(i) + hashed(i, 0, 90)) / 26 * 2 - 1;
        const Point at = foot + Point{across * size * 0.95f,
                                      size * (0.06f + 0.1f * across * across + 0.07f * hashed(i, 1, 90))};
        const float wide = size * 0.09f;
        if (hashed(i, 2, 90) < 0.45f) {
            d.fill(box({at.x - wide * 0.45f, at.y - wide * 0.6f, wide * 0.9f, wide * 0.6f}), rgb(0xF3E2CC));
            d.fill(polygon({{at.x - wide * 0.6f, at.y - wide * 0.55f},
                            {at.x - wide * 0.2f, at.y - wide * 1.15f},
                            {at.x + wide * 0.3f, at.y - wide * 1.15f},
                            {at.x + wide * 0.6f, at.y - wide * 0.55f}}),
                   hashed(i, 3, 90) < 0.5f ? rgb(0xD98F78) : rgb(0x7C9FD6));
        } else {
            tree(d, at, size * 0.15f, rgb(0xA6C69C), rgb(0x6B9C98), hashed(i, 4, 90) < 0.5f);
        }
    }
}

void drawLoginBackground(Drawing& d)
{
    sky(d);
    cloud(d, {1200, 330}, 220, 3, 0.95f);
    cloud(d, {1500, 200}, 170, 5, 0.85f);
    cloud(d, {150, 270}, 190, 8, 0.9f);
    cloud(d, {640, 160}, 140, 11, 0.6f);
    cloud(d, {830, 420}, 110, 14, 0.7f);
    mountains(d, 640, 230, 210, 30, rgb(0xE9D5DC), rgb(0xA9B2DA), rgb(0xFFDDB8));
    // It has a name because the castle asks for its ridge; the 12 added there sinks the castle a
    // little into the hill.
    const Hill far{640, 46, 300, 33, rgb(0xB5CBB4), rgb(0x86AFBC), rgb(0xF6DDB4), 16, 0.35f};
    hill(d, far);
    castle(d, {1230, far.ridge(1230) + 12}, 130);
    // After the castle, so that the water covers whatever of its mound reaches below the shore.
    lake(d);
    hill(d, {720, 70, 380, 57, rgb(0x9CCB6E), rgb(0x5C9E74), rgb(0xCFDD9A), 34, 0.12f});
    hill(d, {815, 60, 520, 64, rgb(0x7CBE4C), rgb(0x2F7D55), rgb(0x4E9A4C), 84, 0});
}

const Chapter background([](Book& book) {
    book.add("commonbg/account_bg.png", {{width, height}, drawLoginBackground});
});

} // namespace

} // namespace qv
