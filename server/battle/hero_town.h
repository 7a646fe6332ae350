#pragma once

#include "server/battle/fight.h"

/// A season's climb through the hero town: its floors, their garrisons, and what a victory brings.
namespace qv::server
{

/// The rules of TYPE_HERO_TOWER. Nobody dies for good there, but his heroes need rest.
Value beginFloor(Call& call);
Value settleFloor(Call& call, const Fight& fight, const Ending& ending);
/// What happened to heroes elsewhere does not matter there, and some floors lend one.
Counts climbersOf(const Player& player);

/// Uses of a battle item that his relics add to each battle there.
int64_t usesFromRelics(const Player& player, int64_t item);
/// The battle items that his next floor lends him.
Counts lentItems(const Player& player);

} // namespace qv::server
