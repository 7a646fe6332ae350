#pragma once

#include "client/channel/rpc_code.h"

/// Slaves and their owners.
namespace qv::RpcCode
{

/// The question about the slaves' rewards is not asked again today.
void onRequestsetSlaveGetRewardAlertHandle();
/// Asks after slaves whose time is up, and takes their cages anew.
void onRequestSlaveCheceHandle();
/// Steals soldiers of one kind in the city that is being visited; the answer's `awards` tell how many.
void onStealSoldierCode(const std::string& uid, int64_t soldierId, Reply done);
/// The attacks on the own city: {reports, newReports}.
void onRequestAttackerDateHandle(Reply done);

/// The player has seen a hint; the record knows it at once.
void slaveGuideSign(int64_t sign, int64_t value);

} // namespace qv::RpcCode
