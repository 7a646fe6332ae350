#pragma once

#include "base/value.h"
#include "client/rules/speed_up.h"

namespace qv
{

struct BuildRow;

/// Coins or wood; 0 for a building that gathers neither.
int64_t outputPerHour(const BuildRow& building, int64_t level);

/// What lies in a mine or a sawmill: the `action` of its row.
struct Production {
    static constexpr int spedUpFactor = 2;

    int64_t startTime = 0;  // from when output counts
    int64_t harvestNum = 0; // made before that, and not collected
    int64_t speedNum = 0;

    static Production of(const Value& action);
    Value action() const;

    /// While a speed-up runs, all the time since `startTime` counts double. So the server lets the count
    /// begin anew, with `restart`, when one starts and when it ends.
    int64_t uncollected(int64_t now, int64_t perHour, int64_t capacity, bool isSpedUp) const;
    void restart(int64_t now, int64_t leftInside);
};

} // namespace qv
