/*
 * Draws three light effects around a fixed middle: a ring with beads, a burst of sparks and a
 * firework. Each function works out one moment from time alone. Sparks differ by hashes of their
 * number, never of the time, so they keep their course from frame to frame. Wide, soft light is
 * drawn first and sharp sparkles later, so that these stay crisp.
 */
#include "art/effects/effect.h"
#include "art/noise.h"
#include "art/theme/colors.h"

#include <cmath>
#include <numbers>

namespace qv
{

namespace
{

/// Shows newcomers where to tap.
void halo(Drawing& d, float time)
{
    constexpr float ring = 54;
    constexpr int beads = 8; // the last frame leads to the first one, an eighth further round
    const float side = d.size().width;
    const Point middle{side / 2, side / 2};
    // 0 at both ends of the clip and 1 in the middle, so the glow swells and sinks without a jump.
    const float breath = 0.5f - 0.5f * std::cos(time * 2 * std::numbers::pi_v<float>);
    // The half side is 88, so the brightest stop at 0.62 lies at 54.6, right under the ring.
    d.fill(circle(middle, side / 2), Brush::round(middle, side / 2,
                                                  {{0, rgb(0xFFE27A, 0)},
                                                   {0.5f, rgb(0xFFD65C, 0.12f + 0.16f * breath)},
                                                   {0.62f, rgb(0xFFE48A, 0.5f + 0.2f * breath)},
                                                   {0.72f, rgb(0xFFC63A, 0.16f)},
                                                   {1, rgb(0xFFC63A, 0)}}));
    // A ripple leaves the ring and grows from 54 to 82, still inside the picture, while its width
    // and opacity go to 0.
    d.stroke(circle(middle, ring + 28 * time), 5 * (1 - time), rgb(0xFFF0B0, 1 - time));
    d.stroke(circle(middle, ring), 6.5f, theme::gold[3]);
    d.stroke(circle(middle, ring), 3.6f, theme::gold[0]);
    for (int i = 0; i < beads; ++i)
        d.fill(sparkle(around(middle, ring, (static_cast<float>(i) + time) / beads), i % 2 ? 9 : 14),
               rgb(0xFFFFFF));
}

/// Something good has come: a reward, a finished building.
void burst(Drawing& d, float time)
{
    constexpr int sparks = 14;
    const Point middle{d.size().width / 2, d.size().height / 2};
    // Fast at first, then slowing: at half time the sparks have gone 0.875 of their way.
    const float left = 1 - time, way = 1 - left * left * left;
    const float flash = 46 + 54 * way;
    d.fill(circle(middle, flash), Brush::round(middle, flash,
                                               {{0, rgb(0xFFFFFF, left * left)},
                                                {0.4f, rgb(0xFFE99A, 0.8f * left * left)},
                                                {1, rgb(0xFFB52E, 0)}}));
    d.stroke(circle(middle, 24 + 84 * way), 1 + 11 * left, rgb(0xFFDF86, 0.9f * left));
    for (int i = 0; i < sparks; ++i) {
        // A spark strays within its own fourteenth of the circle, which looks uneven but leaves no
        // large gaps.
        const float reach = 62 + 52 * hashed(i, 1), turn = (static_cast<float>(i) + hashed(i, 2)) / sparks;
        const Point at = around(middle, 16 + reach * way, turn) + Point{0, 14 * time * time};
        // The root keeps sparks large for long: with a quarter of the time left they still have
        // half their length.
        const float length = (9 + 9 * hashed(i, 3)) * std::sqrt(left);
        d.shadow(sparkle(at, length), rgb(0xFFB52E, left), 3);
        d.fill(sparkle(at, length), mix(rgb(0xFFFFFF), theme::gold[1], time));
    }
}

/// A rocket that bursts: its sparks draw trails, sink, glitter and fade. Pale, since the client gives it a
/// colour.
void firework(Drawing& d, float time)
{
    constexpr int trails = 16, pieces = 8;
    constexpr float tail = 0.42f;
    // Above the middle, to leave room below for the sinking sparks.
    const Point middle{d.size().width / 2, d.size().height * 0.4f};
    // Full strength until time 0.41, then fading evenly to 0.
    const float left = std::min(1.0f, (1 - time) * 1.7f);
    for (int i = 0; i < trails; ++i) {
        const float reach = (i % 2 ? 62 : 96) + 14 * hashed(i, 1);
        // The place of this spark at a given moment: quick outward, then slowing, while it sinks
        // by the square of the time. At 0 it is the middle itself.
        const auto flown = [&](float at) {
            const float slower = 1 - at;
            return around(middle, reach * (1 - slower * slower * slower),
                          (static_cast<float>(i) + 0.6f * hashed(i, 2)) / trails) +
                   Point{0, 74 * at * at};
        };
        // The trail is the spark's own path looked up backwards, with the head first. Moments
        // before 0 are held at 0, so at time 0.21 the older half still sits in the middle and the
        // trail seems to grow out of it.
        std::vector<Point> trail;
        for (int piece = 0; piece <= pieces; ++piece)
            trail.push_back(flown(std::max(0.0f, time - tail * static_cast<float>(piece) / pieces)));
        d.stroke(line(trail), 7.5f,
                 Brush::along(trail.front(), trail.back(), {rgb(0xE6E6E6, left), rgb(0xE6E6E6, 0)}));
        // Four twinkles per clip, shifted by a hash so that the sparks do not blink together.
        const float glitter = 0.5f + 0.5f * wave(time * 4 + hashed(i, 3));
        d.fill(sparkle(flown(time), (12 + 10 * glitter) * left), rgb(0xFFFFFF, left));
    }
    // Over after a sixth of the clip, which is the first four of its 20 frames. It grows as it
    // fades.
    if (const float flash = 1 - time * 6; flash > 0)
        d.fill(sparkle(middle, 34 + 60 * (1 - flash)), rgb(0xFFFFFF, flash));
}

const Chapter lights([](Book& book) {
    addEffect(book, "qv_dl", 16, 1.2, {176, 176}, halo);
    addEffect(book, "anim_rewards", 14, 0.7, {256, 256}, burst);
    addEffect(book, "anim_firework", 20, 1.3, {256, 256}, firework);
});

} // namespace

} // namespace qv
