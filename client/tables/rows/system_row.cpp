#include "client/tables/rows/system_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void SystemRow::describe(Columns<SystemRow>& c)
{
    c.number("value_int", &SystemRow::value_int, 0, 1e6);
    c.any("value_array", &SystemRow::value_array);
}

void SystemRow::check(TableFaults& faults)
{
    for (const SystemRow& row : tableOf<SystemRow>())
        if (!row.value_array.isList() || row.value_array.empty() == (row.value_int == 0))
            faults.add(row, "value_array", "a setting is either a number or a list");
}

} // namespace qv
