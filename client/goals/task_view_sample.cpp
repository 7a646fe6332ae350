#include "app/samples/sample.h"
#include "client/goals/goals.h"

namespace qv
{

namespace
{

const Sample taskSamples[] = {
    {"tasks_achievements", [] { openTasks(TaskTab::achievements); }},
    {"tasks_achievements_new", "new", [] { openTasks(TaskTab::achievements); }},
    {"tasks_achievements_full", "full", [] { openTasks(TaskTab::achievements); }},
    {"tasks_daily", [] { openTasks(TaskTab::daily); }},
    {"tasks_daily_new", "new", [] { openTasks(TaskTab::daily); }},
    {"tasks_growth", [] { openTasks(TaskTab::growth); }},
    {"tasks_growth_full", "full", [] { openTasks(TaskTab::growth); }},
};

} // namespace

} // namespace qv
