#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What the slave of a cage brings in a minute: experience for each level of the player, and keys.
struct SlaveYieldRow : TableRow {
    static constexpr const char* table = "slaveYield";

    double exp = 0;
    double keys = 0;

    static void describe(Columns<SlaveYieldRow>& c)
    {
        c.number("exp", &SlaveYieldRow::exp, 0, 10);
        c.number("key", &SlaveYieldRow::keys, 0, 10);
    }
};

} // namespace qv
