#pragma once

/// Where the buttons of tasks lead: to the place where the task can be done.
namespace qv
{

/// `code`: the `leave` of a task or an achievement.
void goToTask(int code);
/// `code`: the `leave` of a level's goal.
void goToGoalOfLevel(int code);

} // namespace qv
