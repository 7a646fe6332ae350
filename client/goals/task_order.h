#pragma once

#include "client/player/task_model.h"

#include <vector>

/// In which order the lists of the task window show their rows.
namespace qv
{

/// A row keeps this, since the record replaces its tasks.
struct TaskRef {
    int64_t id = 0;
    bool isAchievement = false;

    /// Nothing once the record has it no more.
    const TaskModel* find() const;
    bool operator==(const TaskRef&) const = default;
};

/// What waits to be claimed, the newest first; then what is nearest to its end; then what was claimed.
bool isTaskBefore(const TaskModel& a, const TaskModel& b);
/// What waits to be claimed, what goes on, and what is over; each by the order of the table.
bool isAchievementBefore(const TaskModel& a, const TaskModel& b);

std::vector<TaskRef> tasksOfToday();
/// `first`: goes before all others; 0 for none.
std::vector<TaskRef> achievementsInOrder(int64_t first = 0);

} // namespace qv
