#include "client/tables/rows/build_num_limit_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void BuildNumLimitRow::check(TableFaults& faults)
{
    faults.expectLevels<BuildNumLimitRow>(1);
    faults.expectRisingCaps<BuildNumLimitRow>();
}

} // namespace qv
