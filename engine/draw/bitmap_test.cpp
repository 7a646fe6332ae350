/*
 * Packs a small JPG in memory, stores it under a PNG name and reads it back, then expects failure
 * for broken contents in the same file.
 */
#include "engine/draw/bitmap.h"

#include "engine/store/files.h"
#include "tests/temp_folder.h"

#include <doctest/doctest.h>

#include <turbojpeg.h>

using namespace qv;

TEST_CASE("a JPG is read by its contents, whatever its name, and a broken one is refused")
{
    const std::vector<uint8_t> orange = [] {
        std::vector<uint8_t> pixels;
        for (int i = 0; i < 20 * 10; ++i)
            pixels.insert(pixels.end(), {250, 120, 10});
        return pixels;
    }();
    const tjhandle writer = tjInitCompress();
    unsigned char* packed = nullptr;
    unsigned long size = 0;
    // Full colour resolution and high quality keep the colours close to what went in.
    REQUIRE(tjCompress2(writer, orange.data(), 20, 0, 10, TJPF_RGB, &packed, &size, TJSAMP_444, 95, 0) == 0);
    const std::string jpg(reinterpret_cast<const char*>(packed), size);
    tjFree(packed);
    tjDestroy(writer);

    const TempFolder folder;
    const std::string file = folder / "head.png";
    REQUIRE(writeFile(file, jpg));
    const Result<Bitmap> read = readBitmap(file);
    REQUIRE(read);
    CHECK(read->width == 20);
    CHECK(read->height == 10);
    // The last pixel of the last row: right only if the whole picture was unpacked.
    const uint8_t* pixel = read->at(19, 9);
    // JPG is lossy, so the three channels together may be off by up to 11.
    CHECK(std::abs(pixel[0] - 250) + std::abs(pixel[1] - 120) + std::abs(pixel[2] - 10) < 12);
    CHECK(pixel[3] == 255);

    // Its table of codes is longer than any can be.
    const std::string crafted =
        std::string("\xff\xd8\xff\xc4\xff\x01\0\0\0\0\0\0\x14", 13) + std::string(40, '\xff');
    // The last two start as a JPG does and so reach its reader.
    for (const std::string& broken : {std::string(), jpg.substr(0, 30), crafted}) {
        REQUIRE(writeFile(file, broken));
        CHECK_FALSE(readBitmap(file));
    }
}
