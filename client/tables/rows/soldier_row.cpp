/*
 * Reads the units of a battle, checks them and draws their growth. Every row goes through
 * checkUnit(); those with a nation_contact, which a barracks trains, go through checkTrained() as
 * well. That number ties together the soldiers who stand for each other in the three nations:
 * check() wants each contact once in each nation, and curves() relies on it to put the three side
 * by side.
 */
#include "client/tables/rows/soldier_row.h"

#include "base/text.h"
#include "client/tables/check/curves.h"
#include "client/tables/check/table_faults.h"
#include "client/tables/config_limits.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/action_row.h"
#include "client/tables/rows/item_row.h"

#include <map>
#include <set>

namespace qv
{

namespace
{

constexpr int wall = 21000;
// First and last of the eleven contacts; check() walks this range, and describe() uses it as the
// limits of the column.
constexpr int firstContact = 130001;
constexpr int lastContact = 130011;

// What holds for every unit, trained or not. The grid follows from the tile: a width of 1 needs 4,
// a tile of 2 x 1 needs 2, and one of 2 x 2 needs 1. It is therefore tested only when the tile
// itself is right.
void checkUnit(const SoldierRow& row, TableFaults& faults)
{
    if (row.id != row.number)
        faults.add(row, "id", "should be the key of its row");
    const SoldierGrowth& grow = row.growth;
    // The "lv" list sets the length; each other list that differs gets a fault of its own.
    const size_t levels = grow.lv.size();
    for (const size_t entries :
         {grow.base_hp.size(), grow.base_attack.size(), grow.base_def.size(), grow.base_wood.size(),
          grow.buildTime.size(), grow.exp.size(), grow.up_need.size(), grow.sign.size()})
        if (entries != levels)
            faults.add(row, "growth", concat("a list has ", entries, " levels, \"lv\" ", levels));
    // Four pieces of wall close the eight rows of the field.
    if ((row.tile == std::array{1, 2}) != (row.number == wall) ||
        (row.number == 21001 && row.tile != std::array{2, 2}))
        faults.add(row, "tile", "only the wall is 1 x 2, and a defence building is 2 x 2");
    else if (row.grid != (row.tile[0] == 1 ? 4 : row.tile[1] == 1 ? 2 : 1))
        faults.add(row, "grid", "does not go with \"tile\"");
    if (row.dType > 5)
        faults.add(row, "dType", "has no factors in fightAtype");
    if (!tableOf<ActionRow>().find(row.number))
        faults.add(row, "", "has no row in action");
}

/// One whom a barracks trains.
void checkTrained(const SoldierRow& row, TableFaults& faults)
{
    // The hundreds of the id give the nation: 20103 gives 201, then 1. Larger results are cut to
    // 3, so that an odd id does not index far outside; FACTIONS needs an entry there.
    if (row.faction != FACTIONS[static_cast<size_t>(std::min<int64_t>(row.number / 100 % 100, 3))])
        faults.add(row, "faction", "does not go with the id");
    // Holds both ways: an id ending in 01, such as 20101, must have the first contact, and no
    // other id may have it.
    if ((row.number % 100 == 1) != (row.nation_contact == firstContact))
        faults.add(row, "nation_contact", concat(firstContact, " is the first soldier of each nation"));
    const ItemRow* emblem = tableOf<ItemRow>().find(row.item);
    // Soldier and emblem must point at each other, and the emblem's contact lies 10000 higher:
    // 130001 goes with 140001.
    if (!emblem || emblem->classify != row.number || emblem->nation_contact != row.nation_contact + 10000)
        faults.add(row, "item", concat(row.item, " is the emblem of somebody else"));
    const auto isCost = [&](const Awards& need) {
        // The order counts as well as the content, since curves() takes the last award for the
        // wood.
        return need.size() == 2 && need[0].thing == row.item && need[1].thing == "wood";
    };
    if (!std::all_of(row.growth.up_need.begin(), row.growth.up_need.end(), isCost))
        faults.add(row, "growth.up_need", "each level costs his emblems, then wood");
    // The unit fills the cells from 0 up to its width, so the area must end beyond them. With a
    // width of 1, x 0 and width 1 end at 1 and fail; x 1 and width 1 end at 2 and pass.
    if (row.attack_area[0] + row.attack_area[2] <= row.tile[0])
        faults.add(row, "attack_area", "reaches nobody before him, and no wall");
    // The levels are written in two tables, and raising the limit in one needs the growth lists
    // extended in the other.
    if (ConfigHelp::getBuildSoldierMaxLevel(row.number) != static_cast<int64_t>(row.growth.lv.size()))
        faults.add(row, "growth.lv", "does not end where soldierLevelLimit does");
    if (!tables().requireConfig("heroVoice").has(row.key))
        faults.add(row, "", "has no row in heroVoice");
}

} // namespace

void SoldierGrowth::describe(Columns<SoldierGrowth>& c)
{
    // Each list may have 1 to 25 entries; that they are equally many is left to checkUnit().
    c.number("lv", &SoldierGrowth::lv, 1, 25).entries(1, 25);
    c.number("base_hp", &SoldierGrowth::base_hp, 1, 1e5).entries(1, 25);
    // May be below 0, and then the curve of damage a second runs below 0 too.
    c.number("base_attack", &SoldierGrowth::base_attack, -1e4, 1e4).entries(1, 25);
    c.number("base_def", &SoldierGrowth::base_def, 0, 1000).entries(1, 25);
    c.number("base_wood", &SoldierGrowth::base_wood, 0, 1e5).entries(1, 25);
    c.number("buildTime", &SoldierGrowth::buildTime, 0, 3600).entries(1, 25);
    c.number("exp", &SoldierGrowth::exp, 0, 1e5).entries(1, 25);
    c.awards("up_need", &SoldierGrowth::up_need, 0, 1e8).entries(1, 25);
    c.number("sign", &SoldierGrowth::sign, 1, 7).entries(1, 25);
    c.unread({"sword_level", "exp_ratio", "gold_ratio", "wood_ratio"});
}

void SoldierRow::describe(Columns<SoldierRow>& c)
{
    c.number("id", &SoldierRow::id, 20000, 29999);
    c.languageKey("name", &SoldierRow::name);
    c.languageKey("info", &SoldierRow::info);
    // One name fills all three patterns, so "x" needs icon_xn.png, icon_soldier_head_x.png and
    // hs/x.
    c.picture("className", &SoldierRow::className, {"icon_{}n.png", "icon_soldier_head_{}.png", "hs/{}"})
        .orEmpty();
    c.word("faction", &SoldierRow::faction, {"human", "elf", "orc"}).orEmpty();
    // A contact of 0 marks a unit that no barracks trains, which check() and curves() then treat
    // apart.
    c.number("nation_contact", &SoldierRow::nation_contact, firstContact, lastContact).orEmpty();
    c.number("lv", &SoldierRow::lv, 1, 11).orEmpty();
    c.link("item", &SoldierRow::item, "item").orEmpty();
    c.number("population", &SoldierRow::population, 1, 4).orEmpty();
    c.number("tile", &SoldierRow::tile, 1, 2);
    c.number("attack_area", &SoldierRow::attack_area, -20, 20);
    c.number("grid", &SoldierRow::grid, 1, 4);
    c.number("speed", &SoldierRow::speed, 0, 200);
    // Must stay above 0, as curves() divides by it.
    c.number("actionCD", &SoldierRow::actionCD, 0.1, 60);
    c.flag("aAway", &SoldierRow::aAway);
    c.number("aArea", &SoldierRow::aArea, 0, 3);
    c.number("aoe", &SoldierRow::aoe, 0, 1);
    c.number("aSky", &SoldierRow::aSky, 0, 3);
    c.flag("fly", &SoldierRow::fly);
    c.number("_self", &SoldierRow::_self, 0, 2);
    c.link("aStatus", &SoldierRow::aStatus, "status").orEmpty();
    c.link("att_more", &SoldierRow::att_more, "status").orEmpty();
    c.number("dType", &SoldierRow::dType, 0, 6);
    c.link("army_limits", &SoldierRow::army_limits, "fightAtype");
    c.languageKey("skill_name", &SoldierRow::skill_name).orEmpty();
    c.languageKey("skill_desc", &SoldierRow::skill_desc).orEmpty();
    c.picture("skill_icon", &SoldierRow::skill_icon, {"{}.png"}).orEmpty();
    c.number("up_level", &SoldierRow::up_level, 1, 25).orEmpty();
    c.record("growth", &SoldierRow::growth);
    c.unread({"attackPos", "equip", "steal_limit_num", "stolen_limit_num", "stype", "corpse", "aVisual",
              "aVisual1", "aVisual2", "aSpeed", "aMaxY"});
}

void SoldierRow::check(TableFaults& faults)
{
    // The guild's soldier, the wall, a defence building; those whom the tutorial trains and grants.
    faults.expectRows<SoldierRow>({20317, wall, 21001, 20001, 20101, 20201, 20005, 20103, 20203});
    // Sets of factions, so that a second soldier of the same nation shows when his insert fails.
    std::map<int, std::set<std::string>> nations; // that have a soldier, by contact
    for (const SoldierRow& row : tableOf<SoldierRow>()) {
        checkUnit(row, faults);
        if (row.nation_contact == 0)
            continue;
        checkTrained(row, faults);
        if (!nations[row.nation_contact].insert(row.faction).second)
            faults.add(row, "nation_contact", concat(row.faction, " has another such soldier"));
    }
    // Looking up a contact that no row has creates an empty set, so a contact missing everywhere
    // is reported too. The fault is put on the first row, because a missing soldier has none of
    // his own.
    for (int contact = firstContact; contact <= lastContact; ++contact)
        if (nations[contact].size() != 3)
            faults.add(*tableOf<SoldierRow>().begin(), "nation_contact",
                       concat(contact, " is missing in a nation"));
}

void SoldierRow::curves(Curves& curves)
{
    // The places of a new entry start as null and are filled by nation. The code below reads all
    // three, so it needs tables in which each contact has a soldier in every nation, as check()
    // demands.
    std::map<int, std::array<const SoldierRow*, 3>> kinds;
    for (const SoldierRow& row : tableOf<SoldierRow>())
        for (size_t nation = 0; nation < 3; ++nation)
            if (row.nation_contact && row.faction == FACTIONS[nation])
                kinds[row.nation_contact][nation] = &row;
    for (const auto& [contact, rows] : kinds) {
        // Turns a reader of one row into a function of nation and level, the form that a curve
        // takes. The three pointers are copied into it, so it does not depend on the map, but the
        // table must outlive it.
        const auto figure = [rows = rows](const auto& read) {
            return [rows, read](int nation, int level) {
                const SoldierRow& row = *rows[static_cast<size_t>(nation)];
                return static_cast<double>(read(row, level));
            };
        };
        const std::string names =
            concat(rows[0]->className, ", ", rows[1]->className, ", ", rows[2]->className);
        // The first nation's list gives the number of levels for all three.
        curves.add(
            {concat("soldiers of barracks level ", rows[0]->lv, ": ", names),
             static_cast<int>(rows[0]->growth.lv.size()),
             {{"health",
               figure([](const SoldierRow& r, int level) { return atLevel(r.growth.base_hp, level); })},
              {"damage a second", figure([](const SoldierRow& r, int level) {
                   // An attack of 30 every 1.5 seconds makes 20 a second.
                   return atLevel(r.growth.base_attack, level) / r.actionCD;
               })},
              {"wood",
               figure([](const SoldierRow& r, int level) { return atLevel(r.growth.base_wood, level); })},
              {"wood to rise", figure([](const SoldierRow& r, int level) {
                   // The last award is the wood, by the order that checkTrained() demands; the
                   // list must not be empty here.
                   return atLevel(r.growth.up_need, level).back().count;
               })}}});
    }
}

} // namespace qv
