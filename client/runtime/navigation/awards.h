#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

/// Shows what an answer of the server has granted.
namespace qv
{

/// Opens the chests of `boxAwards` one by one. `onDone` runs when the player has seen them, or at once when
/// there are none. `allReturn` lets him skip to their sum.
void openBoxShowAwards(const Value& answer, Callback<> onDone = {}, bool allReturn = false);
/// First its `awards`, then its `vipAwards` or else its chests.
void showAwardsAndBoxAwards(const Value& answer);
/// The same for what comes unasked or late: he gets to see it when no battle is shown.
void showAwardsAfterBattle(const Value& answer);

} // namespace qv
