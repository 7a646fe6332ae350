#include "engine/text/text_painter.h"

#include "engine/engine.h"
#include "engine/scene/stage.h"
#include "engine/text/glyph_atlas.h"

#include <algorithm>
#include <cmath>

namespace qv
{

/// While a dialog grows onto the screen, its glyphs are not painted anew for each frame but once for the size
/// that it most likely ends with. Very large ones are painted smaller and then stretched.
float TextPainter::paintedScale(float scale, float fontSize)
{
    constexpr float largest = 256; // pixels
    const double now = theClock().now();
    const bool growing = lastScale_ != 0 && std::abs(scale - lastScale_) > 0.001f && now - lastTime_ < 0.1;
    lastScale_ = scale;
    lastTime_ = now;
    return std::min(growing ? theStage().pixelsPerUnit() : scale, largest / fontSize);
}

void TextPainter::draw(Canvas& canvas, const TextLayout& layout, float fontSize, const TextLook& look,
                       Point topLeft)
{
    const int edition = theGlyphAtlas().edition();
    const float scale = paintedScale(canvas.pixelsPerUnit(), fontSize);
    if (scale <= 0)
        return;
    if (scale != scale_ || edition != edition_) {
        scale_ = scale;
        edition_ = edition;
        corner_ = {};
        quads_.clear();
        stretches_.clear();
        if (look.shadowColor.a > 0)
            addLayer(layout, fontSize, look.outlineWidth, look.shadowBlur, look.shadowOffset,
                     look.shadowColor);
        if (look.outlineWidth > 0)
            addLayer(layout, fontSize, look.outlineWidth, 0, {}, look.outlineColor);
        addLayer(layout, fontSize, 0, 0, {}, look.color);
    }

    const Point corner = canvas.snap(topLeft);
    if (corner != corner_) {
        const Point way = corner - corner_;
        for (Quad& quad : quads_) {
            quad.place.x += way.x;
            quad.place.y += way.y;
        }
        corner_ = corner;
    }
    const std::span<const Quad> quads = quads_;
    size_t start = 0;
    for (const Stretch& stretch : stretches_) {
        canvas.quads(*stretch.texture, quads.subspan(start, stretch.end - start));
        start = stretch.end;
    }
}

void TextPainter::addLayer(const TextLayout& layout, float fontSize, float outline, float blur, Point offset,
                           Color color)
{
    constexpr float steps = 4; // glyphs are painted for so many places between two pixels
    // As finely as FreeType measures: labels whose scales differ by a rounding error share their glyphs.
    const auto pixels = [&](float units) { return std::round(units * scale_ * 64) / 64; };
    GlyphLook glyphLook{pixels(fontSize), pixels(outline), 0};
    for (const TextLayout::Glyph& glyph : layout.glyphs) {
        const float x = std::round((glyph.at.x + offset.x) * scale_ * steps) / steps;
        const float y = std::round((glyph.at.y + offset.y) * scale_);
        glyphLook.shift = x - std::floor(x);
        const GlyphAtlas::Place place =
            theGlyphAtlas().find(*glyph.face, glyph.number, glyphLook, pixels(blur));
        if (!place.texture)
            continue;
        const float width = place.source.width / scale_, height = place.source.height / scale_;
        quads_.push_back(
            {{(std::floor(x) + place.at.x) / scale_, (y + place.at.y) / scale_ - height, width, height},
             place.source,
             color});
        if (stretches_.empty() || stretches_.back().texture != place.texture)
            stretches_.push_back({place.texture, 0});
        stretches_.back().end = quads_.size();
    }
}

} // namespace qv
