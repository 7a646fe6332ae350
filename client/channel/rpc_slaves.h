#pragma once

#include "client/channel/rpc_code.h"

/// Slaves and their owners.
namespace qv::RpcCode
{

/// The question about the slaves' rewards is not asked again today.
void onRequestsetSlaveGetRewardAlertHandle();

/// The player has seen a hint; the record knows it at once.
void slaveGuideSign(int64_t sign, int64_t value);

} // namespace qv::RpcCode
