#pragma once

#include "client/player/record/gaining.h"
#include "client/player/record/part.h"
#include "client/player/task_model.h"

#include <deque>
#include <map>
#include <optional>
#include <set>

namespace qv::record
{

/// Of a level's task or one of the camp.
struct GoalProgress {
    int64_t count = 0;
    GoalState state = GoalState::Running;
};

/// Tasks of the day, achievements, the goals of levels, and the camp of the first days. Progress comes in the
/// server's forms, see TaskModel; an id that is not held is ignored.
class Goals : public Part<Goals>
{
public:
    using Tasks = std::map<int64_t, TaskModel>;

    const Tasks& getCurTask() const { return curTask_; }
    TaskModel* getCurTaskById(int64_t id);
    void setCurTask(const Value& byId);
    void setCurTaskById(int64_t id, const Value& progress);
    int64_t geCurTaskCanRewardNum() const;
    /// How many are complete and how many there are, without the task of completing them all.
    TaskModel::Progress getTaskOfAllHandle() const;

    const Tasks& getAchievement() const { return achievement_; }
    TaskModel* getAchievementById(int64_t id);
    void setAchievement(const Value& byId);
    void setAchievementById(int64_t id, const Value& progress);
    int64_t getAchievementCanRewardNum() const;

    /// The goals of sharing a battle and of joining a guild; nullptr when he has none.
    const TaskModel* getBattleShareTask() const;
    const TaskModel* getJoinSociatyTask() const;

    /// Notes what a pushed change, [kind, payload], has completed, for the notice that tells the player.
    void addToTaskCompleteList(const Value& change);
    std::optional<int64_t> getTaskCompleteListFristId() const;
    void removeTaskCompleteListFristId();

    // --- the chest of the week -----------------------------------------------------------------------------
    int64_t getTaskScore() const { return taskScore.count; }
    int64_t getTaskScoreDifference() const { return taskScore.difference(); }
    void setTaskScore(int64_t score);

    Gaining taskScore;
    int64_t need_score = 0;
    int64_t weekResetTime = 0;
    Value awards;
    bool isAwardWeekly = false; // they have been taken
    Value dailyTaskLog;

    // --- levels --------------------------------------------------------------------------------------------
    const std::map<int64_t, GoalProgress>& getLevelTask() const { return levelTask_; }
    std::optional<GoalProgress> getLevelTaskByLevel(int64_t level) const;
    void setLevelTask(const Value& byLevel);
    void setLevelTaskById(int64_t level, const Value& progress);
    /// The levels whose award he has taken.
    const std::set<int64_t>& getPlayerLevelAward() const { return player_level_award_; }
    bool getPlayerLevelAwardByLevel(int64_t level) const { return player_level_award_.contains(level); }
    void setPlayerLevelAward(const Value& levels);
    /// What can be claimed of both.
    int64_t geLevelTaskAndPlayerLevelAwardNum() const;

    Value levelAwards; // of the latest push

    // --- the camp ------------------------------------------------------------------------------------------
    struct Camp {
        bool isShown = false;
        std::map<int64_t, GoalProgress> tasks;
        std::set<int64_t> awardsTaken; // those for a number of tasks
        int64_t dayNum = 1;
        int64_t endTime = 0;
        int64_t resetTime = 0;
    };
    const Camp& getTrainingCamp() const { return camp_; }
    bool getTrainingCampIsShow() const { return camp_.isShown; }
    /// From the server's `trainingCamp`; an empty one hides the camp.
    void setTrainingCampData(const Value& camp);
    void setTrainingCampTaskById(int64_t id, const Value& progress);
    void setcampTaskAwardsById(int64_t id) { camp_.awardsTaken.insert(id); }
    /// Tasks that are done; those of them whose award waits.
    int64_t getTrainingCampFinishTaskNum() const;
    int64_t getTrainingCampNotGetAwards() const;

private:
    Tasks curTask_;
    Tasks achievement_;
    std::deque<int64_t> taskCompleteList_;
    std::map<int64_t, GoalProgress> levelTask_;
    std::set<int64_t> player_level_award_;
    Camp camp_;
};

} // namespace qv::record
