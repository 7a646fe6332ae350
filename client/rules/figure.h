#pragma once

#include "base/value.h"

#include <algorithm>

namespace qv
{

/// A time, count or level from outside, cut so far that sums and products of a few of them cannot overflow.
inline int64_t figureOf(const Value& value) { return std::clamp<int64_t>(value.toInt(), 0, 99'999'999'999); }

} // namespace qv
