/*
 * Tests that three settings exist and lie above 0, which describe cannot ask for, since it takes a
 * whole row as any value.
 */
#include "client/tables/rows/sysoption_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void SysoptionRow::check(TableFaults& faults)
{
    for (const char* name : {"def_max_num", "sellItemir", "solider_ms_max_level"})
        if (const SysoptionRow* row = tableOf<SysoptionRow>().find(name); !row)
            faults.expectRows<SysoptionRow>({name});
        else if (row->value.toReal() <= 0)
            faults.add(*row, "", "should be a number above 0");
}

} // namespace qv
