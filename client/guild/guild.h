#pragma once

#include "client/guild/models/country_new_need_model.h"
#include "client/guild/models/sociaty_model.h"
#include "client/rules/map_id.h"

namespace qv
{

/// Lets the record and the server's pushes fill the guild's models.
void startGuild();

// --- not open yet: each says so in a toast
/// Asks the guild for soldiers, after an offer to skip the time until he may.
void openRequestSoldierView(const MapId& hall);

} // namespace qv
