/*
 * Answers what a building needs and gives by looking up columns of its table row. Most methods
 * first settle on a level, through getLevel(), getBuildLevel() or levelAsked(), and then read the
 * column at it. getLevel() depends on the virtual isBusy(), so a subclass that overrides it shifts
 * the figures here as well. Nothing is cached or changed after construction.
 */
#include "client/rules/building_values.h"

#include "client/rules/limits.h"
#include "client/rules/row_or_blank.h"
#include "client/tables/config_limits.h"

#include <algorithm>

namespace qv
{
namespace
{

// Joins the lists of levels 1 to `level`, stopping at the last one there is. At level 3, the lists
// {1}, {} and {4, 5} give 1, 4, 5.
std::vector<int64_t> allUpTo(const BuildRow::EachLevel<int64_t>& byLevel, int64_t level)
{
    std::vector<int64_t> ids;
    for (int64_t each = 1; each <= std::min(level, std::ssize(byLevel)); ++each)
        std::ranges::copy(atLevel(byLevel, each), std::back_inserter(ids));
    return ids;
}

} // namespace

// The row is taken from a reference, so row_ is never null and the methods read it unchecked.
BuildingValues::BuildingValues(int64_t buildingId, int64_t level, bool isBusy)
    : bid_(buildingId), level_(level), row_(&rowOrBlank<BuildRow>(buildingId)), isBusy_(isBusy)
{
}

int64_t BuildingValues::figure(const PerLevel<int64_t>& byLevel, int64_t level)
{
    return byLevel.at(level, Outside::Nothing);
}

// Stored level 5 shows as 4 while busy. Stored level 1 stays 1, so isBuilding() is needed to tell
// a first construction from a finished building.
int64_t BuildingValues::getLevel() const { return isBusy() ? std::max<int64_t>(level_ - 1, 1) : level_; }

int64_t BuildingValues::oneAbove(int64_t level, bool next) const
{
    return next ? std::min(level + 1, getLevelLimit()) : level;
}

int64_t BuildingValues::getLevelLimit() const { return topLevelOf(*row_); }

// Takes the nation's hundreds off the id: 305 for nation 2 gives "b105".
std::string BuildingValues::limitColumn(int nation) const { return concat("b", bid_ - 100 * nation); }

int64_t BuildingValues::getBuildUpNeedMainCityLevel(int nation, std::optional<int64_t> level) const
{
    // Starts from the level shown, so a building on its way to 5 is asked what it takes to grow
    // beyond 4.
    return mainCityLevelBeyond(limitColumn(nation), level.value_or(getLevel()));
}

const std::vector<int64_t>& BuildingValues::getNewLockBuild(bool next) const
{
    return atLevel(growth().lockbuild, getBuildLevel(next), Outside::Nothing);
}

const std::vector<int64_t>& BuildingValues::getBuildUnlockSoldier() const
{
    return atLevel(growth().soldierUnlock, getBuildLevel(true), Outside::Nothing);
}

const std::vector<int64_t>& BuildingValues::getBuildUnlockMaterial() const
{
    return atLevel(growth().productItems, getBuildLevel(true), Outside::Nothing);
}

int64_t BuildingValues::getCityDefAddition() const
{
    const bool hasLevels = growth().cityDef.levels() > 0;
    // With a figure per level, an upgrade to level 4 still gives that of level 3, and only the
    // first construction gives 0. A figure without levels is withheld during any work.
    return (hasLevels ? isBuilding() : isBusy()) ? 0 : figure(growth().cityDef, getLevel());
}

int64_t BuildingValues::getPersonAddition(bool next) const
{
    const bool hasLevels = growth().person.levels() > 0;
    return !hasLevels && isBusy() ? 0 : figure(growth().person, getBuildLevel(next));
}

int64_t BuildingValues::gainOf(const PerLevel<int64_t>& byLevel) const
{
    // Levels of 10 and 25 give a gain of 15 at level 2. At level 1 this asks figure() for level 0,
    // which lies outside the column. A figure without levels counts whole, as there is no level
    // below to compare.
    return figure(byLevel, getLevel()) - (byLevel.levels() > 0 ? figure(byLevel, getLevel() - 1) : 0);
}

int64_t BuildingValues::getGoldLimitAddition(bool next) const
{
    return isBuilding() ? 0 : figure(growth().goldLimit, getBuildLevel(next));
}

int64_t BuildingValues::getWoodLimitAddition(bool next) const
{
    return isBuilding() ? 0 : figure(growth().woodLimit, getBuildLevel(next));
}

int64_t BuildingValues::getGoldProAddition(bool next, bool atMax) const
{
    // `atMax` wins over `next` when both are set.
    return figure(growth().proGold, levelAsked(next, atMax));
}

int64_t BuildingValues::getWoodProAddition(bool next, bool atMax) const
{
    return figure(growth().proWood, levelAsked(next, atMax));
}

int64_t BuildingValues::getCapacityAddition(bool next, bool atMax) const
{
    return isBuilding() ? 0 : figure(growth().capacity, levelAsked(next, atMax));
}

std::vector<int64_t> BuildingValues::getBuildLockSoldierList() const
{
    return allUpTo(growth().soldierUnlock, getLevel());
}

std::vector<int64_t> BuildingValues::getBuildLockSoldierListMaterial() const
{
    return allUpTo(growth().productItems, getLevel());
}

int64_t BuildingValues::getSoldierLimit(bool next, int64_t soldierId) const
{
    return ConfigHelp::getBuildSoldierLevelLimit(getBuildLevel(next), soldierId);
}

int64_t BuildingValues::getHeroNextUpLevel() const
{
    const int64_t next = getLevel() + 1;
    // With hero levels 10, 10, 15, building level 1 gives 0, because level 2 brings nothing more,
    // and building level 2 gives 3.
    return atLevel(growth().heroLevel, next, Outside::Nothing) > getHeroLevelLimit() ? next : 0;
}

int BuildingValues::getCountryHelpLine(bool defMode) const
{
    constexpr int fewest = 2, most = 4;
    const std::vector<int>& rows = defMode ? growth().state_team_2 : growth().state_team_1;
    // Uses the stored level, not the one shown, so work under way does not lower it. A row without
    // figures opens the most lines.
    return rows.empty() ? most : std::clamp(atLevel(rows, level_), fewest, most);
}

SoldierModel BuildingValues::dispatchedSoldier(int64_t choice) const
{
    // The level picks a list and `choice` an award in it, whose thing is the soldier's id.
    const Award& soldier = atLevel(atLevel(growth().dispatchSoldier, getLevel()), choice);
    return SoldierModel(soldier.thing.toInt(), 0, soldier.count);
}

} // namespace qv
