// The task board of a new player's first days.

#include "client/channel/codec/command_codes.h"
#include "client/tables/current.h"
#include "client/tables/rows/training_camp_row.h"
#include "server/goals/camp.h"
#include "server/goals/goals.h"
#include "server/shop/delivery.h"

namespace qv::server
{

namespace
{

// A task is kept as a pair: its progress, then its state. A claim carries the progress over and
// changes the state, so [1, complete] becomes [1, claimed].
Value claimTask(Call& call)
{
    Player& me = call.me();
    const Value tasks = me["trainingCamp"]["campTask"];
    const std::string id = std::to_string(call["taskId"].toInt());
    require(tasks[id][1].toInt() == complete);
    const auto& row = tableOf<TrainingCampRow>().at(call["taskId"].toInt());
    // The earlier task must be claimed, not merely complete; a task_unlock of 0 means that no task
    // comes before.
    require(row.task_unlock == 0 || tasks[std::to_string(row.task_unlock)][1].toInt() == claimed);
    const Value now = Value::list({tasks[id][0], claimed});
    // The new state is stored before the delivery, so the second claim fails at the check for
    // complete.
    me.setIn({"trainingCamp", "campTask", id}, now);
    Value answer = deliver(call, row.awards, Source::promised);
    answer.set("trainingCampTask", Value::map({{id, now}}));
    return answer;
}

Value claimCampStage(Call& call)
{
    Player& me = call.me();
    const auto* row = tableOf<TrainingCampTaskRow>().find(call["id"].toInt());
    // An id without a row gives a null pointer, which the first half of the condition refuses
    // before it is read.
    require(row && row->task_num <= finishedInCamp(me));
    // An entry under the row's key marks a stage as paid.
    require(me["trainingCamp"]["campTaskAwards"][row->key].isNone());
    me.setIn({"trainingCamp", "campTaskAwards", row->key}, 1);
    Value answer = deliver(call, row->awards, Source::promised);
    answer.set("campTaskAwards", me["trainingCamp"]["campTaskAwards"]);
    return answer;
}

} // namespace

void addCamp(Handlers& handlers)
{
    handlers.commands.insert({
        {RpcCode::ACT_NEW_PLAYER_GET_AWARD_CODE, claimTask},
        {RpcCode::ACT_NEW_PLAYER_GET_TOTAL_TASK_AWARD_CODE, claimCampStage},
    });
    handlers.periods.push_back(keepCamp);
    handlers.afterwards.push_back(countCamp);
}

} // namespace qv::server
