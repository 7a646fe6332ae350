/*
 * Saves a player's plans of attack, one command for the four of them. Each field that is sent goes
 * through its own check before anything is written, so a refused command changes no part of the
 * plan. A sent army also makes its plan the current one.
 */
#include "base/text.h"
#include "client/channel/codec/command_codes.h"
#include "client/rules/grid.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/item_row.h"
#include "client/tables/rows/soldier_row.h"
#include "server/call.h"

#include <algorithm>
#include <set>

namespace qv::server
{

namespace
{

constexpr int attackFormations = 4;
// Counted in code points and not in bytes, so eight Chinese characters fit.
constexpr size_t lettersOfName = 8;
constexpr size_t itemSlots = 4;
constexpr int guildCells = 4 * gridNH;

/// A map by cells, or an empty list in its place.
void requireCells(const Value& cells, int count)
{
    require(cells.isMap() || cells == Value::list());
    for (const auto& [cell, content] : cells.entries())
        numberIn(cell, 0, count - 1);
}

/// A formation is a plan: whether he has the soldiers shows when a battle starts.
void requireArmy(const Player& player, const Value& army, const Value& lentHeroes)
{
    requireCells(army, gridNW * gridNH);
    // Soldiers pass before they get here and may fill many cells, while a hero, his own or lent,
    // may stand in only one.
    std::set<int64_t> heroes;
    for (const auto& [cell, unit] : army.entries()) {
        const int64_t id = unit.toInt();
        if (tableOf<SoldierRow>().find(id))
            continue;
        // A lent hero has to be named in the mutexHero of the same command.
        const bool isLent = tableOf<HeroRow>().find(id) && std::ranges::count(lentHeroes.items(), unit) > 0;
        require((player.hero(id) || isLent) && heroes.insert(id).second);
    }
}

void requireBattleItems(const Value& items)
{
    require(items.isList() && items.size() <= itemSlots);
    for (const Value& id : items.items()) {
        const ItemRow* item = tableOf<ItemRow>().find(id.toInt());
        require(item && item->itemType == "batuse");
    }
}

void requireGuildArmy(const Value& army)
{
    requireCells(army, guildCells);
    // Each cell holds [soldier, count].
    for (const auto& [cell, soldier] : army.entries())
        require(tableOf<SoldierRow>().find(soldier[0].toInt()) && soldier[1].toInt() >= 1);
}

/// What is not sent stays as it is.
Value saveAttackFormation(Call& call)
{
    Player& me = call.me();
    const int64_t number = call.number("id", 1, attackFormations);
    const auto take = [&](const std::string& field) {
        if (call.data().has(field))
            me.setIn({"cust_army_list", "list", concat(number), field}, call[field]);
    };
    if (call.data().has("name"))
        require(call["name"].isText() && codePoints(call["name"].textView()).size() <= lettersOfName);
    if (call.data().has("buff"))
        requireBattleItems(call["buff"]);
    if (call.data().has("sociaty_army"))
        requireGuildArmy(call["sociaty_army"]);
    if (call.data().has("army")) {
        requireArmy(me, call["army"], call["mutexHero"]);
        // Only a sent army moves this: after an army for 2, a new name for 3 leaves it at 2. It
        // comes after the last check, as it is the first write.
        me.setIn({"cust_army_list", "cur"}, number);
    }
    for (const char* field : {"name", "army", "buff", "mutexHero", "mutexBuff", "sociaty_army"})
        take(field);
    return done();
}

} // namespace

void addArmy(Handlers& handlers)
{
    handlers.commands.insert({{RpcCode::ACT_SAVE_ATK_ARMY, saveAttackFormation}});
}

} // namespace qv::server
