#pragma once

#include "base/value.h"

#include <map>
#include <set>
#include <string>
#include <vector>

/// Reading what the server sends. Nothing here fails: what has another form than expected reads as empty.
namespace qv::record
{

/// The entries of a map, or of a list under the keys 1 to n, as which the server sends such a map. Null
/// entries are left out.
std::vector<Value::Entry> entriesOf(const Value& table);

/// True, or the number 1.
bool readFlag(const Value& flag);
/// A text or a number as text; empty for anything else.
std::string readText(const Value& text);
/// The same, when it can be the name of a picture: it may come from another player.
std::string readName(const Value& name);
/// The map itself, or an empty one.
Value readMap(const Value& map);

std::vector<int64_t> readNumbers(const Value& list);
std::set<int64_t> readNumberSet(const Value& list);
/// The keys under which a flag is set.
std::set<int64_t> readMarked(const Value& flags);
/// Whole numbers by id.
std::map<int64_t, int64_t> readCounts(const Value& table);
std::map<std::string, int64_t> readCountsByUid(const Value& table);
std::map<std::string, Value> readByKey(const Value& table);

} // namespace qv::record
