/*
 * Turns the server's pushes into the player's tasks, achievements, level goals and camp goals, and
 * counts from them what is done or claimable. Pushes of a whole set rebuild a map, and pushes by
 * id touch one entry. Tasks and achievements are models tied to table rows, so an id without a
 * model is passed over, while level and camp progress is plain data that any id may create.
 * addToTaskCompleteList judges completion by the models, so a change must be applied to them
 * before it is noted there.
 */
#include "client/player/record/goals.h"

#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event_names.h"
#include "client/runtime/start/start_up.h"
#include "client/tables/current.h"
#include "client/tables/rows/goal_row.h"
#include "client/tables/rows/player_level_row.h"

#include <algorithm>

namespace qv::record
{

namespace
{
/// The kinds of pushed changes that get a notice.
constexpr int achievementsChanged = 0;
constexpr int tasksChanged = 1;

/// Nothing is shared from the builds of stores.
bool isOffered(const GoalRow& row) { return !row.isHide && (!row.share || CHANNEL_ID().empty()); }

// The pointer leads into the map itself. Other insertions leave it valid, but the clear() in
// setCurTask or setAchievement ends it, so it must not be kept across a new set.
TaskModel* taskIn(Goals::Tasks& tasks, int64_t id)
{
    const auto found = tasks.find(id);
    return found == tasks.end() ? nullptr : &found->second;
}

// When several tasks share the type, the one with the lowest id is returned, as the map is walked
// in order of ids.
const TaskModel* taskOfType(const Goals::Tasks& tasks, std::string_view type)
{
    for (const auto& [id, task] : tasks)
        if (task.taskType() == type)
            return &task;
    return nullptr;
}

int64_t claimableOf(const Goals::Tasks& tasks)
{
    return std::ranges::count_if(tasks, [](const auto& task) { return task.second.isCanReward(); });
}

GoalProgress readProgress(const Value& pair) { return {checkint(pair[0]), readGoalState(pair[1])}; }

// Starts from an empty map, so assigning the result also drops entries that the push no longer
// names.
std::map<int64_t, GoalProgress> readProgresses(const Value& byId)
{
    std::map<int64_t, GoalProgress> all;
    for (const auto& [id, pair] : entriesOf(byId))
        all[checkint(id)] = readProgress(pair);
    return all;
}
} // namespace

TaskModel* Goals::getCurTaskById(int64_t id) { return taskIn(curTask_, id); }

// Ids that the table lacks or that are not offered get no model. The events come after the loop,
// so that whoever reads the tasks on hearing them finds the new set.
void Goals::setCurTask(const Value& byId)
{
    curTask_.clear();
    for (const auto& [id, progress] : entriesOf(byId))
        if (const TaskRow* row = tableOf<TaskRow>().find(id); row && isOffered(*row))
            curTask_.try_emplace(row->number, *row, progress);
    announce(GameEvent::EVENT_TASK_CHANGE_REFRESH);
    announce(GameEvent::EVENT_TASK_CHANGE_NUM);
}

// Announces nothing itself, unlike setCurTask.
void Goals::setCurTaskById(int64_t id, const Value& progress)
{
    if (TaskModel* task = getCurTaskById(id))
        task->changeInfo(progress);
}

int64_t Goals::geCurTaskCanRewardNum() const { return claimableOf(curTask_); }

// With five tasks, one of them the task for all and two of the others complete, this gives a count
// of 2 and a target of 4.
TaskModel::Progress Goals::getTaskOfAllHandle() const
{
    TaskModel::Progress all;
    for (const auto& [id, task] : curTask_)
        if (!task.isAll()) {
            ++all.target;
            all.count += task.isComplete() ? 1 : 0;
        }
    return all;
}

TaskModel* Goals::getAchievementById(int64_t id) { return taskIn(achievement_, id); }

// Rows that share a classify become one achievement, whose id is that classify and not a row's
// number. Rows of classify 7 with phases 2, 1 and 3 make one model under id 7, with its phases in
// the order 1, 2, 3. The faction is read here once, so nation_id must be set before; a later
// change does not regroup the rows.
void Goals::setAchievement(const Value& byId)
{
    const std::string faction = user().faction();
    std::map<int64_t, std::vector<const AchievementRow*>> groups;
    for (const AchievementRow& row : tableOf<AchievementRow>())
        if (isOffered(row) && (row.faction.empty() || row.faction == faction))
            groups[row.classify].push_back(&row);

    const std::map<std::string, Value> progress = readByKey(byId);
    achievement_.clear();
    // Each group gets its model even when the push has no progress for it, so achievements not yet
    // begun are held too.
    for (auto& [id, phases] : groups) {
        std::ranges::sort(phases, {}, &AchievementRow::phase);
        achievement_.try_emplace(id, std::move(phases), entryOr(progress, std::to_string(id)));
    }
}

void Goals::setAchievementById(int64_t id, const Value& progress)
{
    if (TaskModel* achievement = getAchievementById(id))
        achievement->changeInfo(progress);
}

int64_t Goals::getAchievementCanRewardNum() const { return claimableOf(achievement_); }

const TaskModel* Goals::getBattleShareTask() const { return taskOfType(curTask_, "battle_share"); }

const TaskModel* Goals::getJoinSociatyTask() const { return taskOfType(achievement_, "join_sociaty"); }

// [0, {"7": ...}] looks at achievement 7, and [1, [0, {"12": ...}]] at task 12. [1, [1, ...]]
// carries all tasks and gives no notice.
void Goals::addToTaskCompleteList(const Value& change)
{
    // A missing kind becomes -1, which matches neither constant; 0 would pass for achievements.
    const int64_t kind = change[0].isNone() ? -1 : checkint(change[0]);
    const Value& payload = change[1]; // of tasks: [1 when these are all, progress by id]
    // The flag is read only for tasks, since the payload of achievements is the progress by id
    // itself.
    const bool ofSomeTasks = kind == tasksChanged && checkint(payload[0]) != 1;
    if (!ofSomeTasks && kind != achievementsChanged)
        return;
    const std::map<std::string, Value> changed = readByKey(ofSomeTasks ? payload[1] : payload);
    for (const auto& [id, task] : ofSomeTasks ? curTask_ : achievement_)
        if (changed.contains(std::to_string(id)) && task.isComplete()) {
            // An id waits in the list once at most, but can be noted again after it has been
            // removed.
            if (!std::ranges::count(taskCompleteList_, id))
                taskCompleteList_.push_back(id);
            return; // one notice for one change
        }
}

// Only looks at the front; the notice stays until removeTaskCompleteListFristId takes it off.
std::optional<int64_t> Goals::getTaskCompleteListFristId() const
{
    return taskCompleteList_.empty() ? std::nullopt : std::optional(taskCompleteList_.front());
}

void Goals::removeTaskCompleteListFristId()
{
    // pop_front on an empty deque is undefined behaviour.
    if (!taskCompleteList_.empty())
        taskCompleteList_.pop_front();
}

void Goals::setTaskScore(int64_t score)
{
    // Going from 40 to 55 keeps 40 as the old count, a difference of 15. Setting 55 again leaves
    // that difference as it is.
    taskScore.set(score);
    announce(GameEvent::GAME_QV_CHANGE_ACTIVE);
}

// Nothing means that no progress is held for the level, which differs from a task that is still
// running.
std::optional<GoalProgress> Goals::getLevelTaskByLevel(int64_t level) const
{
    return levelTask_.contains(level) ? std::optional(levelTask_.at(level)) : std::nullopt;
}

void Goals::setLevelTask(const Value& byLevel) { levelTask_ = readProgresses(byLevel); }

void Goals::setLevelTaskById(int64_t level, const Value& progress)
{
    levelTask_[level] = readProgress(progress);
}

void Goals::setPlayerLevelAward(const Value& levels) { player_level_award_ = readNumberSet(levels); }

// A level can count twice, for its completed task and for its untaken award. At player level 3,
// with awards on levels 1 to 3, only that of level 1 taken and only the task of level 2 complete,
// the result is 3.
int64_t Goals::geLevelTaskAndPlayerLevelAwardNum() const
{
    int64_t count = 0;
    for (const PlayerLevelRow& level : tableOf<PlayerLevelRow>()) {
        // Stopping here relies on the table giving its levels in ascending order.
        if (level.number > user().getLevel())
            break;
        if (entryOr(levelTask_, level.number).state == GoalState::Complete)
            ++count;
        if (!level.awardItem.empty() && !getPlayerLevelAwardByLevel(level.number))
            ++count;
    }
    return count;
}

// Only the keys that are present replace what is held: {"dayNum": 3} moves the day and keeps the
// tasks. An empty push hides the camp but leaves its data, so the counts below still answer from
// it.
void Goals::setTrainingCampData(const Value& camp)
{
    camp_.isShown = !camp.entries().empty();
    if (camp.has("campTask"))
        camp_.tasks = readProgresses(camp["campTask"]);
    if (camp.has("campTaskAwards"))
        camp_.awardsTaken = readMarked(camp["campTaskAwards"]);
    if (camp.has("dayNum"))
        camp_.dayNum = checkint(camp["dayNum"]);
    if (camp.has("endTime"))
        camp_.endTime = checkint(camp["endTime"]);
    if (camp.has("resetTime"))
        camp_.resetTime = checkint(camp["resetTime"]);
    announce(camp_.isShown ? GameEvent::GAME_QV_NEW_PLAYER_TASK_CHANGE
                           : GameEvent::GAME_QV_NEW_PLAYER_TASK_ISVISIBLE);
}

void Goals::setTrainingCampTaskById(int64_t id, const Value& progress)
{
    camp_.tasks[id] = readProgress(progress);
    announce(GameEvent::GAME_QV_NEW_PLAYER_TASK_CHANGE);
}

// Any state but Running counts, so this includes the tasks that getTrainingCampNotGetAwards
// counts.
int64_t Goals::getTrainingCampFinishTaskNum() const
{
    return std::ranges::count_if(camp_.tasks,
                                 [](const auto& task) { return task.second.state != GoalState::Running; });
}

int64_t Goals::getTrainingCampNotGetAwards() const
{
    return std::ranges::count_if(camp_.tasks,
                                 [](const auto& task) { return task.second.state == GoalState::Complete; });
}

} // namespace qv::record
