#pragma once

#include "base/value.h"
#include "client/tables/rows/activity_award_row.h"
#include "client/tables/rows/activity_row.h"
#include "client/tables/rows/activity_task_row.h"

#include <optional>
#include <string>
#include <vector>

/// Which activities are on. The clock alone decides, so all players see the same ones.
namespace qv::server
{

struct Activity {
    std::string key; // "activity_match"
    int64_t id = 0;
    int64_t start = 0, end = 0;
    int64_t cityLevel = 0; // that a player needs
    const ActivityCommonRow* row = nullptr;
    const ActivityDetailRow* detail = nullptr;
    int64_t vouchers = 0; // for whoever opens it

    struct Task {
        const ActivityCommonTaskRow* row;
        int64_t subject; // of the table activityTaskModelDetail
        int bonus;       // 0 for none, else the column of more points

        int64_t points() const;
    };
    std::vector<Task> tasks;

    /// Whether it is about training soldiers, some of whom then cost half.
    bool hasHalfPrice() const;
    /// The awards grow with the main city.
    const ActivityCommonStageAwardsRow& stages(int64_t mainCity) const;
    const ActivityCommonRankingAwardsRow& prizes(int64_t mainCity) const;
};

/// Those that last equally long take turns.
std::vector<Activity> activitiesAt(int64_t time);
std::optional<Activity> activityAt(int64_t time, std::string_view key);

} // namespace qv::server
