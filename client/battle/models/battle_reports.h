#pragma once

#include "base/value.h"

#include <map>

/// What the server is told of a battle.
namespace qv
{

class setFightWorld;
namespace battle
{
class Battle;
}

Value startReport(const setFightWorld& setup, const battle::Battle& battle);
/// `losses`: by unit.
Value lossReport(const std::map<int, int>& losses);
/// Of a battle that has ended.
Value endReport(const setFightWorld& setup, const battle::Battle& battle, std::string_view battleId);

} // namespace qv
