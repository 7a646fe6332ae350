#include "art/png.h"

#include "art/packed.h"
#include "art/palette.h"

#include <fstream>
#include <stdexcept>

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

std::string withList(const Indexed& picture, int width, int height)
{
    std::string colors, alphas, rows;
    for (const uint32_t color : picture.colors) {
        const uint32_t alpha = color >> 24;
        for (const int shift : {16, 8, 0}) // the file has straight alpha
            colors += static_cast<char>(alpha ? ((color >> shift & 0xFF) * 255 + alpha / 2) / alpha : 0);
        alphas += static_cast<char>(alpha);
    }
    const auto* pixels = reinterpret_cast<const char*>(picture.pixels.data());
    for (int y = 0; y < height; ++y) {
        rows += '\0'; // no filter
        rows.append(pixels + static_cast<ptrdiff_t>(y) * width, static_cast<size_t>(width));
    }
    std::string file = "\x89PNG\r\n\x1a\n";
    addChunk(file, "IHDR",
             bigEndian(static_cast<uint32_t>(width)) + bigEndian(static_cast<uint32_t>(height)) +
                 std::string("\x08\x03\0\0\0", 5));
    addChunk(file, "PLTE", colors);
    addChunk(file, "tRNS", alphas);
    addChunk(file, "IDAT", packed(rows, 9));
    addChunk(file, "IEND", "");
    return file;
}

} // namespace

void writePng(const Drawing& drawing, const std::filesystem::path& path)
{
    bool written = false;
    if (const auto few = indexed(drawing)) {
        std::ofstream file(path, std::ios::binary);
        file << withList(*few, drawing.pixelWidth(), drawing.pixelHeight());
        written = !file.flush().fail();
    } else {
        written = cairo_surface_write_to_png(drawing.surface(), path.c_str()) == CAIRO_STATUS_SUCCESS;
    }
    if (!written)
        throw std::runtime_error("cannot write " + path.string());
}

} // namespace qv
