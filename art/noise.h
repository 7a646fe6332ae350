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

} // namespace qv
