/*
 * Provides colours, outlines and brushes for drawing with cairo. An outline is a function that
 * adds its path to a context whenever it is called, so it owns copies of its points and can be
 * used repeatedly. Brushes wrap cairo patterns, and the gradient helpers all come down to a linear
 * or a radial pattern with stops.
 */
#include "art/paint.h"

#include <numbers>

namespace qv
{

namespace
{

constexpr double pi = std::numbers::pi;

std::vector<Brush::Stop> spread(const std::vector<Color>& colors)
{
    std::vector<Brush::Stop> stops;
    for (size_t i = 0; i < colors.size(); ++i)
        stops.push_back(
            {static_cast<float>(i) / static_cast<float>(std::max<size_t>(1, colors.size() - 1)), colors[i]});
    return stops;
}

} // namespace

Color mix(Color a, Color b, float part)
{
    const auto channel = [part](uint8_t from, uint8_t to) {
        // Works in float because the difference may be negative; adding 0.5 turns the cut into
        // rounding. From 100 to 51 at 0.5 gives 76. `part` has to stay within 0 to 1, or the
        // result may not fit a byte.
        return static_cast<uint8_t>(static_cast<float>(from) +
                                    (static_cast<float>(to) - static_cast<float>(from)) * part + 0.5f);
    };
    return {channel(a.r, b.r), channel(a.g, b.g), channel(a.b, b.b), channel(a.a, b.a)};
}

Path box(Rect rect, float radius)
{
    return [rect, radius](cairo_t* cr) {
        // Limits the radius to half the shorter side, so the corners cannot overlap: 13 on a box
        // of 80 by 20 becomes 10.
        const double r = std::min({radius, rect.width / 2, rect.height / 2});
        // Without a new sub-path cairo would draw a line from the current point to the first arc,
        // for instance when `both` joins two outlines.
        cairo_new_sub_path(cr);
        cairo_arc(cr, rect.right() - r, rect.y + r, r, -pi / 2, 0);
        // With y downward, `rect.top()` is the lower edge on the picture. The arcs run clockwise
        // from the upper right, and cairo adds the straight sides between them.
        cairo_arc(cr, rect.right() - r, rect.top() - r, r, 0, pi / 2);
        cairo_arc(cr, rect.x + r, rect.top() - r, r, pi / 2, pi);
        cairo_arc(cr, rect.x + r, rect.y + r, r, pi, pi * 1.5);
        cairo_close_path(cr);
    };
}

Path circle(Point center, float radius)
{
    return [center, radius](cairo_t* cr) {
        cairo_new_sub_path(cr);
        cairo_arc(cr, center.x, center.y, radius, 0, 2 * pi);
        cairo_close_path(cr);
    };
}

Path line(std::vector<Point> points)
{
    return [points = std::move(points)](cairo_t* cr) {
        cairo_new_sub_path(cr);
        for (const Point& point : points)
            cairo_line_to(cr, point.x, point.y);
    };
}

Path polygon(std::vector<Point> corners)
{
    // Relies on `line` leaving its sub-path open, so that closing joins the last corner to the
    // first.
    return [open = line(std::move(corners))](cairo_t* cr) {
        open(cr);
        cairo_close_path(cr);
    };
}

Path both(Path a, Path b)
{
    // Each part has to begin its own sub-path, as the outlines above do.
    return [a = std::move(a), b = std::move(b)](cairo_t* cr) {
        a(cr);
        b(cr);
    };
}

Rect grown(Rect rect, float grow)
{
    return {rect.x - grow, rect.y - grow, rect.width + 2 * grow, rect.height + 2 * grow};
}

// Takes over the caller's reference. Copies of a brush share the pattern, and the last one
// destroys it.
Brush::Brush(cairo_pattern_t* pattern) : pattern_(pattern, cairo_pattern_destroy) {}

Brush::Brush(Color color)
    : Brush(cairo_pattern_create_rgba(color.r / 255.0, color.g / 255.0, color.b / 255.0, color.a / 255.0))
{
}

// Changes the pattern in place, which copies would see too, so it is used only on a brush that has
// just been made.
void Brush::add(const std::vector<Stop>& stops)
{
    for (const auto& [at, color] : stops)
        cairo_pattern_add_color_stop_rgba(pattern(), at, color.r / 255.0, color.g / 255.0, color.b / 255.0,
                                          color.a / 255.0);
}

Brush Brush::along(Point from, Point to, const std::vector<Stop>& stops)
{
    Brush brush(cairo_pattern_create_linear(from.x, from.y, to.x, to.y));
    brush.add(stops);
    return brush;
}

Brush Brush::along(Point from, Point to, const std::vector<Color>& colors)
{
    return along(from, to, spread(colors));
}

Brush Brush::down(float top, float bottom, const std::vector<Color>& colors)
{
    // Only y differs, so the colours run straight down whatever the x of the shape.
    return along({0, top}, {0, bottom}, colors);
}

Brush Brush::down(float top, float bottom, const std::vector<Stop>& stops)
{
    return along({0, top}, {0, bottom}, stops);
}

Brush Brush::round(Point center, float radius, const std::vector<Stop>& stops)
{
    // The inner circle has radius 0, so stop 0 is the centre and stop 1 lies at `radius`.
    Brush brush(cairo_pattern_create_radial(center.x, center.y, 0, center.x, center.y, radius));
    brush.add(stops);
    return brush;
}

Brush Brush::round(Point center, float radius, const std::vector<Color>& colors)
{
    return round(center, radius, spread(colors));
}

} // namespace qv
