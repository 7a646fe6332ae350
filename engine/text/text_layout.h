#pragma once

#include "base/geometry.h"
#include "engine/text/text_style.h"

#include <string>
#include <string_view>
#include <vector>

namespace qv
{

class Face;

struct TextFormat {
    std::string_view font = "fonts/system.ttf";
    float size = 20;
    float lineSpacing = 0;
    float width = 0; // lines break here; 0: only where the text says so
    Align align = Align::Left;
};

/// A text with a place for each glyph. Its upper left corner is (0, 0), so that y is negative.
struct TextLayout {
    struct Glyph {
        const Face* face;
        uint32_t number; // in the face
        Point at;        // on the baseline
    };
    /// One or more characters that are seen as one.
    struct Cluster {
        size_t character; // the first one
        float left, width;
        bool rightToLeft;
    };
    struct Line {
        size_t start, end; // characters
        float left, width;
    };

    std::vector<Glyph> glyphs;
    std::vector<Cluster> clusters; // from left to right, line by line
    std::vector<Line> lines;
    Size size;
    bool rightToLeft = false; // its last paragraph
};

TextLayout layOut(std::string_view text, const TextFormat& format);

/// Of a line, in shares of the font size. Capital letters and Chinese characters stand at its middle.
inline constexpr float lineHeight = 1.25f;
inline constexpr float baseline = 0.985f; // from its top

} // namespace qv
