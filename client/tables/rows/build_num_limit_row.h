#pragma once

#include "client/tables/table.h"

namespace qv
{

/// How many of each building a city may hold, by the level of the main city; -1 is any number.
struct BuildNumLimitRow : TableRow {
    static constexpr const char* table = "buildNumLimit";

    /// By "b" and the id in the first nation, by the id of a building that all nations share, or "expandLand"
    /// for plots.
    std::map<std::string, int, std::less<>> caps;

    static void describe(Columns<BuildNumLimitRow>& c)
    {
        c.number(wholeRow, &BuildNumLimitRow::caps, -1, 999);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
