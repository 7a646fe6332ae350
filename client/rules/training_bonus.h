#pragma once

#include "client/tables/config_settings.h"

#include <algorithm>

namespace qv
{

/// The share that the stars of the training hall add to the loot of an occupation.
inline double starBonusOf(int64_t stars)
{
    constexpr int64_t starsForStep = 10;
    constexpr double most = 0.5;
    const double rate = ConfigHelp::getSystemConfig("train_star_add_rate").toReal();
    return std::min(static_cast<double>(stars / starsForStep) * rate, most);
}

} // namespace qv
