#pragma once

#include "client/channel/rpc_code.h"

#include <string>

namespace qv::GameEvent
{
/// {dataList}: all that onSocialGetCode answers, fetched anew after a lost or refused command.
inline constexpr std::string_view EVENT_FRIENDS_RENEWED = "EVENT_FRIENDS_RENEWED";
} // namespace qv::GameEvent

/// Friends and their requests.
namespace qv::RpcCode
{

/// Friends, requests and recommended players, with the day's chests.
void onSocialGetCode(Reply done);
/// Only the `friendList`.
void onFriendGetCode(Reply done);
/// The answer's `player_list`: whose names hold that word, or whose id it is.
void onSocialSearchCode(const std::string& word, Reply done);

/// The answer's `state` is 0 when the other player has asked first.
void onSocialApplyFriendCode(const Value& uid, Reply done);
void onSocialAgreeCode(const Value& uid);
void onSocialRefuseCode(const Value::Items& uids);
void onSocialDeleteFirendCode(const Value& uid);
/// Opens the chest in a friend's city and shows what it held; without a uid, those of all friends.
void onFriendBoxCode(const Value& uid = {}, Reply done = {});

} // namespace qv::RpcCode
