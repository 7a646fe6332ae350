// The trail of the training hall: a strip of country that repeats, the trees beside it, and the flags of its
// stages.

#include "art/book.h"
#include "art/nature/trees.h"
#include "art/noise.h"
#include "art/theme/colors.h"

#include <numbers>

namespace qv
{

namespace
{

/// A quarter of a page of the forest, whose layout puts its points on the same curve.
constexpr float period = 1156.5f;
// 3.5 wider than the period, so the last few pixels show the same curves as the first.
constexpr Size strip{1160, 720};

// Since times is a whole number, x and x + period give the same value, and the ends of the strip
// meet without a step. Anything else that shapes the strip's curves has to keep to this.
float wave(float x, int times, float phase)
{
    return std::sin(2 * std::numbers::pi_v<float> * x / period * static_cast<float>(times) + phase);
}

std::vector<Point> curve(const std::function<float(float)>& yAt)
{
    std::vector<Point> points;
    // Runs 60 past both sides, so that the ends of thick strokes fall outside the picture.
    for (float x = -60; x <= strip.width + 60; x += 6)
        points.push_back({x, yAt(x)});
    return points;
}

void hill(Drawing& d, float top, float height, int times, float phase, Color above, Color below)
{
    // The second wave also fits a whole number of times into the period. Together they stay within
    // 1.4 times height of top: for 150 and 30, between 108 and 192.
    std::vector<Point> rim = curve([=](float x) {
        return top + height * (wave(x, times, phase) + 0.4f * wave(x, 2 * times + 1, 2 * phase));
    });
    rim.push_back({strip.width + 60, strip.height});
    rim.push_back({-60, strip.height});
    d.fill(polygon(rim), Brush::down(top - height, top + 150, {above, below}));
}

void country(Drawing& d)
{
    d.fill(box({0, 0, strip.width, strip.height}), Brush::down(0, 240, {rgb(0x4F9FE6), rgb(0xD6EEF8)}));
    // From far to near: each hill is filled down to the bottom, and the next one covers its lower
    // part.
    hill(d, 150, 30, 2, 0.5f, rgb(0x8FB4D6), rgb(0xC4DEE6));
    hill(d, 196, 18, 3, 2, rgb(0x6FAE78), rgb(0xA9D29A));
    hill(d, 240, 9, 1, 4, rgb(0x9BD053), rgb(0x7CBB40));
    d.paint(box({0, 256, strip.width, strip.height - 256}), [](Point at) {
        const float blotch = clouds(at.x / period * 8, at.y / 60, 7, 3, 8), depth = (at.y - 256) / 464;
        // The opacity climbs from 0 to 0.75 within the first 87 pixels, so the meadow has no
        // visible upper edge against the last hill.
        return faded(
            mix(rgb(0xB4E060), rgb(0x3F8A2C), std::clamp(blotch * 1.1f + depth * 0.45f - 0.3f, 0.0f, 1.0f)),
            std::min(depth * 4, 0.75f));
    });

    // Both the trail and the things scattered around it use this line, so stones stay on the path
    // when its course changes.
    const auto middle = [](float x) { return 470 - 78 * wave(x, 1, 0) - 30 * wave(x, 2, 1); };
    const Path trail = line(curve(middle));
    // Four strokes on one line, each narrower than the last, leave a shade, a dark edge, the path
    // and a worn middle.
    d.stroke(trail, 84, rgb(0x3F7A26, 0.35f));
    d.stroke(trail, 72, rgb(0xB88A50));
    d.stroke(trail, 62, rgb(0xE6C487));
    d.stroke(trail, 30, rgb(0xF2D9A4, 0.7f));
    // Keeping 8 away from both ends of the period leaves room for the tufts, which reach 7 to the
    // side, so none is cut at the seam.
    for (int i = 0; i < 260; ++i) {
        const float x = 8 + hashed(i, 1) * (period - 16), y = 275 + hashed(i, 2) * 440,
                    off = std::abs(y - middle(x));
        // Stones lie within 26 of the middle, plants beyond 52. Between them nothing is placed,
        // which keeps the edge of the path, 36 from its middle, clear.
        if (off < 26)
            d.fill(box({x, y, 7 + hashed(i, 3) * 6, 5}, 3), rgb(0xB88A50, 0.7f));
        else if (off > 52 && i % 4 == 0)
            d.fill(circle({x, y}, 3.2f), i % 8 == 0 ? rgb(0xFFF6DC) : rgb(0xFFD84A));
        else if (off > 52)
            d.stroke(line({{x - 5, y - 8}, {x, y}, {x + 1, y - 11}, {x + 2, y}, {x + 7, y - 7}}), 2,
                     rgb(0x3F8A2C, 0.7f));
    }
}

void plinth(Drawing& d, Point foot)
{
    // Placed by its height relative to foot. The upper slab is drawn 10 above the lower one, which
    // therefore shows as a rim 10 high.
    const auto slab = [&](float y) { return box({foot.x - 40, foot.y + y, 80, 30}, 15); };
    d.shadow(slab(-6), rgb(0x1C3F0C, 0.5f), 5, {4, 4});
    d.stroke(both(slab(-8), slab(-18)), 5, theme::woodEdge);
    d.fill(slab(-8), theme::grey.lip);
    d.fill(slab(-18), Brush::down(foot.y - 18, foot.y + 12, {theme::grey.shine, theme::grey.top}));
}

void flag(Drawing& d, const theme::Steps& colors)
{
    // Before the pole, whose lower end at 144 then stands on the upper slab, between 128 and 158.
    plinth(d, {60, 146});
    const auto outlined = [&d](const Path& shape, const Brush& face) {
        // The fill then hides the inner half of the stroke, so 2.5 of the edge remains outside the
        // shape.
        d.stroke(shape, 5, theme::woodEdge);
        d.fill(shape, face);
    };
    outlined(box({56, 16, 8, 128}, 4), theme::wood[1]);
    outlined(polygon({{22, 28}, {98, 28}, {98, 94}, {60, 116}, {22, 94}}),
             Brush::down(28, 116, {colors.top, colors.bottom, colors.lip}));
    d.stroke(line({{29, 30}, {29, 90}, {60, 108}, {91, 90}, {91, 30}}), 2.5f, theme::gold[1]);
    outlined(box({14, 23, 92, 8}, 4), theme::wood[0]);
    outlined(circle({60, 12}, 7), theme::gold[1]);
}

const Chapter trail([](Book& book) {
    book.add("training_ground.png", {strip, country});
    book.add("training", "training_flag_1.png", {{120, 180}, [](Drawing& d) { flag(d, theme::red); }});
    book.add("training", "training_flag_2.png", {{120, 180}, [](Drawing& d) { flag(d, theme::blue); }});
    // The plinth without a flag. The picture is lower, but the foot lies 34 above the bottom edge
    // as in the other two, so they can take each other's place.
    book.add("training", "training_flag_3.png", {{120, 110}, [](Drawing& d) { plinth(d, {60, 76}); }});

    const auto add = [&book](const std::string& name, std::function<void(Scene&)> build) {
        // One camera for all these models keeps them in the same scale and light.
        const Camera fromTheFront{.turn = 90,
                                  .elevation = 22,
                                  .unit = 88,
                                  .outline = 1.8f,
                                  .shadow = 0.3f,
                                  .sun = {-0.42, 0.72, 0.55},
                                  .exposure = 1.12f};
        book.add("training", "training_" + name + ".png", {fromTheFront, std::move(build)});
    };
    add("pine", [](Scene& s) { pine(s, Place(0, 0, 0), 2.1, 3); });
    add("oak", [](Scene& s) { leafTree(s, Place(0, 0, 0), 1.8, {120, 180, 60}, 5); });
    add("birch", [](Scene& s) { birch(s, Place(0, 0, 0), 2, 2); });
    add("apple", [](Scene& s) { fruitTree(s, Place(0, 0, 0), 1.6, {104, 170, 62}, {226, 62, 48}, 4); });
    add("bush", [](Scene& s) { bush(s, Place(0, 0, 0), 0.36); });
    add("rock", [](Scene& s) { boulder(s, Place(0, 0, 0), 0.4, 1); });
    add("stump", [](Scene& s) { stump(s, Place(0, 0, 0)); });
});

} // namespace

} // namespace qv
