/*
 * Opens a font file for two libraries at once: HarfBuzz chooses and places glyphs, and FreeType
 * paints them. Both read the same bytes, which a face keeps in memory as long as it lives. Shaping
 * gives lengths in units of the font size, so its result serves any size, while painting needs the
 * size in pixels. Painted letters have one byte per pixel, colored pictures four.
 */
#include "engine/text/face.h"

#include "base/calls.h"
#include "engine/store/disk_watch.h"

#include <algorithm>
#include <cmath>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

#include <hb.h>

namespace qv
{

namespace
{

/// Faces keep it alive: it must go last.
struct FreeType {
    FT_Library library = nullptr;
    // One for all faces, so paint() sets it anew before each use.
    FT_Stroker stroker = nullptr;

    FreeType()
    {
        FT_Init_FreeType(&library);
        FT_Stroker_New(library, &stroker);
    }
    ~FreeType()
    {
        // Goes before the library that it was made with.
        FT_Stroker_Done(stroker);
        FT_Done_FreeType(library);
    }
};

std::shared_ptr<FreeType> freeType()
{
    // Each face holds a share as well, so the library outlives this variable if a face does.
    static const auto shared = std::make_shared<FreeType>();
    return shared;
}

// FreeType counts in 64ths of a pixel: 1.5 becomes 96.
FT_Pos fixed(float pixels) { return std::lround(pixels * 64); }

/// The picture has one size, which is larger than texts are.
GlyphImage paintColored(FT_Face face, uint32_t glyph, float size)
{
    // These calls return 0 when they succeed. Any failure, or a picture of another format, gives
    // an empty image.
    if (FT_Select_Size(face, 0) || FT_Load_Glyph(face, glyph, FT_LOAD_COLOR) ||
        face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA)
        return {};
    const FT_Bitmap& from = face->glyph->bitmap;
    // A picture made for 100 pixels and wanted at 25 is scaled by 0.25, and so are its distances
    // from the origin.
    const float scale = size / static_cast<float>(face->size->metrics.y_ppem);
    const auto scaled = [scale](auto length) {
        return static_cast<int>(std::lround(static_cast<float>(length) * scale));
    };
    GlyphImage image{scaled(from.width),
                     scaled(from.rows),
                     scaled(face->glyph->bitmap_left),
                     scaled(face->glyph->bitmap_top),
                     {},
                     true};
    // Each pixel is the mean of those that it covers.
    const auto edge = [](int at, int length, unsigned of) { return static_cast<unsigned>(at) * of / length; };
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x) {
            // From 100 columns to 25, column 3 covers 12 to 15. When a picture is enlarged, both
            // edges may fall on the same pixel; the "+ 1" below then keeps one, without which the
            // mean would divide by 0.
            const unsigned left = edge(x, image.width, from.width), top = edge(y, image.height, from.rows);
            const unsigned right = std::max(left + 1, edge(x + 1, image.width, from.width));
            const unsigned bottom = std::max(top + 1, edge(y + 1, image.height, from.rows));
            // The colors are already multiplied by their opacity, so plain means are right at
            // transparent edges too.
            for (const int channel : {2, 1, 0, 3}) { // blue comes first
                unsigned sum = 0;
                for (unsigned row = top; row < bottom; ++row)
                    for (unsigned column = left; column < right; ++column)
                        sum += from.buffer[static_cast<ptrdiff_t>(row) * from.pitch + column * 4 + channel];
                image.pixels.push_back(static_cast<uint8_t>(sum / ((right - left) * (bottom - top))));
            }
        }
    return image;
}

} // namespace

