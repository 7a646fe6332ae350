#include "app/samples/sample.h"
#include "client/kit/ways/social_ways.h"

namespace qv
{

namespace
{

void openGuild() { GlobalReserchCountryInfo({.etype = GuildParams::ownGuild}); }

const Sample lead("guild_leader", "full", openGuild);
const Sample member("guild_member", "grown", openGuild);

} // namespace

} // namespace qv
