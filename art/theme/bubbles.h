#pragma once

#include "art/drawing.h"

namespace qv
{

/// Round, with a tip that points down at its building. One that `warns` is red.
void bubble(Drawing& d, Point middle, float radius, bool warns);

} // namespace qv
