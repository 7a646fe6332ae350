/*
 * Paints a landscape in layers from far to near: sky, clouds, mountains, far hill, lake, near
 * hill, and a front hill with its meadow. Each layer covers part of those before it, so the order
 * of the calls is what makes the depth. Colours, sun, heights and the seed of the clouds and
 * mountains come from the record of one nation. A ridge is a function of x, asked again for
 * outline, shading and planting, so that trees and tufts follow the ground they stand on.
 */
#include "art/scenes/landscape.h"

#include "art/noise.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr float width = wholeScreen.width, height = wholeScreen.height;
constexpr Rect everywhere{0, 0, width, height};
// The y at which the lake begins. It hides the far hill from here down, and the near hill, painted
// later, hides the lake wherever it reaches above its own foot.
constexpr float shore = 668;

void sky(Drawing& d, const Land& land)
{
    const Point sun = land.sun;
    d.fill(box(everywhere), Brush::down(0, 620, land.sky));
    // Light adds to the sky; covering it would turn the blue grey.
    cairo_set_operator(d.cairo(), CAIRO_OPERATOR_SCREEN);
    d.fill(box(everywhere), Brush::round(sun, 620,
                                         {{0, mix(land.glow, rgb(0xFFFFFF), 0.5f)},
                                          {0.1f, faded(mix(land.glow, rgb(0xFFFFFF), 0.25f), 0.75f)},
                                          {0.35f, faded(land.glow, 0.35f)},
                                          {1, faded(land.glow, 0)}}));
    // The operator stays set on the drawing, so without this line the sun and the layers after it
    // would only brighten the sky instead of covering it.
    cairo_set_operator(d.cairo(), CAIRO_OPERATOR_OVER);
    // Opaque up to about 36 of the 44, then fading to clear, which gives the disc a soft rim.
    d.fill(circle(sun, 44),
           Brush::round(sun, 44, {{0, rgb(0xFFFFFF)}, {0.82f, rgb(0xFFFDF0)}, {1, rgb(0xFFF6D0, 0)}}));
}

/// Far peaks: each slope is light or dark by the side of the crest it lies on.
void mountains(Drawing& d, const Land& land)
{
    constexpr float foot = 640, wave = 210;
    const float high = land.peaks;
    const int seed = land.seed;
    // Folding the noise around one half makes sharp peaks: 0.5 gives 1, while 0.25 and 0.75 both
    // give 0.5. Where the fold gives 0 the crest still lies about a quarter of the height above
    // the foot, at 582 for peaks of 230. Heights are subtracted because y runs downward.
    const auto crest = [=](float x) {
        const float sharp = 1 - std::abs(noise(x / wave, 0, seed) * 2 - 1);
        return foot - high * (0.25f + 0.6f * sharp * clouds(x / wave * 0.7f, 3, seed, 2) * 1.5f +
                              0.1f * (clouds(x / wave * 3, 7, seed, 3) - 0.5f));
    };
    // From the lower left corner along the crest to the lower right one, so that the shape closes
    // along the bottom of the picture.
    std::vector<Point> outline{{0, height}};
    for (float x = 0; x <= width; x += 2)
        outline.push_back({x, crest(x)});
    outline.push_back({width, height});
    d.paint(polygon(outline), [=](Point p) {
        // 0 on the crest, 1 a full mountain height below it.
        const float deep = (p.y - crest(p.x)) / high;
        // A slope that looks towards the sun is light; the line between the two wanders downward from the
        // peak.
        const float x = p.x + (clouds(p.x / 70, p.y / 30, seed + 5, 3) - 0.5f) * 190 * deep;
        const float reach = 7 + 70 * deep; // the small teeth of the crest do not run down to the foot
        // Above 0 where the crest climbs to the right, so slopes that face left are the light
        // ones. The span widens from 7 at the crest to 77 a mountain height below; the factor
        // brings the difference back to a span of 7, so that lit means the same at both. Flat
        // ground gives 0.5, a rise of 2 gives 0.82.
        const float rise = (crest(x - reach) - crest(x + reach)) * 7 / reach;
        const float lit = std::clamp(0.5f + rise * 0.16f, 0.0f, 1.0f);
        // The mist is complete at 0.87 of the mountain height below the crest, so the foot has one
        // even colour.
        return mix(mix(land.rock.shady, land.rock.sunny, lit), land.rock.mist,
                   std::clamp(deep * 1.15f, 0.0f, 1.0f));
    });
}

// A ridge across the whole picture, with what is needed to shade and plant it. The hills are
// written as bare lists of values in drawLandscape, so the order of the fields matters.
struct Hill {
    float base, swing, wave;
    int seed;
    Land::Slope slope;
    float tree; // height of its trees
    float hazy; // how much of them the air hides

