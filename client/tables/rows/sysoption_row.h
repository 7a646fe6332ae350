#pragma once

#include "client/tables/table.h"

namespace qv
{

/// An older setting of the whole game: a bare number, list or record.
struct SysoptionRow : TableRow {
    static constexpr const char* table = "sysoption";

    Value value;

    static void describe(Columns<SysoptionRow>& c) { c.any(wholeRow, &SysoptionRow::value); }
    static void check(TableFaults& faults);
};

} // namespace qv
