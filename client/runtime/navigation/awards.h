#pragma once

#include "base/value.h"

#include <functional>

/// Shows what an answer of the server has granted.
namespace qv
{

/// Opens the chests of `boxAwards` one by one. `onDone` runs when the player has seen them, or at once when
/// there are none. `allReturn` lets him skip to their sum.
void openBoxShowAwards(const Value& answer, std::function<void()> onDone = {}, bool allReturn = false);
/// First its `awards`, then its `vipAwards` or else its chests.
void showAwardsAndBoxAwards(const Value& answer);

} // namespace qv