    // With clouds between 0 and 1 the ridge stays within swing of base: 690 and 70 keep it from
    // 620 to 760. The seed and wave fix its course, so callers may ask for the same x again and
    // again.
    float ridge(float x) const { return base - swing * (clouds(x / wave, 0.5f, seed, 3) - 0.5f) * 2; }
};

// The light comes from the left. A pointed tree is three triangles, drawn from the lowest up so
// that each overlaps the one below, and its tip ends at 0.94 of tall; a round one is two joined
// circles and ends at 0.67.
void tree(Drawing& d, Point foot, float tall, Color light, Color dark, bool pointed)
{
    const float half = tall * 0.2f;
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
    // Rows go from the ridge downward, so that nearer trees cover the feet of those behind.
    for (int row = 0; row < rows; ++row)
        for (int i = 0; static_cast<float>(i) * step < width + hill.tree; ++i) {
            // One number for each tree, which holds while a row has no more than 1000 steps. The
            // smallest woods in use, with trees 16 high, need 389.
            const int at = i + row * 1000;
            // Each property asks with a number of its own; sharing one would tie, say, the size of
            // a tree to its colour.
            const auto chance = [&](int what) { return hashed(at, what, hill.seed); };
            const float x = (static_cast<float>(i) + chance(2)) * step;
            const float down = static_cast<float>(row) * hill.tree * 0.2f;
            const float dense = noise(x / (hill.tree * 7), down / (hill.tree * 1.2f), hill.seed + 7);
            // The slow noise makes the groups, the chance frays their edges, and the row raises
            // the bar: from 0.5 to 0.7 on the ridge, from 0.66 to 0.86 in the last row.
            if (dense < 0.5f + 0.2f * chance(6) + 0.02f * static_cast<float>(row))
                continue;
            const Color dark = mix(mix(hill.slope.shady, rgb(0x123048), 0.25f + 0.15f * chance(4)),
                                   hill.slope.mist, hill.hazy);
            // The foot is set a tenth of a tree below the ridge, so that the first row grows out
            // of the hill and does not balance on its edge.
            tree(d, {x, hill.ridge(x) + down + hill.tree * 0.1f}, hill.tree * (0.6f + 0.5f * chance(3)),
                 mix(dark, hill.slope.sunny, 0.5f), dark, chance(5) < 0.75f);
        }
}

void hill(Drawing& d, const Hill& hill)
{
    std::vector<Point> outline{{0, height}};
    for (float x = 0; x <= width; x += 3)
        outline.push_back({x, hill.ridge(x)});
    outline.push_back({width, height});
    d.paint(polygon(outline), [&](Point p) {
        // 0 on the ridge, 1 at twice the swing below it, which is 140 for the near hill.
        const float deep = (p.y - hill.ridge(p.x)) / (hill.swing * 2);
        // Seen from the side, so patches are wide and low.
        const float u = p.x / hill.wave * 3, v = (p.y / hill.wave) * 14;
        // The difference between two places side by side serves as the slope of the ground: where
        // the noise falls to the right, the patch is lighter.
        const float slope = clouds(u, v, hill.seed + 3, 3) - clouds(u + 0.12f, v, hill.seed + 3, 3);
        // The last term is a bright rim under the ridge. On level ground lit is 0.92 at the ridge
        // and 0.56 at a depth of 0.25, where the rim ends.
        const float lit =
            std::clamp(0.62f + slope * 2.2f - deep * 0.25f + std::max(0.0f, 0.25f - deep) * 1.2f, 0.0f, 1.0f);
        // Mist begins at a depth of 0.13 and stops at 0.8 from 1.2 on, so some of the ground's own
        // colour is left.
        return mix(mix(hill.slope.shady, hill.slope.sunny, lit), hill.slope.mist,
                   std::clamp(deep * 0.75f - 0.1f, 0.0f, 0.8f));
    });
    // The wood advances by a fraction of the tree height, so with a height of 0 its loop would
    // never cross the picture.
    if (hill.tree > 0)
        wood(d, hill);
}

