/*
 * Hands the table to two shared checks, of its levels and its caps.
 */
#include "client/tables/rows/build_level_limit_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void BuildLevelLimitRow::check(TableFaults& faults)
{
    faults.expectLevels<BuildLevelLimitRow>(1);
    faults.expectRisingCaps<BuildLevelLimitRow>();
}

} // namespace qv
