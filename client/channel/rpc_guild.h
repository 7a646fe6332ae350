#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/map_id.h"

/// Guilds.
namespace qv::RpcCode
{

void onOtherCountryInfoHandle(const Value& sid, Reply done);
/// Asks the members for help: 1 to free the city, 2 with the slaves, 3 with the training hall's chest, 4 with
/// what the workshop `building` makes. `done` runs only on success.
void onCountryApplyHelpHandle(int helpType, Reply done, const MapId& building = {});

} // namespace qv::RpcCode
