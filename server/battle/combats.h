#pragma once

#include "server/battle/fight.h"

/// The time-limited combats: each runs six days of the week, and its stages can be won once in each run.
namespace qv::server
{

/// The rules of TYPE_ACTIVE_1 and TYPE_ACTIVE_2.
Value beginCombatStage(Call& call);
Value settleCombatStage(Call& call, const Fight& fight, const Ending& ending);

} // namespace qv::server
