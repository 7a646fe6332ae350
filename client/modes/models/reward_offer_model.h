#pragma once

#include "base/geometry.h"
#include "base/value.h"

#include <map>
#include <set>

namespace qv
{

/// One task on the board of bounties.
struct RewardTask {
    enum class State { open = 0, running = 1, finished = 2 };

    static RewardTask of(const Value& record);
    int64_t endTime() const { return start_time + cd_time; }

    std::string name, desc; // keys of texts
    int quality = 0;        // 1, the best, to 6
    bool isForHeroes = false;
    /// For heroes [faction, lowest level]; for soldiers the lowest level, or that by the kinds that may go.
    Value need;
    int64_t need_num = 0;    // heroes, or kinds of soldiers
    int64_t soldier_num = 0; // of each kind
    Value awards;
    int64_t cd_time = 0; // seconds that it takes
    int64_t start_time = 0;
    State task_state = State::open;
    bool is_awards = false; // collected
    Value player_provide;   // who was sent: counts by id
};

/// Of a task's title, and of the name of its quality.
Color bountyQualityColor(int quality);

/// The board of bounties as the server last sent it, with what has happened on it since.
class RewardOfferModel
{
public:
    static RewardOfferModel& getInstance();

    /// Takes those fields of the board that an answer has.
    void takeState(const Value& state);

    /// By their ids.
    const std::map<std::string, RewardTask>& getTaskInfo() const { return tasks_; }
    void setTaskInfo(const Value& tasks);
    /// Takes the new state of those that are on the board.
    void updateTasks(const Value& tasks);
    /// Whose awards wait for him.
    int64_t countFinished() const;
    /// Its time has run out: it counts towards the level, and its heroes have had their day.
    void finishTask(const std::string& id);
    /// Its award was taken, and these follow it.
    void collectTask(const std::string& id, const Value& newTasks);

    /// Those who cannot be sent again today.
    const std::set<int64_t>& getDailyHeros() const { return dailyHeros_; }
    void setDailyTaskNum(int64_t count) { dailyTaskNum_ = count; }
    int64_t getDailyTaskNum() const { return dailyTaskNum_; }
    int64_t getMaxDailyTaskNum() const { return maxDailyTaskNum_; }
    /// Finished so far.
    int64_t getHeroTaskNum() const { return heroTaskNum_; }
    int64_t getSoldierTaskNum() const { return soldierTaskNum_; }
    int64_t getLevel() const;
    /// Of the board's day.
    int64_t getEndTime() const { return endTime_; }
    /// The diamonds for other tasks.
    int64_t getRefreshCredits() const { return refreshCredits_; }

private:
    void addTasks(const Value& tasks);

    std::map<std::string, RewardTask> tasks_;
    std::set<int64_t> dailyHeros_;
    int64_t dailyTaskNum_ = 0;
    int64_t maxDailyTaskNum_ = 0;
    int64_t heroTaskNum_ = 0;
    int64_t soldierTaskNum_ = 0;
    int64_t endTime_ = 0;
    int64_t refreshCredits_ = 0;
};

} // namespace qv
