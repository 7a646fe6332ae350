#pragma once

#include "base/geometry.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace qv
{

struct Bitmap;

/// Where a bitmap hides all that lies below it.
class Opacity
{
public:
    Opacity() = default;
    explicit Opacity(const Bitmap& bitmap);

    /// `part`: in pixels from the top left. False for one that is nearly but not quite opaque, and near its
    /// edges.
    bool covers(const Rect& part) const;

private:
    size_t columns_ = 0;
    std::vector<uint8_t> alphas_; // the bits that all pixels of a small block have in common, row by row
};

} // namespace qv
