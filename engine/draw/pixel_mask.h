#pragma once

#include "engine/draw/polygon.h"

#include <vector>

namespace qv
{

struct Bitmap;

/// Which pixels show something, with one bit for each.
class PixelMask
{
public:
    PixelMask() = default;
    /// Those that are more opaque than `threshold`, from 0 to 1.
    PixelMask(const Bitmap& bitmap, float threshold);

    /// From the upper left corner; nothing shows outside.
    bool at(int x, int y) const
    {
        return x >= 0 && y >= 0 && x < width_ && y < height_ && bits_[index(x, y)];
    }

private:
    size_t index(int x, int y) const
    {
        return static_cast<size_t>(y) * static_cast<size_t>(width_) + static_cast<size_t>(x);
    }

    int width_ = 0, height_ = 0;
    std::vector<bool> bits_;
};

/// Around all that shows in a part of the mask, smoothed, in pixels from the part's lower left corner.
std::vector<Outline> outlinesOf(const PixelMask& mask, const Rect& part);

} // namespace qv
