#include "engine/draw/draw_picture.h"

#include "engine/draw/bands.h"
#include "engine/draw/pictures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace qv
{

namespace
{

void cutBand(Band& band, float at)
{
    const float length = band.toEnd - band.to, kept = std::clamp(at - band.to, 0.0f, length);
    if (kept == length)
        return;
    band.fromEnd = band.from + (band.fromEnd - band.from) * kept / length;
    band.toEnd = band.to + kept;
}

void drawBands(Canvas& canvas, const Picture& picture, std::span<const Band> columns,
               std::span<const Band> rows, Blend blend)
{
    const Rect &source = picture.source, &visible = picture.visible;
    const float pixelsX = source.width / visible.width, pixelsY = source.height / visible.height;
    std::vector<Quad> quads;
    quads.reserve(columns.size() * rows.size());
    for (const Band& row : rows)
        for (const Band& column : columns) {
            if (column.toEnd <= column.to || row.toEnd <= row.to)
                continue;
            const Rect part{source.x + (column.from - visible.x) * pixelsX,
                            source.y + (visible.top() - row.fromEnd) * pixelsY,
                            (column.fromEnd - column.from) * pixelsX, (row.fromEnd - row.from) * pixelsY};
            quads.push_back({{column.to, row.to, column.toEnd - column.to, row.toEnd - row.to}, part, {}});
        }
    canvas.quads(*picture.texture, quads, blend);
}

/// Frames and fields have straight edges, which look best between pixels.
Rect sharpPlace(const Canvas& canvas, const Rect& place)
{
    const Point low = canvas.snap({place.x, place.y}), high = canvas.snap({place.right(), place.top()});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

} // namespace

void drawPicture(Canvas& canvas, const Picture& picture, const Rect& place, Blend blend)
{
    if (!picture.texture)
        return;
    if (picture.inset == Insets{}) {
        // Most pictures. They may glide over the screen, and must not jump from pixel to pixel.
        const Rect& visible = picture.visible;
        const float scaleX = place.width / picture.size.width, scaleY = place.height / picture.size.height;
        const Quad whole{{place.x + visible.x * scaleX, place.y + visible.y * scaleY, visible.width * scaleX,
                          visible.height * scaleY},
                         picture.source,
                         {}};
        canvas.quads(*picture.texture, {&whole, 1}, blend);
        return;
    }
    const Rect sharp = sharpPlace(canvas, place);
    drawBands(canvas, picture, columnsOf(picture, sharp), rowsOf(picture, sharp), blend);
}

void drawTiles(Canvas& canvas, const Picture& picture, const Rect& place)
{
    if (!picture.texture)
        return;
    const Rect &source = picture.source, &tile = picture.visible;
    constexpr float most = 10'000; // a slip in a measure must not fill the memory
    const bool fills = place.width > 0 && place.height > 0;
    if (!fills || place.width * place.height > most * tile.width * tile.height)
        return;
    std::vector<Quad> quads;
    for (float top = place.top(); top > place.y; top -= tile.height)
        for (float x = place.x; x < place.right(); x += tile.width) {
            const float width = std::min(tile.width, place.right() - x),
                        height = std::min(tile.height, top - place.y);
            quads.push_back({{x, top - height, width, height},
                             {source.x, source.y, source.width * width / tile.width,
                              source.height * height / tile.height},
                             {}});
        }
    canvas.quads(*picture.texture, quads);
}

void drawBar(Canvas& canvas, const Picture& picture, const Rect& place, float length, bool fromRight)
{
    if (!picture.texture || length <= 0)
        return;
    const Rect sharp = picture.inset == Insets{} ? place : sharpPlace(canvas, place);
    const auto [start, middle, end] = columnsOf(picture, sharp);
    const float endLength = end.toEnd - end.to;
    const float endPlace = std::max(middle.to, sharp.x + length - endLength);

    std::vector<Band> bands{start};
    // The middle comes again and again, then is cut, so that a pattern on it keeps its slant in a long bar
    // and stands still while the bar fills. A very short one has no pattern.
    constexpr float most = 16;
    const float room = middle.toEnd - middle.to;
    const float times = std::clamp(std::round(room / (middle.fromEnd - middle.from)), 1.0f, most);
    float reached = middle.to; // the end goes on from exactly there, or a column of pixels may stay empty
    for (float i = 0; room > 0 && i < times && reached < endPlace; ++i) {
        bands.push_back({reached, middle.to + room * (i + 1) / times, middle.from, middle.fromEnd});
        cutBand(bands.back(), endPlace);
        reached = bands.back().toEnd;
    }
    bands.push_back({reached, endPlace + endLength, end.from, end.fromEnd});
    for (Band& band : bands) // a bar shorter than its ends
        cutBand(band, sharp.x + length);
    if (fromRight)
        for (Band& band : bands)
            band = {sharp.x + sharp.right() - band.toEnd, sharp.x + sharp.right() - band.to, band.fromEnd,
                    band.from};
    drawBands(canvas, picture, bands, rowsOf(picture, sharp), Blend::Normal);
}

} // namespace qv
