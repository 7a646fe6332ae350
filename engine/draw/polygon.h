#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <vector>

namespace qv
{

/// A shape with straight sides that do not cross each other, also a concave one. Making one takes longer than
/// drawing it: keep it.
class Polygon
{
public:
    /// Numbers of corners.
    using Part = std::vector<uint16_t>;

    Polygon() = default;
    /// In order, in either direction.
    explicit Polygon(std::vector<Point> corners);
    /// The radius shrinks with the box.
    static Polygon roundedBox(const Rect& box, float radius);

    /// Anticlockwise.
    const std::vector<Point>& corners() const { return corners_; }
    /// Convex pieces, anticlockwise, which together are the whole.
    const std::vector<Part>& parts() const { return parts_; }
    bool contains(Point point) const;

private:
    std::vector<Point> corners_;
    std::vector<Part> parts_;
};

/// Above 0 when a, b and c turn to the left: twice the area of their triangle.
constexpr float turn(Point a, Point b, Point c)
{
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

} // namespace qv
