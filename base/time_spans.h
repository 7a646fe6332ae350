#pragma once

#include <cstdint>

namespace qv
{

/// Seconds.
constexpr int64_t minute = 60, hour = 60 * minute, day = 24 * hour;

} // namespace qv
