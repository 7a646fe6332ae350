#pragma once

#include "engine/draw/canvas.h"
#include "engine/text/text_layout.h"

#include <vector>

namespace qv
{

class Texture;

/// Draws one laid out text. Glyphs are painted at the size that they have on the device, so that they are
/// sharp, and what was put together for one frame serves the next ones.
class TextPainter
{
public:
    /// After a change of layout or look.
    void forget() { scale_ = largest_ = 0; }
    /// `looks`: one for each run, or one for all. `topLeft` of the text in the node's coordinates.
    void draw(Canvas& canvas, const TextLayout& layout, std::span<const TextLook> looks, Point topLeft);

private:
    /// Neighbouring quads of one texture.
    struct Stretch {
        const Texture* texture;
        size_t end;
    };

    enum class Layer { Shadow, Outline, Face };

    float paintedScale(float scale, const TextLayout& layout);
    void addLayer(const TextLayout& layout, std::span<const TextLook> looks, Layer layer);
    void addUnderlines(const TextLayout& layout, std::span<const TextLook> looks);
    void addGlyph(const TextLayout::Glyph& glyph, float outline, float blur, Point offset, Color color);

    struct Stroke {
        Rect place;
        Color color;
    };

    std::vector<Stroke> underlines_;
    std::vector<Quad> quads_; // from the upper left corner of the text
    std::vector<Stretch> stretches_;
    Point corner_;    // where they stand now
    float scale_ = 0; // they are painted for so many pixels a unit; 0: not at all
    int edition_ = 0;
    float largest_ = 0; // font size
    float lastScale_ = 0;
    double lastTime_ = 0;
};

} // namespace qv
