#pragma once

#include "art/drawing.h"

namespace qv
{

/// From the best to the plainest.
inline constexpr Color qualityColors[] = {rgb(0xF1284F), rgb(0xFFB41E), rgb(0xC94BF0),
                                          rgb(0x36A0F5), rgb(0x55C43F), rgb(0xBCB5A8)};

/// A frame of one colour around a darker field with rays, for whatever lies in it.
void drawSlot(Drawing& d, const Rect& place, Color color);

} // namespace qv
