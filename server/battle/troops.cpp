#include "server/battle/troops.h"

#include "client/battle/rules/unit_config.h"
#include "client/rules/building_values.h"
#include "client/rules/grid.h"
#include "client/rules/prices.h"
#include "client/rules/soldier_model.h"
#include "client/rules/training.h"
#include "client/tables/config_items.h"
#include "client/tables/current.h"
#include "client/tables/rows/hero_row.h"
#include "client/tables/rows/soldier_row.h"
#include "server/city/keys.h"
#include "server/guild/technology.h"
#include "server/hero_state.h"

#include <algorithm>
#include <cmath>

namespace qv::server
{

namespace
{

/// What his skills make of a hero's bare figures.
constexpr double worthOfSkills = 2;
/// What usual walls add to an army.
constexpr double worthOfWalls = 0.2;
constexpr int64_t ownerOfSlaves = 62001;     // a status, whose level is their number
constexpr std::string_view moreBeds = "111"; // a technology of the guild

int64_t countIn(const Counts& counts, int64_t unit)
{
    const auto found = counts.find(unit);
    return found == counts.end() ? 0 : found->second;
}

double strengthOf(double hp, double attack, double defence, double secondsForBlow)
{
    return std::sqrt(hp * (1 + defence / 100) * std::abs(attack) / secondsForBlow);
}

/// What the city's buildings add to each of its defenders.
double bonusOf(Player& city, PerLevel<double> BuildRow::Growth::*figure)
{
    double sum = 0;
    for (const Building& building : city.buildings())
        if (building.row().defArmy && building.finishedLevel() > 0)
            sum += (building.row().growth.*figure).at(building.finishedLevel());
    return sum;
}

double strengthOfDefenders(Player& city)
{
    const UnitBonus bonus{bonusOf(city, &BuildRow::Growth::hpAdd), bonusOf(city, &BuildRow::Growth::attAdd)};
    double sum = 0;
    for (const auto& [unit, count] : unitsIn(city["defence_army"]))
        sum += static_cast<double>(count) * strengthOf(unit, levelOf(city, unit), bonus);
    return sum;
}

int cellsOf(int64_t unit)
{
    const HeroRow* hero = tableOf<HeroRow>().find(unit);
    const SoldierRow* soldier = tableOf<SoldierRow>().find(unit);
    const std::array<int, 2> tile = hero ? hero->tile : soldier ? soldier->tile : std::array{1, 1};
    return std::max(tile[0] * tile[1], 1);
}

int64_t roomForWounded(Player& player)
{
    int64_t room = -populationOf(readCounts(player["medical_building_action"]["soldier"]));
    room += static_cast<int64_t>(technologyEffect(player, moreBeds));
    for (const Building& infirmary : player.buildings("cure"))
        room += atLevel(infirmary.row().growth.proinjury, infirmary.finishedLevel(), Outside::Nothing);
    return std::max<int64_t>(room, 0);
}

/// Answers how many found no bed, and are dead.
int64_t admitWounded(Player& player, int64_t soldier, int64_t count)
{
    const int64_t admitted = std::min(count, roomForWounded(player) / populationOf({{soldier, 1}}));
    const std::vector<std::string> place{"medical_building_action", "soldier", std::to_string(soldier)};
    if (admitted > 0)
        player.setIn(place, player.at(place).toInt() + admitted);
    return count - admitted;
}

void buryHero(Player& player, int64_t id)
{
    Value::Items heroes = player["heroes"].items();
    for (Value& hero : heroes)
        if (hero["hid"] == id) {
            hero.set("state", onAltar);
            hero.set("end_time", player.now() + reviveSecondsOf(hero["level"].toInt()));
        }
    player.set("heroes", Value::list(heroes));
}

/// Of each kind that fights, the highest; of equals the first.
Value fightingBuildings(Player& player)
{
    std::map<int64_t, Value> byKind;
    for (const Building& building : player.buildings("troops")) {
        const int64_t kind = building.row().number, level = building.finishedLevel();
        if (level > 0 && (!byKind.contains(kind) || level > byKind[kind][1].toInt()))
            byKind[kind] = Value::list({kind, level, building["action"]["disId"].toInt()});
    }
    Value entries = Value::list();
    for (const auto& [kind, entry] : byKind)
        entries.push(entry);
    return entries;
}

double strengthOfGuildSoldiers(const Player& player)
{
    double sum = 0;
    for (const Value& soldier : player["defence_sociaty_army"].items())
        sum += server::strengthOf(soldier[0].toInt(), soldier[1].toInt());
    return sum;
}

/// Of each kind that fights, the highest sends soldiers.
double strengthOfTowers(Player& player)
{
    constexpr double soldiersAtOnce = 3;
    const Value towers = fightingBuildings(player); // of [building, level, choice]
    double sum = 0;
    for (const Value& tower : towers.items()) {
        const SoldierModel soldier =
            BuildingValues(tower[0].toInt(), tower[1].toInt()).dispatchedSoldier(tower[2].toInt() + 1);
        sum += soldiersAtOnce * server::strengthOf(soldier.getId(), soldier.getLevel());
    }
    return sum;
}

int64_t slavesOf(const Player& player)
{
    return std::ranges::count_if(player["player_slave"]["slave"].items(),
                                 [](const Value& cage) { return cage.has("uid"); });
}

/// The first strengthens the walls. The second brings a tenth more defence, the third of hit points, the
/// fourth of attack.
double worthOfSlaves(int64_t slaves)
{
    constexpr double each = 1.05;
    return std::pow(each, std::clamp<int64_t>(slaves - 1, 0, 3));
}

Value strengtheningBuildings(Player& player)
{
    Value levels = Value::map();
    for (const Building& building : player.buildings()) {
        if (!building.row().defArmy || building.finishedLevel() == 0)
            continue;
        Value ofKind = levels[building.row().key];
        ofKind.push(building.finishedLevel());
        levels.set(building.row().key, ofKind);
    }
    return levels;
}

} // namespace

Counts unitsIn(const Value& army)
{
    Counts counts;
    for (const Value& unit : army.items())
        ++counts[unit.toInt()];
    for (const auto& [cell, unit] : army.entries())
        ++counts[unit.toInt()];
    counts.erase(0);
    return counts;
}

Counts readCounts(const Value& byUnit)
{
    Counts counts;
    for (const auto& [unit, count] : byUnit.entries())
        if (count.toInt() > 0)
            counts[Value(unit).toInt()] = count.toInt();
    return counts;
}

Value writeCounts(const Counts& counts)
{
    Value byUnit = Value::map();
    for (const auto& [unit, count] : counts)
        byUnit.set(std::to_string(unit), count);
    return byUnit;
}

Counts without(const Counts& all, const Counts& some)
{
    Counts rest;
    for (const auto& [unit, count] : all)
        if (count > countIn(some, unit))
            rest[unit] = count - countIn(some, unit);
    return rest;
}

bool isHero(int64_t unit) { return tableOf<HeroRow>().find(unit) != nullptr; }

int64_t populationOf(const Counts& units)
{
    int64_t sum = 0;
    for (const auto& [unit, count] : units)
        sum += count * std::max<int64_t>(ConfigHelp::getSoliderPopulation(unit), 1);
    return sum;
}

Value withMore(const Value& groups, int64_t soldier, int64_t count, int64_t level)
{
    Value::Items all = groups.items();
    for (Value& group : all)
        if (group[0] == soldier && group[2] == level) {
            group = Value::list({soldier, group[1].toInt() + count, level});
            return Value::list(all);
        }
    all.push_back(Value::list({soldier, count, level}));
    return Value::list(all);
}

int64_t troopsOf(const Player& player)
{
    int64_t sum = 0;
    const auto count = [&sum](const Value& id, int64_t soldiers) {
        sum += SoldierModel(id.toInt(), soldiers).person();
    };
    for (const Value& counts : {player["soldiers"], player["medical_building_action"]["soldier"]})
        for (const auto& [id, soldiers] : counts.entries())
            count(id, soldiers.toInt());
    for (const Value& unit : player["defence_army"].items())
        count(unit, 1);
    for (const Value& cage : player["player_slave"]["slave"].items())
        for (const Value& guard : cage["owner_army"].items())
            count(guard, 1);
    for (const Value::Entry& barracks : player["soldiers_product"].entries())
        for (const Batch& batch : batchesOf(barracks.value["queue"]))
            count(batch.soldierId, batch.count);
    return sum;
}

int64_t levelOf(const Player& player, int64_t unit)
{
    if (const std::optional<PlayerFacts::Hero> hero = player.hero(unit))
        return hero->level;
    return std::max<int64_t>(player["soldier_level"][std::to_string(unit)].toInt(), 1);
}

Counts levelsOf(const Player& player, const Counts& army)
{
    Counts levels;
    for (const auto& [unit, count] : army)
        levels[unit] = levelOf(player, unit);
    return levels;
}

double strengthOf(int64_t unit, int64_t level, const UnitBonus& bonus)
{
    if (const HeroRow* hero = tableOf<HeroRow>().find(unit))
        return worthOfSkills * strengthOf(atLevel(hero->growth.hp, level) + bonus.hp,
                                          atLevel(hero->growth.attack, level) + bonus.attack,
                                          atLevel(hero->growth.def, level), hero->actionCD);
    const SoldierRow* soldier = tableOf<SoldierRow>().find(unit);
    if (!soldier)
        return 0;
    const SoldierGrowth& growth = soldier->growth;
    const battle::UnitConfig config(static_cast<int>(unit));
    const bool gainsAttack = !config.isDuctor() && !config.isJingLingShouWei();
    return strengthOf(atLevel(growth.base_hp, level) + bonus.hp,
                      atLevel(growth.base_attack, level) + (gainsAttack ? bonus.attack : 0),
                      atLevel(growth.base_def, level), soldier->actionCD);
}

double defenceStrength(Player& city)
{
    constexpr double usualWalls = 2; // in those of a main city alone
    const double ofFirstSlave = slavesOf(city) > 0 ? 1.1 : 1;
    const BuildRow::Growth& main = city.buildings("city").at(0).row().growth;
    const double walls = ofFirstSlave * static_cast<double>(city.sumOf(&BuildRow::Growth::cityDef)) /
                         static_cast<double>(main.cityDef.at(city.getMainCityBuildLevel()));
    const double troops = strengthOfDefenders(city) + strengthOfGuildSoldiers(city) + strengthOfTowers(city);
    return troops * (1 + worthOfWalls * walls / usualWalls) * worthOfSlaves(slavesOf(city));
}

double attackStrength(const Player& player)
{
    struct Kind {
        double strength;
        int64_t count;
        int cells;
        bool isHero;
    };
    std::vector<Kind> kinds;
    for (const auto& [unit, count] : readyUnits(player))
        kinds.push_back({strengthOf(unit, levelOf(player, unit)), count, cellsOf(unit), isHero(unit)});
    std::ranges::sort(kinds, std::greater(), [](const Kind& kind) { return kind.strength / kind.cells; });

    double strength = 0;
    int64_t freeCells = gridNW * gridNH, freeHeroes = mostHeroes;
    for (const Kind& kind : kinds) {
        const int64_t placed =
            std::min({kind.count, freeCells / kind.cells, kind.isHero ? freeHeroes : kind.count});
        strength += kind.strength * static_cast<double>(placed);
        freeCells -= placed * kind.cells;
        freeHeroes -= kind.isHero ? placed : 0;
    }
    constexpr double usuallySent = 0.75; // the rest stays at home
    return strength * usuallySent;
}

Counts readyUnits(const Player& player)
{
    Counts ready = readCounts(player["soldiers"]);
    for (const Value& hero : player["heroes"].items()) {
        const bool isAtHome = hero["state"] == onAltar || hero["state"] == onBounty;
        if (isAtHome && hero["end_time"].toInt() <= player.now())
            ready[hero["hid"].toInt()] = 1;
    }
    return ready;
}

int64_t bookFallen(Player& player, const Counts& fallen)
{
    int64_t dead = 0;
    for (const auto& [unit, count] : fallen) {
        if (isHero(unit)) {
            buryHero(player, unit);
            continue;
        }
        const int64_t lost = std::min(count, player.count(unit));
        player.pay(unit, lost);
        dead += admitWounded(player, unit, lost);
    }
    return dead;
}

void bookFallenDefenders(Player& player, Counts fallen)
{
    Value::Items cells = player["defence_army"].items();
    for (Value& cell : cells) {
        const int64_t unit = cell.toInt();
        if (isHero(unit) || fallen[unit]-- <= 0)
            continue;
        admitWounded(player, unit, 1);
        if (player["is_auto_replenish"].toInt() == 1 && player.count(unit) > 0)
            player.pay(unit, 1);
        else
            cell = 0;
    }
    player.set("defence_army", Value::list(cells));
    followDefence(player);
}

Value defenceOf(Player& player)
{
    Value row = Value::map();
    for (const char* field : {"name", "level", "nation_id", "mySociatyID", "owner_id", "buff", "heroes",
                              "soldier_level", "defence_army", "defence_building"})
        row.set(field, player[field]);
    row.set("city_blood", player.sumOf(&BuildRow::Growth::cityDef));
    row.set("buildingInfo", fightingBuildings(player));
    row.set("defBuildingInfo", strengtheningBuildings(player));
    row.set("equips", Value::list());
    row.set("owner_heroes", player["heroes"]); // a revolt reads these two
    row.set("owner_portrait", player["portrait"]);
    if (const int64_t slaves = slavesOf(player); slaves > 0) {
        Value buffs = row["buff"];
        buffs.push(Value::list({ownerOfSlaves, slaves, 0}));
        row.set("buff", buffs);
    }
    return row;
}

} // namespace qv::server
