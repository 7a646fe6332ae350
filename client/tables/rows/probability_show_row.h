#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What a chest may hold.
struct ProbabilityShowRow : TableRow {
    static constexpr const char* table = "probabilityShow";

    /// By the number of a kind of things: {"itemCategory": its name, "1": the chance at level 1 of the chest,
    /// ...}.
    Value item_probability;

    static void describe(Columns<ProbabilityShowRow>& c)
    {
        c.any("item_probability", &ProbabilityShowRow::item_probability);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
