/*
 * Goes through all VIP gift rows and has each description checked for its directive.
 */
#include "client/tables/rows/vip_gift_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void VipGiftRow::check(TableFaults& faults)
{
    for (const VipGiftRow& row : tableOf<VipGiftRow>())
        faults.expectDirectives(row, "describe1", row.describe1, 1);
}

} // namespace qv
