#pragma once

#include "base/value.h"

/// What a client is told of a record. The server keeps it as the client reads it, except that `buildings` is
/// one map by map id, and that `secret` never leaves.
namespace qv::server
{

/// Each is nothing when there is nothing to say.
struct Deltas {
    Value updateData;
    Value baseData;

    bool empty() const { return updateData.isNone() && baseData.isNone(); }
};

/// What brings a client from the record that it has last heard of to the present one. No delta carries
/// buildings, layouts or land: the command's own result does, or a push.
Deltas deltasBetween(const Value& heard, const Value& record);
/// The progress in goals: it goes in pushes of its own, for the client tells the player of what is complete.
Value goalsOf(const Value& record);
/// Their data, one for each kind of goal that has changed.
std::vector<Value> goalNews(const Value& heard, const Value& record);
/// One full delta that is right whatever the client has missed.
Value wholeDelta(const Value& heard, const Value& record);
/// Rows of the buildings that both have and that differ, by map id; nothing when there are none.
Value changedBuildings(const Value& before, const Value& record);

/// What the player himself loads, and what others may see of him.
Value ownRecord(const Value& record);
Value publicRecord(const Value& record);

} // namespace qv::server
