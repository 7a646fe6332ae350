#include "art/solid/camera.h"

namespace qv
{

Camera cityCamera()
{
    // The diagonal of a tile is as wide as the tile.
    return {.turn = 45, .elevation = 30, .unit = 122.8f / 1.41421356f, .outline = 2.2f, .shadow = 0.42f};
}

Camera battleCamera() { return {.turn = 52, .elevation = 22, .unit = 71, .outline = 1.3f, .shadow = 0.36f}; }

Camera portraitCamera(Size size, Vec middle, float width)
{
    return {.turn = 28,
            .elevation = 8,
            .unit = size.width / width,
            .size = size,
            .middle = middle,
            .outline = size.width / 60,
            .shadow = 0,
            .sun = {-0.5, 0.5, 0.9},
            .exposure = 1.1f};
}

Camera itemCamera(Size size)
{
    return {.turn = 34,
            .elevation = 26,
            .size = size,
            .fit = true,
            .outline = size.width / 50,
            .shadow = 0.36f,
            .sun = {-0.5, 0.6, 0.8},
            .exposure = 1.05f};
}

} // namespace qv
