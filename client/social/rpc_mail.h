#pragma once

#include "client/channel/rpc_code.h"

/// Mail and reports.
namespace qv::RpcCode
{

inline constexpr int mailList = 4; // 1 to 3 are the lists of reports

void onGetMailInfoHandle(int list, Reply done);
void onGetMailReadHandle(const Value& id);
/// Both show what was attached.
void onGetMailRewardHandle(const Value& id, Reply done);
void onGetMailRewardAllHandle(Reply done);
void onGetMailDeleteHandle(const Value& id, Reply done = {});
/// The answer lists those that stay.
void onGetMailDeleteAllHandle(Reply done);
/// The mailbox, for `changes`.
void renewMailbox(OnEnd onEnd);
/// The player has seen the reports of treatments.
void onRemoveTreatSignHandle();

} // namespace qv::RpcCode
