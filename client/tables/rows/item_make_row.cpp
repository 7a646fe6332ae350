/*
 * Checks that what a workshop makes is a known item, by the key of its row, and that each material
 * is an item whose source is filled, so that players can be told where to find it.
 */
#include "client/tables/rows/item_make_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/rows/item_row.h"

namespace qv
{

void ItemMakeRow::check(TableFaults& faults)
{
    for (const ItemMakeRow& row : tableOf<ItemMakeRow>()) {
        if (!tableOf<ItemRow>().find(row.key))
            faults.add(row, "", "there is no such item");
        for (const Award& material : row.items)
            if (const ItemRow* item = tableOf<ItemRow>().find(material.thing.toInt());
                !item || item->source.empty())
                faults.add(row, "items", concat("nothing tells a player where to get ", material.thing));
    }
}

} // namespace qv
