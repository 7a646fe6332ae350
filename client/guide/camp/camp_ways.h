#pragma once

#include "client/tables/rows/training_camp_row.h"

#include <functional>

namespace qv
{

/// Where a task can be done, to go there once the board is closed. Empty when there is no such place; it may
/// have told the player why.
std::function<void()> wayOfCamp(const TrainingCampRow& task);

} // namespace qv
