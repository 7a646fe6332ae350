/*
 * Records drawing calls as closures and plays them back in order at each draw. Every closure owns
 * its points or polygon, so the caller's may go away. Boxes are turned into shapes and circles
 * into boxes, so a change to shape() reaches all three.
 */
#include "engine/draw/sketch.h"

#include "engine/draw/canvas.h"

namespace qv
{

void Sketch::line(std::vector<Point> points, float width, Color color)
{
    strokes_.push_back(
        [points = std::move(points), width, color](Canvas& canvas) { canvas.line(points, width, color); });
}

void Sketch::shape(Polygon shape, Color fill, float border, Color borderColor)
{
    strokes_.push_back([shape = std::move(shape), fill, border, borderColor](Canvas& canvas) {
        canvas.fill(shape, fill);
        if (border > 0)
            for (const Outline& outline : shape.outlines())
                canvas.line(outline, border, borderColor, true);
    });
}

void Sketch::box(const Rect& box, float radius, Color fill, float border, Color borderColor)
{
    // Since shape() centres the border on the outline, the outline moves in by half of it: a
    // border of 4 on a box of 20 leaves 16.
    const Rect middle{box.x + border / 2, box.y + border / 2, box.width - border, box.height - border};
    shape(Polygon::roundedBox(middle, radius - border / 2), fill, border, borderColor);
}

void Sketch::circle(Point middle, float radius, Color fill, float border, Color borderColor)
{
    box({middle.x - radius, middle.y - radius, 2 * radius, 2 * radius}, radius, fill, border, borderColor);
}

void Sketch::draw(Canvas& canvas)
{
    for (const auto& stroke : strokes_)
        stroke(canvas);
}

} // namespace qv
