#pragma once

#include "client/tables/diamond_prices.h"
#include "client/tables/rows/build_row.h"

namespace qv
{

/// The diamonds that finish a workshop's queue at once; at least 1.
inline int64_t craftingFinishPrice(const BuildRow& workshop, int64_t secondsLeft)
{
    return getDiamondsByNeedTime(static_cast<double>(std::max<int64_t>(secondsLeft, 1)),
                                 workshop.job == "soldierItem" ? "material" : "training");
}

} // namespace qv
