/*
 * Turns pictures into tables of their opaque pixels: the constructor goes through fixed names, and
 * for each one writeMask fetches the picture, has maskOf read its pixels and writes the result as
 * JSON.
 */
#include "client/platform/tools_view.h"

#include "base/log.h"
#include "base/text.h"
#include "engine/draw/bitmap.h"
#include "engine/draw/pictures.h"
#include "engine/draw/pixel_mask.h"
#include "engine/draw/texture.h"
#include "engine/store/files.h"

namespace qv
{

namespace
{

void writeMask(std::string_view nation, std::string_view name)
{
    const std::string file = concat("build_", nation, "/", name, ".png");
    // A missing picture or a failed write is only logged, so the names after it still get their
    // turn.
    if (!thePictures().has(file))
        return logError(concat("no mask without the picture ", file));
    const Value mask = ToolsView::maskOf(thePictures().get(file)->texture->pixels());
    if (const auto written = theFiles().write(concat("res/", name, ".json"), writeJson(mask)); !written)
        logError(written.error());
}

} // namespace

ToolsView::ToolsView()
{
    for (const char* name :
         {"orc_hero_1", "orc_hero_2", "orc_hero_3", "orc_hero_4", "orc_hero_5", "build205"})
        writeMask("orc", name);
}

Value ToolsView::maskOf(const Bitmap& picture)
{
    const PixelMask opaque(picture, 0);
    Value columns = Value::map();
    for (int x = 0; x <= picture.width; ++x) {
        std::string digits;
        // The height itself is included: 8 rows give the tops 0, 4 and 8, thus three digits.
        for (int top = 0; top <= picture.height; top += 4) {
            // The upper pixel ends as the highest bit: clear, opaque, opaque, clear is 0110, the
            // digit 6.
            int bits = 0;
            for (int y = top; y < top + 4; ++y)
                bits = 2 * bits + opaque.at(x, y);
            digits += "0123456789ABCDEF"[bits];
        }
        columns.set(concat(x), digits);
    }
    return Value::map({{"1", picture.width}, {"2", picture.height}, {"3", columns}});
}

} // namespace qv
