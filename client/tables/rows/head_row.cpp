/*
 * Checks that portraits are numbered from 0 and named after their key, as head7 for key 7.
 */
#include "client/tables/rows/head_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void HeadRow::check(TableFaults& faults)
{
    faults.expectLevels<HeadRow>(0);
    for (const HeadRow& row : tableOf<HeadRow>())
        if (row.name != "head" + row.key) // the server stores it
            faults.add(row, "name", "should be head" + row.key);
}

} // namespace qv
