/*
 * Checks that each kind of fragment has a number, a price and chances that add up.
 */
#include "client/tables/rows/emblem_compose_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"

namespace qv
{

void EmblemComposeRow::check(TableFaults& faults)
{
    for (const EmblemComposeRow& row : tableOf<EmblemComposeRow>()) {
        int chances = 0;
        // A key that is a row of item is a chance; beside those, only the two settings may stand.
        for (const auto& [item, figure] : row.figures)
            if (tables().requireConfig("item").has(item))
                chances += figure;
            else if (item != "needNum" && item != "needCoin")
                faults.add(row, item, "is no row of item");
        if (ConfigHelp::getFragmentNeedNum(row.key) == 0 || !row.figures.contains("needCoin"))
            faults.add(row, "needNum", "fragments need a number and a price");
        // Chances are whole parts of 10000, so the sum must match exactly: 2500 and 7500 pass.
        if (chances != 10000)
            faults.add(row, "", concat("its chances add up to ", chances));
    }
}

} // namespace qv
