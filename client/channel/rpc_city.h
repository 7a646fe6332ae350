#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/map_id.h"

/// The city and its economy. `done` runs only on success.
namespace qv::RpcCode
{

/// Finishes the work on a building for diamonds; without one the work that ends first.
void cleanOneWorkLine(const MapId& building, Reply done);

} // namespace qv::RpcCode
