/*
 * Works out which heroes the player can raise and what raising units or changing altar heroes
 * costs. getHeroList takes the shown rows, marks each against the player's emblems, sorts them and
 * only then splits them by ownership, so the groups share one order. The cost functions read the
 * tables directly and need nothing from the player.
 */
#include "client/tables/config_heroes.h"

#include "client/tables/current.h"
#include "client/tables/player_facts.h"

#include <algorithm>

namespace qv
{

Value::Items getOnLineHero()
{
    Value::Items rows;
    for (const Value::Entry& entry : ConfigHelp::getHeroConfig().entries())
        if (entry.value["hide"].toInt() == 0)
            rows.push_back(entry.value);
    return rows;
}

} // namespace qv

namespace qv::ConfigHelp
{

const Value& getHeroConfig() { return tables().requireConfig("hero"); }

HeroList getHeroList()
{
    const PlayerFacts& player = playerFacts();
    HeroList list;
    for (Value& row : getOnLineHero()) {
        const auto owned = player.hero(row["id"].toInt());
        // A hero not owned counts as level 0, so level 1 is asked for. The cap keeps a hero at the
        // top level on the last cost: level 3 gives next 4 and reads need[3].
        const int64_t next = std::min((owned ? owned->level : 0) + 1, player.HERO_MAX_LEVEL());
        const Value emblems = row["growth"]["need"][static_cast<size_t>(next - 1)][0];
        row.set("isCan", player.getItemNum(emblems[0]) >= emblems[1].toInt() ? 1 : 2);
        list.all.push_back(row);
    }
    // Stable, so heroes equal in both mark and order stay in table order.
    std::stable_sort(list.all.begin(), list.all.end(), [](const Value& a, const Value& b) {
        return std::pair(a["isCan"].toInt(), a["order"].toInt()) <
               std::pair(b["isCan"].toInt(), b["order"].toInt());
    });
    for (const Value& row : list.all) {
        const auto owned = player.hero(row["id"].toInt());
        (!owned ? list.missing : owned->isDeadSleep ? list.asleep : list.awake).push_back(row);
    }
    return list;
}

int64_t getHeroChangeNeed(const Value& changes)
{
    const Value& table = tables().requireConfig("heroChange");
    const Value& row = table[changes.toText()];
    // Beyond the table the last row holds: with rows "0" to "4", 9 changes cost what row "4" says.
    return (row.isNone() ? table[Value(table.size() - 1).toText()] : row)["credits"].toInt();
}

int64_t getUpNeedNumById(const Value& id, std::string_view table, const Value& level)
{
    if (table != "soldier" && table != "hero")
        return 0;
    const Value& costs =
        tables().getConfig(table, id.toText())["growth"][table == "soldier" ? "up_need" : "need"];
    // Levels count from 1, so level 1 reads entry 0. In the pair found there, the second number is
    // the amount.
    return costs[static_cast<size_t>(level.toInt() - 1)][0][1].toInt();
}

} // namespace qv::ConfigHelp
