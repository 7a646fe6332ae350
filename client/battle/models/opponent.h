#pragma once

#include "client/player/army.h"
#include "client/player/buff_model.h"
#include "client/rules/hero_values.h"
#include "client/runtime/values/army_data.h"

namespace qv
{

/// By hero.
using HeroEntries = std::map<int64_t, HeroValues>;
/// By soldier.
using SoldierLevels = std::map<int64_t, int64_t>;

/// What is known of a building that stands in a defence.
struct BuildEntry {
    int64_t id = 0;
    int64_t level = 1;
    int64_t summon = 0; // which of its soldiers it sends out
};

/// The other side of a battle, read once from what the server sent of a player or of an army without one.
struct Opponent {
    std::string uid;
    std::string name;
    std::string portrait;
    int64_t level = 0;
    int nation_id = 0;
    int64_t cityHp = 0;    // 0: not told
    int64_t cityLevel = 0; // of his main city; 0: not told
    bool isRobot = false;

    std::string mySociatyID;
    std::string sociatyName;
    std::string sFlag;

    Value slave_arards; // what occupying him brings: coin, wood, trophyNum, loseTrophyNum
    BuffMap buffs;

    Army army;
    HeroEntries heroes;
    SoldierLevels soldierLevels;
    DefBuildSlots builds; // by row
    std::vector<BuildEntry> buildInfo;
    std::map<int64_t, std::vector<int64_t>> bonusBuilds; // by building, the level of each that he has
    GuildArmy helpArmy;
};

/// From a player's row: `defence_army`, `heroes`, `soldier_level`, `defence_building` ...
Opponent readPlayerOpponent(const Value& row);
/// From the record of an army that no player commands: `army`, `hlevel`, `slevel`, `buildingInfo` ...
/// Its nation is its soldiers', and its buildings take every second row from the top.
Opponent readArmyOpponent(const Value& record, std::string uid);

/// Takes every form that the server knows: rows with a `hid`; by id a level, {level, skill} or
/// {hlevel, slevel}. Equipment that is given by its id is looked up in `equips`. Unknown heroes are left out.
HeroEntries readHeroEntries(const Value& heroes, const Value& equips = {});
SoldierLevels readSoldierLevels(const Value& levels);
/// From a list of [building, level, summon].
std::vector<BuildEntry> readBuildEntries(const Value& entries);
/// From a list of [status, level, end].
BuffMap readBuffs(const Value& buffs);

} // namespace qv