/// Still water with the path of the sun on it.
void lake(Drawing& d, const Land& land)
{
    d.paint(box({0, shore, width, height - shore}), [&](Point p) {
        const Point sun = land.sun;
        const float deep = (p.y - shore) / 120;
        // Under the sun the water by the shore has the colour of the mountains' mist; it turns
        // into its own colour downward and to both sides.
        const Color water = mix(land.rock.mist, land.water,
                                std::clamp(deep * 1.2f + std::abs(p.x - sun.x) / 900, 0.0f, 1.0f));
        // Stretched to 60 across and 2.5 down, the noise becomes flat ripples.
        const float wave = clouds(p.x / 60, p.y / 2.5f, 71, 2);
        // Half the width of the path is 50 at the shore and 140 at 120 below it, as it widens
        // towards the viewer.
        const float path = std::max(0.0f, 1 - std::abs(p.x - sun.x) / (50 + deep * 90));
        return mix(water, rgb(0xFFFBE6),
                   std::clamp(path * (0.4f + wave) + (wave - 0.5f) * 0.25f, 0.0f, 1.0f));
    });
}

/// Tufts of grass and flowers, larger towards the viewer.
void meadow(Drawing& d, const Hill& hill, float flowers)
{
    for (int i = 0; i < 900; ++i) {
        const auto chance = [i](int what) { return hashed(i, what, 81); };
        // The product of two chances is small more often than large, so the tufts crowd near the
        // ridge, where they are also the smallest.
        const float x = chance(0) * width, near = chance(1) * chance(1);
        const Point at{x, hill.ridge(x) + 12 + near * (height - hill.ridge(x))};
        const float tall = 5 + 13 * near;
        const Color green = mix(hill.slope.shady, mix(hill.slope.sunny, rgb(0xF4F478), 0.35f), chance(2));
        // Three blades from one root; the more a blade leans, the shorter it is: 0.8 of tall for a
        // lean of 0.5.
        for (const float lean : {-0.5f, 0.0f, 0.55f})
            d.stroke(line({at, at + Point{lean * tall, -tall * (1 - std::abs(lean) * 0.4f)}}), tall * 0.16f,
                     green);
        if (chance(3) >= flowers)
            continue;
        constexpr Color petals[] = {rgb(0xFFFFFF), rgb(0xFFD84A), rgb(0xFF8FB0), rgb(0xB58CFF)};
        const Point bloom = at + Point{0, -tall * 1.1f};
        // The colour's index needs a chance below 1: 0.99 still gives 3, the last of the four.
        for (const Point side : {Point{-1, 0}, {1, 0}, {0, -1}, {0, 1}})
            d.fill(circle(bloom + side * (tall * 0.17f), tall * 0.15f),
                   petals[static_cast<int>(chance(4) * 4)]);
        d.fill(circle(bloom, tall * 0.12f), rgb(0xE88A1C));
    }
}

} // namespace

const Land& landOf(Nation nation)
{
    static const Land lands[] = {{.sky = {{0, rgb(0x2C5FB8)},
                                          {0.3f, rgb(0x5B93DD)},
                                          {0.55f, rgb(0x9CC0EA)},
                                          {0.75f, rgb(0xF3CFC4)},
                                          {0.88f, rgb(0xFFCF9C)},
                                          {1, rgb(0xFFD89A)}},
                                  .sun = {450, 500},
                                  .glow = rgb(0xFFB867),
                                  .cloudTint = rgb(0, 0),
                                  .water = rgb(0x6FA9D8),
                                  .rock = {rgb(0xE9D5DC), rgb(0xA9B2DA), rgb(0xFFDDB8)},
                                  .far = {rgb(0xB5CBB4), rgb(0x86AFBC), rgb(0xF6DDB4)},
                                  .near = {rgb(0x9CCB6E), rgb(0x5C9E74), rgb(0xCFDD9A)},
                                  .front = {rgb(0x8ACB4E), rgb(0x3F8F4E), rgb(0x5DAA48)},
                                  .peaks = 230,
                                  .trees = 34,
                                  .flowers = 0.2f,
                                  .seed = 30},
                                 {.sky = {{0, rgb(0x2A2A7A)},
                                          {0.35f, rgb(0x5B56B8)},
                                          {0.62f, rgb(0x8F94DC)},
                                          {0.84f, rgb(0x9FDCE0)},
                                          {1, rgb(0xD2F6DC)}},
                                  .sun = {880, 215},
                                  .glow = rgb(0x4C86C8),
                                  .cloudTint = rgb(0xB49CF0, 0.45f),
                                  .water = rgb(0x4FB6C8),
                                  .rock = {rgb(0xBCC2F2), rgb(0x7C82CC), rgb(0xBDF0E2)},
                                  .far = {rgb(0x7FCBC0), rgb(0x5A98B8), rgb(0xB4ECDA)},
                                  .near = {rgb(0x5CC4A0), rgb(0x2C8088), rgb(0x8ADAB8)},
                                  .front = {rgb(0x5CC482), rgb(0x22766A), rgb(0x36996E)},
                                  .peaks = 170,
                                  .trees = 64,
                                  .flowers = 0.45f,
                                  .seed = 41},
                                 {.sky = {{0, rgb(0x4A1C44)},
                                          {0.3f, rgb(0x92324A)},
                                          {0.58f, rgb(0xDC5C3C)},
                                          {0.82f, rgb(0xFA9A44)},
                                          {1, rgb(0xFFCB70)}},
                                  .sun = {380, 400},
                                  .glow = rgb(0xFF8A30),
                                  .cloudTint = rgb(0xB8463C, 0.6f),
                                  .water = rgb(0xC8683C),
                                  .rock = {rgb(0xD07A5A), rgb(0x7E3C50), rgb(0xFBB46C)},
                                  .far = {rgb(0xD48E5C), rgb(0x9A5450), rgb(0xF2AC68)},
                                  .near = {rgb(0xCE9250), rgb(0x8A5040), rgb(0xDCA060)},
                                  .front = {rgb(0xC89A4C), rgb(0x7E5234), rgb(0xA0703C)},
                                  .peaks = 300,
                                  .trees = 0,
                                  .flowers = 0,
                                  .seed = 52}};
    // The records have to stand in the order of the values of Nation. They are built on the first
    // call and live as long as the program, so the reference may be kept.
    return lands[static_cast<int>(nation)];
}

