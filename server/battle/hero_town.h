#pragma once

#include "server/battle/fight.h"

/// A season's climb through the hero town: its floors, their garrisons, and what a victory brings.
namespace qv::server
{

/// The rules of TYPE_HERO_TOWER. Nobody dies for good there, but his heroes need rest.
Value beginFloor(Call& call);
Value settleFloor(Call& call, const Fight& fight, const Ending& ending);

} // namespace qv::server
