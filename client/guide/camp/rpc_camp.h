#pragma once

#include "client/channel/rpc_code.h"

/// What the camp brings. Both show it; `done` runs after a success.
namespace qv::RpcCode
{

void newPlayerGetAward(int64_t task, Reply done);
/// `stage`: of the chests for a number of finished tasks.
void newPlayerGetTotalTaskAward(int64_t stage, Reply done);

} // namespace qv::RpcCode
