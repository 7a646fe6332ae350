#pragma once

#include "client/player/record/goals.h"
#include "client/tables/rows/training_camp_row.h"

/// What the board of the first days shows of the table and the record.
namespace qv
{

inline constexpr int daysOfCamp = 5, pagesOfDay = 4;

record::GoalProgress campProgress(int64_t task);

/// What a player can do with a task now.
enum class CampOffer { None, Go, NeedsCity, NeedsTask, Claim, Claimed };
CampOffer campOffer(const TrainingCampRow& task);

/// Claimed ones last.
std::vector<const TrainingCampRow*> campTasks(int day, int page);
/// Done and not claimed; of all pages without one.
int64_t campClaimable(int day, int page = 0);

bool isReached(const TrainingCampTaskRow& stage);
bool isTaken(const TrainingCampTaskRow& stage);

} // namespace qv
