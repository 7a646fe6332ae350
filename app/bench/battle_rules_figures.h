#pragma once

#include "client/battle/rules/battle_start.h"

/// Battles without a window: how fast they are fought, and whether the tables make fair ones. With the log
/// verbose, each figure of balance also tells which battles made it.
namespace qv
{

struct ArmyRow;

/// The defenders of a stage.
battle::Army armyOf(const ArmyRow& row);
battle::Defences defencesOf(const ArmyRow& row);

double battleSpeedRatio();
double battleHeroesSpeedRatio();

double balanceTimeOutsShare();
double balanceWorstStageShare();
double balanceBestNationShare();
double balanceMisfitSoldiers();

} // namespace qv
