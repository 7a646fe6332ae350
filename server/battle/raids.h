#pragma once

#include "server/call.h"

/// The residents attack too. Nobody fights these battles out: strength and luck decide them.
namespace qv::server
{

/// At a login: the longer he was away without a shield, the likelier somebody has come.
void raidWhileAway(Call& call, Player& city);
/// One attack, at once. Refuses a city that is enslaved.
void raidNow(Call& call, Player& city, bool falls);

} // namespace qv::server
