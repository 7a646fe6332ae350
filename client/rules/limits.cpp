/*
 * Answers how far buildings, players and skills can grow by reading the tables of limits directly,
 * without keeping state. The size of the main city's table serves as its top level, and that level
 * in turn picks the row that caps the other buildings.
 */
#include "client/rules/limits.h"

#include "client/tables/current.h"
#include "client/tables/rows/build_level_limit_row.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/main_build_level_limit_row.h"

namespace qv
{

int64_t topMainCityLevel() { return static_cast<int64_t>(tableOf<BuildLevelLimitRow>().size()); }

int64_t topLevelOf(const BuildRow& building)
{
    if (building.buildtype == "city")
        return topMainCityLevel();
    // Needs a row for each level from 1 without gaps, as the row count is used as a key.
    const auto& caps = tableOf<BuildLevelLimitRow>().at(topMainCityLevel()).caps;
    // The nation's hundreds are taken off, so nations share a column: number 10117 of nation 1
    // reads "b10017".
    const auto cap = caps.find(concat("b", building.number - 100 * building.nation()));
    return cap == caps.end() ? 1 : cap->second;
}

int64_t playerLevelForMainCity(int64_t mainCityLevel)
{
    for (const MainBuildLevelLimitRow& row : tableOf<MainBuildLevelLimitRow>())
        if (row.level_limit == mainCityLevel)
            return row.number;
    return 0;
}

int64_t mainCityLevelBeyond(std::string_view column, int64_t level)
{
    // The first match is the lowest main city as long as the rows ascend. A cap equal to `level`
    // does not count.
    for (const BuildLevelLimitRow& row : tableOf<BuildLevelLimitRow>())
        if (const auto cap = row.caps.find(column); cap != row.caps.end() && cap->second > level)
            return row.number;
    return 0;
}

int64_t topSkillLevel() // the same for all heroes
{
    // Reads the first hero, so the table must not be empty.
    return static_cast<int64_t>(tableOf<HeroRow>().begin()->skill_up.limit_lv.size());
}

} // namespace qv
