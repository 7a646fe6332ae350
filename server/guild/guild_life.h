#pragma once

#include "server/call.h"

/// What residents do of themselves, so that a player without others meets a living guild.
namespace qv::server
{

/// A catch-up: their leaders answer his applications, and some of them ask to join the guild that he leads.
void liveWithGuilds(Call& call, Player& player);

} // namespace qv::server
