#pragma once

#include "client/kit/ui.h"
#include "client/tables/award.h"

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

/// What a level brings, in the piece `growth_award`, which is hidden when there is nothing at that place.
void showAwardBox(Ui& ui, const std::string& box, const Awards& awards, size_t place);

/// The picture of what a goal counts, as the tables of goals say it. From the sheets "item", "com_btn_icon",
/// "common_home", "fight_stars" and "insufficient_resources".
std::string_view signOfGoal(std::string_view kind, std::string_view factor);

} // namespace qv
