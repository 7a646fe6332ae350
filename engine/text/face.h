#pragma once

#include "base/geometry.h"

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string_view>
#include <vector>

namespace qv
{

/// Whether it has no place of its own: marks above or below, and signs that join or direct others.
bool belongsToPrevious(char32_t character);

/// Lengths are shares of the font size, so that one run serves all sizes.
struct ShapedGlyph {
    uint32_t glyph = 0;
    uint32_t character = 0; // the first one of those that it stands for
    float advance = 0;
    Point offset;
};

/// Text of one font and direction, from left to right as it is seen.
struct ShapedRun {
    std::vector<ShapedGlyph> glyphs;
};

/// How a glyph is to be painted. All lengths in pixels.
struct GlyphLook {
    float size = 0;
    float outline = 0; // grown by this on all sides
    float shift = 0;   // to the right, below 1: where it stands between two pixels

    bool operator==(const GlyphLook&) const = default;
};

/// Rows from the top.
struct GlyphImage {
    int width = 0, height = 0;
    int left = 0, top = 0; // from the glyph's origin: to the right, and up to the upper edge
    std::vector<uint8_t> pixels;
    bool colored = false; // four bytes for each pixel, premultiplied, else one
};

/// `radius` is about where the blur ends.
GlyphImage blurred(const GlyphImage& sharp, float radius);

/// One face of a font file.
class Face
{
public:
    /// Nothing when the file is missing or no font.
    static std::unique_ptr<Face> open(const std::filesystem::path& file, int index);
    ~Face();

    bool has(char32_t character) const;
    /// Its glyphs are little pictures, which have neither outline nor shift.
    bool colored() const;
    ShapedRun shape(std::u32string_view text, bool rightToLeft) const;
    GlyphImage paint(uint32_t glyph, const GlyphLook& look) const;

private:
    struct State;
    explicit Face(std::unique_ptr<State> state);
    std::unique_ptr<State> state_;
};

} // namespace qv
