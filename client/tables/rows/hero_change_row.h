#pragma once

#include "client/tables/table.h"

namespace qv
{

/// The price of putting another hero on an altar, by how often the player has done so.
struct HeroChangeRow : TableRow {
    static constexpr const char* table = "heroChange";

    int credits = 0;

    static void describe(Columns<HeroChangeRow>& c)
    {
        c.number("credits", &HeroChangeRow::credits, 0, 10000);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
