#pragma once

#include "client/channel/rpc_code.h"

/// The tutorial. Only its controller sends these.
namespace qv::RpcCode
{

/// Tells the step that is awaited now, without overlay or toast. The result is `true` when it was taken.
void onGuideNext(int64_t step, Reply done, OnEnd onEnd = {});
/// Fetches and shows the gift of a step.
void guideAddSoldier(Reply done);

} // namespace qv::RpcCode
