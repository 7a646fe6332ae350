/*
 * Turns the server's short lists about a goal into its state, texts and awards. One class serves
 * two kinds: a task holds a single row, an achievement a list of phase rows, and whether that list
 * is filled decides the branch taken in most methods. config() hides the difference by giving the
 * row in force, so texts and awards are read the same way for both. The rows are held by pointer
 * and must outlive the model.
 */
#include "client/player/task_model.h"

#include "base/text.h"
#include "client/player/game_user.h"
#include "client/tables/config_help.h"
#include "client/tables/config_items.h"
#include "client/tables/rows/goal_row.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

TaskModel::TaskModel(const TaskRow& row, const Value& info) : task_(&row) { changeInfo(info); }

TaskModel::TaskModel(std::vector<const AchievementRow*> phases, const Value& info)
    : phases_(std::move(phases))
{
    // phases_ is filled by now, and changeInfo() needs that to read the list as an achievement's.
    // Without phases the model would pass for a task, whose row is null here.
    changeInfo(info);
}

void TaskModel::changeInfo(const Value& info)
{
    if (isAchievement()) {
        // Phases count from 1, and phaseRow() uses this number as its index, so a zero must not
        // get through.
        phase_ = std::max<int64_t>(checkint(info[0]), 1);
        count_ = checkint(info[1]);
        state_ = readGoalState(info[2]);
    } else {
        count_ = checkint(info[0]);
        // A task never becomes Complete here; isComplete() works that out from the counts.
        state_ = checkint(info[1]) == 1 ? GoalState::Rewarded : GoalState::Running;
        time_ = checkint(info[2]);
    }
}

void TaskModel::upDateInfo(const Value& info)
{
    // Without a list there is no next phase to go on to, so phase and count stay and only the
    // state changes.
    if (isAchievement() && info.isList())
        changeInfo(info);
    else
        state_ = GoalState::Rewarded;
}

const AchievementRow& TaskModel::phaseRow() const { return *atLevel(phases_, phase_); }

int64_t TaskModel::id() const { return isAchievement() ? phaseRow().classify : task_->number; }

const GoalRow& TaskModel::config() const
{
    if (isAchievement())
        return phaseRow();
    return *task_;
}

const std::string& TaskModel::taskType() const { return config().actionType; }

bool TaskModel::isCumulative() const { return isAchievement() && phaseRow().statistics; }

int64_t TaskModel::getCompleteNeedNum() const
{
    // The task of completing all others takes its target from the player's tally, not from its
    // row.
    return !isAchievement() && isAll() ? ownPlayer().getTaskOfAllHandle().target : config().actionNum.at(1);
}

bool TaskModel::isComplete() const
{
    // For an achievement the state sent by the server decides, for a task the count against the
    // target. The task of all others is measured by the player's tally instead of its own count.
    if (isAchievement())
        return state_ == GoalState::Complete;
    const Progress progress = isAll() ? ownPlayer().getTaskOfAllHandle() : getCurrent();
    return progress.count >= progress.target;
}

int64_t TaskModel::getStarNum() const
{
    if (!isAchievement())
        return 0;
    // A running phase is not yet done: phase 3 gives 2 while running, and 3 once complete or
    // rewarded.
    return state_ == GoalState::Running ? phase_ - 1 : phase_;
}

std::optional<int> TaskModel::getLeave() const
{
    return config().leave != 0 ? std::optional(config().leave) : std::nullopt;
}

std::string TaskModel::getNameTaskName() const
{
    return formatText(getTipStr(config().name), isAchievement() ? phase_ : count_);
}

std::string TaskModel::getNameTaskDesc() const
{
    const PerLevel<int>& figures = config().actionNum;
    const std::string text = getTipStr(config().info);
    // Figures without levels fill the text's own format, with thousands separated. Otherwise the
    // first two levels replace the marks #value1# and #value2#.
    if (figures.levels() == 0)
        return formatText(text, withThousands(figures.at(1)));
    return replaceAll(replaceAll(text, "#value1#", concat(figures.at(1))), "#value2#", concat(figures.at(2)));
}

Awards TaskModel::getAwardItems() const
{
    const GoalRow& row = config();
    Awards items{
        {"money", row.awardMoney},  {"wood", row.awardWood}, {"credits", row.awardCredits},
        {"prestige", row.prestige}, {"exp", row.awardExp},   {"score", task_ ? task_->score : 0},
    };
    // Only the fixed kinds are filtered, since the row's items are added afterwards. An
    // achievement has no task row, so its score is 0 and drops out here.
    std::erase_if(items, [](const Award& item) { return item.count <= 0; });
    for (const Award& award : row.awardItem)
        items.push_back({award.thing, award.count});
    return items;
}

Value TaskModel::awardTreat() const
{
    Value shown = Value::list();
    for (const auto& [key, num] : getAwardItems()) {
        const auto add = [&, count = num](const Value& id, const std::string& name) {
            shown.push(Value::map({{"id", id}, {"name", name}, {"value", count}}));
        };
        // Money is shown under the id "coin"; the other kinds keep their key.
        if (key == "money")
            add("coin", getTipStr(1148));
        else if (key == "prestige")
            add(key, getTipStr(2677));
        else if (key == "score")
            add(key, getTipStr("task_1000"));
        else
            add(key, ConfigHelp::getConfigName(key));
    }
    return shown;
}

GoalState readGoalState(const Value& state)
{
    const int64_t number = checkint(state);
    // Any number but 1 and 2 counts as Running, so the cast cannot leave the enum.
    return number == 1 || number == 2 ? static_cast<GoalState>(number) : GoalState::Running;
}

} // namespace qv
