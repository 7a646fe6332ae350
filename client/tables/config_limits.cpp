/*
 * Answers what a level allows and what it newly opens: numbers and levels of buildings, levels of
 * soldiers, land, and features of the game. Most limits sit in tables with a row for each level
 * and a column for each building or soldier; one overload hands out the row, the other picks the
 * column from it. The functions that look for something newly opened compare neighbouring rows or
 * search upwards through them. Where the order of rows matters, numbered() sorts them by their
 * number first.
 */
#include "client/tables/config_limits.h"

#include "client/tables/config_help.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"

#include <algorithm>

namespace qv::ConfigHelp
{

namespace
{

// Only a missing column means no limit; a 0 in the table is a real limit of 0.
int64_t limitIn(const Value& row, std::string_view key) { return row.has(key) ? row[key].toInt() : noLimit; }

/// A row, or the whole table; an empty map when there is no such row.
Value rowOrTable(std::string_view name, const Value& level)
{
    const Value& table = tables().requireConfig(name);
    if (level.isNone())
        return table;
    const Value& row = table[level.toText()];
    // With an empty map, limitIn finds no column, so an unknown level ends up as noLimit.
    return row.isNone() ? Value::map() : row;
}

/// The rows in the order of their numbers, each with its number under `mark`.
Value::Items numbered(std::string_view table, std::string_view mark)
{
    Value::Items rows;
    for (const Value::Entry& entry : tables().requireConfig(table).entries()) {
        rows.push_back(entry.value);
        // The number is known only from the key, which is lost once the row leaves the table.
        // Taken as an integer, it sorts 10 after 9, which text would not.
        rows.back().set(mark, Value(entry.key).toInt());
    }
    std::stable_sort(rows.begin(), rows.end(),
                     [&](const Value& a, const Value& b) { return a[mark].toInt() < b[mark].toInt(); });
    return rows;
}

std::string_view factionOf(const Value& nation)
{
    const int64_t index = nation.toInt();
    // A number outside the list gives an empty name.
    return index >= 0 && index < static_cast<int64_t>(FACTIONS.size()) ? FACTIONS[static_cast<size_t>(index)]
                                                                       : "";
}

/// The highest level of the raising building whose row lists the soldier; 0 when none does.
int64_t lastLevelWith(const std::string& soldierId)
{
    // Goes through the whole table, so the result does not depend on the order of the rows.
    int64_t last = 0;
    for (const Value::Entry& row : tables().requireConfig("soldierLevelLimit").entries())
        if (row.value.has(soldierId))
            last = std::max(last, Value(row.key).toInt());
    return last;
}

} // namespace

int64_t getBuildNumLimit(const Value& level, const Value& key)
{
    return limitIn(getCanBuildWithId(level), key.toText());
}

const Value& getBuildNumLimit() { return getCanBuildWith(); }

const Value& getCanBuildWith() { return tables().requireConfig("buildNumLimit"); }

const Value& getCanBuildWithId(const Value& level) { return getCanBuildWith()[level.toText()]; }

Value getOpenLand(const Value& level)
{
    // Levels below 1 use the row of level 1.
    return getCanBuildWithId(std::max<int64_t>(level.toInt(), 1))["expandLand"];
}

Value getMainBuildLevelLimit(const Value& level) { return rowOrTable("mainBuildLevelLimit", level); }

int64_t getBuildLevelLimit(const Value& level, const Value& key)
{
    return limitIn(getBuildLevelLimit(level), key.textView());
}

Value getBuildLevelLimit(const Value& level) { return rowOrTable("buildLevelLimit", level); }

// Finds the lowest row that lets the building have a level at all and returns the level allowed
// there, not the number of the row: limits of 0, 0, 3 and 5 give 3.
int64_t getBuildCanBuildLevel(const Value& key)
{
    for (const Value& row : numbered("buildLevelLimit", "orderId"))
        if (const int64_t highest = row[key.textView()].toInt(); highest > 0)
            return highest;
    return noLimit;
}

int64_t getBuildSoldierLevelLimit(const Value& level, const Value& soldierId)
{
    return limitIn(getBuildSoldierLevelLimit(level), soldierId.toText());
}

Value getBuildSoldierLevelLimit(const Value& level) { return rowOrTable("soldierLevelLimit", level); }

int64_t getBuildSoldierMaxLevel(const Value& soldierId)
{
    // The last row that lists the soldier holds the limit. If none does, the lookup finds no
    // column and the answer is noLimit.
    return getBuildSoldierLevelLimit(lastLevelWith(soldierId.toText()), soldierId);
}

// The first level of the building, from the present one on, that lets the soldier rise further.
// With limits of 5, 10 and 15 at levels 1 to 3, a soldier at 10 needs level 3, as 10 is not below
// 10. The answer is 0 when no level up to the last one listing him is enough.
int64_t getSoldierLevelBuildLevel(const Value& buildLevel, const Value& soldierId, const Value& soldierLevel)
{
    const int64_t last = lastLevelWith(soldierId.toText());
    for (int64_t level = std::max<int64_t>(buildLevel.toInt(), 1); level <= last; ++level)
        if (soldierLevel.toInt() < getBuildSoldierLevelLimit(level, soldierId))
            return level;
    return 0;
}

std::vector<int64_t> getOpenSoldier(const Value& level, const Value& nation)
{
    std::vector<int64_t> ids;
    // Tests for the very level, so soldiers opened earlier are not in the list.
    for (const Value::Entry& soldier : tables().requireConfig("soldier").entries())
        if (soldier.value["lv"].toInt() == level.toInt() && soldier.value["faction"] == factionOf(nation))
            ids.push_back(Value(soldier.key).toInt());
    return ids;
}

std::vector<std::string> getOpenPlaying(const Value& level)
{
    // These levels are fixed here and not read from a table; other levels open nothing.
    switch (level.toInt()) {
    case 7:
        return {getTipStr(1703)};
    case 8:
        return {getTipStr(2600)};
    case 11:
        return {getTipStr(2601)};
    case 15:
        return {getTipStr(2602), getTipStr(2603), getTipStr(1715)};
    default:
        return {};
    }
}

std::vector<int64_t> getOpenHeroAltaeLvList()
{
    std::vector<int64_t> levels;
    // Uses the number of rows as the highest level, so the table has to run from 1 without gaps.
    const auto count = static_cast<int64_t>(getCanBuildWith().size());
    for (int64_t level = 2; level <= count; ++level)
        if (getBuildNumLimit(level, "b10005") > getBuildNumLimit(level - 1, "b10005"))
            levels.push_back(level);
    levels.push_back(100); // above every main city
    return levels;
}

std::vector<NewBuilding> getOpenBuild(const Value& level, const Value& nation)
{
    const Value& before = getCanBuildWithId(level.toInt() - 1);
    std::vector<NewBuilding> opened;
    for (const Value::Entry& limit : getCanBuildWithId(level).entries()) {
        const int64_t count = limit.value.toInt();
        // A building that the previous row does not mention counts as 0, so it is new as soon as
        // this row allows one.
        const int64_t countBefore = before[limit.key].toInt();
        // noLimit is a mark and not a number, so it is tested on its own: reaching it opens more,
        // and nothing can be added once it was there.
        const bool isMore = countBefore != noLimit && (count == noLimit || count > countBefore);
        const bool ofNation = limit.key.starts_with('b');
        int64_t id = Value(limit.key.substr(ofNation ? 1 : 0)).toInt();
        if (!isMore || id == 0) // land has no id
            continue;
        const auto typeOf = [](int64_t building) {
            return tables().getConfig("build", Value(building).toText())["buildtype"];
        };
        // A nation's own building lies 100 ids further for each nation: for nation 1, 10005
        // becomes 10105. If the table has no such building, the common id stays.
        if (const int64_t own = id + nation.toInt() * 100; ofNation && !typeOf(own).isNone())
            id = own;
        if (typeOf(id) != "dec")
            opened.push_back({id, count});
    }
    return opened;
}

Value::Items getAllTroopsBuilds(std::string_view faction)
{
    Value::Items rows = numbered("build", "buildID_");
    std::erase_if(
        rows, [&](const Value& row) { return row["buildtype"] != "soldier" || row["faction"] != faction; });
    // The rows arrive sorted by id, and a stable sort keeps that order among those with the same
    // "bt".
    std::stable_sort(rows.begin(), rows.end(),
                     [](const Value& a, const Value& b) { return a["bt"].toInt() < b["bt"].toInt(); });
    return rows;
}

Value getExpandLandByLevel(const Value& landId)
{
    Value row = tables().getConfig("expandLand", landId.toText());
    if (row.isNone())
        return Value::map();
    // Adds the id to the row, since the caller otherwise gets no key with it. An unknown id has
    // returned an empty map without "land" above.
    row.set("land", landId.toText());
    return row;
}

Point getMapBoxPos(const Value& treasureId)
{
    const Value& table = tables().requireConfig("mapBoxPos");
    // Has to come first, because the remainder below would divide by zero on an empty table.
    if (table.empty())
        return {-5, 32};
    const Value* row = &table[treasureId.toText()];
    if (!row->has("pos"))
        row = &table.entries()[static_cast<size_t>(std::abs(treasureId.toInt())) % table.size()].value;
    return {static_cast<float>((*row)["pos"][0].toReal()), static_cast<float>((*row)["pos"][1].toReal())};
}

const Value& getLevelInfoByLv(const Value& level)
{
    return tables().getConfig("playerLevel", level.toText());
}

Value::Items getPlayerLevelInfo() { return numbered("playerLevel", "lv"); }

} // namespace qv::ConfigHelp
