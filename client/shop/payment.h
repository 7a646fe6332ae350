#pragma once

#include "client/channel/rpc_code.h"

#include <string>

namespace qv
{

/// Pays what the server has opened an order for, in the store of this build, and claims it. `done` hears of
/// the delivery. The price is the order's.
void payInStore(const Value& order, const std::string& name, RpcCode::Reply done);

} // namespace qv
