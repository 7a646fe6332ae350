/*
 * Draws the frames of short city animations and three still pictures, with y running downward. The
 * Chapter at the end hands the functions to the book. For an animated one, time is the share of
 * the clip that has passed, from 0 to just below 1, and nothing is kept between frames: what tells
 * puffs or embers apart comes from their number, movement from time. Flames, smoke and arrows are
 * built so that time 1 would look like time 0.
 */
#include "art/effects/effect.h"
#include "art/noise.h"
#include "art/theme/colors.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

// What happens on the map of a city: fire, dust and haste.

float fraction(float x) { return x - std::floor(x); }

/// A drop with its tip up, through which waves run upward.
Path tongue(Point foot, float wide, float high, float time)
{
    // The outline starts at the tip, runs down the left side to the foot at i = 0 and up the right
    // side. It stops at 19 of 20, because the tip is already the first corner.
    constexpr int steps = 20;
    std::vector<Point> corners;
    for (int i = -steps; i < steps; ++i) {
        const float up = static_cast<float>(std::abs(i)) / steps, side = i < 0 ? -1 : 1;
        // The half width is 0 at foot and tip and widest a third of the way up: 1.3 * 0.577 *
        // 0.667 is 0.5, so `wide` is about the full width. In up * 2 - time a crest climbs as time
        // grows.
        const float belly = 1.3f * std::sqrt(up) * (1 - up) * (1 + 0.16f * wave(up * 2 - time + side * 0.2f));
        // The factor up holds the foot still and lets the tip swing most.
        const float sway = 0.24f * up * wave(up * 0.9f - time);
        corners.push_back(foot + Point{(side * belly + sway) * wide, -up * high * (1 + 0.07f * wave(time))});
    }
    return polygon(corners);
}

void blaze(Drawing& d, float time)
{
    const auto [width, height] = d.size();
    const Point foot{width / 2, height * 0.92f};
    const auto flames = [&, width = width, height = height](float size) {
        Path all = tongue(foot, width * 0.5f * size, height * 0.8f * size, time);
        // The side tongues run a third of a turn behind and ahead, so the three do not flicker in
        // step.
        for (const float side : {-1.0f, 1.0f})
            all = both(all, tongue(foot + Point{side * width * 0.2f * size, -height * 0.02f},
                                   width * 0.34f * size, height * 0.52f * size, time + 0.33f * side));
        return all;
    };
    d.shadow(flames(1), rgb(0xFF5A14, 0.7f), width * 0.07f);
    d.fill(flames(1), Brush::down(0, height, {rgb(0xE02810), rgb(0xFF6A14)}));
    d.fill(flames(0.72f), Brush::down(0, height, {rgb(0xFF8A14), rgb(0xFFC428)}));
    d.fill(flames(0.4f), rgb(0xFFF4B0));
    for (int i = 0; i < 3; ++i) {
        // Embers are a third of a clip apart. At time 0.5 the last one has age 0.5 + 0.667 - 1 =
        // 0.167. Its radius nears 0 towards age 1, which hides the jump back to the start.
        const float age = fraction(time + static_cast<float>(i) / 3);
        const Point ember{width * (0.2f + 0.3f * static_cast<float>(i)), height * (0.45f - 0.4f * age)};
        d.fill(circle(ember, width * 0.03f * (1 - age)), rgb(0xFFC428));
    }
}

/// Three balls, lit from the upper left.
void puff(Drawing& d, Point at, float radius, Color light, Color shade)
{
    // Joined before filling, so that translucent colours do not add up where the balls overlap.
    const Path shape =
        both(circle(at, radius), both(circle(at + Point{-0.7f, 0.3f} * radius, radius * 0.65f),
                                      circle(at + Point{0.7f, 0.35f} * radius, radius * 0.6f)));
    d.fill(shape, Brush::round(at - Point{0.4f, 0.6f} * radius, radius * 1.8f, {light, shade}));
}

void smoke(Drawing& d, float time)
{
    constexpr int puffs = 6;
    // Oldest first, so that the young puffs near the source lie on top.
    for (int i = puffs - 1; i >= 0; --i) {
        // At time 1 a puff would stand where the next one stood at time 0, which closes the loop.
        const float age = (static_cast<float>(i) + time) / puffs;
        // Opacity reaches 0.85 at age 0.11 and falls again from 0.61. It is 0 at both ends, so
        // puffs enter and leave the loop unseen.
        const float cover = std::min({age * 8, 0.85f, (1 - age) * 2.2f});
        puff(d, {92 - 36 * age * age + 6 * wave(age * 1.5f), 184 - 150 * age}, 11 + 26 * age,
             rgb(0x7A7480, cover), rgb(0x322C3A, cover));
    }
}

