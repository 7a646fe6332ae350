#pragma once

#include "client/guild/models/country_new_need_model.h"
#include "client/guild/models/sociaty_model.h"

namespace qv
{

/// Lets the record and the server's pushes fill the guild's models.
void startGuild();

} // namespace qv
