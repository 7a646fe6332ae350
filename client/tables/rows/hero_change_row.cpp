/*
 * Checks that the prices are numbered on from 0.
 */
#include "client/tables/rows/hero_change_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

void HeroChangeRow::check(TableFaults& faults) { faults.expectLevels<HeroChangeRow>(0); }

} // namespace qv
