#pragma once

#include "art/drawing.h"
#include "art/solid/vec.h"

#include <functional>

namespace qv
{

// What the ground of the city is made of, point by point. Colours are red, green and blue from 0 to 1.
// Places are tiles: x runs to the lower right, y to the lower left.

Vec tone(uint32_t hex);
/// 0 up to `from`, 1 from `to` on, softly between them.
float eased(float from, float to, float x);

/// `fine` is the same place in points of the screen, where the blades stand upright.
/// `wild` 0: mown, with flowers; 1: what grows below trees.
Vec grassAt(Point place, Point fine, float wild);

struct Layer {
    Vec color;
    float cover; // 0: nothing lies here
};
/// Irregular flags. `inside` tells how many tiles a place is within what is paved; each stone lies there as a
/// whole or not at all.
Layer pavingAt(Point place, const std::function<float(Point)>& inside);

/// Where people walk. Blades of grass reach over its edge, and a flag lies in it here and there.
Layer earthAt(Point place, Point fine, const std::function<float(Point)>& inside);

/// `deep`: tiles from the shore, below 0 on land, where there is sand first.
Layer waterAt(Point place, Point fine, float deep);

/// Rows along x, `inside` tiles from the edge of their field.
Layer wheatAt(Point place, Point fine, float inside);
/// Each head grows as a whole or not at all.
Layer cabbagesAt(Point place, const std::function<float(Point)>& inside);

/// Gives each point of the drawing its colour, on all cores; `at` is in design units.
void paintGround(Drawing& drawing, const std::function<Layer(Point at)>& layerAt);

} // namespace qv
