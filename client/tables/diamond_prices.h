#pragma once

#include <cstdint>
#include <string_view>

namespace qv
{

/// The price of more time than can be bought: never "affordable".
inline constexpr int64_t notForSale = -1;

/// The diamonds that replace missing "coin" or "wood", or so many seconds of waiting for "build", "train",
/// "slave", "training" (battle items), "material", "request", "country", "trainBox", "trainSoldier",
/// "resurrection", "ransom", "TrainingSpeed" or anything else. At least 1, or notForSale.
int64_t getDiamondsByNeedTime(double amount, std::string_view kind = {});

} // namespace qv
