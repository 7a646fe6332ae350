#include "engine/draw/draw_picture.h"

#include "engine/draw/pictures.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <vector>

namespace qv
{

namespace
{

/// A piece of one side of a picture: where it lies on the canvas and in the picture, both from the lower
/// left.
struct Band {
    float to, toEnd;
    float from, fromEnd;
};

/// The three bands of one side: end, middle, end; what a picture lacks has no length.
using Bands = std::array<Band, 3>;

/// `low`, `high`: the parts of the picture's `size` that do not stretch. `seen`: the part that has pixels, of
/// which each is as long as `pixel`.
Bands stretch(float start, float length, float size, float low, float high, float seen, float seenEnd,
              float pixel)
{
    // Where there is no room for both ends, they shrink.
    const float ends = low + high;
    const float endScale = ends > length ? length / ends : 1;
    const float middleScale = ends < size ? std::max(0.0f, length - ends) / (size - ends) : 0;
    const auto place = [&](float at) {
        if (at <= low)
            return start + at * endScale;
        if (at >= size - high)
            return start + length - (size - at) * endScale;
        return start + low * endScale + (at - low) * middleScale;
    };
    const float cuts[] = {seen, std::clamp(low, seen, seenEnd), std::clamp(size - high, seen, seenEnd),
                          seenEnd};
    Bands bands{};
    for (size_t i = 0; i < bands.size(); ++i)
        bands[i] = {place(cuts[i]), place(cuts[i + 1]), cuts[i], cuts[i + 1]};
    if (ends > 0 && middleScale > 1) {
        // Drawn large, the outermost pixels of the middle would show how they blend with the ends.
        Band& middle = bands[1];
        const float rim = std::min(pixel, middle.fromEnd - middle.from) / 2;
        middle.from += rim;
        middle.fromEnd -= rim;
    }
    return bands;
}

Bands columns(const Picture& picture, const Rect& place)
{
    return stretch(place.x, place.width, picture.size.width, picture.inset.left, picture.inset.right,
                   picture.visible.x, picture.visible.right(), picture.visible.width / picture.source.width);
}

Bands rows(const Picture& picture, const Rect& place)
{
    return stretch(place.y, place.height, picture.size.height, picture.inset.bottom, picture.inset.top,
                   picture.visible.y, picture.visible.top(), picture.visible.height / picture.source.height);
}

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

/// Frames and fields have straight edges; other pictures may glide over the screen and must not jump from
/// pixel to pixel.
Rect sharpPlace(const Canvas& canvas, const Picture& picture, const Rect& place)
{
    if (picture.inset == Insets{})
        return place;
    const Point low = canvas.snap({place.x, place.y}), high = canvas.snap({place.right(), place.top()});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

} // namespace

void drawPicture(Canvas& canvas, const Picture& picture, const Rect& place, Blend blend)
{
    if (!picture.texture)
        return;
    const Rect sharp = sharpPlace(canvas, picture, place);
    drawBands(canvas, picture, columns(picture, sharp), rows(picture, sharp), blend);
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

void drawBar(Canvas& canvas, const Picture& picture, const Rect& place, float length)
{
    if (!picture.texture || length <= 0)
        return;
    const Rect sharp = sharpPlace(canvas, picture, place);
    const auto [start, middle, end] = columns(picture, sharp);
    const float endLength = end.toEnd - end.to;
    const float endPlace = std::max(middle.to, sharp.x + length - endLength);

    std::vector<Band> bands{start};
    // The middle comes again and again, then is cut, so that a pattern on it keeps its slant in a long bar
    // and stands still while the bar fills. A very short one has no pattern.
    constexpr float most = 16;
    const float room = middle.toEnd - middle.to;
    const float times = std::clamp(std::round(room / (middle.fromEnd - middle.from)), 1.0f, most);
    for (float i = 0; room > 0 && i < times; ++i) {
        bands.push_back(
            {middle.to + room * i / times, middle.to + room * (i + 1) / times, middle.from, middle.fromEnd});
        cutBand(bands.back(), endPlace);
    }
    bands.push_back({endPlace, endPlace + endLength, end.from, end.fromEnd});
    for (Band& band : bands) // a bar shorter than its ends
        cutBand(band, sharp.x + length);
    drawBands(canvas, picture, bands, rows(picture, sharp), Blend::Normal);
}

} // namespace qv
