/*
 * Draws the moments of an effect as heat: a shape gets a `Heat` and the time t, and lays balls,
 * strokes, streaks and curves into it. No state is kept between calls; what looks random comes
 * from `hashed` with fixed seeds, so the same t gives the same picture. Most shapes let `several`
 * hand out pieces with their own numbers, and the small rising things share `rising`, which builds
 * on it. Shapes that come and go grow quickly, then thin out or withdraw towards t = 1. Those that
 * loop must look the same at 1 as at 0. Where `churn` or `dissolve` is used, it follows the
 * drawing.
 */
#include "art/effects/shapes.h"

#include "art/effects/effect.h"
#include "art/noise.h"

#include <algorithm>
#include <cmath>

namespace qv::shapes
{

namespace
{

// Gives the same at t = 0 and t = 1, which is what closes the loops. Because it rounds down,
// negative input also lands between 0 and 1.
float fraction(float x) { return x - std::floor(x); }
/// Fast at first.
float rushed(float t) { return 1 - (1 - t) * (1 - t) * (1 - t); }
/// From 0 over 1 back to 0.
float arch(float t) { return std::max(0.0f, wave(t / 2)); }
/// 0 until `from`, then up to 1 at the end.
float after(float from, float t) { return std::max(0.0f, (t - from) / (1 - from)); }
/// Against the clock, from the right.
Point polar(float radius, float turn) { return Point{wave(turn + 0.25f), wave(turn)} * radius; }

/// One of several things of a shape.
struct Piece {
    // Stops one step short of 1: with four pieces 0, 0.25, 0.5 and 0.75. Around a circle the last
    // therefore doesn't fall on the first.
    float share; // of their number, from 0
    // Fixed by the index and the seed, not by the time, so a piece keeps its character from one
    // moment to the next.
    float a, b;  // its own two numbers from 0 to 1
};
template <class Draw>
void several(int count, int seed, Draw draw)
{
    // The seed decides only `a` and `b`. Calls with the same seed get the same numbers, and a
    // count of 0 draws nothing and never divides.
    for (int i = 0; i < count; ++i)
        draw(
            Piece{static_cast<float>(i) / static_cast<float>(count), hashed(i, 1, seed), hashed(i, 2, seed)});
}

/// Things that rise one after another: `draw` gets the place and the size, from 0 to 1.
template <class Draw>
void rising(int count, float t, Draw draw)
{
    several(count, 5, [&](Piece p) {
        // The share times the count is the index again. Steps of 0.618 scatter the starts: four
        // things begin at 0, 0.62, 0.24 and 0.85 instead of in a row from left to right.
        const float age = fraction(t + p.share * static_cast<float>(count) * 0.618f);
        // Adding 1 / count centres the row; four things stand at -0.75, -0.25, 0.25 and 0.75. The
        // size is 0 at both ends of the climb, which hides the jump from 1.6 back to the ground,
        // and the root keeps things large for most of the way.
        draw(Point{(p.share * 2 - 1) + 1 / static_cast<float>(count), age * 1.6f}, std::sqrt(arch(age)));
    });
}

void star(Heat& h, Point at, float radius)
{
    for (const float turn : {0.0f, 0.25f, 0.5f, 0.75f})
        h.stroke(at, at + polar(radius, turn), radius * 0.34f, 0);
}

void plumpStar(Heat& h, Point at, float radius)
{
    // The ball fills the gaps between the rays. The first ray points straight up and the others
    // follow at a fifth of a turn.
    h.ball(at, radius * 0.46f, 0.72f);
    for (int ray = 0; ray < 5; ++ray)
        h.stroke(at, at + polar(radius, 0.25f + 0.2f * static_cast<float>(ray)), radius * 0.42f,
                 radius * 0.06f, 0.72f);
}

void circle(Heat& h, float radius, float thickness)
{
    // The curve ends where it began, since a whole turn leads `polar` back to its start.
    h.curve([=](float s) { return polar(radius, s); }, [=](float) { return thickness; }, 36);
}

/// A jagged line that thins out; another `seed` gives other corners.
void zigzag(Heat& h, Point from, Point to, float fromRadius, float toRadius, int corners, int seed)
{
    // More corners make smaller jags: the main line of `bolt` is 3 long with 7 corners, so it
    // strays by at most about 0.26.
    const Point way = to - from, across = Point{-way.y, way.x} * (0.6f / static_cast<float>(corners));
    const auto place = [&](float s) {
        const int corner = static_cast<int>(std::lround(s * static_cast<float>(corners)));
        // The start stays exactly on its point so that lines can spring from a common middle. The
        // other corners change sides in turn, and a seed higher by one swaps all sides. The last
        // corner is moved too, so the line ends near `to`, not on it.
        const float side = corner == 0 ? 0 : (corner + seed) % 2 ? 1 : -1;
        return from + way * s + across * (side * hashed(corner, seed));
    };
    // The number of pieces must equal `corners`: `place` rounds to the nearest corner, and points
    // in between would make steps instead of straight jags.
    h.curve(
        place, [=](float s) { return fromRadius + (toRadius - fromRadius) * s; }, corners);
}

} // namespace

void burst(Heat& h, float t)
{
    const float out = 0.55f + 0.45f * rushed(t), left = 1 - t;
    h.ball({}, 0.5f * out * (1 - after(0.25f, t * 1.3f)));
    several(9, 1, [&](Piece p) {
        // A little of `b` breaks the even spacing of the rays, and `a` makes their lengths uneven.
        const float turn = p.share + 0.04f * p.b, length = out * (0.65f + 0.35f * p.a);
        // The inner end moves from 0.2 to 0.95 of the length while the ray thins out, so the rays
        // seem to fly off rather than fade on the spot.
        h.stroke(polar(length * (0.2f + 0.75f * t * t), turn), polar(length, turn), 0.24f * left, 0);
    });
}

void explosion(Heat& h, float t)
{
    const float out = rushed(t);
    h.ball({0, 0.3f + 0.4f * t}, 0.3f + 0.35f * out, 1.3f - t);
    several(7, 2, [&](Piece p) {
        // The seven billows spread from -0.05 to 0.55 of a turn: the upper half and a little below
        // it on both sides, never straight down.
        const Point at = polar(0.2f + 0.42f * out, p.share * 0.7f - 0.05f);
        h.ball(at + Point{0, 0.25f + 0.45f * t * p.b}, (0.24f + 0.16f * p.a) * (0.5f + 0.6f * out),
               1.1f - t * 0.6f);
    });
    // Both come after the billows. Dissolving starts at t = 0.35 and is complete at the end; at
    // 0.675 it stands at one half.
    h.churn(0.08f, t);
    h.dissolve(after(0.35f, t));
}

void puffs(Heat& h, float t)
{
    several(7, 3, [&](Piece p) {
        // Seven shares end at 6/7, and 2.33 stretches that to a side from -1 to 1. The factor
        // depends on the count, here as in other shapes: 2.4 belongs to six pieces and 2.5 to
        // five. Change both together or the shape leans to one side.
        const float side = p.share * 2.33f - 1;
        const Point at{side * (0.3f + 0.6f * rushed(t)),
                       0.1f + (0.1f + 0.45f * p.b) * t * (1.3f - std::abs(side))};
        // Starts at 0.2 of the arch, so the puffs are there at once with 0.59 of their size. They
        // are fullest at t = 0.38 and almost gone at the end.
        h.ball(at, (0.17f + 0.15f * p.a) * arch(0.2f + 0.78f * t));
    });
}

void ring(Heat& h, float t) { circle(h, 0.25f + 0.75f * rushed(t), 0.085f * (1 - t) + 0.012f); }

void sparks(Heat& h, float t)
{
    several(11, 4, [&](Piece p) {
        // Tells where the spark is at any time; the streak joins two such times. It is long while
        // the spark is fast and shortens as it slows, without a separate rule for its length.
        const auto place = [&](float when) {
            return polar((0.55f + 0.45f * p.a) * rushed(when), p.share + 0.05f * p.b) -
                   Point{0, 0.25f * when * when};
        };
        // The lower limit keeps the tail from reaching back before the start.
        h.streak(place(std::max(0.02f, t - 0.25f)), place(t * 0.9f + 0.1f), 0.06f * (1.15f - t));
    });
}

void rubble(Heat& h, float t)
{
    several(8, 6, [&](Piece p) {
        // 4 t (1 - t) is a throw: 0 at the start, 1 at half time and 0 again on landing. The
        // highest lump gets to 1.2.
        const Point at{(p.share * 2.3f - 1) * (0.15f + 0.85f * t), (0.45f + 0.75f * p.a) * 4 * t * (1 - t)};
        const float radius = (0.05f + 0.06f * p.b) * (1 - 0.6f * after(0.75f, t));
        // A short thick stroke whose direction makes one turn, so the lump tumbles.
        h.stroke(at, at + polar(radius, p.a + t), radius, radius * 0.7f);
    });
}

void slash(Heat& h, float t)
{
    // The head arrives at t = 0.23, just before the tail sets off at 0.25. For a moment the whole
    // crescent stands, then it is eaten from behind.
    const float head = std::min(1.0f, 0.5f + t * 2.2f), tail = after(0.25f, t) * 0.8f;
    const auto place = [=](float s) {
        // Runs with the clock from just past the top to the lower right. Moving the circle 0.7 to
        // the left brings its foremost edge to x = 0.3.
        return polar(1, 0.27f - 0.46f * (tail + (head - tail) * s)) - Point{0.7f, 0};
    };
    // Thin at both ends and thickest at s = 0.62, nearer to the head.
    h.curve(
        place, [=](float s) { return 0.19f * arch(s * s * 0.5f + s * 0.5f) * (1.1f - t); }, 14);
}

void thrust(Heat& h, float t)
{
    const float tip = 0.2f + 0.8f * rushed(t), left = 1.1f - t;
    h.streak({-1.2f + 1.7f * t, 0}, {tip, 0}, 0.17f * left);
    for (const float side : {-1.0f, 1.0f})
        h.streak({-0.6f + t, side * (0.2f + 0.2f * t)}, {tip * 0.8f, side * (0.3f + 0.35f * t)},
                 0.07f * left);
}

void beam(Heat& h, float t)
{
    // The tip goes from -0.4 to 1 by t = 0.23, and from 0.4 on the tail follows it.
    const float tip = -1 + 2 * std::min(1.0f, 0.3f + t * 3), thick = 0.09f * (1.05f - t);
    h.streak({-1 + 1.4f * after(0.4f, t), 0}, {tip, 0}, thick);
    for (const float side : {-1.0f, 1.0f})
        h.streak({-0.9f + t, side * 0.13f}, {tip * 0.6f - 0.2f + 0.4f * t, side * 0.15f}, thick * 0.3f);
}

void column(Heat& h, float t)
{
    // Full height is reached at t = 0.2; from 0.55 the foot lifts, and the light leaves upward.
    const float top = 3 * std::min(1.0f, 0.4f + t * 3), foot = 1.6f * after(0.55f, t);
    several(7, 7, [&](Piece p) {
        const float side = p.share * 2.33f - 1, high = 1 - 0.5f * std::abs(side) - 0.2f * p.a;
        // The smaller of a growing and a shrinking term: the streaks swell until about t = 0.2 and
        // thin out from there.
        const float wide = (0.17f - 0.07f * std::abs(side)) * std::min(0.5f + t * 4, 1.4f * (1.15f - t));
        // The middle streaks reach 0.15 lower than the outer ones, so that their feet follow the
        // near edge of a round spot.
        const float x = side * 0.62f, low = foot * high - 0.15f * (1 - side * side);
        h.streak({x * 1.15f, top * high}, {x, low}, wide);
    });
}

void bolt(Heat& h, float t)
{
    // Whole steps, not a smooth value: the corners hold for a quarter of the time and then jump,
    // and the side branch changes sides with them.
    const int flicker = static_cast<int>(t * 4);
    const float thick = 0.15f * (1.08f - t);
    zigzag(h, {}, {0.15f, 3}, thick, thick * 0.35f, 7, flicker);
    zigzag(h, {0.05f, 1.7f}, {flicker % 2 ? 0.8f : -0.8f, 0.7f}, thick * 0.5f, 0, 4, flicker + 9);
    // Six shares times 0.6 cover half a turn, so the splashes where it strikes point upward or
    // sideways.
    several(6, 24, [&](Piece p) { h.stroke({}, polar(0.45f + 0.3f * t, p.share * 0.6f), thick * 0.9f, 0); });
}

void spikes(Heat& h, float t)
{
    // Shoots up by t = 0.16, stands, and from 0.55 sinks to 0.15 of its length.
    const float up = std::min(1.0f, 0.35f + t * 4) * (1 - 0.85f * after(0.55f, t));
    several(5, 8, [&](Piece p) {
        const float side = p.share * 2.5f - 1;
        const Point foot{side * 0.45f, 0.1f - 0.06f * std::abs(side)};
        const float length = (1.5f - 0.75f * std::abs(side) + 0.3f * p.a) * up;
        // The middle one is upright and the outer ones lean outward by up to a tenth of a turn.
        h.stroke(foot, foot + polar(length, 0.25f - side * 0.1f), 0.2f * (0.4f + 0.6f * up), 0);
    });
}

void cracks(Heat& h, float t)
{
    const float out = std::min(1.0f, 0.4f + t * 4), thick = 0.05f * (1.1f - after(0.55f, t));
    several(7, 9, [&](Piece p) {
        // One number per crack, the same at every t. It sets the corners, 5 to 7 of them, and the
        // side of the branch; were it to change, the crack would wriggle.
        const int seed = static_cast<int>(p.a * 99);
        const float turn = p.share + 0.09f * p.a, length = out * (0.55f + 0.45f * p.b);
        zigzag(h, polar(0.08f, turn), polar(length, turn), thick, 0, 5 + seed % 3, seed);
        zigzag(h, polar(length * 0.4f, turn), polar(length * 0.85f, turn + (seed % 2 ? 0.07f : -0.07f)),
               thick / 2, 0, 3, seed + 1);
    });
}

void fountain(Heat& h, float t)
{
    const float head = std::min(1.0f, 0.25f + t * 1.6f), tail = after(0.3f, t) * 0.92f;
    several(6, 10, [&](Piece p) {
        const float side = p.share * 2.4f - 1, high = 1.7f - 0.8f * std::abs(side);
        const auto place = [=](float s) {
            // `s` runs along the visible part of the jet only, while `along` runs along its whole
            // path. Moving head and tail slides that window over a fixed arc.
            const float along = tail + (head - tail) * s;
            return Point{side * along, high * 4 * along * (1 - along * 0.92f) * 0.9f};
        };
        h.curve(
            place, [=](float s) { return (0.02f + 0.075f * s) * (1.2f - t * 0.7f); }, 10);
    });
}

void flames(Heat& h, float t)
{
    for (const float side : {-1.0f, 0.0f, 1.0f}) {
        const float high = (1.75f - 0.65f * side * side) * (1 + 0.14f * wave(t + side * 0.3f));
        const float wide = 0.44f - 0.14f * side * side;
        // The foot is raised by its own radius, so the round lower end just touches the ground.
        // The offsets of `side` keep the three tongues from swaying together.
        h.stroke({side * 0.36f, wide}, {side * 0.55f + 0.15f * wave(t + side * 0.4f), high}, wide, 0,
                 1.05f - 0.3f * side * side);
    }
    rising(2, t, [&](Point at, float size) { h.ball(at * 0.8f + Point{0, 1}, 0.09f * size, 0.6f); });
    h.churn(0.13f, t);
}

void crackle(Heat& h, float t)
{
    const int flicker = static_cast<int>(t * 6);
    // The step is in the seed as well, so arms and corners are both new six times in a loop.
    several(5, 20 + flicker, [&](Piece p) {
        zigzag(h, {}, polar(0.6f + 0.4f * p.a, p.share + 0.15f * p.b), 0.065f, 0, 4, flicker);
    });
    h.ball({}, flicker % 2 ? 0.16f : 0.22f);
}

void swirl(Heat& h, float t)
{
    several(3, 11, [&](Piece p) {
        // In one loop each arm turns by a third and takes the place of the next. This closes only
        // because the three arms are alike: using `a` or `b` here would make a jump. The same
        // holds for seal, thorns, rays, foam and orbit with their own counts.
        h.curve([=](float s) { return polar(0.2f + 0.8f * s, p.share - t / 3 + s * 0.55f); },
                [](float s) { return 0.085f * arch(s); });
    });
}

void funnel(Heat& h, float t)
{
    several(7, 12, [&](Piece p) {
        const float wide = 0.14f + 0.85f * p.share * (0.4f + 0.7f * p.share);
        // The sway reaches the hoops at different times by their height, which bends the funnel
        // instead of shifting it whole.
        const Point middle{0.13f * wave(t + p.share), 0.1f + p.share * 2.3f};
        const auto place = [=](float s) {
            const Point out = polar(wide, t + p.share * 2.6f + s * 0.8f);
            // Pressed to 0.3 the hoops look seen from the side, and the small climb makes each a
            // piece of a spiral.
            return middle + Point{out.x, out.y * 0.3f + s * 0.12f};
        };
        h.curve(
            place, [=](float s) { return (0.06f + 0.05f * p.share) * arch(s); }, 16);
    });
}

void seal(Heat& h, float t)
{
    circle(h, 0.95f, 0.04f);
    several(8, 13, [&](Piece p) {
        const float turn = p.share + t / 8;
        h.streak(polar(0.86f, turn), polar(0.56f, turn), 0.06f);
        h.curve([=](float s) { return polar(0.72f, turn + 0.035f + 0.055f * s); },
                [](float) { return 0.03f; }, 3);
    });
}

void thorns(Heat& h, float t)
{
    circle(h, 0.72f, 0.04f);
    several(10, 14, [&](Piece p) {
        h.stroke(polar(0.74f, p.share + t / 10), polar(1, p.share + t / 10), 0.085f, 0);
    });
}

void rays(Heat& h, float t)
{
    several(12, 15, [&](Piece p) {
        // Neighbours are half a wave apart: at t = 0 all rays are 0.85 long, at 0.5 they alternate
        // between 1 and 0.7.
        const float turn = p.share + t / 12, length = 0.85f + 0.15f * wave(turn * 6);
        h.streak(polar(0.35f, turn), polar(length, turn), 0.05f);
    });
}

void comet(Heat& h, float t)
{
    h.stroke({}, {-2.3f, 0.12f * wave(t)}, 0.55f, 0, 0.7f);
    h.ball({}, 0.62f + 0.05f * wave(t * 2), 1.3f);
    several(3, 16, [&](Piece p) {
        const float age = fraction(t + p.share);
        h.ball({-0.7f - 2 * age, (p.share - 0.33f) * 2 * (1 - 0.3f * age)}, 0.2f * (1 - age), 0.8f);
    });
}

void icicle(Heat& h, float t)
{
    h.streak({-1.3f, 0}, {}, 0.17f);
    for (const float side : {-1.0f, 1.0f})
        h.streak({-1.9f + 0.2f * side * wave(t), side * 0.2f}, {-0.9f, side * 0.18f}, 0.05f);
}

void serpent(Heat& h, float t)
{
    // The root makes the swing 0 at the head, so that it stays at 0, 0 while the waves run towards
    // the tail.
    const auto place = [=](float s) { return Point{-3 * s, 0.4f * std::sqrt(s) * wave(s * 1.4f - t)}; };
    h.curve(place, [](float s) { return 0.38f * (1 - s * s); });
    several(8, 17, [&](Piece p) {
        // Uses the same `place`, so the spines ride on the moving body.
        h.stroke(place(p.share), place(p.share) + Point{-0.45f, 0.75f - 0.4f * p.share}, 0.2f, 0, 0.6f);
    });
    h.churn(0.1f, t);
}

namespace
{

/// Along the back of a wave, over its crest and into the curl.
Point waveLine(float s, float t)
{
    // The two parts meet at s = 0.55 near x = -0.2, y = 0.7. Their constants belong together;
    // changing one alone tears the wave at its crest.
    const float high = 1 + 0.07f * wave(t);
    if (s < 0.55f)
        return {-1.3f + 2 * s, 0.08f + 2.05f * s * s * high};
    const float curl = (s - 0.55f) / 0.45f;
    return Point{0.15f, 0.6f * high} + polar(0.37f * (1 - 0.35f * curl), 0.45f - 0.55f * curl);
}

} // namespace

void breaker(Heat& h, float t)
{
    h.curve([=](float s) { return waveLine(s, t); }, [](float s) { return 0.05f + 0.2f * arch(s); });
    h.stroke({-0.8f, 0.1f}, {-0.15f, 0.25f}, 0.1f, 0.27f, 0.6f);
    h.stroke({-0.15f, 0.2f}, {0.55f, 0.03f}, 0.2f, 0.03f, 0.6f);
    h.churn(0.03f, t);
}

void foam(Heat& h, float t)
{
    several(7, 18, [&](Piece p) {
        const float age = fraction(p.share + t / 7);
        // Follows `waveLine` at the same t as `breaker`, so foam and wave fit when drawn at the
        // same moment.
        h.ball(waveLine(0.58f + 0.42f * age, t) + Point{0.12f * age, 0.17f * (1 - age)},
               0.04f + 0.1f * arch(age));
    });
}

void cloud(Heat& h, float t)
{
    several(7, 19, [&](Piece p) {
        const float side = p.share * 2.33f - 1;
        const float radius =
            (0.36f - 0.17f * std::abs(side) + 0.06f * p.a) * (1 + 0.07f * wave(t + p.share * 2));
        h.ball({side * 0.8f, 0.16f * p.b}, radius);
    });
}

void orbit(Heat& h, float t)
{
    several(3, 21, [&](Piece p) {
        const auto place = [&](float behind) {
            const Point out = polar(1, p.share + t / 3 - behind);
            return Point{out.x, out.y * 0.36f};
        };
        h.curve([&](float s) { return place(s * 0.22f); }, [](float s) { return 0.1f * (1 - s); }, 5);
        // Lower means nearer: in front a star grows to about 0.63, behind the head it shrinks to
        // 0.37.
        plumpStar(h, place(0), 0.5f - 0.35f * place(0).y);
    });
}

void sleet(Heat& h, float t)
{
    several(16, 22, [&](Piece p) {
        const float age = fraction(t + p.a);
        // The start is set to the left by half of the drift of 0.7, so the fall as a whole stays
        // centred.
        const Point at = Point{p.share * 2 - 1.35f, p.b * 1.3f} + Point{0.7f, -0.8f} * age;
        // `a` also sets the delay. The streaks lie along the direction of the fall.
        if (p.a < 0.5f)
            star(h, at, 0.085f * arch(age));
        else
            h.streak(at - Point{0.22f, -0.25f}, at, 0.022f * arch(age));
    });
}

void glints(Heat& h, float t)
{
    rising(4, t, [&](Point at, float size) { star(h, at, 0.36f * size); });
}

void crosses(Heat& h, float t)
{
    rising(3, t, [&](Point at, float size) {
        for (const Point arm : {Point{0.24f, 0}, Point{0, 0.24f}})
            h.stroke(at - arm * size, at + arm * size, 0.11f * size, 0.11f * size);
    });
}

void bubbles(Heat& h, float t)
{
    // The sway depends on the height, so a bubble weaves as it climbs.
    rising(4, t, [&](Point at, float size) { h.ball(at + Point{0.1f * wave(at.y), 0}, 0.24f * size); });
}

void drops(Heat& h, float t)
{
    rising(3, t, [&](Point at, float size) { h.stroke(at, at - Point{0, 0.55f * size}, 0.2f * size, 0); });
}

void chevrons(Heat& h, float t)
{
    several(2, 23, [&](Piece p) {
        const float age = fraction(t + p.share), size = std::sqrt(arch(age));
        const Point tip{0, 0.5f + age * 1.4f};
        for (const float side : {-1.0f, 1.0f})
            h.stroke(tip, tip + Point{side * 0.6f, -0.5f} * size, 0.2f * size, 0.12f * size);
    });
}

} // namespace qv::shapes
