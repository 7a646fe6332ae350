/*
 * Keeps the board of bounties: its tasks by id, the heroes used today and the counts from which
 * the level follows. Server records become RewardTask values in RewardTask::of, whether they
 * arrive with the whole board, as updates or as new tasks. Between answers the model moves on by
 * itself: finishTask ends a running task and counts it, and collectTask then replaces it with
 * those that follow.
 */
#include "client/modes/models/reward_offer_model.h"

#include "client/player/record/reading.h"
#include "client/rules/bounties.h"
#include "client/rules/figure.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"
#include "client/runtime/values/records.h"
#include "client/tables/per_level.h"

#include <algorithm>

namespace qv
{

// Values beyond the known range are drawn back into it: a quality of 0 becomes 1 and one of 9
// becomes 6, while a state above 2 is read as finished.
RewardTask RewardTask::of(const Value& record)
{
    return {.name = record["name"].toText(),
            .desc = record["desc"].toText(),
            .quality = static_cast<int>(std::clamp<int64_t>(record["quality"].toInt(), 1, 6)),
            .isForHeroes = record["task_type"].toInt() == 1,
            .need = record["need"],
            .need_num = figureOf(record["need_num"]),
            .soldier_num = figureOf(record["soldier_num"]),
            .awards = record["awards"],
            .cd_time = figureOf(record["cd_time"]),
            .start_time = figureOf(record["start_time"]),
            .task_state = static_cast<State>(std::min<int64_t>(figureOf(record["task_state"]), 2)),
            .is_awards = record["is_awards"].toInt() == 1,
            .player_provide = record["player_provide"]};
}

Color bountyQualityColor(int quality)
{
    // Six colours, as many as the qualities that RewardTask::of lets through.
    static const std::vector<Color> colors{{224, 68, 46},  {245, 194, 72}, {162, 41, 227},
                                           {77, 148, 230}, {99, 225, 61},  {255, 255, 255}};
    return atLevel(colors, quality);
}

RewardOfferModel& RewardOfferModel::getInstance() { return session().get<RewardOfferModel>(); }

void RewardOfferModel::takeState(const Value& state)
{
    if (state.has("taskInfo"))
        setTaskInfo(state["taskInfo"]);
    // The heroes are cleared only when the answer has the field. An empty list thus frees them
    // all, while an answer without it changes nothing.
    if (state.has("dailyHeros"))
        dailyHeros_.clear();
    for (const Value& hero : state["dailyHeros"].items())
        dailyHeros_.insert(hero.toInt());
    takeIfGiven(dailyTaskNum_, state["dailyTaskNum"]);
    takeIfGiven(maxDailyTaskNum_, state["maxDailyTaskNum"]);
    takeIfGiven(heroTaskNum_, state["heroTaskNum"]);
    takeIfGiven(soldierTaskNum_, state["soldierTaskNum"]);
    takeIfGiven(endTime_, state["resetTime"]);
    takeIfGiven(refreshCredits_, state["refreshCredits"]);
}

void RewardOfferModel::setTaskInfo(const Value& tasks)
{
    tasks_.clear();
    addTasks(tasks);
}

void RewardOfferModel::addTasks(const Value& tasks)
{
    for (const auto& [id, task] : record::entriesOf(tasks))
        tasks_[id] = RewardTask::of(task);
}

void RewardOfferModel::updateTasks(const Value& tasks)
{
    for (const auto& [id, task] : record::entriesOf(tasks))
        if (tasks_.contains(id))
            tasks_[id] = RewardTask::of(task);
}

int64_t RewardOfferModel::countFinished() const
{
    return std::ranges::count_if(tasks_, [](const auto& entry) {
        const RewardTask& task = entry.second;
        // A running task counts as soon as its time is up, even before finishTask is called: one
        // begun at 1000 that takes 600 seconds counts from server time 1600 on.
        return task.task_state == RewardTask::State::finished ||
               (task.task_state == RewardTask::State::running && task.endTime() <= SERVERTIME());
    });
}

void RewardOfferModel::finishTask(const std::string& id)
{
    const auto found = tasks_.find(id);
    // Only a running task passes, so a second call for the same id does not count it twice.
    if (found == tasks_.end() || found->second.task_state != RewardTask::State::running)
        return;
    RewardTask& task = found->second;
    task.task_state = RewardTask::State::finished;
    // The conditional picks the counter itself and not a copy, so the increment changes the
    // member.
    ++(task.isForHeroes ? heroTaskNum_ : soldierTaskNum_);
    if (task.isForHeroes)
        for (const Value::Entry& hero : task.player_provide.entries())
            dailyHeros_.insert(checkint(hero.key));
}

void RewardOfferModel::collectTask(const std::string& id, const Value& newTasks)
{
    // The old task goes first, so that a new one under the same id would stay.
    tasks_.erase(id);
    addTasks(newTasks);
}

// Worked out anew from both counts at each call, so finishTask has no stored level to update.
int64_t RewardOfferModel::getLevel() const { return bountyLevelOf(heroTaskNum_, soldierTaskNum_); }

} // namespace qv
