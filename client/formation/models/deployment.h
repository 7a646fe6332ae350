#pragma once

#include "client/player/army.h"

#include <functional>

namespace qv
{
class GameUser;
}

/// From a stored formation to the army that takes the field. Cells stay as they are stored.
namespace qv::formation
{

/// Whether a hero may fight. The hero town has a rule of its own.
using HeroTest = std::function<bool(int64_t heroId)>;
/// He has him, alive, and neither in his defence, nor in another city's, nor in the war of the four
/// countries.
bool isFreeToFight(const GameUser& player, int64_t heroId);

/// Without the heroes who may not fight, the soldiers beyond those that he has, and what lies under others.
Army fightingArmy(const GameUser& player, const Army& stored, const HeroTest& mayFight = {});

/// Whether all stand on the grid, and no two on one cell.
bool checkSeatPersonInLow(const Army& army);

} // namespace qv::formation
