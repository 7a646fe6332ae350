#pragma once

#include "base/value.h"
#include "client/runtime/events/callback.h"

namespace qv
{

/// Lets the server's pushes about tasks and badges reach the record, also while no HUD is there.
void startHud();

/// Windows of other features that the HUD opens by itself; each puts its own here when it starts.
struct HudWindows {
    std::function<void()> season, festival, activityProgress;
    /// Whenever the city is free: he may have something to see of a battle that ended before a restart.
    std::function<void()> lateResult;
    std::function<void(int64_t endTime)> activityShopEnds;
    std::function<void(Callback<> onClose)> vipRenewal, friendList;
    std::function<void(const Value& reports, Callback<> onClose)> attackReport;
};
HudWindows& hudWindows();

/// Shows the bounties that a new level of the board brings.
void celebrateBountyLevel(int64_t level);

} // namespace qv
