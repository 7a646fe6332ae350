/*
 * Converts formations between the server's values and maps keyed by cell. The readers of armies go
 * through cellsOf, which evens out the two shapes that may come in and drops keys off the grid;
 * they then drop entries without a positive id. The writers put out maps by cell even where a list
 * was read, and cellsOf takes those back unshifted.
 */
#include "client/player/army.h"

#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/rules/grid.h"

#include <algorithm>

namespace qv
{

namespace
{
std::map<int, Value> cellsOf(const Value& sent)
{
    // Entries of a list count from 1, while a map names the cell itself: key 1 of a list and key 0
    // of a map are both cell 0.
    const int first = sent.isList() ? 1 : 0;
    std::map<int, Value> cells;
    for (const auto& [key, content] : record::entriesOf(sent))
        if (const int64_t number = checkint(key); number >= first && number < first + gridNW * gridNH)
            cells[static_cast<int>(number) - first] = content;
    return cells;
}

Value listOf(const std::vector<int64_t>& ids) { return Value::list(Value::Items(ids.begin(), ids.end())); }
} // namespace

bool holds(const Army& army, int64_t unit)
{
    return std::ranges::any_of(army, [unit](const auto& cell) { return cell.second == unit; });
}

Army readArmy(const Value& cells)
{
    Army army;
    // An id of 0 or less means a free cell, which gets no entry, so whoever walks an Army meets
    // taken cells alone.
    for (const auto& [cell, unit] : cellsOf(cells))
        if (checkint(unit) > 0)
            army[cell] = checkint(unit);
    return army;
}

GuildArmy readGuildArmy(const Value& cells)
{
    GuildArmy army;
    for (const auto& [cell, pair] : cellsOf(cells))
        if (checkint(pair[0]) > 0)
            army[cell] = {checkint(pair[0]), checkint(pair[1])};
    return army;
}

std::vector<GuildGroup> readGuildGroups(const Value& groups)
{
    std::vector<GuildGroup> stock;
    // The level comes third and the count second: [7, 20, 3] is 20 of soldier 7 at level 3. A
    // count of 0 is kept.
    for (const auto& [key, group] : record::entriesOf(groups))
        if (checkint(group[0]) > 0)
            stock.push_back({{checkint(group[0]), checkint(group[2])}, figureOf(group[1])});
    return stock;
}

Formation readFormation(const Value& row)
{
    return {.army = readArmy(row["army"]),
            .buff = record::readNumbers(row["buff"]),
            .mutexHero = record::readNumbers(row["mutexHero"]),
            .mutexBuff = record::readNumbers(row["mutexBuff"]),
            .sociaty_army = readGuildArmy(row["sociaty_army"])};
}

Value writeArmy(const Army& army)
{
    Value cells = Value::map();
    for (const auto& [cell, unit] : army)
        cells.set(std::to_string(cell), unit);
    return cells;
}

Value writeGuildArmy(const GuildArmy& army)
{
    Value cells = Value::map();
    for (const auto& [cell, soldier] : army)
        cells.set(std::to_string(cell), Value::list({soldier.id, soldier.level}));
    return cells;
}

Value writeFormation(const Formation& formation)
{
    return Value::map({{"army", writeArmy(formation.army)},
                       {"buff", listOf(formation.buff)},
                       {"mutexHero", listOf(formation.mutexHero)},
                       {"mutexBuff", listOf(formation.mutexBuff)},
                       {"sociaty_army", writeGuildArmy(formation.sociaty_army)}});
}

} // namespace qv
