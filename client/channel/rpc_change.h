#pragma once

#include "client/channel/rpc_code.h"

namespace qv::RpcCode
{

/// For a command that changes what the player owns, and succeeds with `ret` 1. A bare error code is shown.
/// After a refusal or a lost answer the record is fetched anew, with its buildings.
void postChange(int command, const Value& data, std::function<void(const Value&)> apply, Reply done);
/// That fetching alone, for the `onEnd` of a command that judges its answer itself. `onEnd` follows.
OnEnd reloadIfFailed(OnEnd onEnd = {});

/// Before something that is better with a fresh record, but must not fail for want of one.
void tryRefresh(OnEnd onEnd);

} // namespace qv::RpcCode
