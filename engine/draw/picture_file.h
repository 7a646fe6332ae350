#pragma once

#include "engine/draw/bitmap.h"
#include "engine/draw/opacity.h"

namespace qv
{

/// A file, so often half as wide and high.
struct PictureWish {
    std::filesystem::path file;
    int halved = 0;
    bool operator==(const PictureWish&) const = default;
};

struct PictureFile {
    Bitmap bitmap;
    Opacity opacity; // before it was halved
};

Result<PictureFile> readPicture(const PictureWish& wish);

} // namespace qv
