#pragma once

#include "engine/draw/gpu.h"
#include "engine/draw/picture_file.h"

namespace qv
{

/// What the driver got of files lately, for the next texture that wants the same: windows open again and
/// again.
class RecentImages
{
public:
    void add(const PictureWish& wish, std::shared_ptr<GpuTexture> image);
    /// Nothing when it has gone.
    std::shared_ptr<GpuTexture> find(const PictureWish& wish) const;
    /// Lets go of what nobody else has, when it is too much or nobody has had it for long.
    void nextFrame();
    void clear() { images_.clear(); }

private:
    struct Image {
        PictureWish wish;
        std::shared_ptr<GpuTexture> image;
        int64_t used = 0; // by somebody else, in this frame
        int64_t pixels() const { return int64_t{image->width} * image->height; }
    };
    std::vector<Image> images_;
    int64_t frame_ = 0;
};

} // namespace qv
