#pragma once

#include "client/rules/ground.h"
#include "server/player.h"

namespace qv::server
{

inline constexpr int layoutCount = 3;

/// The field of the record that holds a layout; without a number, the one in force.
std::string layoutField(const Player& player, int64_t layout = 0);
/// His plots, without those that are still being cleared.
std::vector<int64_t> clearedPlots(const Player& player);

/// Refuses a layout in which something overlaps, or lies off his land. One that shall be in force must also
/// have a place for each building.
void checkLayout(Player& player, const Value& layout, bool inForce);
/// Takes it out of the city, and out of all layouts.
void removeBuilding(Building building);

} // namespace qv::server
