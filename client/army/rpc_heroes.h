#pragma once

#include "client/channel/rpc_code.h"
#include "client/rules/map_id.h"

/// Summoning and raising heroes. `done` runs only on success, when the record has the change.
namespace qv::RpcCode
{

/// Raises him by a level, or summons one that the player lacks: onto `emptyAltar`, or asleep without one.
void onRequestHeroUpHandle(const MapId& emptyAltar, int64_t heroId, Reply done);
/// Puts a sleeping hero on an altar; whoever stood there goes to sleep.
void onRequestHeroAwakenHandle(const MapId& altar, int64_t heroId, Reply done);
void onRequestSkillUpHandle(int64_t heroId, int64_t skillId, Reply done);
/// His picture has been shared.
void onHeroShareSuccess(int64_t heroId);

} // namespace qv::RpcCode
