/*
 * Keeps the player's standing in one scored activity: whether he opened it, his score and stages,
 * its tasks and its ranking. Requests go out through RpcCode with a member function as the
 * receiver of the answer. That function updates the state first and dispatches an event last, so
 * listeners read the new values. Task lists are built afresh from the data on each call.
 */
#include "client/events/models/activity_item_model.h"

#include "client/events/models/activity_names.h"
#include "client/events/rpc_events.h"
#include "client/player/record/reading.h"
#include "client/rules/figure.h"
#include "client/rules/row_or_blank.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"

namespace qv
{

// The base is built first and has taken over `data` and `key`, so the members read getKey() and
// getData() instead.
ActivityItemModel::ActivityItemModel(Value data, std::string key, const Value& player, Value top1)
    : ActivityItemBaseModel(std::move(data), std::move(key)),
      isOpened_(player["is_init"].toInt() != 0),
      stages_(getKey(), getStageAwardId(), player),
      prizes_(getRankingId()),
      top1_(top1.entries().empty() ? Value() : top1)
{
}

void ActivityItemModel::onRequestFirstOpen()
{
    RpcCode::onActivityFirstOpen(getKey(), {this, &ActivityItemModel::firstOpened});
}

void ActivityItemModel::firstOpened(const Value& answer)
{
    // The player's part of the answer lies under the activity's own key; a field that it lacks
    // leaves the old value standing.
    const Value& player = answer[getKey()];
    if (player.has("is_init"))
        isOpened_ = player["is_init"].toInt() != 0;
    if (player.has("score"))
        stages_.setScore(figureOf(player["score"]));
    // The vouchers are only looked at for the event's flag; their number is not stored here.
    const bool hasVouchers = answer[ActivityNames::ACTIVITY_SHOP][ActivityNames::VOUCHER_NUM].toInt() > 0;
    GameEvent::dispatchEvent(ActivityNames::FIRST_INIT,
                             Value::map({{"key", getKey()}, {"is_cartoon", hasVouchers}}));
}

int64_t ActivityItemModel::getMaxScore() const
{
    // The number of stages serves as the number of the last one: of 5 stages it asks for stage 5.
    return stages_.getStageConfig(std::ssize(stages_.getStageConfigFormat())).stage_score;
}

std::vector<ActivityTaskModel> ActivityItemModel::getActivityModelList(bool withBonus) const
{
    std::vector<ActivityTaskModel> tasks;
    // Tasks lie two levels deep, in the task_list of each subject. A task goes into just one of
    // the two lists, by whether its added score is above 0.
    for (const Value::Entry& subject : record::entriesOf(getData()["activity_model"]))
        for (const auto& [id, data] : record::entriesOf(subject.value["task_list"]))
            if (const ActivityTaskModel task(data, id); (task.getAddScoreNum() > 0) == withBonus)
                tasks.push_back(task);
    // Tasks with equal base scores keep the order in which they were collected.
    std::ranges::stable_sort(tasks, std::greater(), &ActivityTaskModel::getBaseScore);
    return tasks;
}

bool ActivityItemModel::isHalfPrice() const
{
    // The keys of activity_model are the row ids here; the values are not read.
    return std::ranges::any_of(getData()["activity_model"].entries(), [](const Value::Entry& subject) {
        return rowOrBlank<ActivityTaskModelDetailRow>(checkint(subject.key)).is_special_task;
    });
}

void ActivityItemModel::onRequestRankingData()
{
    RpcCode::onGetActivityRanking(getKey(), {this, &ActivityItemModel::ranked});
}

void ActivityItemModel::ranked(const Value& rows)
{
    // Drops the former rows, and makes a fetched ranking without rows an empty list, distinct from
    // one that was never fetched.
    ranking_.emplace();
    for (const Value::Entry& row : record::entriesOf(rows))
        if (row.value.isMap())
            ranking_->push_back(row.value);
    // Places follow from this order, so checkIsMine relies on it; equal scores stay as the server
    // sent them.
    std::ranges::stable_sort(*ranking_, std::greater(),
                             [](const Value& row) { return row["score"].toInt(); });
    GameEvent::dispatchEvent(ActivityNames::RANKING_FETCHED);
}

std::optional<ActivityItemModel::Place> ActivityItemModel::checkIsMine() const
{
    int64_t place = 0;
    // The place is raised before the comparison, so a match in the third row gives 3. A ranking
    // not yet fetched counts as an empty one.
    for (const Value& row : ranking_.value_or(Value::Items{}))
        if (++place; row["uid"].toText() == UID())
            return Place{row, place};
    return {};
}

} // namespace qv
