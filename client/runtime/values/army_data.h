#pragma once

#include "base/value.h"

#include <map>
#include <optional>

/// Armies between the server and the client. The server's form is a Value, the client's a map by number, so
/// nothing can be converted twice: convert once, where the data enters.
namespace qv
{

/// By cell, 0 to 79: the id of a unit, or [id, level] for a soldier of the guild. Empty cells are left out.
using ArmyMap = std::map<int, Value>;
/// By slot, 0 to 6: the id of a defence building, or 0.
using DefBuildSlots = std::map<int, int64_t>;

/// From the server's list of cells, or the text that stands for an empty army. Nothing when it sent none.
std::optional<ArmyMap> onDataHandle(const Value& serverArmy);
/// For the server: a list of all cells up to the last one taken, with 0 in the empty ones.
Value checkList(const ArmyMap& army);

/// From the server's slots, which count from 1. With a building outside 1 to 7 they keep their numbers.
DefBuildSlots GlobalDefBuildData(const Value& serverSlots);

/// A map whose keys the server writes as texts, such as the levels of soldiers by their ids.
std::map<int64_t, Value> checkDataHandle(const Value& byText);

} // namespace qv
