#pragma once

#include "client/channel/rpc_code.h"

namespace qv::RpcCode
{

/// For a command that changes the city, and succeeds with `ret` 1. A bare error code is shown.
void postChange(int command, const Value& data, std::function<void(const Value&)> apply, Reply done);

// For `changes` of a command that judges its answer itself.
/// Buildings, layouts, land and chests: no delta carries them.
void renewCity(OnEnd onEnd);
/// The awards of the season.
void renewSeason(OnEnd onEnd);
/// Friends, those who want to be or could be, and their chests.
void renewFriends(OnEnd onEnd);

/// Before something that is better with a fresh record, but must not fail for want of one.
void tryRefresh(OnEnd onEnd);

} // namespace qv::RpcCode
