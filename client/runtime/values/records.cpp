/*
 * Two functions call each other to compare nested values one-sidedly, and a third scans a list for
 * its minimum.
 */
#include "client/runtime/values/records.h"

#include <algorithm>

namespace qv
{

namespace
{

bool isRecord(const Value& value) { return value.isList() || value.isMap(); }

// None in `part` asks for nothing, while a nested list or map need only be contained.
bool isWithin(const Value& part, const Value& whole)
{
    return isRecord(part) ? tEqual(part, whole) : part.isNone() || part == whole;
}

} // namespace

bool tEqual(const Value& part, const Value& whole)
{
    for (size_t i = 0; i < part.items().size(); ++i)
        if (!isWithin(part[i], whole[i]))
            return false;
    for (const Value::Entry& entry : part.entries())
        if (!isWithin(entry.value, whole[entry.key]))
            return false;
    // An empty `part` passes both loops, so only this line refuses a `whole` that is no record.
    return isRecord(whole);
}

int64_t table::min(const Value& list)
{
    int64_t smallest = checkint(list[0]);
    for (size_t i = 0; !list[i].isNone(); ++i)
        smallest = std::min(smallest, checkint(list[i]));
    return smallest;
}

} // namespace qv
