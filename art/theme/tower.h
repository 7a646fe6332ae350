#pragma once

#include "art/drawing.h"

namespace qv
{

struct TowerColors {
    Color wallLight, wallDark, roofLight, roofDark, trim, window;
};

/// A round tower with a pointed roof, light on its left. `foot` is the middle of its foot; `height` that of
/// its wall.
void drawTower(Drawing& d, Point foot, float width, float height, float roof, const TowerColors& colors);

} // namespace qv
