#pragma once

#include "base/geometry.h"

#include <array>

namespace qv
{

struct Picture;

/// A piece of one side of a picture: where it lies on the canvas and in the picture, both from the lower
/// left.
struct Band {
    float to, toEnd;
    float from, fromEnd;
};

/// The three bands of one side: end, middle, end; what a picture lacks has no length.
using Bands = std::array<Band, 3>;

/// How a picture is stretched to fill a place, from left to right and from below.
Bands columnsOf(const Picture& picture, const Rect& place);
Bands rowsOf(const Picture& picture, const Rect& place);

/// From the picture to the canvas.
float toCanvas(const Bands& bands, float at);
/// From the canvas to the picture.
float toPicture(const Bands& bands, float at);

} // namespace qv
