/*
 * Works out what a mine or sawmill yields per hour and how much lies in it at a given time.
 * Nothing ticks here: the amount is derived from `startTime` and `harvestNum` whenever it is asked
 * for.
 */
#include "client/rules/production.h"

#include "client/rules/figure.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

int64_t outputPerHour(const BuildRow& building, int64_t level)
{
    if (building.buildtype != "collect")
        return 0;
    if (building.job == "coin")
        return building.growth.proGold.at(level, Outside::Nothing);
    return building.job == "wood" ? building.growth.proWood.at(level, Outside::Nothing) : 0;
}

Production Production::of(const Value& action)
{
    return {figureOf(action["startTime"]), figureOf(action["harvestNum"]), figureOf(action["speedNum"])};
}

Value Production::action() const
{
    return Value::map({{"startTime", startTime}, {"harvestNum", harvestNum}, {"speedNum", speedNum}});
}

int64_t Production::uncollected(int64_t now, int64_t perHour, int64_t capacity, bool isSpedUp) const
{
    // A `now` before `startTime` counts as no time, so the stock never shrinks.
    const int64_t seconds = std::max<int64_t>(now - startTime, 0) * (isSpedUp ? spedUpFactor : 1);
    // Multiplying before dividing keeps small outputs: 600 seconds at 1200 an hour add 200.
    return std::min(harvestNum + seconds * perHour / 3600, capacity);
}

// Take `leftInside` from uncollected() beforehand, as the old start is lost here.
void Production::restart(int64_t now, int64_t leftInside)
{
    startTime = now;
    harvestNum = leftInside;
}

} // namespace qv
