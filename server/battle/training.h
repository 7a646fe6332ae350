#pragma once

#include "server/battle/fight.h"

/// The training hall: its ladder of stages, what they pay, and its chests.
namespace qv::server
{

/// The rules of TYPE_TRAIN.
Value beginTraining(Call& call);
Value settleTraining(Call& call, const Fight& fight, const Ending& ending);

} // namespace qv::server
