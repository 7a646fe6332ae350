#pragma once

#include "base/value.h"
#include "client/channel/http.h"

/// What the client can ask of the game server: one function for each command, and one header for each family
/// of them (rpc_city.h). This is what all families share.
namespace qv::RpcCode
{

using Http::OnEnd;
using Http::OnError;
using Http::Reply;

/// Most commands tell by `ret` whether the server did what was asked.
inline bool succeeded(const Value& answer) { return checkint(answer["ret"]) == 1; }

} // namespace qv::RpcCode
