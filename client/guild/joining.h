#pragma once

#include "client/guild/guild_record.h"
#include "client/guild/rpc_guild.h"

namespace qv
{

/// Fills the piece "guild_join" of a layout; who is in a guild does not see it. `done`: he is a member.
void offerToJoin(Ui& ui, const GuildRecord& guild, const RpcCode::Reply& done = {});

} // namespace qv
