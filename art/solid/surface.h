#pragma once

#include "art/solid/shapes.h"

namespace qv
{

/// What the pattern of a material makes of one spot.
struct Spot {
    Vec color;  // linear light
    Vec normal; // tilted by the bumps of the pattern, in the axes of the part
};

/// All in the axes of the part; `up` is up in the scene.
Spot spotAt(const Part& part, Vec own, Vec normal, Vec up);

/// From the screen's values to amounts of light, 0 to 1.
Vec toLight(Color color);

} // namespace qv
