#include "client/channel/codec/command_codes.h"
#include "client/rules/building_values.h"
#include "client/rules/grid.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "server/call.h"
#include "server/city/keys.h"
#include "server/hero_state.h"

#include <algorithm>
#include <set>

namespace qv::server
{

namespace
{

constexpr int guildColumns = 4, leastGuildColumns = 2;
constexpr size_t mostHeroes = 3;

/// A grid that takes no unit beside it or on another.
class Cells
{
public:
    /// Of its `columns` only the first `open` may be used.
    Cells(int columns, int open) : columns_(columns), open_(open) {}

    void cover(size_t cell, std::array<int, 2> tile)
    {
        const int column = static_cast<int>(cell) % columns_, row = static_cast<int>(cell) / columns_;
        require(column + tile[0] <= open_ && row + tile[1] <= gridNH);
        for (int y = row; y < row + tile[1]; ++y)
            for (int x = column; x < column + tile[0]; ++x)
                require(covered_.insert(y * columns_ + x).second);
    }

private:
    int columns_;
    int open_;
    std::set<int> covered_;
};

const Value::Items& listIn(const Value& sent)
{
    require(sent.isList());
    return sent.items();
}

/// Those who come must be free and alive; who leaves goes back to his altar.
void postHeroes(Player& me, std::set<int64_t> coming)
{
    require(coming.size() <= mostHeroes);
    Value::Items rows = me["heroes"].items();
    for (Value& hero : rows) {
        const int64_t state = hero["state"].toInt();
        if (coming.erase(hero["hid"].toInt()) > 0) {
            const bool isBack =
                (state == onAltar || state == onBounty) && hero["end_time"].toInt() <= me.now();
            require(state == inDefence || isBack);
            hero.set("state", inDefence);
        } else if (state == inDefence) {
            hero.set("state", onAltar);
        }
    }
    require(coming.empty());
    me.set("heroes", Value::list(rows));
}

void postArmy(Player& me, const Value& army)
{
    for (const Value before = me["defence_army"]; const Value& unit : before.items())
        if (tableOf<SoldierRow>().find(unit.toInt()))
            me.give(unit, 1);

    Cells cells(gridNW, gridNW);
    std::set<int64_t> heroes;
    for (size_t cell = 0; cell < listIn(army).size(); ++cell) {
        const int64_t id = army[cell].toInt();
        if (const SoldierRow* soldier = tableOf<SoldierRow>().find(id)) {
            cells.cover(cell, soldier->tile);
            require(me.count(id) > 0);
            me.pay(id, 1);
        } else if (army[cell] != 0) {
            const HeroRow* hero = tableOf<HeroRow>().find(id);
            require(hero && heroes.insert(id).second);
            cells.cover(cell, hero->tile);
        }
    }
    postHeroes(me, std::move(heroes));
    me.set("defence_army", army);
}

/// One of each kind, two rows high.
void postBuildings(Player& me, const Value& rows)
{
    std::set<int64_t> owned;
    for (const Building& building : me.buildings("troops"))
        if (building.finishedLevel() > 0)
            owned.insert(building.row().number);
    Cells column(1, 1);
    for (size_t row = 0; row < listIn(rows).size(); ++row)
        if (rows[row] != 0) {
            require(owned.erase(rows[row].toInt()) > 0);
            column.cover(row, {1, 2});
        }
    me.set("defence_building", rows);
}

int openGuildColumns(Player& me)
{
    const std::vector<Building> halls = me.buildings("sociaty");
    if (halls.empty())
        return leastGuildColumns;
    return BuildingValues(halls[0].row().number, halls[0].level(), halls[0].isWorkedOn())
        .getCountryHelpLine(true);
}

void postGuildArmy(Player& me, const Value& army)
{
    std::map<std::pair<int64_t, int64_t>, int64_t> stock; // by soldier and level
    for (const Value& group : me["sociaty_soldier"].items())
        stock[{group[0].toInt(), group[2].toInt()}] += group[1].toInt();
    for (const Value& soldier : me["defence_sociaty_army"].items())
        if (soldier.isList())
            ++stock[{soldier[0].toInt(), soldier[1].toInt()}];

    Cells cells(guildColumns, openGuildColumns(me));
    for (size_t cell = 0; cell < listIn(army).size(); ++cell)
        if (const Value& soldier = army[cell]; soldier != 0) {
            const SoldierRow* row = tableOf<SoldierRow>().find(soldier[0].toInt());
            require(row && --stock[{soldier[0].toInt(), soldier[1].toInt()}] >= 0);
            cells.cover(cell, row->tile);
        }

    Value idle = Value::list();
    for (const auto& [soldier, count] : stock)
        if (count > 0)
            idle.push(Value::list({soldier.first, count, soldier.second}));
    me.set("sociaty_soldier", idle);
    me.set("defence_sociaty_army", army);
}

/// All of it anew: who stood in the defence is idle again, and who stands in it now is not.
Value setUpDefence(Call& call)
{
    Player& me = call.me();
    postArmy(me, call["defence_army"]);
    postBuildings(me, call["defence_building"]);
    postGuildArmy(me, call["sociaty_army"]);
    me.set("is_auto_replenish", call.number("auto_replenish", 0, 1));
    me.set("is_sociaty_auto_replenish", call.number("is_sociaty_auto_replenish", 0, 1));
    followDefence(me);
    return done();
}

} // namespace

void addDefence(Handlers& handlers)
{
    handlers.commands.insert({{ACT_SETUPDEFARMY, setUpDefence}});
    handlers.catchUps.push_back(growKeyStore);
}

} // namespace qv::server
