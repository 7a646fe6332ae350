/*
 * Keeps textures for reuse under the wish they were made from, one for each wish. `nextFrame` must
 * run once in each frame: it marks what others still share and drops the rest by age and total
 * size.
 */
#include "engine/draw/recent_images.h"

#include <algorithm>
#include <utility>

namespace qv
{

namespace
{
constexpr int64_t mostPixels = 6'000'000;
constexpr int64_t longUnused = 20 * 30; // frames
} // namespace

void RecentImages::add(const PictureWish& wish, std::shared_ptr<GpuTexture> image)
{
    std::erase_if(images_, [&](const Image& known) { return known.wish == wish; });
    images_.push_back({wish, std::move(image), frame_});
}

std::shared_ptr<GpuTexture> RecentImages::find(const PictureWish& wish) const
{
    const auto found = std::ranges::find(images_, wish, &Image::wish);
    return found == images_.end() ? nullptr : found->image;
}

void RecentImages::nextFrame()
{
    ++frame_;
    // A count above 1 means that somebody besides this list holds the image.
    for (Image& image : images_)
        if (image.image.use_count() > 1)
            image.used = frame_;
    std::ranges::stable_sort(images_, std::greater(), &Image::used);
    int64_t unused = 0;
    // Relies on the order, latest use first: unused images of 4, 1 and 3 million pixels add up to
    // 4, 5 and 8, so the third goes, and any unused one after it.
    std::erase_if(images_, [&](const Image& image) {
        if (image.used == frame_)
            return false;
        unused += image.pixels();
        return unused > mostPixels || frame_ - image.used > longUnused;
    });
}

} // namespace qv
