#pragma once

#include <cstdint>

namespace qv
{

/// The wood for one soldier, who may be on offer at half his price.
constexpr int64_t trainingWood(int64_t fullPrice, bool isOnOffer)
{
    return isOnOffer ? (fullPrice + 1) / 2 : fullPrice;
}

} // namespace qv
