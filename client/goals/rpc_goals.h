#pragma once

#include "client/channel/rpc_code.h"

/// What waits for reached goals. All show what they bring; `done` runs after a success.
namespace qv::RpcCode
{

void getEveryDayTask(int64_t task, Reply done);
void getAchiTask(int64_t achievement, Reply done);
/// Fetches all tasks and achievements anew, in the background.
void getTaskInfo(Reply done);

void rewardPlayerLevelAward(int64_t level, Reply done);
void rewardLevelTaskAward(int64_t level, Reply done);

/// `tier`: of the player's track.
void getSeasonAward(int64_t tier, Reply done);
void getHeroSeasonAward(int64_t hero, int64_t tier, Reply done);
/// He has seen the celebration of these stages; 0 for none of his own.
void seasonStageSign(int64_t stage, const std::map<int64_t, int64_t>& stageByHero);
/// He has seen what the end of a season has left him.
void seasonResetSign();

} // namespace qv::RpcCode
