#pragma once

#include "client/city/menu/menu_button.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// Runs `start` once the player has a free worker and the coins or the wood. What he lacks, he is offered for
/// diamonds first. `onStorageFull`: his stores can never hold the price, and he is on his way to larger ones.
void hireWorker(const MenuPrice& price, const Callback<>& start, const Callback<>& onStorageFull);

} // namespace qv
