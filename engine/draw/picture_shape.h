#pragma once

#include "engine/draw/polygon.h"

namespace qv
{

struct Picture;

// Both of a picture that is drawn into `place` as drawPicture does. What is at most as opaque as `threshold`,
// from 0 to 1, does not count.

bool showsAt(const Picture& picture, const Rect& place, Point at, float threshold = 0);
Polygon shapeOf(const Picture& picture, const Rect& place, float threshold = 0);

} // namespace qv
