#pragma once

#include "engine/text/reading_order.h"
#include "engine/text/text_layout.h"

#include <memory>

namespace qv
{

class FontChain;
struct ShapedGlyph;
struct ShapedRun;

/// The characters of all runs, and what the runs say about them.
struct RunText {
    struct Run {
        size_t end; // character
        const FontChain* fonts;
        float size;
        std::optional<Size> thing;
    };
    std::u32string characters;
    std::vector<Run> runs;

    uint32_t runAt(size_t character) const;
};

/// Puts a text together, paragraph by paragraph.
class Composer
{
public:
    Composer(const RunText& text, const TextFormat& format) : whole_(text), format_(format) {}

    TextLayout compose();

private:
    /// Neighbouring characters of one face, size and direction, or one thing.
    struct Piece {
        size_t start, end;
        uint8_t level;
        const Face* face;
        float size;
        std::optional<Size> thing;
        std::shared_ptr<const ShapedRun> run;
    };
    /// Upward, from the baseline.
    struct Reach {
        float up;     // the line's upper edge
        float height; // of the line
        float middle; // of its letters
    };

    void add(size_t start, size_t end);
    void shape(const ReadingOrder& order);
    void keepEndTogether(std::vector<bool>& mayEnd) const;
    size_t lineEnd(size_t from, const std::vector<bool>& mayEnd) const;
    Reach reach(size_t from, size_t end) const;
    void place(size_t from, size_t seen, size_t end);
    void placeThing(const Piece& piece, Point middle);
    void align();
    static std::span<const ShapedGlyph> glyphsOf(const Piece& piece, size_t from, size_t end);
    static void reverse(std::vector<const Piece*>& pieces);

    const RunText& whole_;
    const TextFormat& format_;
    TextLayout out_;
    // Of the paragraph:
    std::u32string_view text_;
    size_t start_ = 0;
    std::vector<Piece> pieces_;
    std::vector<float> advances_; // of the clusters, at their first character
};

} // namespace qv
