#pragma once

#include "client/tables/table.h"

namespace qv
{

/// A bounty level: the finished tasks that it needs, and how likely each quality is offered, out of 10000.
struct RewardTaskLevelRow : TableRow {
    static constexpr const char* table = "rewardTaskLevel";

    int hero_task_num = 0;
    int soldier_task_num = 0;
    std::map<std::string, int, std::less<>> weights; // by column, "weight_num1" to "weight_num6"

    /// Of quality 1, the best, to 6.
    int weight(int quality) const;

    static void describe(Columns<RewardTaskLevelRow>& c);
    static void check(TableFaults& faults);
};

/// A quality of bounties.
struct RewardTaskQualityRow : TableRow {
    static constexpr const char* table = "rewardTaskQuality";

    std::string name;
    int hour_num = 0;

    static void describe(Columns<RewardTaskQualityRow>& c);
    static void check(TableFaults& faults);
};

} // namespace qv
