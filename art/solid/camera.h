#pragma once

#include "art/solid/vec.h"
#include "base/geometry.h"

#include <string>

namespace qv
{

/// How a scene is looked at. Far away, so that nothing gets smaller with distance.
struct Camera {
    float turn = 45;            // degrees; 0 sees things that face x from the front, 90 sees them face right
    float elevation = 30;       // degrees above the ground
    float unit = 100;           // design units for one unit of the scene; 0: the scene fills the picture
    Size size;                  // of the picture; nothing: as large as the scene needs
    Vec middle;                 // the place of the scene in the middle of a picture that has a size
    float plot = 0;             // tiles along each side of the ground that it stands on, see plotCamera()
    float outline = 2;          // in design units
    float shadow = 0.42f;       // how dark the shadow on the ground is; 0: there is no ground
    Vec sun{-0.59, 0.55, 0.64}; // where it comes from: right, up, towards the viewer
    float exposure = 1;
    float backlight = 0; // a bright edge on the side away from the sun

    /// The same for equal cameras.
    std::string fingerprint() const;
};

/// Tiles are 122.8 wide and half as high.
Camera cityCamera();
/// For what stands on `tiles` x `tiles`: the lower middle of the picture is the lower corner of that ground,
/// so that all pictures of a building fit its place. Its height is as needed, or `height`.
Camera plotCamera(double tiles, double height = 0);
/// Things that face x look to the right and a little towards the viewer.
Camera battleCamera();
/// Head and shoulders of a figure; `width` of the scene is seen, around `middle`.
Camera portraitCamera(Size size, Vec middle, float width);
/// One thing, as large as the picture allows.
Camera itemCamera(Size size);

} // namespace qv
