#pragma once

#include "client/channel/rpc_code.h"

/// The tutorial. Only its controller sends these.
namespace qv::RpcCode
{

/// Tells the step that is awaited now, without a toast. The result is `true` when it was taken.
void onGuideNext(int64_t step, Reply done, OnEnd onEnd, bool showLoading);
/// Fetches the gift of the step that was told last: `awards` or `soldierList`, neither when he has it
/// already.
void guideAddSoldier(Reply done, OnEnd onEnd);

} // namespace qv::RpcCode
