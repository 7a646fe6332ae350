/*
 * Sorts tasks and achievements for display and hands them out as TaskRefs, which hold an id and a
 * flag for the list to search. Both lists run through inOrder() with their own comparison, and
 * find() looks a task up anew at each use.
 */
#include "client/goals/task_order.h"

#include "client/player/game_user.h"
#include "client/tables/rows/goal_row.h"

#include <algorithm>

namespace qv
{

namespace
{

std::vector<TaskRef> inOrder(const record::Goals::Tasks& tasks, bool areAchievements,
                             bool (*isBefore)(const TaskModel&, const TaskModel&))
{
    // Pointers into the record save copying the tasks. They must not outlive this function, so ids
    // are returned.
    std::vector<const TaskModel*> sorted;
    for (const auto& [id, task] : tasks)
        sorted.push_back(&task);
    std::ranges::stable_sort(sorted, [&](const auto* a, const auto* b) { return isBefore(*a, *b); });
    std::vector<TaskRef> refs;
    for (const TaskModel* task : sorted)
        refs.push_back({task->id(), areAchievements});
    return refs;
}

} // namespace

const TaskModel* TaskRef::find() const
{
    return isAchievement ? ownPlayer().getAchievementById(id) : ownPlayer().getCurTaskById(id);
}

bool isTaskBefore(const TaskModel& a, const TaskModel& b)
{
    if (a.isReward() != b.isReward())
        return b.isReward();
    // Claimed tasks go by rising time, waiting ones below by falling time.
    if (a.isReward())
        return a.getTime() < b.getTime();
    if (a.isComplete() != b.isComplete())
        return a.isComplete();
    if (a.isComplete())
        return a.getTime() > b.getTime();
    const auto [countA, targetA] = a.getCurrent();
    const auto [countB, targetB] = b.getCurrent();
    // Compares the shares without dividing: 3 of 4 against 5 of 10 gives 30 against 20, so the
    // first leads. Equal shares fall back on the id.
    const int64_t shareA = countA * targetB, shareB = countB * targetA;
    return shareA != shareB ? shareA > shareB : a.id() < b.id();
}

bool isAchievementBefore(const TaskModel& a, const TaskModel& b)
{
    if (a.isReward() != b.isReward())
        return b.isReward();
    if (a.isCanReward() != b.isCanReward())
        return a.isCanReward();
    return a.config().rank < b.config().rank;
}

std::vector<TaskRef> tasksOfToday() { return inOrder(ownPlayer().getCurTask(), false, isTaskBefore); }

std::vector<TaskRef> achievementsInOrder(int64_t first)
{
    std::vector<TaskRef> all = inOrder(ownPlayer().getAchievement(), true, isAchievementBefore);
    // Moves this one to the front whatever its state; the others keep their order.
    std::ranges::stable_partition(all, [first](const TaskRef& task) { return task.id == first; });
    return all;
}

} // namespace qv
