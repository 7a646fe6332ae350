#pragma once

#include "base/value.h"
#include "client/rules/speed_up.h"

#include <vector>

namespace qv
{

/// The queue of a workshop: the `action` of its row.
struct Crafting {
    /// The workshop's latest speed-up, and what each of its seconds counts, as those of earlier ones do.
    struct Pace {
        SpeedUp speedUp;
        double factor = 1;
    };

    int64_t itemId = 0;
    int64_t itemNum = 0;    // not finished, with the one in progress
    int64_t harvestNum = 0; // finished, and not collected
    int64_t cd = 0;         // seconds for each
    int64_t startTime = 0;  // of the one in progress
    int64_t assist_time = 0;
    std::vector<SpeedUp> speedComplete;

    static Crafting of(const Value& action);
    Value action() const;

    /// Of the item in progress; 0 in an idle workshop.
    double secondsLeft(int64_t now, const Pace& pace) const;
    double secondsLeftOfAll(int64_t now, const Pace& pace) const;
    /// Finishes what is due, each item beginning as the one before ends. Answers how many that were.
    int64_t catchUp(int64_t now, const Pace& pace);
};

} // namespace qv
