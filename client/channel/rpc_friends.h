#pragma once

#include "client/channel/rpc_code.h"

/// Friends and their requests.
namespace qv::RpcCode
{

/// The answer's `state` is 0 when the other player has asked first.
void onSocialApplyFriendCode(const Value& uid, Reply done);
void onSocialAgreeCode(const Value& uid);
void onSocialRefuseCode(const Value::Items& uids);
void onSocialDeleteFirendCode(const Value& uid);
/// Opens the chest in a friend's city and shows what it held; without a uid, those of all friends.
void onFriendBoxCode(const Value& uid = {}, Reply done = {});

} // namespace qv::RpcCode
