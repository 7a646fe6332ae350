#pragma once

#include "base/value.h"

/// Questions to lists and maps.
namespace qv
{

/// A list or a map with something in it. The server sends an empty one also as "" or as the other kind.
inline bool isTableAndNums(const Value& value) { return !value.isText() && !value.empty(); }

/// Equal down to the last entry.
inline bool TableEqual(const Value& a, const Value& b) { return a == b; }
/// Whether `whole` is a list or map that holds all that `part` holds, at any depth.
bool tEqual(const Value& part, const Value& whole);

/// For the fields of an answer: one that it lacks keeps what it held.
inline void takeIfGiven(Value& field, const Value& given) { field = given.isNone() ? field : given; }
inline void takeIfGiven(int64_t& field, const Value& given)
{
    field = given.isNone() ? field : given.toInt();
}

namespace table
{
/// The smallest entry of a list as a whole number, up to its first gap; 0 without any.
int64_t min(const Value& list);
} // namespace table

} // namespace qv
