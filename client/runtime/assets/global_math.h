#pragma once

#include "engine/engine.h"

#include <algorithm>
#include <cmath>
#include <numbers>

/// Short names for reckoning. The angle of a direction is DEG(ATAN(x / y)).
namespace qv::GlobalFun
{

inline int64_t FLOOR(double value) { return static_cast<int64_t>(std::floor(value)); }
inline int64_t CEIL(double value) { return static_cast<int64_t>(std::ceil(value)); }
inline double MIN(double a, double b) { return std::min(a, b); }
inline double MAX(double a, double b) { return std::max(a, b); }
inline double ABS(double value) { return std::abs(value); }
inline double ATAN(double value) { return std::atan(value); }
inline double DEG(double radians) { return radians * 180 / std::numbers::pi; }
/// From 0 up to, but not including, 1.
inline double RANDOM() { return theRandom().real(); }
/// Both ends included.
inline int64_t RANDOM(int64_t lowest, int64_t highest) { return theRandom().whole(lowest, highest); }

} // namespace qv::GlobalFun
