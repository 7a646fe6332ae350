#pragma once

#include "server/player.h"
#include "server/players/make_player.h"

/// The steps of makePlayer, in their order.
namespace qv::server
{

void buildCity(Player& player, const Profile& profile);
void raiseArmy(Player& player, const Profile& profile);

} // namespace qv::server
