#pragma once

#include "engine/draw/canvas.h"
#include "engine/text/text_layout.h"

#include <vector>

namespace qv
{

class Texture;

struct TextLook {
    Color color;
    Color outlineColor;
    float outlineWidth = 0;
    Color shadowColor{0, 0, 0, 0};
    Point shadowOffset;
    float shadowBlur = 0;
};

/// Draws one laid out text. Glyphs are painted at the size that they have on the device, so that they are
/// sharp, and what was put together for one frame serves the next ones.
class TextPainter
{
public:
    /// After a change of layout or look.
    void forget() { scale_ = 0; }
    /// `topLeft` of the text in the node's coordinates.
    void draw(Canvas& canvas, const TextLayout& layout, float fontSize, const TextLook& look, Point topLeft);

private:
    /// Neighbouring quads of one texture.
    struct Stretch {
        const Texture* texture;
        size_t end;
    };

    float paintedScale(float scale, float fontSize);
    void addLayer(const TextLayout& layout, float fontSize, float outline, float blur, Point offset,
                  Color color);

    std::vector<Quad> quads_; // from the upper left corner of the text
    std::vector<Stretch> stretches_;
    Point corner_;    // where they stand now
    float scale_ = 0; // they are painted for so many pixels a unit; 0: not at all
    int edition_ = 0;
    float lastScale_ = 0;
    double lastTime_ = 0;
};

} // namespace qv
