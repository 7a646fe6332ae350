#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A plot of 6 x 6 tiles that a city can grow by.
struct ExpandLandRow : TableRow {
    static constexpr const char* table = "expandLand";

    std::array<int, 2> pos{}; // its first tile
    int64_t coin = 0;         // or, when 0, wood
    int64_t wood = 0;
    int expandCd = 0; // seconds
    int exp = 0;

    static void describe(Columns<ExpandLandRow>& c)
    {
        c.number("pos", &ExpandLandRow::pos, 0, 42);
        c.number("coin", &ExpandLandRow::coin, 0, 1e7);
        c.number("wood", &ExpandLandRow::wood, 0, 1e7);
        c.number("expandCd", &ExpandLandRow::expandCd, 1, 604800);
        c.number("exp", &ExpandLandRow::exp, 0, 100000);
        c.unread({"freeTime", "freeCost", "link", "buildList", "12003", "12004", "12005", "12006", "12007",
                  "12008", "12009", "12010"});
    }
    static void check(TableFaults& faults);
};

} // namespace qv
