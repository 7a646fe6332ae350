#pragma once

#include "base/geometry.h"
#include "engine/draw/opacity.h"
#include "engine/draw/texture.h"

#include <algorithm>
#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

namespace qv
{

/// A corner of a triangle: pixels of the target from its lower left, place in the texture from 0 to 1,
/// premultiplied colour.
struct Vertex {
    float x, y;
    float u, v;
    std::array<uint8_t, 4> color;
};

/// Whole pixels: of the target from its lower left, of a texture from its upper left.
struct PixelBox {
    int x = 0, y = 0, width = 0, height = 0;

    int right() const { return x + width; }
    int top() const { return y + height; }
    bool empty() const { return width <= 0 || height <= 0; }
    Rect rect() const
    {
        return {static_cast<float>(x), static_cast<float>(y), static_cast<float>(width),
                static_cast<float>(height)};
    }
    bool operator==(const PixelBox&) const = default;
};

inline PixelBox overlap(const PixelBox& a, const PixelBox& b)
{
    const int x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(0, std::min(a.right(), b.right()) - x),
            std::max(0, std::min(a.top(), b.top()) - y)};
}

/// A texture in the driver's memory, as long as somebody keeps it.
struct GpuTexture {
    virtual ~GpuTexture() = default;
    int width = 0, height = 0;
    int halved = 0;                   // so often, from the file that it is a copy of
    Opacity opacity;                  // of that file; of nothing else it is known
    uint64_t edition = 0;             // another whenever its pixels are others
    std::vector<uint64_t> cells;      // of a KeptPicture: the same for each in it, row by row
    std::weak_ptr<const void> driver; // nothing once the driver is gone
};

/// The graphics driver as the canvas uses it: GlGpu draws, RecordingGpu only remembers.
class Gpu
{
public:
    /// Copy is as Color, but takes the place of what lies below.
    enum class Program { Color, Grey, DarkGrey, Copy };

    virtual ~Gpu() = default;

    /// Rows from the top; four bytes a pixel, or one for a mask.
    virtual std::shared_ptr<GpuTexture> makeTexture(int width, int height, Texture::Kind kind,
                                                    const uint8_t* pixels) = 0;
    virtual void changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                               const uint8_t* pixels) = 0;
    /// One to draw into, with rows from the bottom and anything in it at first. Nothing if there can be none.
    virtual std::shared_ptr<GpuTexture> makeTarget(int width, int height) = 0;
    /// What follows is drawn over what it shows.
    virtual void startTarget(const GpuTexture& target) = 0;
    uint64_t newEdition() { return ++editions_; }
    /// Whether this driver has it.
    bool owns(const GpuTexture& texture) const
    {
        // As lock() == life_, which takes long for something that each quad asks.
        return !texture.driver.owner_before(life_) && !life_.owner_before(texture.driver);
    }

    /// Three indices for each triangle.
    virtual void draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                      const GpuTexture& texture, Program program, const PixelBox& clip) = 0;

protected:
    std::shared_ptr<const void> life_ = std::make_shared<int>();

private:
    uint64_t editions_ = 0;
};

} // namespace qv
