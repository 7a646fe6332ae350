#pragma once

// What the short guides await, by their counters in record::Guidance. 0 before the first step; each ends with
// a number above its last.

/// newPlayerHeroSummonGuideStep, to a hero: an achievement brings keys, the chest that they open an altar,
/// and that the hero.
namespace qv::HeroGuide
{
// clang-format off
enum Step { openTasks = 1, claimAchievement, takeKeys, openChest, chestOpened, claimChest,
            goToAltar, chooseAltar, placeAltar, hurryAltar, openAltar, chooseHero, summon };
// clang-format on
} // namespace qv::HeroGuide

/// newPlayerSoldierUpGuideStep, to better soldiers: trained ones bring keys, the chest that they open leads
/// to the academy.
namespace qv::SoldierGuide
{
enum Step { claimTraining = 1, takeKeys, chestOpened, claimChest, goToAcademy, openAcademy, chooseSoldier };
} // namespace qv::SoldierGuide

/// arrayNotProductGuideStep, to a defence that brings keys.
namespace qv::KeyGuide
{
enum Step { atOverview = 1, atPage, filling = 4, finished };
} // namespace qv::KeyGuide
