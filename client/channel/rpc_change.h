#pragma once

#include "client/channel/rpc_code.h"

namespace qv::RpcCode
{

/// For a command that changes what the player owns, and succeeds with `ret` 1. A bare error code is shown.
/// After a refusal or a lost answer the record is fetched anew, with its buildings.
void postChange(int command, const Value& data, std::function<void(const Value&)> apply, Reply done);

} // namespace qv::RpcCode
