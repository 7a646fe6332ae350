/*
 * Keeps the output of mines and workshops as a start time and an amount, and works out the rest
 * when asked. A change of pace has to be settled at the moment it happens, because a mine's whole
 * time since `startTime` is counted at a single pace. Workshops keep past speed-ups within their
 * queue instead. Reading a queue with `craftingIn` stores nothing; a changed one lasts only once
 * it goes through `setCrafting`.
 */
#include "server/city/production.h"

#include "client/rules/production.h"
#include "server/guild/technology.h"

#include <cmath>

namespace qv::server
{

namespace
{

int64_t uncollectedAt(const Building& building, int64_t time, bool isSpedUp)
{
    // Level 0 yields nothing and returns before the capacity is looked up.
    const int64_t level = building.finishedLevel();
    if (level == 0)
        return 0;
    return Production::of(building["action"])
        .uncollected(time, outputPerHour(building.row(), level), building.row().growth.capacity.at(level),
                     isSpedUp);
}

void restartAt(Building building, int64_t time, int64_t leftInside)
{
    building.setAction("startTime", time);
    building.setAction("harvestNum", leftInside);
}

Crafting::Pace paceOf(const Building& workshop)
{
    // The technology is added to the hourglass's factor, not multiplied with it: a factor of 2 and
    // an effect of 0.1 make 2.1.
    return {speedUpOf(workshop), static_cast<double>(hourglassFactor(hourglassOf(workshop.row()))) +
                                     technologyEffect(workshop.owner(), craftingTechnology)};
}

} // namespace

SpeedUp speedUpOf(const Building& building)
{
    return {building["speed_time"].toInt(), building["speed_duration"].toInt()};
}

void speedUpProduction(Building building, int64_t seconds)
{
    const int64_t now = building.owner().now();
    const SpeedUp earlier = speedUpOf(building);
    if (earlier.runs(now))
        return building.set("speed_duration", earlier.seconds + seconds);
    // What lies inside is fixed at the plain pace before the new speed-up is written, or the
    // earlier hours would be counted as sped up too. A mine under work is passed over, since its
    // `startTime` already stands at the end of that work.
    if (building.is("collect") && !building.isWorkedOn()) {
        restartProduction(building, uncollectedIn(building));
    } else if (building.is("make")) {
        Crafting crafting = craftingIn(building);
        // The row has room for one speed-up only. The earlier one is about to be overwritten, so
        // it moves into the queue if it reached into the present crafting.
        if (crafting.itemNum > 0 && earlier.end() > crafting.startTime)
            crafting.speedComplete.push_back(earlier);
        setCrafting(building, crafting);
    }
    building.set("speed_time", now);
    building.set("speed_duration", seconds);
}

int64_t uncollectedIn(const Building& building)
{
    const int64_t now = building.owner().now();
    return uncollectedAt(building, now, speedUpOf(building).runs(now));
}

void restartProduction(Building building, int64_t leftInside)
{
    restartAt(building, building.owner().now(), leftInside);
}

void settleEndedSpeedUps(Call&, Player& player)
{
    const Value rows = player["buildings"];
    for (const auto& [id, row] : rows.entries()) {
        if (!row.has("speed_time"))
            continue;
        const Building building = player.building(MapId(id));
        const int64_t end = speedUpOf(building).end();
        // Counts up to the end of the speed-up at the faster pace and lets the plain pace begin
        // there. Afterwards `startTime` equals `end`, so a second call finds nothing to settle.
        if (building.is("collect") && end <= player.now() && row["action"]["startTime"].toInt() < end)
            restartAt(building, end, uncollectedAt(building, end, true));
    }
}

Crafting craftingIn(const Building& workshop)
{
    Crafting crafting = Crafting::of(workshop["action"]);
    crafting.catchUp(workshop.owner().now(), paceOf(workshop));
    return crafting;
}

int64_t craftingSecondsLeft(const Building& workshop)
{
    const double seconds = craftingIn(workshop).secondsLeftOfAll(workshop.owner().now(), paceOf(workshop));
    // Rounded up, so that a queue with 0.2 seconds to go still has 1 second left.
    return static_cast<int64_t>(std::ceil(seconds));
}

void setCrafting(Building workshop, const Crafting& crafting)
{
    // Read before the action is replaced, because the new one is built from the queue alone and
    // would lose the mark.
    const bool staysHelped = workshop["action"].has("isHelp") && crafting.itemNum > 0;
    workshop.set("action", crafting.itemNum + crafting.harvestNum > 0 ? crafting.action() : Value::map());
    if (staysHelped)
        workshop.setAction("isHelp", 1);
}

} // namespace qv::server
