#pragma once

#include "client/tables/table.h"

namespace qv
{

/// The highest main city, by the level of the player.
struct MainBuildLevelLimitRow : TableRow {
    static constexpr const char* table = "mainBuildLevelLimit";

    int level_limit = 0;

    static void describe(Columns<MainBuildLevelLimitRow>& c)
    {
        c.number("level_limit", &MainBuildLevelLimitRow::level_limit, 1, 12);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
