#pragma once

#include "base/value.h"
#include "client/tables/award.h"

#include <optional>
#include <string>
#include <vector>

namespace qv
{

struct AchievementRow;
struct GoalRow;
struct TaskRow;

/// How far a goal has come; the server counts.
enum class GoalState { Running = 0, Complete = 1, Rewarded = 2 };
GoalState readGoalState(const Value& state);

/// A task of the day, or an achievement with all its phases.
class TaskModel
{
public:
    /// `info`: [count, 1 when rewarded, time].
    TaskModel(const TaskRow& row, const Value& info);
    /// `phases`: at least one, in their order. `info`: [phase, count, state]; nothing for one not yet begun.
    TaskModel(std::vector<const AchievementRow*> phases, const Value& info);

    void changeInfo(const Value& info);
    /// The reward was taken; an achievement goes on as `info` says.
    void upDateInfo(const Value& info);

    /// Of the task, or the `classify` of the achievement.
    int64_t id() const;
    /// Of the phase that it is in.
    const GoalRow& config() const;
    bool isAchievement() const { return !phases_.empty(); }
    const std::string& taskType() const;
    /// The task of completing all the others.
    bool isAll() const { return taskType() == "all"; }
    /// Goes on counting when its reward is taken.
    bool isCumulative() const;

    struct Progress {
        int64_t count = 0;
        int64_t target = 0;
    };
    Progress getCurrent() const { return {count_, getCompleteNeedNum()}; }
    int64_t getCompleteNeedNum() const;
    bool isComplete() const;
    bool isReward() const { return state_ == GoalState::Rewarded; }
    bool isCanReward() const { return isComplete() && !isReward(); }
    /// Phases done, and all of them.
    int64_t getStarNum() const;
    int64_t getPhaseNum() const { return std::ssize(phases_); }
    /// Orders the tasks that are done.
    int64_t getTime() const { return time_; }
    /// Where its button leads.
    std::optional<int> getLeave() const;

    std::string getNameTaskName() const;
    std::string getNameTaskDesc() const;

    /// Of "money", "wood", "credits", "prestige", "exp", "score" and items.
    Awards getAwardItems() const;
    /// The same for the reward display: a list of {id, name, value}.
    Value awardTreat() const;

private:
    const AchievementRow& phaseRow() const;

    const TaskRow* task_ = nullptr;
    std::vector<const AchievementRow*> phases_;
    int64_t phase_ = 1;
    int64_t count_ = 0;
    int64_t time_ = 0;
    GoalState state_ = GoalState::Running;
};

} // namespace qv
