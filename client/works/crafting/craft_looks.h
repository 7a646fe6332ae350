#pragma once

#include "client/kit/ui.h"

/// What the page of a workshop and the overview show alike.
namespace qv
{

class BuildItemModel;

/// Fills the piece `craft_item` of this name.
void showCraftItem(Ui& ui, std::string_view name, int64_t itemId);
/// Fills the piece `craft_time` of this name. Its clock rings at each call, unless the time is 0.
void showCraftTime(Ui& ui, std::string_view name, int64_t seconds);
/// In two units, or "0".
std::string craftTimeText(int64_t seconds);
/// "2/5" while it works, then "x5". `change`: units that are about to be added or taken away.
std::string jobCountText(const BuildItemModel& workshop, int64_t change = 0);
std::string idleTextOf(const BuildItemModel& workshop);
/// Of the unit in progress.
void showUnitProgress(Ui& ui, std::string_view bar, const BuildItemModel& workshop);

} // namespace qv
