#include "client/tables/rows/expand_land_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void ExpandLandRow::check(TableFaults& faults)
{
    faults.expectLevels<ExpandLandRow>(1);
    for (const ExpandLandRow& row : tableOf<ExpandLandRow>())
        if ((row.coin > 0) == (row.wood > 0))
            faults.add(row, "coin", "a plot costs either coins or wood");
}

} // namespace qv
