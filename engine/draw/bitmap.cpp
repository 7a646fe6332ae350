/*
 * Turns PNG and JPG files into premultiplied bitmaps, halves bitmaps, and writes them as files
 * again. Reading goes by the first bytes of a file, not by its name, and both readers yield four
 * bytes a pixel in rows without gaps. PNG holds straight alpha, so colours are multiplied on the
 * way in and divided on the way out. The PNG library takes its memory and its compressor from the
 * functions at the top, which must therefore be defined before its headers are included.
 */
#include "engine/draw/bitmap.h"

#include "base/text.h"
#include "engine/store/files.h"

#include <algorithm>
#include <cstdlib>
#include <memory>

#include <turbojpeg.h>
#include <zlib.h>

namespace
{

/// Faster and smaller than the one that stb brings. It frees the result with free().
unsigned char* compressPixels(unsigned char* data, int length, int* compressedLength, int /*quality*/)
{
    // The bound covers the worst case, so compress2() cannot run out of room. It then replaces
    // size by the length really used.
    uLongf size = compressBound(static_cast<uLong>(length));
    auto* out = static_cast<unsigned char*>(std::malloc(size));
    if (out && compress2(out, &size, data, static_cast<uLong>(length), 3) != Z_OK) {
        std::free(out);
        return nullptr;
    }
    *compressedLength = static_cast<int>(size);
    return out;
}

/// A small file may claim to hold gigabytes: no more than the pixels of the largest picture, with a byte for
/// each row.
void* growWithinReason(void* memory, size_t size)
{
    // With 4096 a side this allows 4096 * 16385 = 67112960 bytes. Beyond it the answer is null, as
    // when memory runs out, and the old block still belongs to the caller.
    constexpr size_t side = qv::largestSide;
    return size <= side * (side * 4 + 1) ? std::realloc(memory, size) : nullptr;
}

} // namespace

#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_STATIC
#define STBI_ONLY_PNG // its reader of JPG files writes beyond its tables when they are made for that
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 4096
#define STBI_MALLOC(size) growWithinReason(nullptr, size)
#define STBI_REALLOC(memory, size) growWithinReason(memory, size)
#define STBI_FREE(memory) std::free(memory)
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STBIW_ZLIB_COMPRESS compressPixels
#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma GCC diagnostic pop

