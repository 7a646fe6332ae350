#pragma once

#include "base/value.h"

#include <map>
#include <vector>

namespace qv
{

/// The soldier or hero on each cell that is taken; cell = row x 10 + column.
using Army = std::map<int, int64_t>;

bool holds(const Army& army, int64_t unit);

/// A soldier that a member of the guild has sent.
struct GuildSoldier {
    int64_t id = 0;
    int64_t level = 0;

    bool operator==(const GuildSoldier&) const = default;
};
/// By the guild's own cells: row x 4 + column.
using GuildArmy = std::map<int, GuildSoldier>;

struct GuildGroup {
    GuildSoldier soldier;
    int64_t count = 0;
};

/// What an attack starts with.
struct Formation {
    Army army;
    std::vector<int64_t> buff;      // battle items
    std::vector<int64_t> mutexHero; // those of its heroes and items that the hero town has lent
    std::vector<int64_t> mutexBuff;
    GuildArmy sociaty_army;
};

/// From a list whose first entry is cell 0, or from a map by cells.
Army readArmy(const Value& cells);
GuildArmy readGuildArmy(const Value& cells);
/// From a list of [soldier, count, level].
std::vector<GuildGroup> readGuildGroups(const Value& groups);
Formation readFormation(const Value& row);

/// As maps by cells.
Value writeArmy(const Army& army);
Value writeGuildArmy(const GuildArmy& army);
Value writeFormation(const Formation& formation);

} // namespace qv
