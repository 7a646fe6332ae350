/*
 * Fills in the cameras for city tiles, buildings on a plot, battle figures, portraits and single
 * items. Fields that a function leaves out keep the defaults of Camera, and what stays at zero
 * (size, unit, plot) decides how render() frames the scene.
 */
#include "art/solid/camera.h"

namespace qv
{

std::string Camera::fingerprint() const
{
    // Padding has no defined content and would make the bytes of equal cameras differ. One more
    // float in Camera needs 17 here.
    static_assert(sizeof(Camera) == 16 * sizeof(float), "there must be nothing between the numbers");
    // The length is given because floats contain zero bytes, which would end a C string.
    return {reinterpret_cast<const char*>(this), sizeof *this};
}

Camera cityCamera()
{
    // The diagonal of a tile is as wide as the tile.
    return {.turn = 45, .elevation = 30, .unit = 122.8f / 1.41421356f, .outline = 1.9f, .shadow = 0.42f};
}

Camera plotCamera(double tiles, double height)
{
    Camera camera = cityCamera();
    camera.plot = static_cast<float>(tiles);
    camera.size.height = static_cast<float>(height);
    return camera;
}

Camera battleCamera()
{
    return {.turn = 38,
            .elevation = 22,
            .unit = 71,
            .outline = 1.3f,
            .shadow = 0.36f,
            .sun = {0.1, 0.5, 0.86}, // on the faces, also below brims
            .exposure = 1.15f};
}

// A `width` of 2 in a picture 200 wide gives a unit of 100; how much height is seen follows from
// the same unit.
Camera portraitCamera(Size size, Vec middle, float width)
{
    return {.turn = 16,
            .elevation = 4,
            .unit = size.width / width,
            .size = size,
            .middle = middle,
            .outline = size.width / 60,
            .shadow = 0,
            .sun = {-0.42, 0.42, 0.9},
            .exposure = 1.1f,
            .backlight = 1};
}

Camera itemCamera(Size size)
{
    return {.turn = 34,
            .elevation = 26,
            .unit = 0,
            .size = size,
            .outline = size.width / 50,
            .shadow = 0,
            .sun = {-0.5, 0.6, 0.8},
            .exposure = 1.05f};
}

} // namespace qv
