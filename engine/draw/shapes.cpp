#include "engine/draw/shapes.h"

#include "engine/draw/canvas.h"

#include <algorithm>

namespace qv
{

ColorBox::ColorBox() { setAnchor(0.5f, 0.5f); }

ColorBox::ColorBox(Color color, Size size) : ColorBox()
{
    setFill(color);
    setSize(size);
}

void ColorBox::draw(Canvas& canvas) { canvas.fill(area(), corners_); }

bool ColorBox::covers(Point local) const
{
    // What lies behind a veil that lets less than half of it through does not count as seen.
    constexpr int half = 128;
    return area().contains(local) &&
           std::all_of(corners_.begin(), corners_.end(), [](Color corner) { return corner.a >= half; });
}

} // namespace qv
