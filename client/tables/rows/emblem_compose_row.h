#pragma once

#include "client/tables/table.h"

namespace qv
{

/// What fragments of a kind become: `needNum` of them, `needCoin`, and the chance of each item out of 10000.
struct EmblemComposeRow : TableRow {
    static constexpr const char* table = "emblemCompose";

    std::map<std::string, int, std::less<>> figures;

    static void describe(Columns<EmblemComposeRow>& c)
    {
        c.number(wholeRow, &EmblemComposeRow::figures, 0, 1e5);
    }
    static void check(TableFaults& faults);
};

} // namespace qv
