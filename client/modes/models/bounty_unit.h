#pragma once

#include "client/modes/models/reward_offer_model.h"

#include <vector>

namespace qv
{

/// A hero or a kind of soldier, and whether he may take on a task.
struct BountyUnit {
    /// In this order heroes are listed.
    enum class State { ready, home, away, usedToday, dead, tooWeak, asleep, tooFew, notTrained, locked };

    int64_t id = 0;
    State state = State::ready;
    int64_t level = 0;
    int64_t count = 0; // of soldiers

    /// The key of the text that says why he cannot go; empty when he can.
    std::string_view hindrance(bool isHero) const;
};

/// All whom the player could ever send; empty when the game has none.
std::vector<BountyUnit> unitsFor(const RewardTask& task);
/// His own; of one that he no longer has, the lowest that would do.
int64_t levelFor(const RewardTask& task, int64_t unit);

} // namespace qv
