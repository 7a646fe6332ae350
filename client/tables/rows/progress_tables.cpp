/*
 * Gathers the row types of activities, tasks, seasons, training and trials into one list of table
 * types. A header can bring more than one of them, as that of the reward tasks brings a level and
 * a quality, so the list is longer than the includes. A new row type needs its own entry below
 * even when its header is already here.
 */
#include "client/tables/rows/activity_award_row.h"
#include "client/tables/rows/activity_row.h"
#include "client/tables/rows/activity_task_row.h"
#include "client/tables/rows/goal_row.h"
#include "client/tables/rows/guide_row.h"
#include "client/tables/rows/reward_task_row.h"
#include "client/tables/rows/season_award_row.h"
#include "client/tables/rows/table_type.h"
#include "client/tables/rows/train_row.h"
#include "client/tables/rows/training_camp_row.h"
#include "client/tables/rows/trial_item_row.h"
#include "client/tables/rows/trial_tower_row.h"

namespace qv
{

std::vector<TableType> progressTables()
{
    // Kept in alphabetical order, with the formatter switched off around the entries so that each
    // type stays on a line of its own.
    return {
        // clang-format off
        tableType<AchievementRow>(),
        tableType<ActivityCommonGroupRow>(),
        tableType<ActivityCommonRankingAwardsRow>(),
        tableType<ActivityCommonRow>(),
        tableType<ActivityCommonStageAwardsRow>(),
        tableType<ActivityCommonTaskRow>(),
        tableType<ActivityDetailRow>(),
        tableType<ActivityLevelRow>(),
        tableType<ActivityShopStyleRow>(),
        tableType<ActivityTaskModelDetailRow>(),
        tableType<ActivityTaskModelRow>(),
        tableType<GuideRow>(),
        tableType<HeroTownShopRow>(),
        tableType<RewardTaskLevelRow>(),
        tableType<RewardTaskQualityRow>(),
        tableType<SeasonAwardHeroRow>(),
        tableType<SeasonAwardRow>(),
        tableType<TaskRow>(),
        tableType<TaskWeeklyAwardsRow>(),
        tableType<TrainRow>(),
        tableType<TrainingCampRow>(),
        tableType<TrainingCampTaskRow>(),
        tableType<TrialItemRow>(),
        tableType<TrialTowerAwardRow>(),
        tableType<TrialTowerDifficultyRow>(),
        tableType<TrialTowerRow>(),
        // clang-format on
    };
}

} // namespace qv
