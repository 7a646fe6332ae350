#pragma once

#include "engine/draw/polygon.h"
#include "engine/scene/node.h"

#include <functional>
#include <vector>

namespace qv
{

/// Lines and shapes that code draws, each on top of those before it, in the node's coordinates.
class Sketch : public Node
{
public:
    void line(std::vector<Point> points, float width, Color color);
    /// The middle of the border runs along the sides of the shape.
    void shape(Polygon shape, Color fill, float border = 0, Color borderColor = {});
    /// The border lies within the box.
    void box(const Rect& box, float radius, Color fill, float border = 0, Color borderColor = {});
    /// Dots are small ones.
    void circle(Point middle, float radius, Color fill, float border = 0, Color borderColor = {});
    void clear() { strokes_.clear(); }

    std::string_view kind() const override { return "sketch"; }
    void draw(Canvas&) override;

private:
    std::vector<std::function<void(Canvas&)>> strokes_;
};

} // namespace qv
