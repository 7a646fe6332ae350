#pragma once

#include "client/rules/map_id.h"
#include "client/tables/rows/build_row.h"

namespace qv::server
{

class Player;

/// One row of a player's `buildings`, during a call.
class Building
{
public:
    Building(Player& owner, MapId id);

    const MapId& id() const { return id_; }
    /// Its kind.
    const BuildRow& row() const { return *row_; }
    bool is(std::string_view type) const { return row_->buildtype == type; }
    Player& owner() const { return *owner_; }

    /// As the client reads it. Valid until the next change of the owner.
    const Value& fields() const;
    const Value& operator[](std::string_view field) const { return fields()[field]; }
    void set(const std::string& field, Value value);
    /// One field of its `action`.
    void setAction(const std::string& field, Value value);

    /// While it is worked on: the one that it will have.
    int64_t level() const { return fields()["level"].toInt(); }
    /// 0 while it is first built.
    int64_t finishedLevel() const;
    /// A worker builds, upgrades or opens it.
    bool isWorkedOn() const;

private:
    Player* owner_;
    MapId id_;
    const BuildRow* row_;
};

/// With the idle `action` of its kind.
Value newBuildingRow(const MapId& id, int64_t level, int64_t now);
/// For the `buildings` of a result: their rows by map id.
Value rowsOf(const std::vector<Building>& buildings);
int64_t finishedLevel(const Value& row, int64_t now);

} // namespace qv::server
