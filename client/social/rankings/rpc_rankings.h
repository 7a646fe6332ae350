#pragma once

#include "client/channel/rpc_code.h"

/// Each answers a `ranking`, best first, and the own entry in `myInfo`.
namespace qv::RpcCode
{

void onRequestRankDateHandle(Reply done);
/// By the trophies of one hero.
void onRequestRankHeroDateHandle(int64_t hero, Reply done);
void onRequestCountryRankDateHandle(Reply done);
/// Only the friends and the player, as `data`: the client ranks them itself.
void onRequestRankFriendDateHandle(Reply done);

} // namespace qv::RpcCode
