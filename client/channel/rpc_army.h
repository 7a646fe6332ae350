#pragma once

#include "client/channel/rpc_code.h"

/// Soldiers, heroes and their formations. `done` runs only on success.
namespace qv::RpcCode
{

/// `entry`: the `id` of an attack formation, and those of its fields that shall change. The record posts it.
/// `failed` runs on every end after which the server may lack them.
void onSaveAtkArmy(const Value& entry, Reply done, Callback<> failed = {});

} // namespace qv::RpcCode
