#pragma once

#include "server/call.h"

/// The festival of each year. What a player has done in it is `secret.festival`:
///     {start, signed [days], paid [days], taken [keys of steps], won [positions]}
namespace qv::server
{

/// Ends it when it is over.
void keepFestival(Call& call, Player& player);
/// Today counts, once.
void noteFestivalDay(Player& player);
/// He has paid real money for what he had bought at that time; 0 when nobody knows it.
void noteFestivalRecharge(Player& player, int64_t bought);

/// The record's "holiday_activity"; nothing when there is no festival.
Value festivalFor(const Player& player);

Value claimFestivalStep(Call& call);
Value spinFestivalTurntable(Call& call);

} // namespace qv::server
