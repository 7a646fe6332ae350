#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

/// Tasks, achievements and the season.
namespace qv
{

/// Lets the HUD open the season by itself.
void startGoals();

enum class TaskTab { achievements, daily, growth };
/// Without a tab where something can be claimed.
void openTasks(std::optional<TaskTab> tab = {});
/// `hero`: on his track instead of the player's.
void openSeason(int64_t hero = 0);

/// The picture of what a goal counts, as the tables of goals say it. From the sheets "item", "com_btn_icon",
/// "common_home", "fight_stars" and "insufficient_resources".
std::string_view signOfGoal(std::string_view kind, std::string_view factor);

} // namespace qv
