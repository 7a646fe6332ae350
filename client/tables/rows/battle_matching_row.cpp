/*
 * Checks that the trophy ranges follow one another from 0, without gap or overlap.
 */
#include "client/tables/rows/battle_matching_row.h"

#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void BattleMatchingRow::check(TableFaults& faults)
{
    int next = 0;
    for (const BattleMatchingRow& row : tableOf<BattleMatchingRow>()) {
        const auto first = row.figures.find("trophy_min");
        const auto last = row.figures.find("trophy_max");
        if (first == row.figures.end() || last == row.figures.end() || first->second != next)
            return faults.add(row, "trophy_min", concat("must go on at ", next));
        // Both ends belong to a range: after 0 to 199, the next row must start at 200.
        next = last->second + 1;
    }
}

} // namespace qv
