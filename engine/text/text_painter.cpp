/*
 * Turns a layout into textured quads and underline strokes and keeps them from frame to frame.
 * draw() builds them anew when the scale or the edition of the atlas changes, and otherwise only
 * shifts the quads if the corner moved. It does not compare layout or looks, so forget() must be
 * called after either changes. Shadows of the whole text come first, then outlines, then faces, so
 * that no glyph's shadow covers its neighbour's face.
 */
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
float TextPainter::paintedScale(float scale, const TextLayout& layout)
{
    constexpr float largest = 256; // pixels
    // Measured once until forget(). draw() has turned away layouts without glyphs, which would
    // leave 0 to divide by. A font size of 40 limits the scale to 256 / 40 = 6.4.
    if (largest_ == 0)
        for (const TextLayout::Glyph& glyph : layout.glyphs)
            largest_ = std::max(largest_, glyph.size);
    const double now = theClock().now();
    // Compared with the draw before, if that was less than 0.1 ago. Once the scale holds still, it
    // is used as it is.
    const bool growing = lastScale_ != 0 && std::abs(scale - lastScale_) > 0.001f && now - lastTime_ < 0.1;
    lastScale_ = scale;
    lastTime_ = now;
    return std::min(growing ? theStage().pixelsPerUnit() : scale, largest / largest_);
}

void TextPainter::draw(Canvas& canvas, const TextLayout& layout, std::span<const TextLook> looks,
                       Point topLeft)
{
    if (layout.glyphs.empty())
        return;
    // Read before glyphs are added: should adding them change the edition, the next draw builds
    // again.
    const int edition = theGlyphAtlas().edition();
    const float scale = paintedScale(canvas.pixelsPerUnit(), layout);
    if (scale <= 0)
        return;
    // forget() sets scale_ to 0, which no scale that gets here equals.
    if (scale != scale_ || edition != edition_) {
        scale_ = scale;
        edition_ = edition;
        corner_ = {};
        quads_.clear();
        underlines_.clear();
        stretches_.clear();
        for (const Layer layer : {Layer::Shadow, Layer::Outline, Layer::Face})
            addLayer(layout, looks, layer);
        addUnderlines(layout, looks);
    }

    const Point corner = canvas.snap(topLeft);
    if (corner != corner_) {
        // The quads already stand at corner_, so only the difference is added; underlines stay
        // relative and get the corner as they are drawn.
        const Point way = corner - corner_;
        for (Quad& quad : quads_) {
            quad.place.x += way.x;
            quad.place.y += way.y;
        }
        corner_ = corner;
    }
    for (const Stroke& line : underlines_)
        canvas.fill({line.place.x + corner.x, line.place.y + corner.y, line.place.width, line.place.height},
                    line.color);
    const std::span<const Quad> quads = quads_;
    size_t start = 0;
    for (const Stretch& stretch : stretches_) {
        canvas.quads(*stretch.texture, quads.subspan(start, stretch.end - start));
        start = stretch.end;
    }
}

void TextPainter::addLayer(const TextLayout& layout, std::span<const TextLook> looks, Layer layer)
{
    for (const TextLayout::Glyph& glyph : layout.glyphs) {
        // The clamp lets a single look serve all runs. `looks` may not be empty, as size() - 1
        // would wrap round.
        const TextLook& look = looks[std::min<size_t>(glyph.run, looks.size() - 1)];
        // White keeps the colours of the picture, while the alpha of the text still fades it.
        if (glyph.face->colored()) {
            if (layer == Layer::Face)
                addGlyph(glyph, 0, 0, {}, {255, 255, 255, look.color.a});
        } else if (layer == Layer::Face)
            addGlyph(glyph, 0, 0, {}, look.color);
        else if (layer == Layer::Outline && look.outlineWidth > 0)
            addGlyph(glyph, look.outlineWidth, 0, {}, look.outlineColor);
        else if (layer == Layer::Shadow && look.shadowColor.a > 0)
            addGlyph(glyph, look.outlineWidth, look.shadowBlur, look.shadowOffset, look.shadowColor);
    }
}

/// They lie behind the letters that reach below the line.
void TextPainter::addUnderlines(const TextLayout& layout, std::span<const TextLook> looks)
{
    const bool some = std::any_of(looks.begin(), looks.end(), [](const TextLook& l) { return l.underlined; });
    if (!some)
        return;
    const auto snap = [this](float units) { return std::round(units * scale_) / scale_; };
    for (const TextLayout::Stretch& stretch : layout.stretches()) {
        const TextLook& look = looks[std::min<size_t>(stretch.run, looks.size() - 1)];
        if (!look.underlined)
            continue;
        // At least one pixel. Size 32 at scale 2 gives 2 units, with the upper edge 4 below the
        // baseline.
        const float thickness = std::max(snap(stretch.size / 16), 1 / scale_);
        const Rect place{stretch.left, snap(stretch.line.baseline - stretch.size / 8) - thickness,
                         stretch.width, thickness};
        const float rim = snap(look.outlineWidth);
        // The wider rim goes first, so that the line covers its middle.
        if (rim > 0)
            underlines_.push_back(
                {{place.x - rim, place.y - rim, place.width + 2 * rim, place.height + 2 * rim},
                 look.outlineColor});
        underlines_.push_back({place, look.color});
    }
}

void TextPainter::addGlyph(const TextLayout::Glyph& glyph, float outline, float blur, Point offset,
                           Color color)
{
    const float steps = glyph.face->colored() ? 1 : 4; // painted for so many places between two pixels
    // As finely as FreeType measures: labels whose scales differ by a rounding error share their glyphs.
    const auto pixels = [&](float units) { return std::round(units * scale_ * 64) / 64; };
    // At scale 1, an x of 10.37 becomes 10.25: the glyph is painted with a shift of 0.25 and
    // placed from pixel 10. y takes whole pixels only.
    const float x = std::round((glyph.at.x + offset.x) * scale_ * steps) / steps;
    const float y = std::round((glyph.at.y + offset.y) * scale_);
    const GlyphLook look{pixels(glyph.size), pixels(outline), x - std::floor(x)};
    const GlyphAtlas::Place place = theGlyphAtlas().find(*glyph.face, glyph.number, look, pixels(blur));
    if (!place.texture)
        return;
    const float width = place.source.width / scale_, height = place.source.height / scale_;
    quads_.push_back(
        {{(std::floor(x) + place.at.x) / scale_, (y + place.at.y) / scale_ - height, width, height},
         place.source,
         color});
    // Only neighbours share a stretch; sorting the quads by texture would mix up the layers.
    if (stretches_.empty() || stretches_.back().texture != place.texture)
        stretches_.push_back({place.texture, 0});
    stretches_.back().end = quads_.size();
}

} // namespace qv
