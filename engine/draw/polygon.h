#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <vector>

namespace qv
{

using Outline = std::vector<Point>;

/// A shape with straight sides that do not cross each other, also a concave one, one with holes or one of
/// several pieces. Making one takes longer than drawing it: keep it.
class Polygon
{
public:
    /// Numbers of corners, counted through all outlines.
    using Part = std::vector<uint16_t>;

    Polygon() = default;
    /// The corners in order, in either direction.
    explicit Polygon(Outline corners);
    /// The shape lies to the left of each outline: holes run clockwise.
    static Polygon of(std::vector<Outline> outlines);
    /// The radius shrinks with the box.
    static Polygon roundedBox(const Rect& box, float radius);

    const std::vector<Outline>& outlines() const { return outlines_; }
    /// Convex pieces, anticlockwise, which together are the whole.
    const std::vector<Part>& parts() const { return parts_; }
    bool contains(Point point) const;

private:
    std::vector<Outline> outlines_;
    std::vector<Part> parts_;
};

/// Above 0 when a, b and c turn to the left: twice the area of their triangle.
constexpr float turn(Point a, Point b, Point c)
{
    return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}
/// Below 0 when the corners run clockwise.
float areaOf(const Outline& corners);
/// Whichever way they run.
bool surrounds(const Outline& corners, Point point);

} // namespace qv
