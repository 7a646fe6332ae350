#pragma once

#include "client/guild/guild_record.h"
#include "client/kit/ui.h"

#include <optional>

namespace qv
{

/// Fills a row "country_new/Node_Country_Numbers_Info". `state`: 0 away, 1 and 2 in the game; without one
/// nothing tells.
void showGuildMember(Ui& row, const GuildMember& member, std::optional<int64_t> state = {});

} // namespace qv
