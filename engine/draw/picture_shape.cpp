/*
 * Answers where a drawn picture can be seen, as a test of one point or as a polygon. Both use the
 * same bands and the same mask of the texture, but in opposite directions: showsAt goes from the
 * canvas back to a pixel, shapeOf from pixels out to the canvas.
 */
#include "engine/draw/picture_shape.h"

#include "engine/draw/bands.h"
#include "engine/draw/pictures.h"
#include "engine/draw/pixel_mask.h"
#include "engine/draw/texture.h"

#include <algorithm>

namespace qv
{

bool showsAt(const Picture& picture, const Rect& place, Point at, float threshold)
{
    if (!picture.texture || !place.contains(at))
        return false;
    const Bands columns = columnsOf(picture, place), rows = rowsOf(picture, place);
    const Rect seen{columns.front().to, rows.front().to, columns.back().toEnd - columns.front().to,
                    rows.back().toEnd - rows.front().to};
    // The place may be larger than the part that has pixels.
    if (!seen.contains(at))
        return false;
    const Rect &source = picture.source, &visible = picture.visible;
    // Rounded down, but for the very end, which belongs to the last pixel.
    const auto pixel = [](float along, float count) { return static_cast<int>(std::min(along, count - 1)); };
    // With 128 pixels across 64 visible units, a point 10 units in falls on pixel 20.
    const int x = pixel((toPicture(columns, at.x) - visible.x) * source.width / visible.width, source.width);
    const int y = pixel((toPicture(rows, at.y) - visible.y) * source.height / visible.height, source.height);
    // The mask counts rows from the top, `y` from the bottom: y = 0 is the last row of the source.
    return picture.texture->mask(threshold).at(static_cast<int>(source.x) + x,
                                               static_cast<int>(source.y + source.height) - 1 - y);
}

Polygon shapeOf(const Picture& picture, const Rect& place, float threshold)
{
    if (!picture.texture)
        return {};
    const Bands columns = columnsOf(picture, place), rows = rowsOf(picture, place);
    const Rect &source = picture.source, &visible = picture.visible;
    std::vector<Outline> outlines = outlinesOf(picture.texture->mask(threshold), source);
    // Corners count from the corner of the source, in pixels.
    for (Outline& outline : outlines)
        for (Point& corner : outline)
            corner = {toCanvas(columns, visible.x + corner.x * visible.width / source.width),
                      toCanvas(rows, visible.y + corner.y * visible.height / source.height)};
    return Polygon::of(std::move(outlines));
}

} // namespace qv
