#pragma once

#include "client/channel/rpc_code.h"

namespace qv::RpcCode
{

/// For a command that changes what the player owns, and succeeds with `ret` 1. A bare error code is shown.
/// After a refusal or a lost answer the record is fetched anew, with its buildings.
void postChange(int command, const Value& data, std::function<void(const Value&)> apply, Reply done);
/// That fetching alone, for the `onEnd` of a command that judges its answer itself. `onEnd` follows.
OnEnd reloadIfFailed(OnEnd onEnd = {});

/// For the `onEnd` of any other command with deltas: the server believes that a lost answer has brought them,
/// so the record is refreshed then. `onEnd` follows.
OnEnd refreshIfLost(OnEnd onEnd = {});
/// The same without the loading overlay, for what is sent while a battle goes on.
OnEnd catchUpIfLost();

/// Before something that is better with a fresh record, but must not fail for want of one.
void tryRefresh(OnEnd onEnd);

} // namespace qv::RpcCode
