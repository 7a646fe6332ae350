/*
 * Gathers the row types of items, gifts, chests and slaves into one list. A row type needs its
 * header included above and an entry in the list to be carried by it.
 */
#include "client/tables/rows/emblem_compose_row.h"
#include "client/tables/rows/gift_row.h"
#include "client/tables/rows/gift_shop_row.h"
#include "client/tables/rows/item_make_row.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/probability_show_row.h"
#include "client/tables/rows/slave_box_row.h"
#include "client/tables/rows/slave_yield_row.h"
#include "client/tables/rows/table_type.h"
#include "client/tables/rows/vip_gift_row.h"

namespace qv
{

std::vector<TableType> itemTables()
{
    // The entries stand in alphabetical order, one to a line.
    return {
        // clang-format off
        tableType<EmblemComposeRow>(),
        tableType<GiftRow>(),
        tableType<GiftShopRow>(),
        tableType<ItemMakeRow>(),
        tableType<ItemRow>(),
        tableType<ProbabilityShowRow>(),
        tableType<SlaveBoxRow>(),
        tableType<SlaveYieldRow>(),
        tableType<VipGiftRow>(),
        // clang-format on
    };
}

} // namespace qv
