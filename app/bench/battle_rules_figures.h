#pragma once

/// Battles without a window: how fast they are fought, and whether the tables make fair ones. With the log
/// verbose, each figure of balance also tells which battles made it.
namespace qv
{

double battleSpeedRatio();
double battleHeroesSpeedRatio();

double balanceTimeOutsShare();
double balanceWorstStageShare();
double balanceBestNationShare();
double balanceMisfitSoldiers();

} // namespace qv
