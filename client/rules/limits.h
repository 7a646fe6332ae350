#pragma once

#include <cstdint>
#include <string_view>

/// How far things can grow. What one level of the main city allows of a building stands in its row:
/// BuildRow::highestLevel and highestCount; of soldiers, ConfigHelp::getBuildSoldierLevelLimit tells.
namespace qv
{

struct BuildRow;

int64_t topMainCityLevel();
/// With the highest main city; 1 for a building without levels.
int64_t topLevelOf(const BuildRow& building);
/// The lowest level of a player at which his main city may have that level; 0 when there is none.
int64_t playerLevelForMainCity(int64_t mainCityLevel);
/// The lowest main city that lets a building grow beyond `level`; 0 when none does.
/// `column`: what the table of limits calls the building, "b10017".
int64_t mainCityLevelBeyond(std::string_view column, int64_t level);
int64_t topSkillLevel();

} // namespace qv
