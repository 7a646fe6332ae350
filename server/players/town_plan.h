#pragma once

#include "client/tables/rows/build_row.h"

#include <vector>

namespace qv::server
{

struct PlannedBuilding {
    const BuildRow* row;
    int x = 0, y = 0; // its first tile
};

/// Lays a city out as a proud player would: the main city in a walled court with the stores, four avenues
/// that lead to its gates, a quarter for each trade, and gardens in what is left. `wanted` has one entry for
/// each building; walls and decorations that find no good place are left out. `style`: 0 is the one
/// described; others move the castle, the walls and the quarters.
std::vector<PlannedBuilding> planTown(const std::vector<const BuildRow*>& wanted,
                                      const std::vector<int64_t>& plots, size_t style);

} // namespace qv::server
