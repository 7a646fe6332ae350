/*
 * Condenses a bitmap's alpha into one byte per block of 4 x 4 pixels, so that covers() can test an
 * area with few reads. A byte stays 0xFF only if all its pixels are fully opaque.
 */
#include "engine/draw/opacity.h"

#include "engine/draw/bitmap.h"

#include <algorithm>

namespace qv
{

namespace
{
constexpr int block = 4; // pixels
}

// Sizes round up: 5 pixels take 2 blocks. `columns_` must be declared before `alphas_`, whose size
// uses it.
Opacity::Opacity(const Bitmap& bitmap)
    : columns_(static_cast<size_t>((bitmap.width + block - 1) / block)),
      alphas_(columns_ * static_cast<size_t>((bitmap.height + block - 1) / block), 0xFF)
{
    for (int y = 0; y < bitmap.height; ++y) {
        uint8_t* common = &alphas_[static_cast<size_t>(y / block) * columns_];
        const uint8_t* alpha = bitmap.at(0, y) + 3;
        int x = 0;
        for (; x + block <= bitmap.width; x += block, alpha += 4 * block)
            *common++ &= alpha[0] & alpha[4] & alpha[8] & alpha[12];
        // What is left of a row, under 4 pixels, shares the last block.
        for (; x < bitmap.width; ++x, alpha += 4)
            *common &= *alpha;
    }
}

bool Opacity::covers(const Rect& part) const
{
    if (alphas_.empty())
        return false;
    // Places outside the bitmap count as its nearest block.
    const auto blockOf = [](float pixel, size_t count) {
        return std::min(static_cast<size_t>(std::max(0.0f, pixel)) / block, count - 1);
    };
    const size_t rows = alphas_.size() / columns_;
    const size_t left = blockOf(part.x, columns_), right = blockOf(part.right(), columns_);
    for (size_t row = blockOf(part.y, rows); row <= blockOf(part.top(), rows); ++row)
        for (size_t column = left; column <= right; ++column)
            if (alphas_[row * columns_ + column] != 0xFF)
                return false;
    return true;
}

} // namespace qv
