/*
 * Draws a coloured box, filling the plain rectangle directly. With a radius or a border it fills
 * through a rounded clip and then draws the border over the clip's edge. That outline is made at
 * the first drawing and kept; radius, border and size go into it, so a change of one of them has
 * to drop it, while colours need not.
 */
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

void ColorBox::setRadius(float radius)
{
    radius_ = radius;
    shape_.reset();
}

void ColorBox::setBorder(float width, Color color)
{
    border_ = width;
    borderColor_ = color;
    shape_.reset();
}

void ColorBox::draw(Canvas& canvas)
{
    if (radius_ <= 0 && border_ <= 0)
        return canvas.fill(area(), corners_);
    // A line lies half to each side of its outline, so this one runs half a border inside: 30 wide
    // with a border of 2 gives 28, from 1 to 29.
    if (!shape_)
        shape_ = Polygon::roundedBox({border_ / 2, border_ / 2, width() - border_, height() - border_},
                                     radius_ - border_ / 2);
    canvas.pushClip(*shape_);
    canvas.fill(area(), corners_);
    canvas.popClip();
    if (border_ > 0)
        for (const Outline& outline : shape_->outlines())
            canvas.line(outline, border_, borderColor_, true);
}

bool ColorBox::covers(Point local) const
{
    // What lies behind a veil that lets less than half of it through does not count as seen.
    constexpr int half = 128;
    return area().contains(local) &&
           std::all_of(corners_.begin(), corners_.end(), [](Color corner) { return corner.a >= half; });
}

} // namespace qv
