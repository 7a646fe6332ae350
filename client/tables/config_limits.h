#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <cstdint>
#include <string>
#include <vector>

/// How far a city and its soldiers can grow. Buildings of a nation are limited under "b" and the id they have
/// in the first nation ("b10017" for 10117), all others under their id.
namespace qv::ConfigHelp
{

inline constexpr int64_t noLimit = -1;

/// How many a main city of that level may hold; noLimit also for what the table lacks.
int64_t getBuildNumLimit(const Value& level, const Value& key);
const Value& getBuildNumLimit();
const Value& getCanBuildWith();
const Value& getCanBuildWithId(const Value& level);
/// How many plots of land; nothing for a level that does not exist.
Value getOpenLand(const Value& level);

/// The highest main city by the player's level, as {"level_limit": n}.
Value getMainBuildLevelLimit(const Value& level = {});

/// The highest level at that main city; -1 when there is none. Without a key the whole row.
int64_t getBuildLevelLimit(const Value& level, const Value& key);
Value getBuildLevelLimit(const Value& level = {});
/// The first level above 0 that a main city allows.
int64_t getBuildCanBuildLevel(const Value& key = {});

/// The highest level of a soldier, by the level of the building that raises him; -1 when there is none.
int64_t getBuildSoldierLevelLimit(const Value& level, const Value& soldierId);
Value getBuildSoldierLevelLimit(const Value& level = {});
int64_t getBuildSoldierMaxLevel(const Value& soldierId);
/// The level, from `buildLevel` up, at which that building raises the soldier further; 0 when none does.
int64_t getSoldierLevelBuildLevel(const Value& buildLevel, const Value& soldierId, const Value& soldierLevel);

/// Soldiers that a level opens to a nation.
std::vector<int64_t> getOpenSoldier(const Value& level, const Value& nation);
/// What a level opens beside buildings, as texts.
std::vector<std::string> getOpenPlaying(const Value& level);
/// Main-city levels that allow another hero altar, then 100.
std::vector<int64_t> getOpenHeroAltaeLvList();

struct NewBuilding {
    int64_t id = 0;
    int64_t count = 0; // that the city may hold now
};
/// What a main-city level allows more of than the level before; decorations are left out.
std::vector<NewBuilding> getOpenBuild(const Value& level, const Value& nation);

/// Rows of the buildings that train soldiers, in their order, each with its id as "buildID_".
Value::Items getAllTroopsBuilds(std::string_view faction);
/// The row with its number as "land".
Value getExpandLandByLevel(const Value& landId = {});
/// In tiles. A chest without a place of its own always gets the same one of another.
Point getMapBoxPos(const Value& treasureId = {});

const Value& getLevelInfoByLv(const Value& level);
/// All levels in their order, each row with its level as "lv".
Value::Items getPlayerLevelInfo();

} // namespace qv::ConfigHelp
