#pragma once

#include "base/geometry.h"

#include <cairo.h>

#include <functional>
#include <memory>
#include <vector>

namespace qv
{

/// rgb(0xF9ECCA), or with an opacity from 0 to 1.
constexpr Color rgb(uint32_t hex, float alpha = 1)
{
    return {static_cast<uint8_t>(hex >> 16), static_cast<uint8_t>(hex >> 8), static_cast<uint8_t>(hex),
            static_cast<uint8_t>(alpha * 255 + 0.5f)};
}
constexpr Color faded(Color color, float alpha)
{
    return {color.r, color.g, color.b, static_cast<uint8_t>(color.a * alpha + 0.5f)};
}
/// `part` 0 gives `a`, 1 gives `b`.
Color mix(Color a, Color b, float part);

/// A shape as a value, so that one recipe can fill, stroke and clip the same outline.
/// Rectangles and points are in design units, counted from the top left, y downward.
using Path = std::function<void(cairo_t*)>;

Path box(Rect rect, float radius = 0);
Path circle(Point center, float radius);
Path polygon(std::vector<Point> corners);
/// A line, not closed.
Path line(std::vector<Point> points);
Path both(Path a, Path b);
/// `grow` may be negative.
Rect grown(Rect rect, float grow);

/// What a shape is painted with: one colour or a gradient.
class Brush
{
public:
    struct Stop {
        float at;
        Color color;
    };

    Brush(Color color);
    /// Colours evenly spread from `from` to `to`.
    static Brush along(Point from, Point to, const std::vector<Color>& colors);
    static Brush along(Point from, Point to, const std::vector<Stop>& stops);
    static Brush down(float top, float bottom, const std::vector<Color>& colors);
    static Brush down(float top, float bottom, const std::vector<Stop>& stops);
    static Brush round(Point center, float radius, const std::vector<Color>& colors);
    static Brush round(Point center, float radius, const std::vector<Stop>& stops);

    cairo_pattern_t* pattern() const { return pattern_.get(); }

private:
    explicit Brush(cairo_pattern_t* pattern);
    void add(const std::vector<Stop>& stops);
    std::shared_ptr<cairo_pattern_t> pattern_;
};

} // namespace qv
