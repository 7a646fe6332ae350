#include "server/goals/camp.h"

#include "base/time_spans.h"
#include "client/tables/current.h"
#include "client/tables/rows/training_camp_row.h"
#include "server/goals/deeds.h"
#include "server/goals/goals.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t daysWithTasks = 5;
constexpr int64_t daysInAll = 8; // so that he may miss some

void openDays(Player& player, int64_t endTime)
{
    const int64_t today = player.now() / day, first = endTime / day - daysInAll;
    const int64_t number = std::min(today - first + 1, daysWithTasks);
    player.setIn({"trainingCamp", "dayNum"}, number);
    player.setIn({"trainingCamp", "resetTime"}, number < daysWithTasks ? (today + 1) * day : 0);
}

} // namespace

void beginCamp(Player& player)
{
    const int64_t endTime = (player.now() / day + daysInAll) * day;
    player.set(
        "trainingCamp",
        Value::map({{"campTask", Value::map()}, {"campTaskAwards", Value::map()}, {"endTime", endTime}}));
    openDays(player, endTime);
}

void keepCamp(Call&, Player& player)
{
    const int64_t endTime = player["trainingCamp"]["endTime"].toInt();
    if (endTime == 0)
        return;
    if (endTime <= player.now())
        player.set("trainingCamp", Value::map());
    else
        openDays(player, endTime);
}

void countCamp(Player& player)
{
    const int64_t openDay = player["trainingCamp"]["dayNum"].toInt();
    for (const TrainingCampRow& row : tableOf<TrainingCampRow>()) {
        const Value before = player["trainingCamp"]["campTask"][row.key];
        if (row.day > openDay || before[1].toInt() != running)
            continue;
        const int64_t count =
            std::min<int64_t>(achieved(player, row.action_type, row.action_factor), row.action_num);
        if (count > 0 || !before.isNone())
            player.setIn({"trainingCamp", "campTask", row.key},
                         Value::list({count, count >= row.action_num ? complete : running}));
    }
}

int64_t finishedInCamp(const Player& player)
{
    return std::ranges::count_if(player["trainingCamp"]["campTask"].entries(),
                                 [](const Value::Entry& task) { return task.value[1].toInt() != running; });
}

} // namespace qv::server
