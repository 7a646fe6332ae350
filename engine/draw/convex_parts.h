#pragma once

#include "engine/draw/polygon.h"

namespace qv
{

/// Cuts a shape into convex pieces.
std::vector<Polygon::Part> convexParts(const std::vector<Outline>& outlines);

} // namespace qv
