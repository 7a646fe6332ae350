#pragma once

#include "client/channel/rpc_code.h"

/// Commands that fill the models of the hero town and of the bounties.
namespace qv::RpcCode
{

void enterHeroTownView(Reply done);
/// The new run stands in the answer's `data`.
void heroTownSelectDiffict(int64_t difficulty, Reply done);
/// Fetches the offers; `show` also lets their button appear.
void getHeroTownGiftOrBuyItem(Reply done, bool show = false);

void onEnterRewardOffer(Reply done, OnEnd onEnd = {});
/// `units`: counts by id.
void onAcceptRewardTask(const std::string& taskId, const Value& units, Reply done);
void ongetRewardTaskAwards(const std::string& taskId, Reply done);
void onRewardOffTaskRefresh(Reply done);

} // namespace qv::RpcCode
