#pragma once

#include "client/rules/soldier_model.h"

#include <vector>

namespace qv
{

/// A fifth of what training them costs; only the sum is rounded.
inline int64_t healingWoodOf(const std::vector<SoldierModel>& wounded)
{
    int64_t training = 0;
    for (const SoldierModel& kind : wounded)
        training += kind.getProductionWood() * kind.getNum();
    return (2 * training + 5) / 10;
}

/// From this level on, a defence building can send out its other kind of soldiers.
inline constexpr int64_t soldierChangeLevel = 6;

} // namespace qv
