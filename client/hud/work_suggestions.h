#pragma once

#include "client/rules/map_id.h"
#include "client/tables/award.h"

namespace qv
{

/// A line in the list of what the player's builders do, and could do.
struct WorkRow {
    enum class Kind { header, working, build, upgrade };

    Kind kind = Kind::header;
    std::string name;
    int64_t buildingId = 0;
    /// Where a tap leads, in turn; without any, to the store.
    std::vector<MapId> buildings;
    Award cost;
};

/// What is being worked on, what can be built and what can be upgraded, each under its header.
std::vector<WorkRow> workRows();

} // namespace qv
