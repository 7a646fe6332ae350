/*
 * Reads the bounty tables and a task's `need`: the level that a player's finished tasks reach, the
 * qualities offered at it, and whom a task takes.
 */
#include "client/rules/bounties.h"

#include "client/rules/row_or_blank.h"
#include "client/tables/rows/reward_task_row.h"

#include <algorithm>

namespace qv
{

int64_t bountyLevelOf(int64_t heroTasks, int64_t soldierTasks)
{
    int64_t level = 1;
    // The last row that fits wins, not the one with the highest number, so the rows must come in
    // rising order. When none fits, the level stays 1.
    for (const RewardTaskLevelRow& row : tableOf<RewardTaskLevelRow>())
        if (row.hero_task_num <= heroTasks && row.soldier_task_num <= soldierTasks)
            level = row.number;
    return level;
}

BountyNeed BountyNeed::of(const Value& need, bool isForHeroes)
{
    constexpr std::string_view factions[] = {"human", "elf", "orc", "neutrality"};
    BountyNeed result;
    if (isForHeroes) {
        result.lowestLevel = checkint(need[1]);
        // The index in the list becomes the faction, so "elf" gives 1 and the order must not
        // change. A name not listed leaves it empty.
        const auto faction = std::ranges::find(factions, need[0].textView());
        if (faction != std::end(factions))
            result.faction = static_cast<int>(faction - factions);
    } else if (need.isMap()) {
        // The keys are the kinds of soldiers, the values their levels.
        for (const Value::Entry& kind : need.entries())
            result.kinds.push_back(checkint(Value(kind.key)));
        if (!need.entries().empty()) // the first speaks for all
            result.lowestLevel = checkint(need.entries().front().value);
    } else {
        result.lowestLevel = checkint(need);
    }
    return result;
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
