#pragma once

#include "server/call.h"

/// A VIP card brings its things for each day, whether its owner plays on it or not, and works for him as long
/// as it lasts.
namespace qv::server
{

/// Makes the card 71000 or 71001 last longer, and gives what it brings today.
Gain extendVipCard(Call& call, int64_t card);
/// For a login: what his cards have brought since the last one, as {vipAwards, vip1Awards}. Forgets those
/// that ended long ago.
Value giveVipDays(Call& call);
/// Their workers leave with them.
void endVipCards(Call& call, Player& player);

/// Workers that are his own for good.
int64_t hiredWorkers(const Player& player);

} // namespace qv::server
