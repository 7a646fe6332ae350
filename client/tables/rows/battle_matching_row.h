#pragma once

#include "client/tables/table.h"

namespace qv
{

/// How the server finds opponents, by trophies.
struct BattleMatchingRow : TableRow {
    static constexpr const char* table = "battleMatching";

    std::map<std::string, int, std::less<>> figures;

    static void describe(Columns<BattleMatchingRow>& c)
    {
        c.number(wholeRow, &BattleMatchingRow::figures, 0, 5e5);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
