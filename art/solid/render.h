#pragma once

#include "art/drawing.h"
#include "art/solid/camera.h"
#include "art/solid/scene.h"

namespace qv
{

/// A scene as a picture: its outline and its shadow on the ground, nothing else around it.
struct Rendering {
    Drawing drawing;
    Point anchor; // where 0, 0, 0 of the scene is, in parts of the size from the lower left
};

/// `scale` is the number of pixels for each design unit, `samples` the number along each side of a pixel.
Rendering render(const Scene& scene, const Camera& camera, float scale, int samples);

} // namespace qv
