#pragma once

#include "client/tables/table.h"

namespace qv
{

/// How far soldiers can be raised, by the level of the building that raises them.
struct SoldierLevelLimitRow : TableRow {
    static constexpr const char* table = "soldierLevelLimit";

    std::map<std::string, int, std::less<>> caps; // by soldier id

    static void describe(Columns<SoldierLevelLimitRow>& c);
    static void check(TableFaults& faults);
    static void curves(Curves& curves);
};

} // namespace qv
