/*
 * Measures stretches of sped-up time and finds the hourglass that suits a building.
 */
#include "client/rules/speed_up.h"

#include "client/tables/config_settings.h"
#include "client/tables/rows/build_row.h"

#include <algorithm>

namespace qv
{

int64_t SpeedUp::secondsLeft(int64_t now) const
{
    return start > 0 && seconds > 0 ? std::max<int64_t>(end() - now, 0) : 0;
}

int64_t SpeedUp::secondsWithin(int64_t from, int64_t to) const
{
    // The overlap of both stretches: 60 seconds from 100 on, seen between 130 and 200, give 160 -
    // 130 = 30. Stretches that don't meet give a negative difference, hence the 0.
    return std::max<int64_t>(std::min(end(), to) - std::max(start, from), 0);
}

int64_t hourglassOf(const BuildRow& building)
{
    if (building.buildtype == "soldier")
        return trainingHourglass;
    if (building.buildtype == "make" && building.job == "battleItem")
        return battleItemHourglass;
    if (building.buildtype == "make" && building.job == "soldierItem")
        return soldierItemHourglass;
    return 0;
}

int64_t hourglassFactor(int64_t hourglass)
{
    return std::max<int64_t>(ConfigHelp::getHourglassEffect(hourglass).factor, 1);
}

} // namespace qv
