#pragma once

#include "client/channel/rpc_code.h"

/// The training hall. `slot`: of its chests, from 1.
namespace qv::RpcCode
{

void onRequestTrainingHallHandle(Reply done);
/// Fetches the defenders of a stage and opens the attack on them. `onFetched` runs just before.
void onRequestTrainingDateHandle(int64_t stage, Callback<> onFetched = {});
/// `places`: in the `payAwards` of a victory, from 1. `done` gets any answer; a refusal is shown.
void onRequestTrainningBuyItemHandle(const std::vector<int64_t>& places, Reply done, OnEnd onEnd);

void onRequestTrainBoxUnlockHandle(int slot, Reply done, bool askHelp = false);
void onRequestTrainBoxCompleteHandle(int slot, Reply done);
void onRequestTrainBoxRewardHandle(int slot, Reply done);

void onStartSaoDang(int64_t stage, int64_t count, Reply done);
/// Shows what they held.
void onSaoDangBuyBoxes(int64_t boxId, int64_t count, Reply done);

} // namespace qv::RpcCode
