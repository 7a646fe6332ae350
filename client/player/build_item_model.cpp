/*
 * Keeps one object of a city map in step with the server and answers for its place, work and
 * prices. Rows are merged field by field through onUpdata, so a partial row leaves the rest as it
 * was. Remaining time is worked out on each request from the stored countdown, the server's clock
 * and the speed-up of the player's work lines. The action comes last in an update, because taking
 * it may finish items and tell listeners.
 */
#include "client/player/build_item_model.h"

#include "client/player/game_user.h"
#include "client/rules/figure.h"
#include "client/rules/limits.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/session/globals.h"
#include "client/tables/config_items.h"
#include "client/tables/config_limits.h"

namespace qv
{

BuildItemModel::BuildItemModel(int64_t buildingId, int64_t level) : BuildingLooks(buildingId, level) {}

BuildItemModel::BuildItemModel(const Value& row)
    : BuildingLooks(figureOf(row["cid"]), row.has("level") ? figureOf(row["level"]) : 1),
      map_pos(row["map_pos"].toInt()),
      skin_id(figureOf(row["id"])),
      landId(row.has("landId") ? row["landId"].toInt() : 1),
      treasureId(row.has("treasureId") ? figureOf(row["treasureId"]) : 1),
      box_awards(row["action"].has("awards") ? row["action"]["awards"] : row["box_awards"]),
      id_(row["map_id"].toText())
{
    // The skin's row has to be in place before onUpdata: a workshop's action is caught up at once,
    // and its pace is read from row_.
    if (skin_id != 0)
        row_ = &rowOrBlank<BuildRow>(skin_id);
    // Without a table row the update is skipped, so countdown and action stay at their defaults.
    if (hasConfig())
        onUpdata(row);
}

void BuildItemModel::onUpdata(const Value& row)
{
    if (row.has("map_id"))
        id_ = MapId(row["map_id"].toText());
    if (row.has("cid"))
        bid_ = figureOf(row["cid"]);
    // A filled list replaces the earlier names as a whole; a missing or empty one leaves them.
    if (!row["beStolen"].items().empty()) {
        beStolen.clear();
        for (const Value& uid : row["beStolen"].items())
            beStolen.push_back(uid.toText());
    }
    if (row.has("map_pos"))
        map_pos = row["map_pos"].toInt();
    if (row.has("level"))
        level_ = figureOf(row["level"]);
    if (row.has("speed_time"))
        speedUp_.start = figureOf(row["speed_time"]);
    if (row.has("speed_duration"))
        speedUp_.seconds = figureOf(row["speed_duration"]);
    setBuildingTime(row);
    if (!row["action"].empty()) // last, since a workshop reckons with all the rest
        setAction(row["action"]);
}

TileXY BuildItemModel::getTileXY(int layout) const
{
    static const std::vector<TileXY> cages{{27, -7}, {22, -7}, {16, -7}, {10, -7}};
    if (isBuildTypeSociaty())
        return {-6, 21};
    // Cages are numbered from 1, so cage 1 stands at {27, -7}. Another number falls through to the
    // lookup in the layout.
    if (const int64_t cage = checkint(id_.which()); isBuildType("occuWorld") && cage >= 1 && cage <= 4)
        return atLevel(cages, cage);
    if (isBox()) {
        const Point tile = ConfigHelp::getMapBoxPos(treasureId);
        return {static_cast<int>(tile.x), static_cast<int>(tile.y)};
    }
    // Asks the player whose city is on show, not the logged-in one; a building without a place
    // there gets tile {0, 0}.
    return shownPlayer().getBuildingsCsysByBid(id_, layout).value_or(TileXY{});
}

// Once the work has reached 0 it is remembered as over, and later calls return 0 without reckoning
// again. Only setBuildingTime with a changed start or length lifts that.
int64_t BuildItemModel::getBuildingTimeShow() const
{
    if (isWorkOver_ || countdown_.build_cd == 0)
        return 0;
    const int64_t left = countdown_.secondsLeft(SERVERTIME(), ownPlayer().workLineSpeedUp());
    isWorkOver_ = left == 0;
    return left;
}

void BuildItemModel::setBuildingTime(const Value& row)
{
    const Countdown before = countdown_;
    countdown_.take(row);
    // The same countdown sent again must not revive finished work, so the mark is cleared only on
    // a real change.
    if (countdown_.build_start_time != before.build_start_time || countdown_.build_cd != before.build_cd)
        isWorkOver_ = false;
}

void BuildItemModel::setBuildStartTime(const Value& time)
{
    // Takes the way through setBuildingTime so that a new start also clears the mark of finished
    // work.
    setBuildingTime(Value::map({{"build_start_time", time}}));
}

int64_t BuildItemModel::getWorkerTimeDuration() const
{
    return ownPlayer().workLineSpeedUp().secondsWithin(getBuildStartTime(), SERVERTIME());
}

int64_t BuildItemModel::getLevelTime(bool next) const
{
    // A plot's length of work is the one in its countdown; other kinds look theirs up by level.
    return isBuildType("landBox") ? countdown_.build_cd : figure(growth().buildCd, getBuildRealLevel(next));
}

int64_t BuildItemModel::priceLevel(bool next, bool atMainCity) const
{
    // With `atMainCity` the flag `next` has no effect.
    return atMainCity ? ownPlayer().getMainCityBuildLevel() : getBuildLevel(next);
}

int64_t BuildItemModel::getUpgradeCoin(bool next, bool atMainCity) const
{
    return figure(growth().upgradePrice, priceLevel(next, atMainCity));
}

int64_t BuildItemModel::getUpgradeWood(bool next, bool atMainCity) const
{
    return figure(growth().upgradeWood, priceLevel(next, atMainCity));
}

int64_t BuildItemModel::getBuildUpNeed(int nation) const
{
    if (isCity())
        return playerLevelForMainCity(getLevel() + 1);
    const int64_t mainCity = ownPlayer().getMainCityBuildLevel();
    const Value caps = ConfigHelp::getBuildLevelLimit(mainCity);
    // Without a row of caps the answer is 0. A row that lacks this nation's column caps the
    // building at the main city's level: 7 for a main city of level 7.
    if (caps.empty())
        return 0;
    const Value& cap = caps[limitColumn(nation)];
    return cap.isNone() ? mainCity : cap.toInt();
}

void BuildItemModel::setCountryOpened()
{
    if (!action_.empty())
        action_.set("locked", 0);
}

int64_t BuildItemModel::getCityDefAddition() const
{
    return isCountryAndNotOpened() ? 0 : BuildingValues::getCityDefAddition();
}

int64_t BuildItemModel::getCurForce() const
{
    using ConfigHelp::getSoliderPopulation;
    // A stack counts its soldiers, a cell counts one: with a population of 2 each, a stack of 3
    // adds 6 and a cell adds 2. The army is walked both as a list and as a map, since either shape
    // may have come.
    int64_t population = 0;
    for (const Value& stack : action_["soldier"].items())
        population += getSoliderPopulation(stack[0]) * figureOf(stack[1]);
    for (const Value& cell : action_["army"].items())
        population += getSoliderPopulation(cell[0]);
    for (const Value::Entry& cell : action_["army"].entries())
        population += getSoliderPopulation(cell.value[0]);
    return population;
}

// The action counts choices from 0, so a stored 0 is choice 1.
int64_t BuildItemModel::getDisId() const { return figureOf(action_["disId"]) + 1; }

int64_t BuildItemModel::getHid() const { return hero_ ? hero_->getId() : 0; }

int64_t BuildItemModel::getSlaveExpMaxNum() const { return ownPlayer().slave_exp_max; }

int64_t BuildItemModel::getSlaveKeyMaxNum() const { return ownPlayer().slave_key_max; }

} // namespace qv
