#pragma once

#include "client/channel/rpc_code.h"

/// Activities. Their models send these.
namespace qv::RpcCode
{

void onGetActivityList(Reply done, Http::OnEnd onEnd = {});
/// For `changes`.
void renewActivities(OnEnd onEnd);
void onActivityFirstOpen(const std::string& activity, Reply done);
void onGetActivityRanking(const std::string& activity, Reply done);
/// Both show what the player gets. `done` of the first hears only of a success.
void onGetStageAwards(const std::string& activity, int64_t stage, Reply done);
void onActivityShopBuy(const Value& issue, const std::string& goods, int64_t purchases, Reply done,
                       OnEnd onEnd);

} // namespace qv::RpcCode
