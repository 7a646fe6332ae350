#include "art/png.h"

#include "art/packed.h"
#include "art/palette.h"

#include <zlib.h>

namespace qv
{

namespace
{

std::string bigEndian(uint32_t number)
{
    return {static_cast<char>(number >> 24), static_cast<char>(number >> 16), static_cast<char>(number >> 8),
            static_cast<char>(number)};
}

void addChunk(std::string& file, const std::string& type, const std::string& data)
{
    const std::string body = type + data;
    file += bigEndian(static_cast<uint32_t>(data.size())) + body +
            bigEndian(static_cast<uint32_t>(
                crc32(0, reinterpret_cast<const Bytef*>(body.data()), static_cast<uInt>(body.size()))));
}

/// The file has straight alpha.
void addStraight(std::string& bytes, uint32_t color)
{
    const uint32_t alpha = color >> 24;
    for (const int shift : {16, 8, 0})
        bytes += static_cast<char>(alpha ? ((color >> shift & 0xFF) * 255 + alpha / 2) / alpha : 0);
}

/// `kind`: 3 for numbers of listed colours, 6 for four channels. `rows` begin with a 0 each: they are not
/// filtered.
std::string png(const Drawing& drawing, char kind, const std::string& lists, const std::string& rows)
{
    std::string file = "\x89PNG\r\n\x1a\n";
    addChunk(file, "IHDR",
             bigEndian(static_cast<uint32_t>(drawing.pixelWidth())) +
                 bigEndian(static_cast<uint32_t>(drawing.pixelHeight())) + '\x08' + kind +
                 std::string(3, '\0'));
    file += lists;
    addChunk(file, "IDAT", packed(rows, 9));
    addChunk(file, "IEND", "");
    return file;
}

std::string withList(const Drawing& drawing, const Indexed& picture)
{
    std::string colors, alphas, lists, rows;
    for (const uint32_t color : picture.colors) {
        addStraight(colors, color);
        alphas += static_cast<char>(color >> 24);
    }
    addChunk(lists, "PLTE", colors);
    addChunk(lists, "tRNS", alphas);
    const auto width = static_cast<size_t>(drawing.pixelWidth());
    for (size_t at = 0; at < picture.pixels.size(); at += width) {
        rows += '\0';
        rows.append(reinterpret_cast<const char*>(&picture.pixels[at]), width);
    }
    return png(drawing, 3, lists, rows);
}

std::string withChannels(const Drawing& drawing)
{
    std::string rows;
    for (int y = 0; y < drawing.pixelHeight(); ++y) {
        rows += '\0';
        for (int x = 0; x < drawing.pixelWidth(); ++x) {
            addStraight(rows, drawing.row(y)[x]);
            rows += static_cast<char>(drawing.row(y)[x] >> 24);
        }
    }
    return png(drawing, 6, "", rows);
}

/// Filtered, as suits gradients.
std::string byCairo(const Drawing& drawing)
{
    std::string file;
    const auto write = [](void* to, const unsigned char* bytes, unsigned size) {
        static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(bytes), size);
        return CAIRO_STATUS_SUCCESS;
    };
    cairo_surface_write_to_png_stream(drawing.surface(), write, &file);
    return file;
}

} // namespace

std::string pngOf(const Drawing& drawing)
{
    if (const auto few = indexed(drawing))
        return withList(drawing, *few);
    const std::string plain = withChannels(drawing), filtered = byCairo(drawing);
    return filtered.size() < plain.size() ? filtered : plain;
}

} // namespace qv
