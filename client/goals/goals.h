#pragma once

#include <cstdint>

/// Tasks, achievements and the season.
namespace qv
{

/// Lets the HUD open the season by itself.
void startGoals();

enum class TaskTab { achievements, daily, growth };
void openTasks(TaskTab tab = TaskTab::achievements);
/// `hero`: on his track instead of the player's.
void openSeason(int64_t hero = 0);

} // namespace qv
