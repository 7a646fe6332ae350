#pragma once

#include "art/solid/camera.h"

namespace qv
{

/// The light of the city map, for all that stands on it. The sun is behind the viewer's left shoulder, so
/// that it reaches below the eaves and shadows stay near their building. The map is seen at a third of its
/// size, which only a thick outline survives.
inline Camera inDaylight(Camera camera)
{
    camera.sun = {-0.47, 0.5, 0.8};
    camera.exposure = 1.15f;
    camera.outline = 2.8f;
    camera.shadow = 0.36f;
    return camera;
}

/// For what lies on another picture of the map, which has the shadow.
inline Camera asLayer(Camera camera)
{
    camera = inDaylight(camera);
    camera.shadow = 0;
    return camera;
}

} // namespace qv
