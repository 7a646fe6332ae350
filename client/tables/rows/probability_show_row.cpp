/*
 * Checks that the chances of a chest add up to 1 at each level and that its kinds have names.
 */
#include "client/tables/rows/probability_show_row.h"

#include "client/tables/check/table_faults.h"

#include <cmath>

namespace qv
{

void ProbabilityShowRow::check(TableFaults& faults)
{
    for (const ProbabilityShowRow& row : tableOf<ProbabilityShowRow>()) {
        // Each kind adds its chance to the sum of the same level: 0.7 of one and 0.3 of another
        // make 1. The tolerance below absorbs the rounding of doubles.
        std::map<std::string, double> sums; // by level
        for (const Value::Entry& kind : row.item_probability.entries())
            for (const Value::Entry& entry : kind.value.entries())
                if (entry.key != "itemCategory")
                    sums[entry.key] += entry.value.toReal();
                else if (!tables().requireLanguageConfig().has(entry.value.textView()))
                    faults.add(row, concat("item_probability.", kind.key), "its name is no key of a text");
        for (const auto& [level, sum] : sums)
            if (std::abs(sum - 1) > 1e-6 && sum != 0) // 0 throughout: not told
                faults.add(row, "item_probability", concat("the chances of level ", level, " make ", sum));
    }
}

} // namespace qv
