#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A setting of the whole game: a number or a list, never both.
struct SystemRow : TableRow {
    static constexpr const char* table = "system";

    double value_int = 0;
    Value value_array;

    static void describe(Columns<SystemRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
