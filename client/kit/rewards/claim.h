#pragma once

#include "client/runtime/events/callback.h"
#include "client/tables/award.h"

namespace qv
{

/// Claims what could also wait. He is asked first when his stores have no room for all of it. Not for what
/// goes above their limit: achievements, the tasks of the first days, and golden and purple chests.
void claimWithRoom(const Awards& gifts, const Callback<>& claim);

/// The same for what nobody knows before, such as any other chest: he is asked when a store is full.
void claimUnseen(const Callback<>& claim);

} // namespace qv
