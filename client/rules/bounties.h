#pragma once

#include "base/value.h"

#include <optional>
#include <vector>

namespace qv
{

/// The highest level for which a player has finished enough tasks of both kinds; at least 1.
int64_t bountyLevelOf(int64_t heroTasks, int64_t soldierTasks);
/// Those in which tasks are offered at a level, from the best.
std::vector<int> bountyQualitiesAt(int64_t level);

/// Whom a task takes.
struct BountyNeed {
    /// As the task's `need` says it: [faction, level] for heroes; for soldiers a level, or one by kind.
    static BountyNeed of(const Value& need, bool isForHeroes);

    int64_t lowestLevel = 1;
    std::optional<int> faction; // of heroes; empty: any
    std::vector<int64_t> kinds; // of soldiers; empty: all that the player's nation trains
};

} // namespace qv
