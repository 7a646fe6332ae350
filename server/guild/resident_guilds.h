#pragma once

#include "base/value.h"

#include <string>
#include <vector>

/// The guilds that residents have founded: three of beginners and three of the strong. Some residents are in
/// none.
namespace qv::server
{

class Call;
class Player;

std::vector<int64_t> residentGuilds();
/// 0: he is in none.
int64_t guildOfResident(const std::string& uid);
/// The document "guild SID" as it stands in the beginning; nothing for any other id.
Value makeResidentGuild(int64_t sid);

/// Sample players find themselves in a guild of their strength, all but the beginner; the strongest lead
/// theirs, or help the player who does.
void settleInGuild(Call& call, Player& player);

} // namespace qv::server
