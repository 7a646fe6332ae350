/*
 * Reads the server's records of an opponent into one Opponent, for players and for armies without
 * one. Both readers begin with readCommon for the fields that share their names and then add their
 * own, using the smaller readers for heroes, levels, buildings and buffs. Units, heroes and
 * buildings are checked against the local tables, and those without a row are dropped, so later
 * code can rely on finding them. Missing fields become empty or 0, and the caller decides what
 * stands in for them.
 */
#include "client/battle/models/opponent.h"

#include "base/text.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/rules/grid.h"
#include "client/tables/current.h"
#include "client/tables/item_ids.h"
#include "client/tables/rows/build_row.h"
#include "client/tables/rows/soldier_row.h"

#include <algorithm>

namespace qv
{

using record::entriesOf;
using record::readText;

namespace
{

// The highest index used into FACTIONS, both for searching and for limiting what the server sends.
constexpr int lastNation = 2;

Equipment readEquipment(const Value& row)
{
    return {.eid = checkint(row["eid"]),
            .item_id = checkint(row["item_id"]),
            .effect = row["effect"].toReal(),
            .ref = row["ref"].toReal(),
            .drainLifeRate = row["drainLifeRate"].toReal()};
}

std::vector<Equipment> wornBy(const Value& hero, const Value& equips)
{
    std::vector<Equipment> worn;
    for (const auto& [place, piece] : entriesOf(hero["equipment"])) {
        // A piece is either written out in the hero's entry or named by its id. Ids are compared
        // as text, since one side may send 9 and the other "9"; an id without a match is left out.
        if (piece.isMap())
            worn.push_back(readEquipment(piece));
        else
            for (const auto& [key, stored] : entriesOf(equips))
                if (stored["eid"].toText() == piece.toText())
                    worn.push_back(readEquipment(stored));
    }
    return worn;
}

HeroValues readHero(const HeroRow& row, const Value& entry, const Value& equips)
{
    // The order of the tests tells the forms apart: a bare level first, then an entry with its own
    // skill table, and last the form with `hlevel`, where one `slevel` is given to each skill in
    // the hero's row.
    if (!entry.isMap())
        return HeroValues(row.number, figureOf(entry));
    if (!entry.has("hlevel"))
        return HeroValues(row.number, figureOf(entry["level"]), entry["skill"], wornBy(entry, equips));
    Value skills;
    for (const int skill : row.skills)
        skills.set(concat(skill), entry["slevel"]);
    return HeroValues(row.number, figureOf(entry["hlevel"]), skills);
}

/// What newer tables know and ours do not cannot be shown, and so does not fight.
Army readKnownArmy(const Value& cells)
{
    Army army = readArmy(cells);
    std::erase_if(army, [](const auto& cell) {
        return !tableOf<SoldierRow>().find(cell.second) && !tableOf<HeroRow>().find(cell.second);
    });
    return army;
}

/// Of the first soldier who has one; a guild's have none.
int nationOf(const Army& army)
{
    for (const auto& [cell, unit] : army)
        if (const SoldierRow* soldier = tableOf<SoldierRow>().find(unit))
            for (int nation = 0; nation <= lastNation; ++nation)
                if (soldier->faction == FACTIONS.at(static_cast<size_t>(nation)))
                    return nation;
    // An army without soldiers of a known nation, such as one of heroes alone, counts as nation 0.
    return 0;
}

DefBuildSlots onTheField(DefBuildSlots builds)
{
    std::erase_if(builds, [](const auto& slot) {
        return slot.first < 0 || slot.first >= gridNH || !tableOf<BuildRow>().find(slot.second);
    });
    return builds;
}

/// What players and armies have under the same names.
Opponent readCommon(const Value& row)
{
    Opponent opponent{.level = figureOf(row["level"]),
                      .cityHp = figureOf(row["city_blood"]),
                      .mySociatyID = readText(row["mySociatyID"]),
                      .sociatyName = readText(row["sociatyName"]),
                      .slave_arards = row["slave_arards"],
                      .buildInfo = readBuildEntries(row["buildingInfo"])};
    for (const auto& [building, levels] : entriesOf(row["defBuildingInfo"]))
        opponent.bonusBuilds[checkint(building)] = record::readNumbers(levels);
    return opponent;
}

} // namespace

Opponent readPlayerOpponent(const Value& row)
{
    Opponent player = readCommon(row);
    player.uid = readText(row["uid"]);
    player.name = readText(row["name"]);
    player.portrait = record::readName(row["portrait"]);
    // Must stay in this range, because levelForeignSoldiers uses it as an index into FACTIONS.
    player.nation_id = static_cast<int>(std::clamp<int64_t>(checkint(row["nation_id"]), 0, lastNation));
    player.sFlag = record::readName(row["sFlag"]);
    player.buffs = readBuffs(row["buff"]);
    player.army = readKnownArmy(row["defence_army"]);
    player.heroes = readHeroEntries(row["heroes"], row.has("equips") ? row["equips"] : row["others_equips"]);
    player.soldierLevels = readSoldierLevels(row["soldier_level"]);
    player.builds = onTheField(GlobalDefBuildData(row["defence_building"]));
    player.helpArmy = readGuildArmy(row["defence_sociaty_army"]);
    return player;
}

Opponent readArmyOpponent(const Value& record, std::string uid)
{
    Opponent army = readCommon(record);
    army.uid = std::move(uid);
    // The record holds a list of armies, and the first is the one that fights.
    army.army = readKnownArmy(record["army"][0]);
    army.nation_id = nationOf(army.army);
    army.heroes = readHeroEntries(record["hlevel"], record["equips"]);
    army.soldierLevels = readSoldierLevels(record["slevel"]);
    // Each building takes the current row and the next goes two lower: with 6 as the first row, 6,
    // 4, 2, 0. A fifth would get -2, which onTheField then removes.
    int row = gridNH - 2;
    for (const BuildEntry& building : army.buildInfo)
        army.builds[std::exchange(row, row - 2)] = building.id;
    army.builds = onTheField(std::move(army.builds));
    return army;
}

HeroEntries readHeroEntries(const Value& heroes, const Value& equips)
{
    HeroEntries entries;
    for (const auto& [key, entry] : entriesOf(heroes)) {
        // In a list the key is only a position, so a `hid` goes before it. Should a hero come
        // twice, emplace keeps the first entry.
        const int64_t id = entry.has("hid") ? checkint(entry["hid"]) : checkint(key);
        if (const HeroRow* row = tableOf<HeroRow>().find(id))
            entries.emplace(id, readHero(*row, entry, equips));
    }
    return entries;
}

SoldierLevels readSoldierLevels(const Value& levels) { return record::readCounts(levels); }

std::vector<BuildEntry> readBuildEntries(const Value& entries)
{
    std::vector<BuildEntry> buildings;
    // An empty entry reads as id 0 and is skipped. A building without a level counts as level 1.
    for (const auto& [key, entry] : entriesOf(entries))
        if (const int64_t id = checkint(entry[0]); id > 0)
            buildings.push_back({id, std::max<int64_t>(figureOf(entry[1]), 1), figureOf(entry[2])});
    return buildings;
}

BuffMap readBuffs(const Value& buffs)
{
    BuffMap byStatus;
    for (const auto& [key, buff] : entriesOf(buffs))
        if (const int64_t id = checkint(buff[0]); id > 0)
            byStatus[id] = {id, figureOf(buff[1]), figureOf(buff[2])};
    return byStatus;
}

} // namespace qv
