/*
 * Reads and changes one building row inside its owner's record, and makes the rows for new
 * buildings. The object keeps no copy of the player's row: each read goes through the owner's
 * record and each change through its setIn(), so several Building objects for one id see the same
 * values.
 */
#include "server/building.h"

#include "client/tables/current.h"
#include "server/player.h"

namespace qv::server
{

Building::Building(Player& owner, MapId id)
    : owner_(&owner), id_(std::move(id)), row_(&tableOf<BuildRow>().at(id_.buildingId()))
{
}

const Value& Building::fields() const { return (*owner_)["buildings"][id_.text()]; }

void Building::set(const std::string& field, Value value)
{
    owner_->setIn({"buildings", id_.text(), field}, std::move(value));
}

void Building::setAction(const std::string& field, Value value)
{
    owner_->setIn({"buildings", id_.text(), "action", field}, std::move(value));
}

int64_t Building::finishedLevel() const { return server::finishedLevel(fields(), owner_->now()); }

bool Building::isWorkedOn() const { return fields()["build_end_time"].toInt() > owner_->now(); }

int64_t finishedLevel(const Value& row, int64_t now)
{
    // The stored level already counts the work under way, so one is taken off until that ends.
    // Level 5 with an end time of 100 gives 4 at 99 and 5 at 100.
    return row["level"].toInt() - (row["build_end_time"].toInt() > now ? 1 : 0);
}

Value rowsOf(const std::vector<Building>& buildings)
{
    Value rows = Value::map();
    for (const Building& building : buildings)
        rows.set(building.id().text(), building.fields());
    return rows;
}

Value newBuildingRow(const MapId& id, int64_t level, int64_t now)
{
    Value row = Value::map({{"map_id", id.text()}, {"cid", id.buildingId()}, {"level", level}});
    const std::string& type = tableOf<BuildRow>().at(id.buildingId()).buildtype;
    // Kinds other than these three get no action.
    if (type == "collect")
        row.set("action", Value::map({{"startTime", now}, {"harvestNum", 0}}));
    else if (type == "troops")
        row.set("action", Value::map({{"disId", 0}}));
    else if (type == "sociaty")
        row.set("action", Value::map({{"locked", 1}}));
    return row;
}

} // namespace qv::server
