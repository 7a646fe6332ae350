#pragma once

#include "client/battle/result/fight_result_slave.h"

namespace qv
{

/// What follows the tutorial's two battles. It shows no "Defeat": a lost city is a turn of the story.
std::unique_ptr<FightResultSlave> makeGuideResult(BattleResult result);

} // namespace qv
