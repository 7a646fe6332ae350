/*
 * Lists the bundles on offer and works out how much of a resource each gives.
 */
#include "client/rules/bundles.h"

namespace qv
{

int64_t Bundle::amount(int64_t held, int64_t limit) const
{
    // Adding 99 rounds up: 10 percent of 1005 gives 101.
    if (percent < 100)
        return (limit * percent + 99) / 100;
    return held < limit ? limit - held : limit;
}

std::span<const Bundle> allBundles()
{
    // Static, so the span stays valid after the return.
    static constexpr Bundle bundles[] = {
        {"coin_10", "coin", 10}, {"coin_50", "coin", 50}, {"coin_max", "coin", 100},
        {"wood_10", "wood", 10}, {"wood_50", "wood", 50}, {"wood_max", "wood", 100},
    };
    return bundles;
}

} // namespace qv
