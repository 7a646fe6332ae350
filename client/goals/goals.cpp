#include "client/goals/goals.h"

#include "client/runtime/navigation/not_open_yet.h"

namespace qv
{

void openTasks() { notOpenYet(); }
void openSeason() { notOpenYet(); }

} // namespace qv
