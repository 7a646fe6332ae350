#pragma once

#include "art/figures/look.h"

namespace qv
{

/// A place on the skin, `around` in degrees from the nose, `height` from the middle of the head. What stands
/// there looks outward along x.
Place onHead(const Look& l, float around, float height, float out = 0);

} // namespace qv
