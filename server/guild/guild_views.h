#pragma once

#include "server/guild/guild.h"

/// What clients are told of a guild.
namespace qv::server
{

/// Rows with name, head, level, trophies and what the guild counts of each.
Value memberRows(Call& call, const Guild& guild);
/// Who is in the game, and who when.
Value memberStates(const Call& call, const Guild& guild);
Value applicantRows(Call& call, const Guild& guild);
/// Of all its members.
int64_t trophiesOf(Call& call, const Guild& guild);
/// By trophies, from 1.
int64_t rankOf(Call& call, const Guild& guild);

/// As any player may see it; for a list of many without its members.
Value guildSummary(Call& call, const Guild& guild);
Value guildCard(Call& call, const Guild& guild);
/// As its members see it.
Value guildInfo(Call& call, const Guild& guild);
/// Who belongs to it, for the client's older view of it.
Value guildBond(const Guild& guild);
/// Name and flag, for the pages of a player. Nothing when he is in none.
Value guildSign(Call& call, const Player& player);

/// What a client fetches when it has been told of news.
Value changesAfter(Call& call, const Guild& guild, GuildNews news);

} // namespace qv::server