namespace qv
{

// The PNG reader refuses by the macro, readJpg() by the constant: both must draw the line at the
// same size.
static_assert(largestSide == STBI_MAX_DIMENSIONS);

namespace
{

const uint8_t* firstByte(const std::string& bytes) { return reinterpret_cast<const uint8_t*>(bytes.data()); }

Result<Bitmap> readJpg(const std::string& bytes)
{
    const std::unique_ptr<void, int (*)(tjhandle)> reader(tjInitDecompress(), tjDestroy);
    Bitmap bitmap;
    int sampling = 0, space = 0;
    // The header alone tells the size, so that it can be checked before memory is taken for the
    // pixels.
    if (tjDecompressHeader3(reader.get(), firstByte(bytes), bytes.size(), &bitmap.width, &bitmap.height,
                            &sampling, &space) != 0)
        return fail(tjGetErrorStr2(reader.get()));
    if (bitmap.width > largestSide || bitmap.height > largestSide)
        return fail("too large");
    bitmap.bytes.resize(static_cast<size_t>(bitmap.width) * static_cast<size_t>(bitmap.height) * 4);
    // A pitch of 0 means rows without gaps. Mere warnings also give a status other than 0; the
    // picture is kept then, and only a fatal error refuses it. JPG has no alpha: it is filled with
    // 255, so nothing needs multiplying.
    if (tjDecompress2(reader.get(), firstByte(bytes), bytes.size(), bitmap.bytes.data(), bitmap.width, 0,
                      bitmap.height, TJPF_RGBA, 0) != 0 &&
        tjGetErrorCode(reader.get()) == TJERR_FATAL)
        return fail(tjGetErrorStr2(reader.get()));
    return bitmap;
}

Result<Bitmap> readPng(const std::string& bytes)
{
    Bitmap bitmap;
    // The 4 asks for red, green, blue and alpha, whatever channels the file has.
    const std::unique_ptr<uint8_t, void (*)(void*)> straight(
        stbi_load_from_memory(firstByte(bytes), static_cast<int>(bytes.size()), &bitmap.width, &bitmap.height,
                              nullptr, 4),
        stbi_image_free);
    if (!straight)
        return fail(stbi_failure_reason());

    const size_t length = static_cast<size_t>(bitmap.width) * static_cast<size_t>(bitmap.height) * 4;
    bitmap.bytes.assign(straight.get(), straight.get() + length);
    // Multiplies by alpha, rounded to the nearest: 200 at alpha 128 becomes (25600 + 127) / 255 =
    // 100. Opaque pixels stay as they are.
    for (uint8_t *pixel = bitmap.bytes.data(), *end = pixel + length; pixel != end; pixel += 4) {
        const unsigned alpha = pixel[3];
        if (alpha == 0) // nearly all are clear or opaque
            pixel[0] = pixel[1] = pixel[2] = 0;
        else if (alpha < 255)
            for (int channel = 0; channel < 3; ++channel)
                pixel[channel] = static_cast<uint8_t>((pixel[channel] * alpha + 127) / 255);
    }
    return bitmap;
}

} // namespace

Bitmap halved(const Bitmap& bitmap)
{
    // An odd side rounds up: 5 pixels become 3, the last of them made from a single column or row.
    Bitmap half{(bitmap.width + 1) / 2, (bitmap.height + 1) / 2, {}};
    half.bytes.resize(static_cast<size_t>(half.width) * static_cast<size_t>(half.height) * 4);
    uint8_t* to = half.bytes.data();
    for (int y = 0; y < bitmap.height; y += 2) {
        // At an odd height the last row stands in for the missing one below it, as the last column
        // does below for the one to its right.
        const uint8_t *upper = bitmap.at(0, y), *lower = bitmap.at(0, std::min(y + 1, bitmap.height - 1));
        for (int x = 0; x < bitmap.width; x += 2) {
            const int left = 4 * x, right = x + 1 < bitmap.width ? left + 4 : left;
            // Adding 2 rounds the mean. As colours are premultiplied, clear pixels add no colour
            // of their own to the edges.
            for (int i = 0; i < 4; ++i)
                *to++ = static_cast<uint8_t>(
                    (upper[left + i] + upper[right + i] + lower[left + i] + lower[right + i] + 2) / 4);
        }
    }
    return half;
}

Result<Bitmap> readBitmap(const std::filesystem::path& file)
{
    const Result<std::string> bytes = readFile(file);
    if (!bytes)
        return bytes.failure();
    // These two bytes start every JPG. All else goes to the PNG reader, which reports what it
    // cannot read.
    Result<Bitmap> bitmap = bytes->starts_with("\xff\xd8") ? readJpg(*bytes) : readPng(*bytes);
    return bitmap ? std::move(bitmap)
                  : fail(concat("cannot read picture ", file.string(), ": ", bitmap.error()));
}

Result<void> writePng(const Bitmap& bitmap, const std::filesystem::path& file)
{
    std::vector<uint8_t> straight = bitmap.bytes;
    for (size_t pixel = 0; pixel < straight.size(); pixel += 4) {
        const unsigned alpha = straight[pixel + 3];
        // Divides by alpha again: 100 at 128 gives (25500 + 64) / 128 = 199, so a round trip may
        // lose a step. Alpha 0 is skipped, as nothing can be divided by it. A colour brighter than
        // its alpha would pass 255 and is capped.
        if (alpha > 0 && alpha < 255)
            for (size_t channel = pixel; channel < pixel + 3; ++channel)
                straight[channel] =
                    static_cast<uint8_t>(std::min(255u, (straight[channel] * 255 + alpha / 2) / alpha));
    }
    stbi_write_force_png_filter = 1; // trying all of them takes longer than the rest
    int length = 0;
    const std::unique_ptr<uint8_t, void (*)(void*)> bytes(
        stbi_write_png_to_mem(straight.data(), 0, bitmap.width, bitmap.height, 4, &length), std::free);
    if (!bytes)
        return fail("no memory to write " + file.string());
    return writeFile(file, {reinterpret_cast<const char*>(bytes.get()), static_cast<size_t>(length)});
}

Result<void> writeJpg(const Bitmap& bitmap, const std::filesystem::path& file)
{
    constexpr int quality = 90;
    const std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
    unsigned char* made = nullptr;
    unsigned long length = 0;
    // The library allocates the result, since made is null. It ignores alpha, and premultiplied
    // colours without it look as they would on black.
    const int status = tjCompress2(writer.get(), bitmap.bytes.data(), bitmap.width, 0, bitmap.height,
                                   TJPF_RGBA, &made, &length, TJSAMP_444, quality, 0);
    // Takes hold of the buffer before the status is looked at, so that it is freed after a failure
    // too.
    const std::unique_ptr<unsigned char, void (*)(unsigned char*)> bytes(made, tjFree);
    if (status != 0)
        return fail(concat("cannot write ", file.string(), ": ", tjGetErrorStr2(writer.get())));
    return writeFile(file, {reinterpret_cast<const char*>(bytes.get()), length});
}

} // namespace qv
