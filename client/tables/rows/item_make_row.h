#pragma once

#include "client/tables/table.h"

namespace qv
{

/// How a workshop makes an item.
struct ItemMakeRow : TableRow {
    static constexpr const char* table = "itemMake";

    int64_t coin = 0;
    int64_t wood = 0;
    Awards items;     // materials
    int makeTime = 0; // seconds
    int numLimit = 0; // most that a workshop holds

    static void describe(Columns<ItemMakeRow>& c)
    {
        c.number("coin", &ItemMakeRow::coin, 0, 1e7);
        c.number("wood", &ItemMakeRow::wood, 0, 1e7);
        c.awards("items", &ItemMakeRow::items, 1, 1000);
        c.number("makeTime", &ItemMakeRow::makeTime, 1, 604800);
        c.number("numLimit", &ItemMakeRow::numLimit, 1, 1000);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
