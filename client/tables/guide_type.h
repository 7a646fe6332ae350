#pragma once

#include <cstdint>

/// The tutorial's steps by name. They are the keys of the table "guide", and labels, not positions: the table
/// says which follows which. A step is called after what completes it.
/// Only up to `placeTower` does their order as numbers count: `step - 1` leads back to the store from a
/// building that is not placed (GuideController::baseBuildCancelTouch; GuideRow::check demands it), and the
/// HUD compares with `<` to show "Build" (home_view.cpp, shown_controls.cpp).
namespace qv::GuideType
{

// clang-format off
// A treasury, a lumber yard and a guard tower. What is placed opens its menu, which leads on.
inline constexpr int64_t firstRun = 0, greeting = 1;
inline constexpr int64_t pointToTreasury = 3, placeTreasury = 4, finishTreasury = 5, afterTreasury = 6;
inline constexpr int64_t pointToLumberYard = 7, placeLumberYard = 8, finishLumberYard = 9, storesAreFull = 200;
inline constexpr int64_t pointToTower = 11, placeTower = 12, finishTower = 13;

// The tower gets its place in the defence.
inline constexpr int64_t openCityForDefence = 300, pressDefence = 100;
inline constexpr int64_t dragTower = 101, dropTower = 102, confirmDefence = 103;

// The city falls ...
inline constexpr int64_t toArms = 301, enterDefence = 150, beginDefence = 151;
inline constexpr int64_t soldiersFell = 153, towerFell = 154, gateBroke = 156, defenceLost = 157;

// ... and is free again.
inline constexpr int64_t occupied = 302, pointToRevolt = 304, openCityForRevolt = 305, pressRevolt = 170;
inline constexpr int64_t enterRevolt = 171, beginRevolt = 172, freed = 14;

// Soldiers, a first battle, a name.
inline constexpr int64_t pointToBarracks = 15, openBarracks = 16, pressTrain = 17, trainSoldiers = 18;
inline constexpr int64_t soldierGift = 20, pointToBattle = 21, firstTrainingStage = 106, leaveFirstBattle = 26;
inline constexpr int64_t nameCity = 27, cityIsNamed = 28, awardGift = 30;

// A larger city, and tasks to go on with.
inline constexpr int64_t pointToTasks = 201, openCityToUpgrade = 32, pressUpgrade = 33, hurryUpgrade = 34;
inline constexpr int64_t finishUpgrade = 35, claimTask = 36, claimAchievement = 306;
inline constexpr int64_t goToWalls = 307, returnToTasks = 308, openStoreForWall = 309, placeWall = 310;
inline constexpr int64_t harvest = 37, finished = 50;

// Rewards that are closed, and what a harvest completes; no steps of today's chain.
inline constexpr int64_t closeReward = 204, fullHud = 206, firstHarvest = 46, buildMenuOpened = 10;
// clang-format on

inline constexpr int64_t soldiersToTrain = 20;
/// Of the human main city; those of elves and orcs follow.
inline constexpr int64_t achievementOfCity = 64;

} // namespace qv::GuideType
