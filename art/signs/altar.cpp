// The altar of the heroes: its signs, the stone on which one stands, and the light of a new level.
#include "art/effects/effect.h"
#include "art/noise.h"
#include "art/signs/glyph.h"
#include "art/theme/colors.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

constexpr float flatness = 0.24f; // of a circle on the ground

// Walks once around a circle in 72 steps and flattens only the offset from `middle`, so the oval
// stays centred there. A radius of 200 gives 400 in width and 2 * 200 * 0.24 = 96 in height.
Path oval(Point middle, float radius)
{
    constexpr int corners = 72;
    std::vector<Point> points;
    for (int i = 0; i < corners; ++i) {
        const Point on = around({}, radius, static_cast<float>(i) / corners);
        points.push_back(middle + Point{on.x, on.y * flatness});
    }
    return polygon(points);
}

/// A round step, with its upper face around `middle`.
void step(Drawing& d, Point middle, float radius, float height)
{
    // y grows downwards, so the foot lies below the upper face.
    const Point foot = middle + Point{0, height};
    const Path side = box({middle.x - radius, middle.y, 2 * radius, height});
    // All outlines come before the fills. The fills then cover the inner half of each line and the
    // lines between the three parts, and only a rim of 2.5 around the whole step is left.
    for (const Path& part : {oval(foot, radius), side, oval(middle, radius)})
        d.stroke(part, 5, rgb(0x2E2638));
    const Brush wall = Brush::along({middle.x - radius, 0}, {middle.x + radius, 0},
                                    {rgb(0x8F89A0), rgb(0xC4BECB), rgb(0x8A849C), rgb(0x57506E)});
    d.fill(oval(foot, radius), wall);
    d.fill(side, wall);
    // Nine joints from 0.28 to 0.72 of a turn, evenly about 0.5. Each starts on the rim of the
    // upper face and drops straight to the foot, so they crowd together towards the sides as on a
    // real cylinder.
    for (int joint = 0; joint < 9; ++joint) {
        const Point on = around({}, radius, 0.28f + 0.055f * static_cast<float>(joint));
        const Point top = middle + Point{on.x, on.y * flatness};
        d.stroke(line({top, top + Point{0, height}}), 2, rgb(0x3D3552, 0.45f));
    }
    // Last, as it has to cover the upper edge of the wall, which is a plain box and does not
    // follow the curve.
    d.fill(oval(middle, radius), Brush::down(middle.y - radius * flatness, middle.y + radius * flatness,
                                             {rgb(0xBDB6C6), rgb(0xF3EEE8)}));
}

// Built from the ground up, since each part hides some of the one below. The foot of the upper
// step is at y = 50 + 26 = 76 and reaches forward to about 115, while the face of the lower step
// ends at 82 + 48 = 130: a tread of 15 stays visible in front.
void pedestal(Drawing& d)
{
    const Point top{220, 50};
    d.shadow(oval(top + Point{0, 62}, 206), rgb(0x120A1C, 0.5f), 8);
    step(d, top + Point{0, 32}, 200, 22);
    step(d, top, 162, 26);
    d.stroke(oval(top, 158), 7, theme::gold[3]);
    d.stroke(oval(top, 158), 4, theme::gold[1]);
    d.shadow(oval(top, 112), rgb(0xFFE27A, 0.7f), 10);
    d.stroke(oval(top, 124), 2.5f, theme::gold[2]);
    for (int i = 0; i < 12; ++i) {
        const Point on = around({}, 141, static_cast<float>(i) / 12);
        d.fill(oval(top + Point{on.x, on.y * flatness}, 7), theme::gold[2]);
    }
}

