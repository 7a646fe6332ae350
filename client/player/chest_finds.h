#pragma once

#include "client/rules/map_id.h"
#include "client/runtime/session/session.h"

#include <map>

namespace qv
{

/// What chests of the own city have held, as answers: their `awards`, and the `awardLimit` of full stores.
struct ChestFinds {
    std::map<MapId, Value> opening; // nothing until the server has told it
    Value unseen = Value::list();   // he saw nothing of his city; whoever tells him empties this
};

inline ChestFinds& chestFinds() { return session().get<ChestFinds>(); }

} // namespace qv