// Expects one byte per pixel, not the four of a colored picture, and a radius above 0, by which it
// divides.
GlyphImage blurred(const GlyphImage& sharp, float radius)
{
    if (sharp.width == 0)
        return sharp;
    // A Gaussian, along rows, then along columns.
    const int reach = static_cast<int>(std::ceil(radius * 1.25f));
    std::vector<float> weights(2 * reach + 1);
    float sum = 0;
    for (int i = -reach; i <= reach; ++i)
        sum += weights[i + reach] = std::exp(-2.0f * static_cast<float>(i * i) / (radius * radius));

    // Larger by the reach on every side, with the origin kept where it was: left goes down and top
    // goes up.
    GlyphImage image{
        sharp.width + 2 * reach, sharp.height + 2 * reach, sharp.left - reach, sharp.top + reach, {}};
    // Already as wide as the result, but only as high as the original; the second pass adds the
    // height.
    std::vector<float> rows(static_cast<size_t>(image.width) * sharp.height);
    for (int y = 0; y < sharp.height; ++y)
        for (int x = 0; x < sharp.width; ++x)
            for (int i = 0; i <= 2 * reach; ++i)
                rows[y * image.width + x + i] +=
                    weights[i] / sum * static_cast<float>(sharp.pixels[y * sharp.width + x]);
    std::vector<float> pixels(static_cast<size_t>(image.width) * image.height);
    for (int y = 0; y < sharp.height; ++y)
        for (int i = 0; i <= 2 * reach; ++i)
            for (int x = 0; x < image.width; ++x)
                pixels[(y + i) * image.width + x] += weights[i] / sum * rows[y * image.width + x];
    image.pixels.resize(pixels.size());
    // Adding a half rounds to the nearest, and the limit keeps 255.5 from overflowing the byte.
    std::transform(pixels.begin(), pixels.end(), image.pixels.begin(),
                   [](float value) { return static_cast<uint8_t>(std::min(value + 0.5f, 255.0f)); });
    return image;
}

bool belongsToPrevious(char32_t character)
{
    // Below U+0300 there are no combining marks, and the soft hyphen is the only format character,
    // so most texts need no lookup.
    if (character < 0x300)
        return character == 0xad;
    switch (hb_unicode_general_category(hb_unicode_funcs_get_default(), character)) {
    case HB_UNICODE_GENERAL_CATEGORY_NON_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_SPACING_MARK:
    case HB_UNICODE_GENERAL_CATEGORY_ENCLOSING_MARK:
    // The joiner of emojis is among these.
    case HB_UNICODE_GENERAL_CATEGORY_FORMAT:
        return true;
    default:
        return false;
    }
}

// Members go in reverse order: the face first, then the bytes that it reads, and the library last.
struct Face::State {
    std::shared_ptr<FreeType> freeType;
    std::unique_ptr<hb_blob_t, Calls<hb_blob_destroy>> file; // must outlive `face`
    std::unique_ptr<hb_font_t, Calls<hb_font_destroy>> font;
    std::unique_ptr<hb_buffer_t, Calls<hb_buffer_destroy>> buffer;
    std::unique_ptr<FT_FaceRec_, Calls<FT_Done_Face>> face;
    float unitsPerEm = 1000;
};

Face::Face(std::unique_ptr<State> state) : state_(std::move(state)) {}
// Stands here because State is complete only in this place.
Face::~Face() = default;

std::unique_ptr<Face> Face::open(const std::filesystem::path& file, int index)
{
    DiskWatch::note(file.native());
    auto state = std::make_unique<State>();
    state->freeType = freeType();
    state->file.reset(hb_blob_create_from_file_or_fail(file.c_str()));
    if (!state->file)
        return nullptr;
    unsigned length = 0;
    const char* bytes = hb_blob_get_data(state->file.get(), &length);
    FT_Face face = nullptr;
    // FreeType does not copy the bytes, which is why the state keeps the file.
    if (FT_New_Memory_Face(state->freeType->library, reinterpret_cast<const FT_Byte*>(bytes), length, index,
                           &face))
        return nullptr;
    state->face.reset(face);

    hb_face_t* shapes = hb_face_create(state->file.get(), index);
    state->unitsPerEm = static_cast<float>(hb_face_get_upem(shapes));
    state->font.reset(hb_font_create(shapes));
    // The font holds a reference of its own, so this gives up only ours.
    hb_face_destroy(shapes);
    state->buffer.reset(hb_buffer_create());
    return std::unique_ptr<Face>(new Face(std::move(state)));
}

