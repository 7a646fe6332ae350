#pragma once

#include "base/geometry.h"
#include "engine/text/text_style.h"

#include <optional>
#include <span>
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
    Align align = Align::Start;
    bool breakAnywhere = false; // else only where the script allows it
    int maxLines = 0;           // what is longer ends in "…"; 0: no limit
};

/// A part of a text with a font and size of its own, or something else that stands there like a letter.
struct TextRun {
    std::string_view text;
    std::string_view font = "fonts/system.ttf";
    float size = 20;
    std::optional<Size> thing; // in place of the text
};

/// A text with a place for each glyph. Its upper left corner is (0, 0), so that y is negative.
struct TextLayout {
    struct Glyph {
        const Face* face;
        uint32_t number; // in the face
        Point at;        // on the baseline
        float size;
        uint32_t run;
    };
    /// One or more characters that are seen as one.
    struct Cluster {
        size_t character; // the first one
        float left, width;
        bool rightToLeft;
        uint32_t run;
        float size; // of the font
    };
    struct Thing {
        uint32_t run;
        Rect place;
    };
    struct Line {
        size_t start, seenEnd, end; // characters; spaces where it wraps are not seen
        float left, width;
        float top, height;
        float baseline;
        bool rightToLeft;
        size_t glyphEnd, clusterEnd, thingEnd; // of those on this line and above
    };

    /// Neighbouring clusters of one run.
    struct Stretch {
        const Line& line;
        uint32_t run;
        float left, width;
        float size; // of the font
    };

    std::vector<Glyph> glyphs;
    std::vector<Cluster> clusters; // from left to right, line by line
    std::vector<Thing> things;
    std::vector<Line> lines;
    Size size;
    bool rightToLeft = false; // its last paragraph

    /// The clusters of one line.
    std::span<const Cluster> clustersOf(size_t line) const;
    std::vector<Stretch> stretches() const;
};

TextLayout layOut(std::string_view text, const TextFormat& format);
/// The runs are one text: letters join and sentences run across them. Font and size of `format` do not count.
TextLayout layOut(std::span<const TextRun> runs, const TextFormat& format);

/// Of a line, in shares of the font size. Capital letters and Chinese characters stand at its middle.
inline constexpr float lineHeight = 1.25f;
inline constexpr float baseline = 0.985f; // from its top

} // namespace qv
