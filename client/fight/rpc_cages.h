#pragma once

#include "client/channel/rpc_code.h"

/// What an owner does with his slaves and their keys, and a slave for his freedom. `done` runs on success.
namespace qv::RpcCode
{

/// `isGuide`: for nothing, as the guide shows it.
void onRequestSlaveSpeedFinishHandle(const std::string& uid, Reply done, bool isGuide = false);
void onRequestSlaveReleaseHandle(const std::string& uid, Reply done);
/// Shows the reward too.
void onRequestSlaveGetRewardHandle(int64_t cageId, Reply done);

enum RansomVerdict { ransomPaid = 1, ransomRefused, ransomTooDear };
/// `answered` gets any result; its `ret` is the verdict.
void onRequestSlaveRansomHandle(Reply answered);

/// Also takes the hourly keys that are due.
void onGetSlaveBoxCode(Reply done, OnEnd onEnd = {});
/// Shows what was in them too.
void onOpenSlaveBoxCode(int64_t count, Reply done = {});

} // namespace qv::RpcCode
