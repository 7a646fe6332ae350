#include "base/random.h"

#include "base/error.h"

namespace qv
{

void Random::setSeed(uint64_t seed) { state_ = seed; }

double Random::real() { return static_cast<double>(next() >> 11) * 0x1p-53; }

int64_t Random::whole(int64_t lowest, int64_t highest)
{
    ensure(lowest <= highest, "a random number was asked for from an empty range");
    const uint64_t count = static_cast<uint64_t>(highest) - static_cast<uint64_t>(lowest) + 1;
    if (count == 0) // all 64 bits
        return static_cast<int64_t>(next());
    // Numbers below the remainder would come up once more often than the others.
    const uint64_t remainder = (0 - count) % count;
    uint64_t number = next();
    while (number < remainder)
        number = next();
    return static_cast<int64_t>(static_cast<uint64_t>(lowest) + number % count);
}

// SplitMix64: any seed is as good as another.
uint64_t Random::next()
{
    state_ += 0x9E3779B97F4A7C15;
    uint64_t mixed = state_;
    mixed = (mixed ^ mixed >> 30) * 0xBF58476D1CE4E5B9;
    mixed = (mixed ^ mixed >> 27) * 0x94D049BB133111EB;
    return mixed ^ mixed >> 31;
}

} // namespace qv
