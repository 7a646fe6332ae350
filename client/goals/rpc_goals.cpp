/*
 * Sends the claims for reached goals and writes the answers into the player's data. The claims
 * share one path: claim() posts the command, and a granted answer is stored, shown as rewards and
 * then announced by events. Each function only adds its command, its data and how its answer is
 * stored. Fetching the tasks anew and the two signs for things seen go past claim(), since they
 * bring no rewards.
 */
#include "client/goals/rpc_goals.h"

#include "client/channel/codec/command_codes.h"
#include "client/channel/question.h"
#include "client/channel/rpc_change.h"
#include "client/player/game_user.h"
#include "client/player/record/reading.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/awards.h"

namespace qv
{

namespace
{

using namespace GameEvent;
using Apply = std::function<void(const Value&)>;

/// The rewards are shown, so the purses change when they have flown there.
void claim(int command, const Value& data, const Apply& store, const RpcCode::Reply& done,
           const std::vector<Http::Fetch>& changes = {}, bool (*isGranted)(const Value&) = RpcCode::succeeded)
{
    // Storing comes first, so that whoever listens to the events already reads the new state.
    // `store` is copied because the answer arrives after this function has returned.
    const auto apply = [store](const Value& answer) {
        store(answer);
        showAwardsAndBoxAwards(answer);
        dispatchEvent(EVENT_TASK_CHANGE);
        dispatchEvent(EVENT_TASK_CHANGE_NUM);
    };
    Http::post(command, data,
               {.onlyIf = isGranted, .apply = apply, .changes = changes, .reply = done, .isAlertPiao = true});
}

} // namespace

void RpcCode::getEveryDayTask(int64_t task, Reply done)
{
    const auto claimed = [task](const Value& answer) {
        // Looked up again by id when the answer is there, since the tasks may have been replaced
        // in the meantime.
        if (TaskModel* model = ownPlayer().getCurTaskById(task))
            model->upDateInfo({});
        // An answer without a score leaves the old one standing.
        if (answer.has("taskScore"))
            ownPlayer().setTaskScore(checkint(answer["taskScore"]));
    };
    claim(ACT_EVERYDAY_TASK_CODE, Value::map({{"taskId", task}}), claimed, done);
}

void RpcCode::getAchiTask(int64_t achievement, Reply done)
{
    const auto claimed = [achievement](const Value& answer) {
        if (TaskModel* model = ownPlayer().getAchievementById(achievement))
            model->upDateInfo(answer["achievementItem"]);
    };
    claim(ACT_ACHI_TASK_CODE, Value::map({{"classifyId", achievement}}), claimed, done);
}

void RpcCode::getTaskInfo(Reply done)
{
    // Both lists are replaced together. An answer without "achievement" is not applied, so neither
    // list is lost to it.
    const auto take = [](const Value& answer) {
        ownPlayer().setCurTask(answer["curTask"]);
        ownPlayer().setAchievement(answer["achievement"]);
    };
    Http::ask(ACT_PLAYER_TASK_CODE, Value::map(),
              {.onlyIf = [](const Value& answer) { return answer.has("achievement"); },
               .apply = take,
               .reply = done,
               .showLoading = false});
}

void RpcCode::rewardPlayerLevelAward(int64_t level, Reply done)
{
    // The answer holds the taken awards of all levels, so `level` is not needed here, unlike for
    // the goal of a level below.
    const auto claimed = [](const Value& answer) {
        if (answer.has("player_level_award"))
            ownPlayer().setPlayerLevelAward(answer["player_level_award"]);
    };
    claim(ACT_REWARD_PLAYER_LEVEL_AWARD, Value::map({{"level", level}}), claimed, done, {}, notRefused);
}

void RpcCode::rewardLevelTaskAward(int64_t level, Reply done)
{
    const auto claimed = [level](const Value& answer) {
        // Only the entry of this level is replaced.
        if (answer.has("levelTask"))
            ownPlayer().setLevelTaskById(level, answer["levelTask"]);
    };
    claim(ACT_REWARD_LEVEL_TASK_AWARD, Value::map({{"level", level}}), claimed, done, {}, notRefused);
}

void RpcCode::getSeasonAward(int64_t tier, Reply done)
{
    const auto claimed = [](const Value& answer) {
        // The whole set of claimed tiers is replaced, and the season gets an event of its own
        // before the two that claim() sends.
        ownPlayer().activity_awards = record::readMarked(answer["activity_awards"]);
        dispatchEvent(EVENT_SEASON_CHANGE_AWARD);
    };
    claim(ACT_SEASON_GET_AWARD, Value::map({{"id", tier}}), claimed, done, {renewSeason});
}

void RpcCode::getHeroSeasonAward(int64_t hero, int64_t tier, Reply done)
{
    const auto claimed = [](const Value& answer) {
        ownPlayer().setHeroAwardState(answer["hero_activity_awards"]);
    };
    claim(ACT_HERO_SEASON_GET_AWARD, Value::map({{"hid", hero}, {"id", tier}}), claimed, done, {renewSeason});
}

void RpcCode::seasonStageSign(int64_t stage, const std::map<int64_t, int64_t>& stageByHero)
{
    Value data = Value::map(), heroes = Value::map();
    // The keys of the map are texts: hero 40001 at stage 2 becomes "40001": 2.
    for (const auto& [hero, his] : stageByHero)
        heroes.set(std::to_string(hero), his);
    // A stage of 0 and an empty map of heroes are left out, so the server gets only what was
    // really seen.
    if (stage != 0)
        data.set("stageId", stage);
    if (!heroes.empty())
        data.set("heroStage", heroes);
    Http::post(ACT_SEASON_STAGE_SIGN, data, {.showLoading = false});
}

void RpcCode::seasonResetSign() { Http::post(ACT_SEASON_RESET_SIGN, Value::map(), {.showLoading = false}); }

} // namespace qv
