#pragma once

#include "client/player/army.h"
#include "client/tables/award.h"

#include <string>
#include <vector>

/// What the page of a building tells of it. It knows no node.
namespace qv
{

class BuildItemModel;

struct StatRow {
    std::string icon, label;
    std::string value;    // with its unit; empty for the experience of an upgrade
    int64_t increase = 0; // by the next level
};

/// What the next level changes.
std::vector<StatRow> upgradeRows(const BuildItemModel& building);
/// All its figures that are not 0.
std::vector<StatRow> infoRows(const BuildItemModel& building);

/// A row of pictures below the figures.
struct Strip {
    struct Entry {
        int64_t id = 0;    // of a building, a soldier or an item
        int64_t count = 0; // 0: not shown
        int64_t level = 0; // likewise
    };
    std::string heading;
    std::vector<Entry> entries;
};

/// The buildings, soldiers or items that the next level brings.
Strip unlockStrip(const BuildItemModel& building);
Strip guildSoldierStrip(const std::vector<GuildGroup>& soldiers);
/// The soldier that a building sends into battle.
Strip dispatchStrip(const BuildItemModel& building);

} // namespace qv
