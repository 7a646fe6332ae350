#pragma once

#include "server/call.h"
#include "server/players/make_player.h"

/// What has happened to a player before he first logs in.
namespace qv::server
{

/// Everybody gets a letter with a gift.
void welcome(Call& call, Player& newcomer);
/// Old battles and letters for a sample player, so that his windows have something to show.
void inventHistory(Call& call, Player& player, const Profile& profile);

} // namespace qv::server
