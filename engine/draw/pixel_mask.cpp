/*
 * Turns the opaque pixels of a bitmap into outlines with few corners. `PixelMask` reduces each
 * pixel to one bit; `outlinesOf` then traces the borders with `ringsOf`, rounds off their steps
 * with `smoothed` and thins them with `keepCorners`, more coarsely each time until the total is
 * small enough.
 */
#include "engine/draw/pixel_mask.h"

#include "engine/draw/bitmap.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace qv
{

namespace
{

/// Along the sides of all pixels at which something ends to show, in rings with what shows to the left.
std::vector<Outline> ringsOf(const PixelMask& mask, const Rect& part)
{
    const int left = static_cast<int>(part.x), top = static_cast<int>(part.y);
    const int width = static_cast<int>(part.width), height = static_cast<int>(part.height);
    // The mask counts rows downwards, the outlines upwards, so y is flipped here: with a top of 4
    // and a height of 10, y = 0 is row 13 of the mask. Pixels outside the part count as empty,
    // which closes outlines at its edge.
    const auto shows = [&](int x, int y) {
        return x >= 0 && y >= 0 && x < width && y < height && mask.at(left + x, top + height - 1 - y);
    };
    using Corner = std::pair<int, int>;
    // From the start of each side to its end. Two pixels that touch only at a corner give two
    // sides starting there, hence a multimap.
    std::multimap<Corner, Corner> sides;
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            if (!shows(x, y))
                continue;
            const Corner corners[] = {{x, y}, {x + 1, y}, {x + 1, y + 1}, {x, y + 1}};
            // In the order of the sides below, right, above and left, which matches `corners`:
            // side n runs from corner n to the next, anticlockwise around the pixel.
            const bool isFree[] = {!shows(x, y - 1), !shows(x + 1, y), !shows(x, y + 1), !shows(x - 1, y)};
            for (size_t side = 0; side < 4; ++side)
                if (isFree[side])
                    sides.emplace(corners[side], corners[(side + 1) % 4]);
        }

    std::vector<Outline> rings;
    while (!sides.empty()) {
        Outline& ring = rings.emplace_back();
        // As many sides end at each corner as start there, so the walk can only run out of sides
        // where it began, and the ring is closed.
        for (auto side = sides.begin(); side != sides.end();) {
            const auto [from, to] = *side;
            // Middles of sides instead of corners already cut the steps: a single pixel becomes a
            // diamond of four points.
            ring.push_back({static_cast<float>(from.first + to.first) / 2,
                            static_cast<float>(from.second + to.second) / 2});
            sides.erase(side);
            side = sides.find(to);
        }
    }
    return rings;
}

/// Steps from pixel to pixel become slopes.
Outline smoothed(const Outline& ring)
{
    constexpr size_t reach = 2;
    Outline out;
    for (size_t i = 0; i < ring.size(); ++i) {
        Point sum;
        // Starting from `ring.size()` keeps the unsigned index from falling below 0 for the
        // neighbours before the first point.
        for (size_t near = ring.size() - reach; near <= ring.size() + reach; ++near)
            sum = sum + ring[(i + near) % ring.size()];
        out.push_back(sum * (1.0f / (2 * reach + 1)));
    }
    return out;
}

/// Keeps of what lies behind `from`, up to `to`, only the corners that are further than `tolerance` from a
/// straight line.
void keepCorners(const Outline& ring, size_t from, size_t to, float tolerance, Outline& kept)
{
    const Point a = ring[from], b = ring[to % ring.size()];
    // The lower bound avoids a division by 0 when both ends are the same point.
    const float length = std::max(a.distance(b), 1e-3f);
    size_t furthest = from;
    float most = tolerance;
    for (size_t i = from + 1; i < to; ++i)
        if (const float away = std::abs(turn(a, b, ring[i])) / length; away > most) {
            most = away;
            furthest = i;
        }
    if (furthest == from) {
        // Only the end is added, never `from`, so that calls for adjoining stretches do not repeat
        // the corner they share.
        kept.push_back(b);
        return;
    }
    keepCorners(ring, from, furthest, tolerance, kept);
    keepCorners(ring, furthest, to, tolerance, kept);
}

} // namespace

PixelMask::PixelMask(const Bitmap& bitmap, float threshold) : width_(bitmap.width), height_(bitmap.height)
{
    bits_.reserve(bitmap.bytes.size() / 4);
    // Four bytes for each pixel, the last of them alpha. At a threshold of 0.5 the limit is 127.5,
    // so 128 shows and 127 does not.
    for (size_t alpha = 3; alpha < bitmap.bytes.size(); alpha += 4)
        bits_.push_back(static_cast<float>(bitmap.bytes[alpha]) > threshold * 255);
}

std::vector<Outline> outlinesOf(const PixelMask& mask, const Rect& part)
{
    std::vector<Outline> rings;
    for (const Outline& ring : ringsOf(mask, part))
        rings.push_back(smoothed(ring));
    // A picture full of specks gets coarser, since each corner costs time whenever it is drawn.
    constexpr size_t mostCorners = 400;
    for (float tolerance = 0.25f;; tolerance *= 2) {
        std::vector<Outline> outlines;
        size_t count = 0;
        for (const Outline& ring : rings) {
            Outline corners;
            // In two halves, because a whole ring starts and ends at the same point and gives no
            // line to measure from.
            keepCorners(ring, 0, ring.size() / 2, tolerance, corners);
            keepCorners(ring, ring.size() / 2, ring.size(), tolerance, corners);
            // Drops specks: up to 1 square pixel at a tolerance of 0.25, up to 4 at 0.5. Holes
            // have a negative area, hence the absolute value. As the limit grows, it finally drops
            // any ring, so the outer loop ends.
            if (std::abs(areaOf(corners)) <= 16 * tolerance * tolerance)
                continue;
            count += corners.size();
            outlines.push_back(std::move(corners));
        }
        if (count <= mostCorners)
            return outlines;
    }
}

} // namespace qv
