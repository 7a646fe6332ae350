#include "client/guide/camp/camp_tasks.h"

#include "client/player/game_user.h"
#include "client/tables/current.h"

#include <algorithm>

namespace qv
{

record::GoalProgress campProgress(int64_t task)
{
    const auto& tasks = ownPlayer().getTrainingCamp().tasks;
    const auto found = tasks.find(task);
    return found == tasks.end() ? record::GoalProgress() : found->second;
}

CampOffer campOffer(const TrainingCampRow& task)
{
    const bool isUnlocked =
        task.task_unlock == 0 || campProgress(task.task_unlock).state == GoalState::Rewarded;
    switch (campProgress(task.number).state) {
    case GoalState::Rewarded:
        return CampOffer::Claimed;
    case GoalState::Complete:
        return isUnlocked ? CampOffer::Claim : CampOffer::NeedsTask;
    default:
        break;
    }
    if (task.leave == 0 && task.task_unlock == 0)
        return CampOffer::None;
    if (ownPlayer().getMainCityBuildLevel() < task.main_city_level_limit)
        return CampOffer::NeedsCity;
    if (task.main_city_level_limit == 0 && !isUnlocked)
        return CampOffer::NeedsTask;
    return task.leave > 0 ? CampOffer::Go : CampOffer::None;
}

std::vector<const TrainingCampRow*> campTasks(int day, int page)
{
    std::vector<const TrainingCampRow*> tasks;
    for (const TrainingCampRow& row : tableOf<TrainingCampRow>())
        if (row.day == day && row.module_order == page)
            tasks.push_back(&row);
    std::ranges::stable_partition(
        tasks, [](const auto* row) { return campProgress(row->number).state != GoalState::Rewarded; });
    return tasks;
}

int64_t campClaimable(int day, int page)
{
    return std::ranges::count_if(tableOf<TrainingCampRow>(), [=](const TrainingCampRow& row) {
        return row.day == day && (page == 0 || row.module_order == page) &&
               campProgress(row.number).state == GoalState::Complete;
    });
}

bool isReached(const TrainingCampTaskRow& stage)
{
    return stage.task_num <= ownPlayer().getTrainingCampFinishTaskNum();
}

bool isTaken(const TrainingCampTaskRow& stage)
{
    return ownPlayer().getTrainingCamp().awardsTaken.contains(stage.number);
}

} // namespace qv
