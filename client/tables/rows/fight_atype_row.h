#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What a type of attack does to each type of armour.
struct FightAtypeRow : TableRow {
    static constexpr const char* table = "fightAtype";

    std::map<std::string, double, std::less<>> factors; // by type of armour, "0" to "5"

    static void describe(Columns<FightAtypeRow>& c) { c.number(wholeRow, &FightAtypeRow::factors, 0.1, 3); }
    static void check(TableFaults& faults);
};

} // namespace qv
