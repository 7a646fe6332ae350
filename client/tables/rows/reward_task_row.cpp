/*
 * Reads bounty levels and qualities, and checks that the weights of a level add up to 10000.
 */
#include "client/tables/rows/reward_task_row.h"

#include "client/tables/check/table_faults.h"

namespace qv
{

int RewardTaskLevelRow::weight(int quality) const
{
    // Quality 3 reads the column "weight_num3"; a quality without a column weighs 0.
    const auto found = weights.find(concat("weight_num", quality));
    return found == weights.end() ? 0 : found->second;
}

void RewardTaskLevelRow::describe(Columns<RewardTaskLevelRow>& c)
{
    c.number("hero_task_num", &RewardTaskLevelRow::hero_task_num, 0, 1e4);
    c.number("soldier_task_num", &RewardTaskLevelRow::soldier_task_num, 0, 1e4);
    // The weights are kept under their column names, which weight() builds again.
    c.number(otherColumns, &RewardTaskLevelRow::weights, 0, 10000);
}

void RewardTaskLevelRow::check(TableFaults& faults)
{
    faults.expectLevels<RewardTaskLevelRow>(1);
    for (const RewardTaskLevelRow& row : tableOf<RewardTaskLevelRow>()) {
        int sum = 0;
        // Goes by the rows of the quality table, not by the columns, so a weight whose quality has
        // no row is not counted and the sum falls short.
        for (const RewardTaskQualityRow& quality : tableOf<RewardTaskQualityRow>())
            sum += row.weight(static_cast<int>(quality.number));
        if (sum != 10000)
            faults.add(row, "", concat("its weights add up to ", sum));
    }
}

void RewardTaskQualityRow::describe(Columns<RewardTaskQualityRow>& c)
{
    c.languageKey("name", &RewardTaskQualityRow::name);
    c.number("hour_num", &RewardTaskQualityRow::hour_num, 1, 100);
}

void RewardTaskQualityRow::check(TableFaults& faults) { faults.expectLevels<RewardTaskQualityRow>(1); }

} // namespace qv
