#pragma once

#include "base/geometry.h"

#include <array>
#include <span>

namespace qv
{

class Polygon;
class Texture;

/// One rectangle of a texture on the screen.
struct Quad {
    Rect place;  // in the node's coordinates
    Rect source; // in pixels of the texture, from its top left corner
    Color color; // straight alpha, multiplied with the node's tint and opacity
};

/// Add: light, which hides nothing of what lies below.
enum class Blend { Normal, Add };

/// Where nodes draw themselves. It stands at the node's transform, tint and opacity when draw() is called.
/// Neighbouring quads of one texture go to the graphics driver together.
class Canvas
{
public:
    virtual ~Canvas() = default;

    virtual void quads(const Texture& texture, std::span<const Quad> quads, Blend blend = Blend::Normal) = 0;
    /// One colour for each corner: lower left, lower right, upper right, upper left.
    virtual void fill(const Rect& place, const std::array<Color, 4>& corners) = 0;
    void fill(const Rect& place, Color color) { fill(place, {color, color, color, color}); }
    /// With smooth edges.
    virtual void fill(const Polygon& shape, Color color) = 0;
    /// Through all points, with smooth edges. A closed one also leads back to the first.
    virtual void line(std::span<const Point> points, float width, Color color, bool closed = false) = 0;

    /// Nothing outside the rectangle (node's coordinates) is drawn until popClip. They nest.
    virtual void pushClip(const Rect& place) = 0;
    /// The same for any shape, with smooth edges. Both may share a batch with what is not clipped.
    virtual void pushClip(const Polygon& shape) = 0;
    virtual void popClip() = 0;

    /// Pixels of the device for one unit of the node's coordinates, for drawings that depend on it.
    virtual float pixelsPerUnit() const = 0;
    /// The nearest point that lies between pixels of the device, so that straight edges and glyphs that start
    /// there stay sharp. The same point while the node is turned.
    virtual Point snap(Point place) const = 0;
};

} // namespace qv
