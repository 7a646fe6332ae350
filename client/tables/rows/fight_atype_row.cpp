/*
 * Makes sure that each type of attack has a factor for all armour types from 0 to 5.
 */
#include "client/tables/rows/fight_atype_row.h"

#include "base/text.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void FightAtypeRow::check(TableFaults& faults)
{
    // Each gap is reported under its own key.
    for (const FightAtypeRow& row : tableOf<FightAtypeRow>())
        for (int armour = 0; armour <= 5; ++armour)
            if (!row.factors.contains(std::to_string(armour)))
                faults.add(row, std::to_string(armour), "is missing");
}

} // namespace qv
