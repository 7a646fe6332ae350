#pragma once

#include "base/result.h"

#include <cstdint>
#include <filesystem>
#include <vector>

namespace qv
{

/// Pixels in main memory: red, green, blue and alpha, premultiplied; rows from the top.
struct Bitmap {
    int width = 0, height = 0;
    std::vector<uint8_t> bytes;

    const uint8_t* at(int x, int y) const
    {
        return &bytes[(static_cast<size_t>(y) * static_cast<size_t>(width) + static_cast<size_t>(x)) * 4];
    }
};

/// Half as wide and high, rounded up; each pixel is the mean of four.
Bitmap halved(const Bitmap& bitmap);

/// Larger pictures are refused: phones have no textures for them.
constexpr int largestSide = 4096;

/// PNG or JPG.
Result<Bitmap> readBitmap(const std::filesystem::path& file);
Result<void> writePng(const Bitmap& bitmap, const std::filesystem::path& file);
/// On black where the picture is clear.
Result<void> writeJpg(const Bitmap& bitmap, const std::filesystem::path& file);

} // namespace qv
