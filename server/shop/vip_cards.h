#pragma once

#include "server/call.h"

/// A VIP card brings its things each day on which its owner plays, and works for him as long as it lasts.
namespace qv::server
{

/// Makes the card 71000 or 71001 last longer, and gives what it brings today.
Gain extendVipCard(Call& call, int64_t card);
/// For a login: what his cards bring today, as {vipAwards, vip1Awards}, unless he has it already.
Value giveVipDay(Call& call);
/// Their workers leave with them.
void endVipCards(Call& call, Player& player);

/// Workers that are his own for good.
int64_t hiredWorkers(const Player& player);

} // namespace qv::server
