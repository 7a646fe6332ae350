#pragma once

#include <cstdint>

namespace qv
{

/// The same number from 0 to 1 for the same input, on every machine.
float hashed(int x, int y, int seed = 0);

/// Soft blotches from 0 to 1 that repeat after `period` (whole numbers; 0 means hardly ever).
float noise(float x, float y, int seed, int period = 0);

/// `octaves` layers of noise, each twice as fine and half as strong.
float clouds(float x, float y, int seed, int octaves, int period = 0);

/// The cell around the nearest of many scattered seeds, one in each unit: cobbles, scales, patches.
struct Cell {
    float nearest = 9, second = 9; // distances
    float chance = 0;              // its own number from 0 to 1
    float toSeedX = 0, toSeedY = 0;

    void meet(float distance, float itsChance);
    float fromEdge() const { return (second - nearest) / 2; }
};
Cell cellAt(float x, float y, int seed);

} // namespace qv
