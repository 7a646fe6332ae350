#pragma once

#include "client/channel/rpc_code.h"

/// Guilds.
namespace qv::RpcCode
{

void onOtherCountryInfoHandle(const Value& sid, Reply done);

} // namespace qv::RpcCode
