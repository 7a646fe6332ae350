/*
 * Reads how far each soldier can be raised by building level, checks that the caps rise, and draws
 * their sum for each nation.
 */
#include "client/tables/rows/soldier_level_limit_row.h"

#include "base/text.h"
#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/current.h"

namespace qv
{

void SoldierLevelLimitRow::describe(Columns<SoldierLevelLimitRow>& c)
{
    c.number(wholeRow, &SoldierLevelLimitRow::caps, 1, 25).keys("soldier");
}

void SoldierLevelLimitRow::check(TableFaults& faults)
{
    faults.expectLevels<SoldierLevelLimitRow>(1);
    faults.expectRisingCaps<SoldierLevelLimitRow>();
}

void SoldierLevelLimitRow::curves(Curves& curves)
{
    const auto sumOfCaps = [](int nation, int level) {
        double sum = 0;
        // The hundreds of a soldier's id hold his nation: 20103 / 100 is 201, and 201 % 100 is 1.
        for (const auto& [soldier, cap] : tableOf<SoldierLevelLimitRow>().at(level).caps)
            if (Value(soldier).toInt() / 100 % 100 == nation)
                sum += cap;
        return sum;
    };
    curves.add({"soldiers, by level of the hall that raises them", 13, {{"levels", sumOfCaps}}});
}

} // namespace qv
