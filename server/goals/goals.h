#pragma once

#include "client/tables/rows/goal_row.h"
#include "server/call.h"

/// Tasks of the day, achievements and the goals of levels, as `curTask`, `achievement` and `levelTask` of the
/// record. The rows are those that the client's TaskModel reads.
namespace qv::server
{

enum GoalState { running = 0, complete = 1, claimed = 2 };

/// Begins the days and weeks that are due.
void keepPeriods(Call& call, Player& player);
/// After whatever has changed him: how far he is in each goal now.
void countGoals(Player& player);
Awards awardsOf(const GoalRow& row);
/// With its score.
Awards awardsOf(const TaskRow& row);
/// The phases of an achievement in his nation, from the first; none for an unknown one.
std::vector<const AchievementRow*> phasesOf(const Player& player, int64_t classify);
/// Its next phase, or the end of the last one.
void endPhase(Player& player, int64_t classify);
/// Whether he may open the chest of the week.
bool isChestDue(const Player& player);
/// For a player who is made with a city that took him long: some of what he has earned waits for him.
void pretendPast(Player& player);

} // namespace qv::server
