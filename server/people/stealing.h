#pragma once

#include "server/call.h"

/// Friends may steal a few soldiers from each other's cities, each kind once a day.
namespace qv::server
{

/// Whether that friend's city may still have some for him today.
bool hasSoldiersFor(Player& thief, const std::string& friendUid);
/// What a visitor's client is told of it: fields of the record.
void showLoot(Call& call, Value& record);
/// Refuses what may not be stolen. Answers the result of the command.
Value stealSoldiers(Call& call, const std::string& friendUid, int64_t soldier);

} // namespace qv::server
