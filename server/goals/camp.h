#pragma once

#include "server/call.h"

/// The tasks of a new player's first days, as `trainingCamp` of the record. It is empty for all others.
namespace qv::server
{

/// For a player who is made. A day of the camp is one of the server's clock.
void beginCamp(Player& player);
/// Opens its next day, or ends it.
void keepCamp(Call& call, Player& player);
/// After whatever has changed him: how far he is in the tasks of the days that are open.
void countCamp(Player& player);
int64_t finishedInCamp(const Player& player);

} // namespace qv::server
