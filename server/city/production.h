#pragma once

#include "client/rules/crafting.h"
#include "server/call.h"

namespace qv::server
{

SpeedUp speedUpOf(const Building& building);
/// Of a mine, sawmill, workshop or barracks; one that still runs is made longer. It keeps what the building
/// has made so far, except for a barracks, whose queue is not in its row.
void speedUpProduction(Building building, int64_t seconds);

/// What lies in a mine or a sawmill.
int64_t uncollectedIn(const Building& building);
/// Lets it count anew from now.
void restartProduction(Building building, int64_t leftInside);
/// The client doubles all the time since the last count while a speed-up runs, and none of it afterwards.
void settleEndedSpeedUps(Call& call, Player& player);

/// A workshop's queue as it stands now.
Crafting craftingIn(const Building& workshop);
/// Of its whole queue.
int64_t craftingSecondsLeft(const Building& workshop);
/// An idle workshop has an empty action.
void setCrafting(Building workshop, const Crafting& crafting);

} // namespace qv::server
