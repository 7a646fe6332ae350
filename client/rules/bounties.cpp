#include "client/rules/bounties.h"

#include "client/rules/row_or_blank.h"
#include "client/tables/rows/reward_task_row.h"

namespace qv
{

int64_t bountyLevelOf(int64_t heroTasks, int64_t soldierTasks)
{
    int64_t level = 1;
    for (const RewardTaskLevelRow& row : tableOf<RewardTaskLevelRow>())
        if (row.hero_task_num <= heroTasks && row.soldier_task_num <= soldierTasks)
            level = row.number;
    return level;
}

std::vector<int> bountyQualitiesAt(int64_t level)
{
    std::vector<int> open;
    for (int quality = 1; quality <= std::ssize(tableOf<RewardTaskQualityRow>()); ++quality)
        if (rowOrBlank<RewardTaskLevelRow>(level).weight(quality) > 0)
            open.push_back(quality);
    return open;
}

} // namespace qv
