#pragma once

#include "server/guild/guild.h"

/// What members ask each other for: something that they wait for shall end sooner. The requests are the
/// guild's `help`, as clients read them.
namespace qv::server
{

enum class HelpKind { servitude = 1, slaves = 2, trainingChest = 3, crafting = 4 };

/// Asks for the caller. Refuses when there is nothing to wait for, or when he has asked already.
void askGuildForHelp(Call& call, HelpKind kind);
/// Those that are still open, with those of residents.
Value openHelpRequests(Call& call, Guild& guild);
/// Helps with each of these that needs it. Answers how many they were.
int64_t helpMates(Call& call, Guild& guild, const Value& ids);

/// Residents answer the player's requests, one after the other.
void letResidentsHelp(Call& call, Player& player);

} // namespace qv::server
