#pragma once

#include "base/result.h"
#include "base/value.h"

#include <string>

namespace qv
{

class GameUser;

/// All that a player owns, read back from a record under the server's names: "coin", "items.50017",
/// "buildings.10009_0.level", "heroes.40001.skill.30001". Buildings lie directly under their map ids, heroes
/// under their ids and armies under their cells; what he has none of is left out.
Value ownedBy(const GameUser& player);
/// The same of a record as the server sends it.
Result<Value> ownedIn(const Value& record);

/// Where two of these differ, as "soldiers.20001: 5 here, 8 there", a line for each; empty when they do not.
std::string differences(const Value& here, const Value& there);

} // namespace qv