/// A white flag is raised, waves and fades.
void surrender(Drawing& d, float time)
{
    // Flag and pole go on a picture of their own, so that they fade as one at the end and the pole
    // does not show through the cloth.
    Drawing flag(d.size(), d.scale());
    // The flag is up after a quarter of the clip: top goes from 116 to 26, slowing as it arrives.
    const float down = std::max(0.0f, 1 - time * 4), top = 26 + 90 * down * down;
    std::vector<Point> corners;
    for (int i = 0; i < 22; ++i) {
        // Corners 0 to 10 follow the upper edge away from the pole, 11 to 21 the lower edge back.
        // The wave is multiplied by along, so the cloth stays fixed at the pole.
        const float along = static_cast<float>(i < 11 ? i : 21 - i) / 10;
        corners.push_back({34 + 140 * along, top + (i < 11 ? 0 : 84) + 13 * along * wave(along - time * 4)});
    }
    flag.stroke(polygon(corners), 8, theme::woodEdge);
    flag.fill(polygon(corners),
              Brush::along({34, 0}, {174, 0}, {rgb(0xFFFFFF), rgb(0xD8DCE8), rgb(0xFFFFFF)}));
    const Path pole = line({{30, 18}, {30, 226}});
    flag.stroke(pole, 17, theme::woodEdge);
    flag.stroke(pole, 9, theme::wood[0]);
    d.draw(flag, {}, std::min(1.0f, (1 - time) * 7));
}

/// A building has been set down. The game shows this 30 above the middle of its ground.
void dust(Drawing& d, float time)
{
    constexpr int puffs = 14;
    const Point ground{d.size().width / 2, d.size().height / 2 + 30};
    const float left = 1 - time, reach = 84 + 42 * (1 - left * left);
    for (int i = 0; i < puffs; ++i) {
        // The hash takes the puff's number and not the time, so a puff keeps its distance from
        // frame to frame. Halving out.y below lays the ring on the ground.
        const Point out = around({}, reach * (0.9f + 0.15f * hashed(i, 7)), static_cast<float>(i) / puffs);
        // Starts at 0.59 of full size, peaks at time 0.375 and shrinks to 0 at time 1, since
        // wave(0.5) is 0. That is how puffs vanish; their opacity stays the same.
        const float radius = (9 + 9 * hashed(i, 8)) * wave(0.1f + time * 0.4f);
        puff(d, ground + Point{out.x, out.y / 2 - 12 * time}, radius, rgb(0xFFF8E4, 0.95f),
             rgb(0xD8BE8C, 0.9f));
    }
}

/// At the end of a bar that runs faster: light passes through three arrows.
void hurry(Drawing& d, float time)
{
    for (int i = 0; i < 3; ++i) {
        // A quarter turn of delay per arrow sends the light to the right: the arrows peak at time
        // 0.25, 0.5 and 0.75.
        const float x = 14 + 24 * static_cast<float>(i),
                    lit = 0.5f + 0.5f * wave(time - static_cast<float>(i) / 4);
        const Path arrow = line({{x, 14}, {x + 18, 36}, {x, 58}});
        d.stroke(arrow, 19, theme::green.edge);
        d.stroke(arrow, 11, mix(theme::green.bottom, rgb(0xF4FFB0), lit));
    }
}

/// Around the foot of a building. It is pale, since the game may tint it.
void speedUpGlow(Drawing& d)
{
    const auto [width, height] = d.size();
    d.paint(box({0, 0, width, height}), [width = width, height = height](Point at) {
        const float out = std::hypot(at.x / width * 2 - 1, at.y / height * 2 - 1);
        // Brightest at 0.88 of the way to the edge, gone at 0.48 inward and 0.99 outward, so the
        // picture's border does not cut it off.
        const float ring = std::max(0.0f, 1 - std::abs(out - 0.88f) / (out > 0.88f ? 0.11f : 0.4f));
        return rgb(0xFFF4A0, ring * ring);
    });
}

void speedUpDot(Drawing& d)
{
    d.shadow(sparkle({40, 40}, 30), rgb(0xFFC828), 7);
    d.fill(sparkle({40, 40}, 30), rgb(0xFFFCE0));
}

/// Behind an item that is ready. Eight rays, so that an eighth of a turn is a loop.
void readyRays(Drawing& d)
{
    const Point middle{80, 80};
    const Brush light = Brush::round(middle, 80, {rgb(0xFFFCE0), rgb(0xFFD84A, 0.9f), rgb(0xFFC020, 0)});
    for (int i = 0; i < 8; ++i) {
        const float turn = static_cast<float>(i) / 8;
        // A ray is 0.07 of a turn wide, which leaves gaps of 0.055. The brush is transparent at
        // 80, where the rays end.
        d.fill(polygon({middle, around(middle, 80, turn - 0.035f), around(middle, 80, turn + 0.035f)}),
               light);
    }
}

// Blaze measures itself by the size given here and so serves two fires. Smoke, surrender and hurry
// use fixed coordinates, so their sizes must change together with their code.
const Chapter city([](Book& book) {
    addEffect(book, "zhuchengbeiji_dahuo", 10, 0.8, {130, 160}, blaze);
    addEffect(book, "zhuchengbeiji_xiaohuo", 8, 0.6, {56, 72}, blaze);
    addEffect(book, "zhuchengbeiji_yan", 8, 0.7, {130, 200}, smoke);
    addEffect(book, "touxiang", 24, 2.4, {190, 240}, surrender);
    addEffect(book, "anim_fx", 10, 0.45, {320, 230}, dust);
    addEffect(book, "animQV_jiasu", 8, 0.6, {96, 72}, hurry);
    book.add("build_floor", "speed_up_glow.png", {{620, 310}, speedUpGlow});
    book.add("build_common", "speed_up_dot.png", {{80, 80}, speedUpDot});
    book.add("build_common", "ready_rays.png", {{160, 160}, readyRays});
});

} // namespace

} // namespace qv