bool Face::has(char32_t character) const
{
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(state_->font.get(), character, &glyph);
}

// Only fonts made of colored bitmaps. One that has outlines as well is painted from those.
bool Face::colored() const { return FT_HAS_COLOR(state_->face.get()) && !FT_IS_SCALABLE(state_->face.get()); }

ShapedRun Face::shape(std::u32string_view text, bool rightToLeft) const
{
    // The buffer is used again for each text, so one face must not shape in two threads at once,
    // although this is const.
    hb_buffer_t* buffer = state_->buffer.get();
    hb_buffer_clear_contents(buffer);
    const auto length = static_cast<int>(text.size());
    hb_buffer_add_utf32(buffer, reinterpret_cast<const uint32_t*>(text.data()), length, 0, length);
    // Not the locale of the machine, which a guess would take.
    hb_buffer_set_language(buffer, hb_language_from_string("und", -1));
    hb_buffer_set_direction(buffer, rightToLeft ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
    // Fills in only what is not set yet, here the script; language and direction must therefore
    // come before it.
    hb_buffer_guess_segment_properties(buffer);
    hb_shape(state_->font.get(), buffer, nullptr, 0);

    unsigned count = 0;
    const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
    const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
    const float unit = 1 / state_->unitsPerEm;
    ShapedRun run;
    run.glyphs.reserve(count);
    // Glyphs come from left to right on the screen, so with rightToLeft their characters fall. The
    // cluster is the index of a character in the text given.
    for (unsigned i = 0; i < count; ++i)
        run.glyphs.push_back(
            {infos[i].codepoint,
             infos[i].cluster,
             static_cast<float>(places[i].x_advance) * unit,
             {static_cast<float>(places[i].x_offset) * unit, static_cast<float>(places[i].y_offset) * unit}});
    return run;
}

GlyphImage Face::paint(uint32_t glyph, const GlyphLook& look) const
{
    FT_Face face = state_->face.get();
    if (colored())
        return paintColored(face, glyph, look.size);
    // The copy is made by the last call of the condition, so if one fails there is nothing to
    // free.
    FT_Glyph loaded = nullptr;
    // Light hinting moves edges up and down onto whole pixels and leaves widths alone.
    if (FT_Set_Char_Size(face, 0, fixed(look.size), 72, 72) ||
        FT_Load_Glyph(face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) ||
        face->glyph->format != FT_GLYPH_FORMAT_OUTLINE || FT_Get_Glyph(face->glyph, &loaded))
        return {};
    if (look.outline > 0) {
        FT_Stroker stroker = state_->freeType->stroker;
        FT_Stroker_Set(stroker, fixed(look.outline), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Replaces the glyph with its outer border, which is the letter grown by the width of the
        // outline.
        FT_Glyph_StrokeBorder(&loaded, stroker, false, true);
    }
    FT_Vector shift{fixed(look.shift), 0};
    GlyphImage image;
    // On success the bitmap takes the place of the outline in "loaded", and the old glyph is
    // freed. On failure the image stays empty, and the outline is freed below.
    if (!FT_Glyph_To_Bitmap(&loaded, FT_RENDER_MODE_NORMAL, &shift, true)) {
        const auto* painted = reinterpret_cast<FT_BitmapGlyph>(loaded);
        const FT_Bitmap& bitmap = painted->bitmap;
        image = {
            static_cast<int>(bitmap.width), static_cast<int>(bitmap.rows), painted->left, painted->top, {}};
        image.pixels.reserve(static_cast<size_t>(image.width) * image.height);
        // Row by row, as the rows of the bitmap may be longer than its width.
        for (int y = 0; y < image.height; ++y) {
            const uint8_t* row = bitmap.buffer + static_cast<ptrdiff_t>(y) * bitmap.pitch;
            image.pixels.insert(image.pixels.end(), row, row + image.width);
        }
    }
    FT_Done_Glyph(loaded);
    return image;
}

} // namespace qv