/// A pillar of light rises from a ring on the ground, which is the middle of the picture.
void levelUp(Drawing& d, float time)
{
    const Point foot{d.size().width / 2, d.size().height / 2};
    // For a time from 0 to 1. `way` is quick at first and then slows down: at half time `left` is
    // 0.5 and `way` already 0.875. The glow passes 1 at time 0.125 and falls below it again at
    // about 0.29, where left * 1.4 drops under 1; in between it is too large and is capped when
    // the pillar is drawn. At the end it is 0.
    const float left = 1 - time, way = 1 - left * left * left, glow = std::min(time * 8, left * 1.4f);
    const float reach = foot.y * way, wide = 62 * (0.5f + 0.5f * left);
    // On a drawing of its own, so that the blur softens the pillar alone and the glow fades it as
    // a whole.
    Drawing pillar(d.size(), d.scale());
    pillar.fill(
        box({foot.x - wide, foot.y - reach, 2 * wide, reach + 8}, 20),
        Brush::down(foot.y - reach, foot.y, {rgb(0xFFC63A, 0), rgb(0xFFE27A, 0.5f), rgb(0xFFFBE0, 0.9f)}));
    pillar.blur(9);
    d.draw(pillar, {}, std::min(glow, 1.f));
    d.stroke(oval(foot, 30 + 72 * way), 1 + 8 * left, rgb(0xFFE48A, left));
    d.stroke(oval(foot - Point{0, 150 * time}, 74 - 20 * time), 1 + 4 * left, rgb(0xFFFFFF, left));
    for (int i = 0; i < 18; ++i) {
        // The place depends on the number of the sparkle and not on the time, so each one rises
        // along its own straight line from frame to frame. With `way` at 1 the highest are 30 +
        // 180 = 210 above the foot, within the 230 there are.
        const Point at = foot + Point{176 * (hashed(i, 1) - 0.5f), -(30 + 180 * hashed(i, 2)) * way};
        const float length = (5 + 8 * hashed(i, 3)) * std::sqrt(left);
        d.shadow(sparkle(at, length), rgb(0xFFB52E, left), 3);
        d.fill(sparkle(at, length), mix(rgb(0xFFFFFF), theme::gold[1], time));
    }
}

// The effect has to be added first, because its figure is then read back from the book. Its first
// clip gets the name "levelup" and becomes the only one in the list, and the figure is entered
// again under the same name.
void addLevelUp(Book& book)
{
    const std::string name = "levelup_hs";
    addEffect(book, name, 16, 1, {220, 460}, levelUp);
    Value figure = book.figures()[name], clip = figure["clips"][0];
    clip.set("name", "levelup");
    figure.set("clips", Value::list({clip}));
    book.animate(name, figure);
}

const Chapter altar([](Book& book) {
    using namespace alloys;
    const struct {
        const char *picture, *glyph;
        const Alloy& alloy;
    } signs[] = {
        {"hero_altar_sign_1", "guarded-tower", steel}, // in the defence
        {"hero_altar_sign_2", "hourglass", ice},       // asleep
        {"hero_altar_sign_3", "flying-flag", ember},   // on a bounty
        {"hero_altar_share_icon_1", "wingfoot", jade}, // agility
        {"hero_altar_share_icon_2", "open-book", ice}, // intellect
        {"hero_altar_share_icon_3", "fist", ember},    // strength
        {"hero_altar_awaken_sign", "sunbeams", gold},    {"hero_altar_replace_sign", "cycle", gold},
        {"hero_altar_energy", "heavy-lightning", ice},   {"common_skill_att", "crossed-swords", ember},
        {"common_skill_def", "edged-shield", ice},       {"com0_addat_ys", "sprint", jade},
        {"com0_addat_bj", "bright-explosion", ember},    {"com0_addat_ft", "saber-slash", amethyst},
        {"com0_addat_shecheng", "arrow-cluster", steel}, {"com0_addat_shengminghuifu", "heart-plus", jade},
    };
    // Each recipe takes a copy of its sign, since the table is gone once the chapter has run and
    // the drawing happens later. The alloy inside is a reference, but to a constant that lives as
    // long as the program.
    for (const auto& sign : signs)
        book.add("hero_altar", std::string(sign.picture) + ".png",
                 {{60, 60}, [sign](Drawing& d) {
                      cast(d, sign.glyph, {5, 5, 50, 50}, sign.alloy);
                  }});
    book.add("hero_altar", "hero_altar_stone.png", {{440, 176}, pedestal});
    book.add("hero_altar", "hero_altar_spark.png", {{28, 28}, [](Drawing& d) {
                                                        d.shadow(sparkle({14, 14}, 10), rgb(0xFFC63A), 3);
                                                        d.fill(sparkle({14, 14}, 11), rgb(0xFFFBE0));
                                                    }});
    book.add(
        "hero_altar", "hero_altar_arrow.png",
        {{56, 80}, [](Drawing& d) {
             // For a polygon the rectangle moves nothing: it only sets the span of the gradient
             // and the bevel, here 44 / 14, about 3.1. Keep it close to the bounds of the points
             // when they change.
             cast(d, polygon({{8, 6}, {24, 6}, {50, 40}, {24, 74}, {8, 74}, {28, 40}}), {6, 6, 44, 68}, gold);
         }});
    addLevelUp(book);
});

} // namespace

} // namespace qv
