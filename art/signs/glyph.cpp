/*
 * Turns the outlines of glyphs.json into paths of any size and casts paths in metal. A name is
 * looked up when the path is made, so an unknown one fails there and not while drawing. The path
 * keeps its own copy of the words and reads them anew on each use, which matters because casting
 * uses the same path three times.
 */
#include "art/signs/glyph.h"

#include "base/places.h"
#include "base/text.h"
#include "base/value.h"

#include <fstream>
#include <iterator>
#include <map>
#include <stdexcept>

namespace qv
{

namespace
{

const std::string& outline(const std::string& name)
{
    // Read once, on the first call; the language makes other threads wait for it, and afterwards
    // the map is only read. If the text cannot be parsed the map stays empty and every lookup
    // throws.
    static const std::map<std::string, std::string> all = [] {
        std::ifstream file(sourceFolder() + "/art/signs/glyphs.json");
        const auto glyphs = parseJson(std::string(std::istreambuf_iterator<char>(file), {}));
        std::map<std::string, std::string> outlines;
        if (glyphs)
            for (const auto& [glyph, path] : glyphs->entries())
                outlines[glyph] = path.toText();
        return outlines;
    }();
    const auto found = all.find(name);
    if (found == all.end())
        throw std::runtime_error("art/signs/glyphs.json has no " + name);
    return found->second;
}

/// The set draws in a square of this side.
constexpr double square = 512;

} // namespace

Path glyph(const std::string& name, const Rect& place)
{
    return [words = split(outline(name), ' '), place](cairo_t* cr) {
        const double side = std::min(place.width, place.height);
        // A place that is not square leaves the same room on both sides of the sign.
        const double left = place.x + (place.width - side) / 2, top = place.y + (place.height - side) / 2;
        size_t at = 0;
        const auto next = [&](double start) {
            // In a place of {5, 5, 50, 50} the coordinate 256 becomes 5 + 256 * 50 / 512 = 30.
            return start + static_cast<double>(Value(words[at++]).toInt()) * side / square;
        };
        while (at < words.size()) {
            const char order = words[at++].front();
            // Read in a loop before the call, since C++ does not fix the order in which arguments
            // are evaluated and each reading moves `at` on.
            double points[6];
            const int count = order == 'C' ? 6 : order == 'Z' ? 0 : 2;
            for (int i = 0; i < count; ++i)
                points[i] = next(i % 2 ? top : left);
            if (order == 'M')
                cairo_move_to(cr, points[0], points[1]);
            else if (order == 'L')
                cairo_line_to(cr, points[0], points[1]);
            else if (order == 'C')
                cairo_curve_to(cr, points[0], points[1], points[2], points[3], points[4], points[5]);
            else
                cairo_close_path(cr);
        }
    };
}

void cast(Drawing& d, const Path& sign, const Rect& place, const Alloy& alloy)
{
    const float bevel = std::min(place.width, place.height) / 14;
    // Apart from `d`, so that the bevels follow the edges of this sign and not of what is already
    // painted.
    Drawing body(d.size(), d.scale());
    body.fill(sign, Brush::down(place.y, place.top(), {alloy.light, alloy.body, alloy.body, alloy.dark}));
    body.raise(bevel, rgb(0xFFFFFF, 0.75f), faded(alloy.dark, 0.85f));
    body.raise(bevel * 0.4f, rgb(0xFFFFFF, 0.9f), faded(alloy.edge, 0.6f));
    d.shadow(sign, rgb(0x140810, 0.55f), 5, {0, 3});
    // Half of the 6 lies outside the sign; the body then covers the inner half.
    d.stroke(sign, 6, alloy.edge);
    d.draw(body);
}

void cast(Drawing& d, const std::string& glyphName, const Rect& place, const Alloy& alloy)
{
    cast(d, glyph(glyphName, place), place, alloy);
}

} // namespace qv
