/*
 * Turns server values into standard containers. The readers of lists and tables go through
 * entriesOf first, so a map and a list with keys from 1 give them the same result and null entries
 * are gone before any conversion. Since the results are ordered maps and sets, the order of the
 * input is lost except in readNumbers.
 */
#include "client/player/record/reading.h"
#include "client/rules/figure.h"

#include <algorithm>

namespace qv::record
{

std::vector<Value::Entry> entriesOf(const Value& table)
{
    std::vector<Value::Entry> entries = table.entries();
    for (const Value& item : table.items())
        entries.push_back({std::to_string(entries.size() + 1), item});
    // Nulls go after the numbering, so [a, null, c] keeps the keys 1 and 3. Removing them earlier
    // would shift c to 2.
    std::erase_if(entries, [](const Value::Entry& entry) { return entry.value.isNone(); });
    return entries;
}

// Numbers other than 1 are false, 2 included.
bool readFlag(const Value& flag) { return flag.isBool() ? flag.toBool() : checkint(flag) == 1; }

std::string readText(const Value& text) { return text.isText() || text.isNumber() ? text.toText() : ""; }

std::string readName(const Value& name)
{
    const auto isPlain = [](char c) {
        return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= '0' && c <= '9') || c == '_';
    };
    const std::string text = readText(name);
    // One foreign character empties the whole name; nothing is cut out of it.
    return std::ranges::all_of(text, isPlain) ? text : "";
}

Value readMap(const Value& map) { return map.isMap() ? map : Value::map(); }

std::vector<int64_t> readNumbers(const Value& list)
{
    std::vector<int64_t> numbers;
    for (const auto& [key, number] : entriesOf(list))
        numbers.push_back(checkint(number));
    return numbers;
}

std::set<int64_t> readNumberSet(const Value& list)
{
    const std::vector<int64_t> numbers = readNumbers(list);
    return {numbers.begin(), numbers.end()};
}

std::set<int64_t> readMarked(const Value& flags)
{
    std::set<int64_t> marked;
    // The key is the result and the value just decides: {"4": 1, "5": 0} gives 4, and the list [1,
    // 0, 1] gives 1 and 3.
    for (const auto& [key, flag] : entriesOf(flags))
        if (readFlag(flag))
            marked.insert(checkint(key));
    return marked;
}

std::map<int64_t, int64_t> readCounts(const Value& table)
{
    std::map<int64_t, int64_t> counts;
    // When two keys read as the same number, the later entry wins.
    for (const auto& [id, count] : entriesOf(table))
        counts[checkint(id)] = figureOf(count);
    return counts;
}

std::map<std::string, int64_t> readCountsByUid(const Value& table)
{
    std::map<std::string, int64_t> counts;
    for (const auto& [uid, count] : entriesOf(table))
        counts[uid] = figureOf(count);
    return counts;
}

std::map<std::string, Value> readByKey(const Value& table)
{
    std::map<std::string, Value> rows;
    for (const auto& [uid, row] : entriesOf(table))
        rows[uid] = row;
    return rows;
}

} // namespace qv::record
