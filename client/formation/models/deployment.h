#pragma once

#include "client/player/army.h"

#include <functional>
#include <optional>
#include <string>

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

// --- defending another's city ------------------------------------------------------------------------------

/// The server has taken `army` as his help for that city: both records learn it, and his heroes move there.
void recordHelp(GameUser& player, GameUser& city, const Army& army);
/// The uid of the city that this hero helps to defend.
std::optional<std::string> checkIsInHelper(const GameUser& player, int64_t heroId);
/// An army leaves the field: each hero goes back to the city that he helps, or else home.
void goBackInv(GameUser& player, const Army& army);

} // namespace qv::formation
