/*
 * Supplies repeatable randomness for textures. A hash of whole coordinates is the base; smooth
 * noise blends it between grid corners, clouds add up several layers of noise, and cells measure
 * distances to hashed points. Nothing is stored, so calls may come in any order.
 */
#include "art/noise.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

// The second remainder lifts negative values: with period 4, -1 becomes 3.
int wrapped(int i, int period) { return period ? (i % period + period) % period : i; }
// Its slope is 0 at both ends, so neighbouring squares join without a crease.
float eased(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

} // namespace

float hashed(int x, int y, int seed)
{
    uint32_t h = static_cast<uint32_t>(x) * 0x9E3779B1u ^ static_cast<uint32_t>(y) * 0x85EBCA77u ^
                 static_cast<uint32_t>(seed) * 0xC2B2AE3Du;
    h = (h ^ (h >> 15)) * 0x2C1B3C6Du;
    h = (h ^ (h >> 12)) * 0x297A2D39u;
    h ^= h >> 15;
    // 24 bits fit a float exactly, so the result stays below 1, which callers that scale it to an
    // index count on.
    return static_cast<float>(h >> 8) / 16777216.0f;
}

float noise(float x, float y, int seed, int period)
{
    const int left = static_cast<int>(std::floor(x)), top = static_cast<int>(std::floor(y));
    const float u = eased(x - static_cast<float>(left)), v = eased(y - static_cast<float>(top));
    const auto corner = [&](int i, int j) {
        return hashed(wrapped(left + i, period), wrapped(top + j, period), seed);
    };
    const float upper = corner(0, 0) + (corner(1, 0) - corner(0, 0)) * u;
    const float lower = corner(0, 1) + (corner(1, 1) - corner(0, 1)) * u;
    return upper + (lower - upper) * v;
}

float clouds(float x, float y, int seed, int octaves, int period)
{
    // Needs at least one octave, as `total` is the divisor. Three octaves give 0.875, and dividing
    // by it restores the range up to 1.
    float sum = 0, strength = 0.5f, total = 0;
    for (int i = 0; i < octaves; ++i) {
        sum += strength * noise(x, y, seed + i, period);
        total += strength;
        strength /= 2;
        x *= 2;
        y *= 2;
        // Grows along with x and y, so all layers repeat over the same stretch.
        period *= 2;
    }
    return sum / total;
}

void Cell::meet(float distance, float itsChance)
{
    if (distance < nearest) {
        second = nearest;
        nearest = distance;
        chance = itsChance;
    } else {
        second = std::min(second, distance);
    }
}

Cell cellAt(float x, float y, int seed)
{
    const int column = static_cast<int>(std::floor(x)), row = static_cast<int>(std::floor(y));
    Cell cell;
    // Nine units are enough: points keep 0.2 from their unit's sides, so the own one is at most
    // 1.13 away and those further out at least 1.2.
    for (int j = row - 1; j <= row + 1; ++j)
        for (int i = column - 1; i <= column + 1; ++i) {
            const float dx = static_cast<float>(i) + 0.2f + 0.6f * hashed(i, j, seed) - x;
            const float dy = static_cast<float>(j) + 0.2f + 0.6f * hashed(i, j, seed + 1) - y;
            const float distance = std::sqrt(dx * dx + dy * dy);
            // Must come before `meet`, which overwrites `nearest`.
            if (distance < cell.nearest) {
                cell.toSeedX = dx;
                cell.toSeedY = dy;
            }
            cell.meet(distance, hashed(i, j, seed + 2));
        }
    return cell;
}

} // namespace qv
