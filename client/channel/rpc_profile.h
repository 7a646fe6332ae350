#pragma once

#include "client/channel/rpc_code.h"

#include <string>

/// How a player appears to others. After a change `done` runs only on success, when the record has it.
namespace qv::RpcCode
{

/// The page of any player.
void onPlayerInfoHandle(const Value& uid, Reply done);

/// The answer has `name` and `name_change_num`. See renamePrice().
void onChangeNameClickHandle(const std::string& name, Reply done);
/// The first name of a new player.
void onSetNameClickHandle(const std::string& name, Reply done, OnEnd onEnd = {});
/// The answer has `signature`.
void onChangeSignClickHandle(const std::string& signature, Reply done);
/// `portrait`: a name of the table "head".
void onChangeHeadClickHandle(const std::string& portrait, Reply done);
void onChangeHeadIconHandle(const std::string& portrait, Reply done);

} // namespace qv::RpcCode