void cloud(Drawing& d, const Land& land, Point middle, float size, int seed, float opacity)
{
    // The cloud gets a drawing of its own, because the blur and the fading of its base would
    // otherwise change the picture behind it.
    Drawing body({size * 2.6f, size * 1.5f}, d.scale());
    const Point base{size * 1.3f, size * 1.05f};
    struct Ball {
        Point at;
        float radius;
    };
    std::vector<Ball> balls;
    constexpr int count = 17;
    for (int i = 0; i < count; ++i) {
        // Runs evenly from -0.94 to 0.94, with ball 8 in the middle at 0. From it, high makes an
        // arch: the balls are largest and rise highest in the middle and shrink to a tenth of size
        // towards the ends.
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
    // A direction of length 1. The middle of the cloud must not be the sun's own place, where the
    // distance is 0.
    const Point toSun = (land.sun - middle) * (1 / land.sun.distance(middle));
    // Light may spill from one ball onto its neighbours but not past the outline of the whole.
    // Only the sideways shift follows the sun; the light always sits 0.3 of a radius above the
    // ball's middle.
    body.inside(shape, [&] {
        for (const Ball& ball : balls) {
            const Point lit = ball.at + Point{toSun.x * 0.4f, -0.3f} * ball.radius;
            body.fill(circle(lit, ball.radius),
                      Brush::round(
                          lit, ball.radius,
                          {{0, rgb(0xFFFDF4, 0.95f)}, {0.6f, rgb(0xFFF1DC, 0.6f)}, {1, rgb(0xFFF1DC, 0)}}));
        }
    });
    // Laid over the highlights too, so that the whole cloud takes on the tint; a clear tint
    // changes nothing.
    body.fill(shape, land.cloudTint);
    body.blur(size * 0.03f);
    // The base melts into the air.
    cairo_set_operator(body.cairo(), CAIRO_OPERATOR_DEST_IN);
    // With this operator only the opacity of the fill counts: it keeps the cloud above and wipes
    // it out below. For a size of 220 the base lies at 231, and the fading runs from 165 to about
    // 262.
    body.fill(box({0, 0, body.size().width, body.size().height}),
              Brush::down(base.y - size * 0.3f, base.y + size * 0.14f, {rgb(0, 1), rgb(0, 0)}));
    d.draw(body, middle - base, opacity);
}

void drawLandscape(Drawing& d, const Land& land)
{
    sky(d, land);
    cloud(d, land, {1200, 330}, 220, land.seed - 27, 0.95f);
    cloud(d, land, {1500, 200}, 170, land.seed - 25, 0.85f);
    cloud(d, land, {150, 270}, 190, land.seed - 22, 0.9f);
    cloud(d, land, {640, 160}, 140, land.seed - 19, 0.6f);
    cloud(d, land, {830, 420}, 110, land.seed - 16, 0.7f);
    // After the clouds, so that these drift behind the peaks.
    mountains(d, land);
    hill(d, {640, 46, 300, 33, land.far, land.trees * 0.47f, 0.35f});
    lake(d, land);
    hill(d, {690, 70, 380, 57, land.near, land.trees, 0.12f});
    // Named because the meadow needs the same ridge as the hill. Its tree height of 0 leaves out
    // the wood.
    const Hill front{770, 40, 520, 64, land.front, 0, 0};
    hill(d, front);
    meadow(d, front, land.flowers);
}

} // namespace qv
