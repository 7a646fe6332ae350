/*
 * Runs the camp of a new player as a small state in his record: its end, the number of open days,
 * the tasks as [count, state] and the stage awards already taken. beginCamp creates it, keepCamp
 * opens days by the clock and finally mails what was left and empties it, and countCamp brings the
 * tasks up to what he has achieved. An empty camp has an endTime of 0, which makes keepCamp do
 * nothing.
 */
#include "server/goals/camp.h"

#include "base/time_spans.h"
#include "client/tables/current.h"
#include "client/tables/rows/training_camp_row.h"
#include "server/goals/deeds.h"
#include "server/goals/goals.h"
#include "server/people/mailbox.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t daysWithTasks = 5;
constexpr int64_t daysInAll = 8; // so that he may miss some

// The first day is found by going back from endTime, which must be a whole number of days. A camp
// begun on day 100 ends at day 108; on day 102 three days are open. From the fifth on, resetTime
// is 0, as no more will open.
void openDays(Player& player, int64_t endTime)
{
    const int64_t today = player.now() / day, first = endTime / day - daysInAll;
    const int64_t number = std::min(today - first + 1, daysWithTasks);
    player.setIn({"trainingCamp", "dayNum"}, number);
    player.setIn({"trainingCamp", "resetTime"}, number < daysWithTasks ? (today + 1) * day : 0);
}

/// All that he could still claim, in the order in which its tasks open each other.
Awards leftInCamp(const Player& player)
{
    Awards left;
    const auto add = [&left](const Awards& awards) { left.insert(left.end(), awards.begin(), awards.end()); };
    Value tasks = player["trainingCamp"]["campTask"];
    for (const TrainingCampRow& row : tableOf<TrainingCampRow>()) {
        const bool isOpen =
            row.task_unlock == 0 || tasks[std::to_string(row.task_unlock)][1].toInt() == claimed;
        if (!isOpen || tasks[row.key][1].toInt() != complete)
            continue;
        add(row.awards);
        // Marked only in the local tasks, so that a later row which this one unlocks counts as
        // open too. This needs the table to list a task after the one that opens it.
        tasks.set(row.key, Value::list({tasks[row.key][0], claimed}));
    }
    for (const TrainingCampTaskRow& stage : tableOf<TrainingCampTaskRow>())
        if (stage.task_num <= finishedInCamp(player) &&
            player["trainingCamp"]["campTaskAwards"][stage.key].isNone())
            add(stage.awards);
    return left;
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

void keepCamp(Call& call, Player& player)
{
    const int64_t endTime = player["trainingCamp"]["endTime"].toInt();
    if (endTime == 0)
        return;
    if (endTime > player.now())
        return openDays(player, endTime);
    // Must come before the record is emptied, since the awards are read from it. Emptying it also
    // keeps the mail from being sent twice.
    sendUnclaimed(call, player, "unclaimed_camp", leftInCamp(player));
    player.set("trainingCamp", Value::map());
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
        // An untouched task gets no entry, but an existing one is rewritten even when its count
        // has dropped to 0.
        if (count > 0 || !before.isNone())
            player.setIn({"trainingCamp", "campTask", row.key},
                         Value::list({count, count >= row.action_num ? complete : running}));
    }
}

int64_t finishedInCamp(const Player& player)
{
    // Claimed tasks count as well as complete ones.
    return std::ranges::count_if(player["trainingCamp"]["campTask"].entries(),
                                 [](const Value::Entry& task) { return task.value[1].toInt() != running; });
}

} // namespace qv::server
