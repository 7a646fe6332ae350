#pragma once

#include "client/channel/rpc_city.h"

namespace qv::RpcCode
{

/// Finishes all that is queued in a workshop, for diamonds. Its other commands are in rpc_city.h.
void onItemMakeCompletion(const MapId& workshop, Reply done);

} // namespace qv::RpcCode
