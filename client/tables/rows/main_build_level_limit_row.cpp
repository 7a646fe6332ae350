/*
 * Checks that the main city limit climbs by at most one with each player level and ends at the
 * number of building levels.
 */
#include "client/tables/rows/main_build_level_limit_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"
#include "client/tables/rows/build_level_limit_row.h"

namespace qv
{

void MainBuildLevelLimitRow::check(TableFaults& faults)
{
    faults.expectLevels<MainBuildLevelLimitRow>(1);
    const MainBuildLevelLimitRow* below = nullptr;
    for (const MainBuildLevelLimitRow& row : tableOf<MainBuildLevelLimitRow>()) {
        // The first row is compared with itself, so its step is 0. Limits 3, 3, 4 pass; 3, 5 makes
        // a step of 2.
        const int step = row.level_limit - (below ? below->level_limit : row.level_limit);
        if (step < 0 || step > 1)
            faults.add(row, "level_limit", "should be that of the level before, or one more");
        below = &row;
    }
    if (below && below->level_limit != static_cast<int>(tableOf<BuildLevelLimitRow>().size()))
        faults.add(*below, "level_limit", "the highest main city cannot be reached");
}

} // namespace qv
