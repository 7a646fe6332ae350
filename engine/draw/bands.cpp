#include "engine/draw/bands.h"

#include "engine/draw/pictures.h"

#include <algorithm>
#include <cmath>

namespace qv
{

namespace
{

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

/// Between the bands and beyond them counts the nearest point of one.
float follow(const Bands& bands, float Band::*from, float Band::*fromEnd, float Band::*to, float Band::*toEnd,
             float at)
{
    float place = 0;
    for (const Band& band : bands) {
        const float length = band.*fromEnd - band.*from;
        if (length <= 0)
            continue;
        place = std::lerp(band.*to, band.*toEnd, std::clamp((at - band.*from) / length, 0.0f, 1.0f));
        if (at <= band.*fromEnd)
            break;
    }
    return place;
}

} // namespace

Bands columnsOf(const Picture& picture, const Rect& place)
{
    return stretch(place.x, place.width, picture.size.width, picture.inset.left, picture.inset.right,
                   picture.visible.x, picture.visible.right(), picture.visible.width / picture.source.width);
}

Bands rowsOf(const Picture& picture, const Rect& place)
{
    return stretch(place.y, place.height, picture.size.height, picture.inset.bottom, picture.inset.top,
                   picture.visible.y, picture.visible.top(), picture.visible.height / picture.source.height);
}

float toCanvas(const Bands& bands, float at)
{
    return follow(bands, &Band::from, &Band::fromEnd, &Band::to, &Band::toEnd, at);
}

float toPicture(const Bands& bands, float at)
{
    return follow(bands, &Band::to, &Band::toEnd, &Band::from, &Band::fromEnd, at);
}

} // namespace qv
