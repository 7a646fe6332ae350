#pragma once

#include <cstdint>
#include <vector>

namespace qv
{

/// The highest level for which a player has finished enough tasks of both kinds; at least 1.
int64_t bountyLevelOf(int64_t heroTasks, int64_t soldierTasks);
/// Those in which tasks are offered at a level, from the best.
std::vector<int> bountyQualitiesAt(int64_t level);

} // namespace qv
