#include "client/tables/rows/item_make_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/rows/item_row.h"

namespace qv
{

void ItemMakeRow::check(TableFaults& faults)
{
    for (const ItemMakeRow& row : tableOf<ItemMakeRow>())
        if (!tableOf<ItemRow>().find(row.key))
            faults.add(row, "", "there is no such item");
}

} // namespace qv
