#pragma once

#include "client/battle/rules/battle_start.h"
#include "client/player/army.h"

namespace qv
{

class setFightWorld;

/// Both sides of a setup's battle as the rules take them: the opponent, and the player with the formation
/// that he saved last, less those who may not fight.
battle::BattleStart lineUp(const setFightWorld& setup, uint64_t seed);

/// From the rules' form of units by cell.
inline Army unitsOf(const std::map<int, int>& byCell) { return {byCell.begin(), byCell.end()}; }

} // namespace qv
