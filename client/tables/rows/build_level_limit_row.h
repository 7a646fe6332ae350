#pragma once

#include "client/tables/table.h"

namespace qv
{

/// The highest level of each building, by the level of the main city.
struct BuildLevelLimitRow : TableRow {
    static constexpr const char* table = "buildLevelLimit";

    std::map<std::string, int, std::less<>> caps; // by "b" and the id in the first nation

    static void describe(Columns<BuildLevelLimitRow>& c)
    {
        c.number(wholeRow, &BuildLevelLimitRow::caps, 1, 20).keys("build");
    }
    static void check(TableFaults& faults);
};

} // namespace qv
