#pragma once

#include "client/channel/rpc_code.h"

/// Slaves and their owners.
namespace qv::RpcCode
{

/// The question about the slaves' rewards is not asked again today.
void onRequestsetSlaveGetRewardAlertHandle();

} // namespace qv::RpcCode
