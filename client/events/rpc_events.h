#pragma once

#include "client/channel/rpc_code.h"

/// Activities and festivals. Their models send these.
namespace qv::RpcCode
{

void onGetActivityList(Reply done, Http::OnEnd onEnd = {});
void onActivityFirstOpen(const std::string& activity, Reply done);
void onGetActivityRanking(const std::string& activity, Reply done);
/// Both show what the player gets. `done` of the first hears only of a success.
void onGetStageAwards(const std::string& activity, int64_t stage, Reply done);
void onActivityShopBuy(const Value& issue, const std::string& goods, int64_t purchases, Reply done);
/// Brings the festival's models up to date.
void onFestivalGetDataHandle(Reply done);

} // namespace qv::RpcCode
