#pragma once

#include "art/drawing.h"

namespace qv
{

/// A frame of gold with a dark edge, `rim` wide. `fill` draws what lies in it, and is told the shape of that.
void drawGoldFrame(Drawing& d, const Rect& place, float radius,
                   const std::function<void(const Path& field)>& fill, float rim = 6);

} // namespace qv
