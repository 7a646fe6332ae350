#pragma once

#include "engine/draw/texture.h"
#include "engine/text/face.h"

#include <memory>
#include <unordered_map>
#include <vector>

namespace qv
{

/// The glyphs that were painted so far, side by side in a few textures.
class GlyphAtlas
{
public:
    struct Place {
        const Texture* texture = nullptr; // nothing for glyphs without a look, such as a blank
        Rect source;                      // in pixels of the texture
        Point at; // its upper left corner from the glyph's origin, in pixels, y upward
    };

    /// `blur` in pixels.
    Place find(const Face& face, uint32_t glyph, const GlyphLook& look, float blur = 0);

    /// To be called when a frame begins to use places. When too many glyphs have come together, all are
    /// forgotten: places that were answered in an earlier edition are no longer good.
    int edition();

private:
    struct Key {
        const Face* face;
        uint32_t glyph;
        GlyphLook look;
        float blur;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const;
    };
    /// Glyphs of about the same height stand in one row.
    struct Row {
        Texture* texture;
        int y, height, x;
    };

    struct Pages {
        Texture::Kind kind;
        std::vector<std::unique_ptr<Texture>> textures;
        std::vector<Row> rows;
        int freeFrom = 0; // in the last texture: below its rows

        Row& rowFor(int width, int height);
    };

    Place add(const GlyphImage& image);

    std::unordered_map<Key, Place, Hash> places_;
    Pages letters_{Texture::Kind::Mask, {}, {}};
    Pages pictures_{Texture::Kind::Color, {}, {}};
    int edition_ = 0;
    double frame_ = -1; // when it began
};

GlyphAtlas& theGlyphAtlas();

} // namespace qv
