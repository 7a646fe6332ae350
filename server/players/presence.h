#pragma once

#include "server/call.h"

/// That a player is here, as his commands show it: `secret.seen`, `secret.login_day`, and
/// `secret.played` {day, seconds}.
namespace qv::server
{

/// At each command. What belongs to a day begins with its first one, also when he has played past midnight.
void notePresence(Call& call, Player& player);

/// The record's "anti_addiction": how long he has played today, and whether he should be told to rest.
Value timePlayed(const Player& player);

} // namespace qv::server
