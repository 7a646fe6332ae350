/*
 * Paints each glyph once for each look and blur, and keeps it in textures for later frames. find
 * answers from the known places or has the face paint an image, which add frames and copies into a
 * row that rowFor picks. Masks and coloured pictures have pages of their own, since their textures
 * differ in kind. edition is the only one to throw places away, and its number tells callers when
 * theirs are void.
 */
#include "engine/text/glyph_atlas.h"

#include "engine/engine.h"

#include <algorithm>

namespace qv
{

namespace
{

constexpr int textureSize = 1024;
// Both kinds together. It is no hard limit: a frame may go beyond it, and the next one starts
// afresh.
constexpr size_t mostTextures = 6;
constexpr int gap = 1; // so that neighbours do not shine in when a glyph is drawn between pixels

} // namespace

size_t GlyphAtlas::Hash::operator()(const Key& key) const
{
    size_t hash = std::hash<const Face*>()(key.face) * 31 + key.glyph;
    for (const float part : {key.look.size, key.look.outline, key.blur, key.look.shift})
        hash = hash * 1000003 + std::hash<float>()(part);
    return hash;
}

int GlyphAtlas::edition()
{
    const double now = theClock().now();
    // Only the first call of a frame may clear, so places that were handed out earlier in the same
    // frame stay good.
    if (now != frame_ && letters_.textures.size() + pictures_.textures.size() > mostTextures) {
        // Places hold bare pointers to the textures, so both must go together.
        places_.clear();
        for (Pages* pages : {&letters_, &pictures_})
            *pages = {pages->kind, {}, {}};
        ++edition_;
    }
    frame_ = now;
    return edition_;
}

GlyphAtlas::Place GlyphAtlas::find(const Face& face, uint32_t glyph, const GlyphLook& look, float blur)
{
    const Key key{&face, glyph, look, blur};
    if (const auto known = places_.find(key); known != places_.end())
        return known->second;
    GlyphImage image = face.paint(glyph, look);
    if (blur > 0) {
        // Outlines take long to paint, and the one above this shadow is asked for next.
        if (const Key sharp{&face, glyph, look, 0}; !places_.contains(sharp))
            places_[sharp] = add(image);
        image = blurred(image, blur);
    }
    return places_[key] = add(image);
}

GlyphAtlas::Place GlyphAtlas::add(const GlyphImage& image)
{
    const int width = image.width + 2 * gap, height = image.height + 2 * gap;
    // A blank, or a glyph of more than 1022 pixels on a side, gets a place without texture. find
    // remembers that too, and does not paint it again.
    if (image.width == 0 || image.height == 0 || width > textureSize || height > textureSize)
        return {};
    const int bytes = image.colored ? 4 : 1; // of a pixel
    // Starts out as zeros, which makes the gap transparent. For an image 3 wide, `width` is 5 and
    // its first pixel lands at index 1 * 5 + 1 = 6.
    std::vector<uint8_t> framed(static_cast<size_t>(width) * height * bytes);
    for (int y = 0; y < image.height; ++y)
        std::copy_n(image.pixels.begin() + y * image.width * bytes, image.width * bytes,
                    framed.begin() + ((y + gap) * width + gap) * bytes);

    Row& row = (image.colored ? pictures_ : letters_).rowFor(width, height);
    row.texture->paint(row.x, row.y, width, height, framed.data());
    const Rect source{static_cast<float>(row.x), static_cast<float>(row.y), static_cast<float>(width),
                      static_cast<float>(height)};
    row.x += width;
    // The source includes the gap, so the corner moves out by as much: left 2 and top 10 become 1
    // and 11.
    return {row.texture, source, {static_cast<float>(image.left - gap), static_cast<float>(image.top + gap)}};
}

GlyphAtlas::Row& GlyphAtlas::Pages::rowFor(int width, int height)
{
    // A glyph 20 high, gap included, takes a row of 20 to 25, so at most a quarter of its height
    // is wasted. The reference is good until the next row is added, which may move them all.
    for (Row& row : rows)
        if (row.height >= height && row.height <= height + height / 4 && row.x + width <= textureSize)
            return row;
    const int rowHeight = std::min((height + 3) / 4 * 4, textureSize);
    // What is left below the last row of the old texture stays empty, but its rows still take
    // glyphs while they have room to the right.
    if (textures.empty() || freeFrom + rowHeight > textureSize) {
        textures.push_back(std::make_unique<Texture>(textureSize, textureSize, kind));
        freeFrom = 0;
    }
    rows.push_back({textures.back().get(), freeFrom, rowHeight, 0});
    freeFrom += rowHeight;
    return rows.back();
}

GlyphAtlas& theGlyphAtlas()
{
    static GlyphAtlas atlas;
    return atlas;
}

} // namespace qv
