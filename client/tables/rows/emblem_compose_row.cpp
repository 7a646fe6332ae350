#include "client/tables/rows/emblem_compose_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void EmblemComposeRow::check(TableFaults& faults)
{
    for (const EmblemComposeRow& row : tableOf<EmblemComposeRow>()) {
        int chances = 0;
        for (const auto& [item, figure] : row.figures)
            if (Value(item).toInt() != 0)
                chances += figure;
        if (chances != 10000 || !row.figures.contains("needNum") || !row.figures.contains("needCoin"))
            faults.add(row, "", concat("its chances add up to ", chances));
    }
}

} // namespace qv
